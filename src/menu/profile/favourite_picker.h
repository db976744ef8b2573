#pragma once

// A pop-up for choosing a favourite creature.

#include "engine/ui/control.h"

class Menu;

// `closed` is called when it closes, also without a choice.
void pick_favourite(Menu& menu, int slot, Callback closed);
