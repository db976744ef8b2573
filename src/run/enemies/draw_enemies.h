#pragma once

#include "engine/canvas.h"

struct Run;

// The creatures, and over them what a player must know: a health bar, and signs for those who help
// others or carry a shield or a treasure.
void draw_enemies(Canvas& canvas, const Run& run);
