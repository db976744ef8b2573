#pragma once

// A chart of how the chosen modifiers change the player and the enemies.

#include "content/modifiers.h"
#include "engine/ui/control.h"

struct Icon;

// Adds two panels with the current values: refill it after a modifier was switched.
void add_modifier_chart(Control& in);
const Icon& sign_of(Modifier modifier);
