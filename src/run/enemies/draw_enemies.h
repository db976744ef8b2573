#pragma once

#include "engine/canvas.h"

struct Run;

// Draws enemies with their health bars, and signs over healers, shielded ones and carriers of loot.
void draw_enemies(Canvas& canvas, const Run& run);
