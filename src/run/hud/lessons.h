#pragma once

// The first minute explains itself without a word: how to walk, whom to chase, what to pick up and
// what hurts. Each sign goes for good once the player has done it.

#include "engine/canvas.h"
#include "run/hud/layout.h"

struct Run;

void draw_lessons(Canvas& canvas, const Run& run, const HudLayout& layout);
