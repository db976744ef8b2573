#pragma once

// The trainer card: the player's name, title, favourites and progress.

#include "engine/ui/control.h"

class Menu;

void show_trainer_card(Menu& menu, Callback closed);
