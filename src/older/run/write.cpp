/*
 * Places text by its baseline, though the canvas takes the top of a line. The public functions
 * differ in alignment and in which point of the box they anchor to, and all go through write_line.
 * It receives its style by value, so shadow and shrinking stay within one line.
 */
#include "older/run/write.h"

#include <algorithm>

#include "engine/text.h"

namespace older {

namespace {

constexpr float ASCENT = 0.82f;  // from the top of a line to its baseline

void write_line(Canvas& canvas, TextStyle style, Vec2 foot, std::string_view line, float width) {
  style.shadow = {1, 1};  // legible on any ground
  // A width of 0 means no limit, as in write(), which has no box.
  if (width > 0) fit_line(style, line, width);
  // At size 10 the top is 8.2 above the baseline.
  canvas.text(style, foot - Vec2{0, ASCENT * style.size}, line);
}

}  // namespace

void write(Canvas& canvas, Vec2 from, std::string_view text, float size, Colour colour) {
  write_line(canvas, {.size = size, .colour = colour}, from, text, 0);
}

void write_middle(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
                  Colour colour) {
  // Centred text is anchored at the middle of the box, so half the width is added.
  write_line(canvas, {.size = size, .colour = colour, .align = Align::centre},
             from + Vec2{width / 2, 0}, text, width);
}

void write_end(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
               Colour colour) {
  write_line(canvas, {.size = size, .colour = colour, .align = Align::right}, from + Vec2{width, 0},
             text, width);
}

void write_lines(Canvas& canvas, Vec2 from, float width, std::string_view text, float size,
                 int most, Colour colour) {
  TextStyle style{.size = size, .colour = colour, .align = Align::centre, .paragraph = true};
  std::vector<std::string_view> lines = wrap_text(style, text, width);
  // Lines beyond the limit are dropped without a sign such as an ellipsis.
  lines.resize(std::min(lines.size(), size_t(most)));
  for (std::string_view line : lines) {
    // The lines were already wrapped to the width, so they aren't fitted again and keep one common
    // size.
    write_line(canvas, style, from + Vec2{width / 2, 0}, line, 0);
    from.y += line_height(style);
  }
}

}  // namespace older
