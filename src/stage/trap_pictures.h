#pragma once

// Traps lie flat on the ground. While one is armed, its kind shows above it and a ring shows how
// far it reaches.

#include "engine/canvas.h"
#include "stage/prop.h"

void draw_trap(Canvas& canvas, const Prop& trap, float time);
