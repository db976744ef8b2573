/*
 * Draws round shapes from one rule for the width of each pixel row. each_row gives the widths,
 * paint_ellipse makes a white picture of them, and Rounds keeps one picture for each size; the
 * drawing functions then only tint and place it. Each of these has its own static cache, which
 * lasts as long as the program. Rings skip the pictures and are drawn row by row as boxes.
 */
#include "stage/pixel_shapes.h"

#include <cmath>
#include <memory>
#include <vector>

#include "stage/tiles.h"

namespace {

// Height by width of what lies on the ground: around a foot, and areas of moves.
constexpr float FLATNESS = 0.42f, AREA_FLATNESS = 0.62f;

// Calls act(row, half of its width, width of the outline) for each row of both halves.
template <class Act>
void each_row(float radius, int rows, Act act) {
  auto half = [&](int row) {
    // Measured at the middle of the row. Radius 4 in 4 rows gives the half widths 4, 4, 3 and 2,
    // and 0 beyond the last row.
    float out = (float(row) + 0.5f) / float(rows);
    return out < 1 ? std::max(1, int(std::round(radius * std::sqrt(1 - out * out)))) : 0;
  };
  for (int row = 0; row < rows; ++row) {
    // The outline is as wide as the step to the next row outwards, and at least 1, so it has no
    // gaps. The last row has only 0 beyond it and is filled, which closes the shape.
    int wide = half(row), line = std::max(1, wide - half(row + 1));
    act(row, wide, line);
    act(-row - 1, wide, line);
  }
}

Pixels paint_ellipse(float radius, float flat, bool hollow) {
  // No half width exceeds `middle`, so painting inwards from both sides stays within the picture.
  int rows = std::max(1, int(std::round(radius * flat))), middle = std::max(1, int(radius + 0.5f));
  Pixels all(2 * middle, 2 * rows);
  each_row(radius, rows, [&](int row, int half, int line) {
    for (int x = 0; x < (hollow ? line : half); ++x)
      for (int at : {middle - half + x, middle + half - 1 - x})
        all.at(at, rows + row) = {255, 255, 255, 255};
  });
  return all;
}

// Caches a picture for each size, because hundreds are visible at once.
class Rounds {
 public:
  Rounds(float flat, bool hollow) : flat_(flat), hollow_(hollow) {}
  const Picture& with_radius(float pixels) {
    constexpr float SIZES_PER_PIXEL = 4;
    // Also the index: a radius of 10.3 becomes 41, whose picture has the radius 10.25.
    size_t size = size_t(std::round(pixels * SIZES_PER_PIXEL));
    if (size >= all_.size()) all_.resize(size + 1);
    // Growing the vector moves only the pointers, so references that were returned earlier stay
    // valid.
    std::unique_ptr<Picture>& found = all_[size];
    if (!found)
      found =
          std::make_unique<Picture>(paint_ellipse(float(size) / SIZES_PER_PIXEL, flat_, hollow_));
    return *found;
  }

 private:
  float flat_;
  bool hollow_;
  std::vector<std::unique_ptr<Picture>> all_;
};

void draw_part(Canvas& canvas, const Picture& picture, Vec2 at, Vec2 anchor, Colour colour,
               const Rect& part = {}) {
  Look look;
  look.part = part;
  look.tint = colour;
  canvas.picture(picture, at, anchor, GROUND_SCALE, 0, look);
}

// On the ground's pixels.
void draw_centred(Canvas& canvas, const Picture& picture, Vec2 centre, Colour colour) {
  draw_part(canvas, picture, on_ground_pixel(centre),
            Vec2{float(picture.w()), float(picture.h())} / 2, colour);
}

}  // namespace

void draw_pixel_disc(Canvas& canvas, Vec2 centre, float radius, Colour colour) {
  static Rounds discs(1, false);
  Vec2 at = on_ground_pixel(centre);
  float r = std::round(radius / GROUND_SCALE);
  if (r < 1) return canvas.box({at.x, at.y, GROUND_SCALE, GROUND_SCALE}, colour);
  // For a whole radius r the picture is 2 * r wide and high, so this anchor is its middle.
  draw_part(canvas, discs.with_radius(r), at, {r, r}, colour);
}

// Not cached: they are few and large, and mostly empty.
void draw_pixel_ring(Canvas& canvas, Vec2 centre, float radius, Colour colour) {
  Vec2 at = on_ground_pixel(centre);
  float r = std::round(radius / GROUND_SCALE);
  // A row's two boxes touch at most and never overlap, so a translucent colour isn't laid on
  // twice.
  each_row(r, int(r), [&](int row, int half, int line) {
    for (int x : {-half, half - line})
      canvas.box({at.x + float(x) * GROUND_SCALE, at.y + float(row) * GROUND_SCALE,
                  float(line) * GROUND_SCALE, GROUND_SCALE},
                 colour);
  });
}

void draw_pool(Canvas& canvas, Vec2 foot, float radius, Colour colour) {
  static Rounds pools(FLATNESS, false);
  const Picture& picture = pools.with_radius(radius / GROUND_SCALE);
  draw_part(canvas, picture, foot, Vec2{float(picture.w()), float(picture.h())} / 2, colour);
}

void draw_area(Canvas& canvas, Vec2 centre, float radius, Colour colour) {
  static Rounds areas(AREA_FLATNESS, false);
  draw_centred(canvas, areas.with_radius(std::round(radius / GROUND_SCALE)), centre, colour);
}

void draw_area_edge(Canvas& canvas, Vec2 centre, float radius, Colour colour) {
  static Rounds edges(AREA_FLATNESS, true);
  draw_centred(canvas, edges.with_radius(std::round(radius / GROUND_SCALE)), centre, colour);
}

void draw_ripple(Canvas& canvas, Vec2 foot, float radius, Colour colour, Ripple part) {
  static Rounds ripples(FLATNESS, true);
  const Picture& picture = ripples.with_radius(radius / GROUND_SCALE);
  float w = float(picture.w()), half = float(picture.h()) / 2;
  // The front is the lower half of the picture, anchored at its own top, so both parts line up at
  // the same foot.
  if (part == Ripple::front)
    draw_part(canvas, picture, foot, {w / 2, 0}, colour, {0, half, w, half});
  else
    draw_part(canvas, picture, foot, {w / 2, half}, colour);
}
