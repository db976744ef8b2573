#pragma once

// Draws texts in a run, positioned by their baseline.

#include "engine/canvas.h"

namespace older {

// Aligned to the left at a point, or centred or right-aligned in a box that begins there.
void write(Canvas& canvas, Vec2 from, std::string_view text, float size, Colour colour = {});
void write_middle(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
                  Colour colour = {});
void write_end(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
               Colour colour = {});
// Wrapped into `most` lines at most.
void write_lines(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
                 int most, Colour colour = {});

}  // namespace older
