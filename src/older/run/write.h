#pragma once

// Text of a run, placed by the line that its letters stand on.

#include "engine/canvas.h"

namespace older {

// From there, or in the middle of a box that begins there, or up to its end.
void write(Canvas& canvas, Vec2 from, std::string_view text, float size, Colour colour = {});
void write_middle(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
                  Colour colour = {});
void write_end(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
               Colour colour = {});
// Broken into so many lines at most.
void write_lines(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
                 int most, Colour colour = {});

}  // namespace older
