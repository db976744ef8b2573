#pragma once

// Ground that an attack has changed for a while: scorched, soured, frozen over. It has a ragged
// edge and flecks that twinkle, and whoever stands on it stays well seen.

#include "engine/canvas.h"

// `t` is a clock in seconds. Where it burns, embers glow in the cracks of charred ground.
void draw_patch(Canvas& canvas, Vec2 at, float radius, Colour colour, float t, bool burns = false);
