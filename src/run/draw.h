#pragma once

// Draws a run. Drawing changes nothing in it but the painted pictures of its world.

#include "engine/canvas.h"

struct Run;

void draw_run(Canvas& canvas, const Run& run);
void draw_fight(Canvas& canvas, const Run& run);  // without the HUD

// Paints the ground of the first picture ahead of time, because that takes a while. It can run on
// any thread, as long as no other one uses the run.
void paint_ahead(const Run& run);
