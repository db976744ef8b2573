#pragma once

// The card that players show to their friends: who they are, who stands by them, and how far they
// have come.

#include "engine/ui/control.h"

class Menu;

void show_trainer_card(Menu& menu, Callback closed);
