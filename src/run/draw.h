#pragma once

// Everything of a run that is seen. Drawing changes nothing in it.

#include "engine/canvas.h"

struct Run;

void draw_run(Canvas& canvas, const Run& run);
