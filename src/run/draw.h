#pragma once

// Everything of a run that is seen. Drawing changes nothing in it.

#include "engine/canvas.h"

struct Run;

void draw_run(Canvas& canvas, const Run& run);
void draw_fight(Canvas& canvas, const Run& run);  // without what tells about it

// The land that the first picture shows takes a while to paint. This does it ahead, on any core.
void paint_ahead(const Run& run);
