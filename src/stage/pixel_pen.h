#pragma once

// Draws on the pixel grid of the ground, which starts at the world's origin.

#include "engine/canvas.h"
#include "stage/tiles.h"

// std::floor, but much faster.
constexpr int whole(float v) {
  return int(v) - (v < float(int(v)));
}
constexpr int pixel_at(float world) {
  return whole(world / GROUND_SCALE);
}

class PixelPen {
 public:
  PixelPen(Canvas& on, const Rect& view)  // in world pixels
      : canvas(on),
        near(view.grown(100)),
        columns{pixel_at(view.x), pixel_at(view.right()) + 1},
        rows{pixel_at(view.y), pixel_at(view.bottom()) + 1} {}
  Canvas& canvas;
  const Rect near;  // holds the middle of every small picture that is seen
  struct Range {
    int from, to;
  };
  const Range columns, rows;  // that are seen

  void box(int x, int y, int w, int h, Colour colour) const {
    if (x >= columns.to || y >= rows.to || x + w <= columns.from || y + h <= rows.from) return;
    auto world = [](int pixels) { return float(pixels) * GROUND_SCALE; };
    canvas.box({world(x), world(y), world(w), world(h)}, colour);
  }
};

// Steps along a line by columns or rows. Neighbours that look the same are merged into one box.
struct Stripe {
  int start = 0, end = 0, from = 0, to = 0;
  Colour colour;

  void add(const PixelPen& pen, bool rows, const Stripe& next) {
    bool same = next.from == from && next.to == to && next.colour == colour;
    if (same && next.start == end) {
      end = next.end;
      return;
    }
    finish(pen, rows);
    *this = next;
  }
  void finish(const PixelPen& pen, bool rows) const {
    if (start == end || from >= to) return;
    if (rows)
      pen.box(from, start, to - from, end - start, colour);
    else
      pen.box(start, from, end - start, to - from, colour);
  }
};
