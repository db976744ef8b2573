#pragma once

// The tutorial: signs without words in the first minute show how to walk, whom to chase, what to
// pick up and what hurts. Each goes for good once the player has done it. Only players who never
// switch moves are reminded, also in later runs.

#include "engine/canvas.h"
#include "run/hud/layout.h"

struct Run;

// While one move alone fights, and another could.
bool teaches_to_switch(const Run& run);
void draw_lessons(Canvas& canvas, const Run& run, const HudLayout& layout);
