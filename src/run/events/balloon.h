#pragma once

// A speech balloon over a creature's head. `tip` is the point of its tail.

#include <string_view>

#include "engine/canvas.h"

struct Icon;

void draw_balloon(Canvas& canvas, Vec2 tip, const Icon& sign);
void draw_balloon(Canvas& canvas, Vec2 tip, std::string_view text);  // translated
