#pragma once

// How much stronger or weaker the chosen modifiers make the player and the enemies.

#include "content/modifiers.h"
#include "engine/ui/control.h"

struct Icon;

// Two panels at the right, as they are now: fill it anew when a modifier has been switched.
void add_modifier_chart(Control& in);
const Icon& sign_of(Modifier modifier);
