#pragma once

// The player and its partner, above the crowd, and what makes them easy to find there.

#include "engine/canvas.h"

struct Run;

void draw_player(Canvas& canvas, const Run& run);
void draw_partner(Canvas& canvas, const Run& run);
