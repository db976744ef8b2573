#pragma once

// A speech balloon over somebody's head, in the pixels of the ground. `tip` is where it points to.

#include <string_view>

#include "engine/canvas.h"

struct Icon;

void draw_balloon(Canvas& canvas, Vec2 tip, const Icon& sign);
void draw_balloon(Canvas& canvas, Vec2 tip, std::string_view text);  // translated
