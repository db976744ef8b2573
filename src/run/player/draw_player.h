#pragma once

// The player and its partner, above the crowd, and what makes them easy to find there.

#include "engine/canvas.h"

struct Run;

void draw_player(Canvas& canvas, const Run& run);
void draw_partner(Canvas& canvas, const Run& run);
// For what flies past in front of the player, which shines through.
float opacity_near_player(const Run& run, Vec2 at, float least);
