#pragma once

// The tutorial: symbols without text in the first minute, which show how to walk, what to attack,
// what to pick up and what hurts. Each disappears for good once the player has done it. Only
// players who never switch moves are reminded, also in later runs.

#include "engine/canvas.h"
#include "run/hud/layout.h"

struct Run;

// While one move alone fights, and another could.
bool teaches_to_switch(const Run& run);
void draw_lessons(Canvas& canvas, const Run& run, const HudLayout& layout);
