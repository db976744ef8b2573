#pragma once

// Ground patches that attacks leave for a while: scorched, poisoned, frozen. They have ragged edges
// and glints, and creatures on them stay easy to see.

#include "engine/canvas.h"

// `t` is a clock in seconds. `burns` adds glowing embers.
void draw_patch(Canvas& canvas, Vec2 at, float radius, Colour colour, float t, bool burns = false);
