#pragma once

// The first minute explains itself without a word: how to walk, whom to chase, what to pick up and
// what hurts. Each sign goes for good once the player has done it. Only who never changes moves is
// told again, also in later runs, when nobody falls any more.

#include "engine/canvas.h"
#include "run/hud/layout.h"

struct Run;

// While one move alone fights, and another could.
bool teaches_to_switch(const Run& run);
void draw_lessons(Canvas& canvas, const Run& run, const HudLayout& layout);
