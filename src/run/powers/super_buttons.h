#pragma once

// The round buttons of both powers: they glow while one is ready, and count down until it is.

#include "engine/canvas.h"

struct Run;

bool shows_super_button(const Run& run);
bool shows_giant_button(const Run& run);
void draw_super_button(Canvas& canvas, const Run& run, Vec2 middle);
void draw_giant_button(Canvas& canvas, const Run& run, Vec2 middle);
