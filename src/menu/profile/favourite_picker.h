#pragma once

// A pop-up with everyone whom the player owns. One of them becomes a favourite.

#include "engine/ui/control.h"

class Menu;

// `closed` is called when it is gone, whatever was chosen.
void pick_favourite(Menu& menu, int slot, Callback closed);
