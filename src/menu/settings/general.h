#pragma once

// Settings that concern the whole game. They stand on the tab of graphics, among those.

#include "engine/ui/control.h"

class Menu;

void add_languages(Control& list, Menu& menu);
void add_vibration(Control& list);
void add_difficulty(Control& list);
