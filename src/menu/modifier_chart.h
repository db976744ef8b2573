#pragma once

// A chart of how the chosen modifiers change the player and the enemies.

#include "content/modifiers.h"
#include "engine/ui/control.h"

struct Icon;

// Adds two panels with the current values: refill it after a modifier was switched. `beside` is the
// width that stays free for the creatures behind it.
void add_modifier_chart(Control& in, float beside);
const Icon& sign_of(Modifier modifier);
