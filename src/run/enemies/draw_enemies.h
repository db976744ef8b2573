#pragma once

#include "engine/canvas.h"

struct Run;

// The creatures, and over them what a player must know: how much they can still take, who helps the
// others, who carries a shield or a treasure.
void draw_enemies(Canvas& canvas, const Run& run);
