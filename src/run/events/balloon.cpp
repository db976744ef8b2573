/*
 * Draws speech balloons whose tail ends at `tip`, holding an icon or a line of text; both kinds
 * share `draw_paper`, which returns where the content is centred.
 */
#include "run/events/balloon.h"

#include "kit/icons.h"
#include "stage/tiles.h"

namespace {

constexpr Colour PAPER{0xfff6fb}, LINE{0x3a2236};
constexpr int TAIL = 3;  // ground pixels

// Returns the centre of its inside. `w` and `h` are in ground pixels.
Vec2 draw_paper(Canvas& canvas, Vec2 tip, int w, int h) {
  tip = on_ground_pixel(tip);
  auto box = [&](int x, int y, int wide, int high, Colour colour) {
    canvas.box({tip.x + float(x) * GROUND_SCALE, tip.y + float(y) * GROUND_SCALE,
                float(wide) * GROUND_SCALE, float(high) * GROUND_SCALE},
               colour);
  };
  const int left = -w / 2, top = -TAIL - h;
  // Two overlapping boxes, each a pixel larger on two opposite sides, leave the corners out and so
  // round the outline.
  box(left, top - 1, w, h + 2, LINE);
  box(left - 1, top, w + 2, h, LINE);
  for (int i = 0; i <= TAIL; ++i) box(-TAIL + i, -TAIL + i, 2 * (TAIL - i) + 1, 1, LINE);
  box(left, top, w, h, PAPER);
  // Rows of 5, 3 and 1 pixels lie inside the outline's 7, 5, 3 and 1; the first opens the lower
  // edge of the box into the tail.
  for (int i = 0; i < TAIL; ++i) box(1 - TAIL + i, -TAIL + i, 2 * (TAIL - i) - 1, 1, PAPER);
  return tip + Vec2{0, (float(top) + float(h) / 2) * GROUND_SCALE};
}

}  // namespace

void draw_balloon(Canvas& canvas, Vec2 tip, const Icon& sign) {
  constexpr int ICON_SPACE = 13;
  draw_icon(canvas, sign, draw_paper(canvas, tip, ICON_SPACE, ICON_SPACE), 24);
}

void draw_balloon(Canvas& canvas, Vec2 tip, std::string_view text) {
  TextStyle style{.size = 14, .colour = LINE, .align = Align::centre};
  constexpr int HEIGHT = 10, PADDING = 4;
  int wide = int(text_width(style, text) / GROUND_SCALE) + 2 * PADDING;
  Vec2 middle = draw_paper(canvas, tip, wide, HEIGHT);
  canvas.line_in(
      style,
      {middle.x - float(wide) * GROUND_SCALE / 2, middle.y - 12, float(wide) * GROUND_SCALE, 24},
      text);
}
