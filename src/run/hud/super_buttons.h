#pragma once

// The buttons of the super move and the giant form, with their cooldowns.

#include "engine/canvas.h"

struct Run;

bool shows_super_button(const Run& run);
bool shows_giant_button(const Run& run);
void draw_super_button(Canvas& canvas, const Run& run, Vec2 middle);
void draw_giant_button(Canvas& canvas, const Run& run, Vec2 middle);
