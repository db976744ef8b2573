/*
 * Paints a morning landscape out of plain boxes, from back to front: sky, clouds, hills, meadow
 * and earth. Each layer covers the foot of the one before, so the order of the calls matters. The
 * picture depends on the rectangle alone, so repeated frames look the same. The result tells the
 * caller the height of the middle of the meadow.
 */
#include "engine/random.h"
#include "engine/ui/style.h"
#include "run/hud/pause_summary.h"

namespace {

constexpr float CELL = 4, MEADOW = 40;
constexpr Colour HIGH_SKY{0x3b6fd1}, LOW_SKY{0xbfe3ff}, HILL{0x2f7d4a}, GRASS{0x3a9a52},
    TUFT{0x58c06e}, EARTH{0x7a5230};

void paint_sky(Canvas& canvas, const Rect& r) {
  constexpr int BANDS = 14;
  float high = r.h / BANDS;
  for (int i = 0; i < BANDS; ++i)
    canvas.box(canvas.snap({r.x, r.y + float(i) * high, r.w, high}),
               mix(HIGH_SKY, LOW_SKY, float(i) / (BANDS - 1)));
  Random chance(7);  // the same clouds every time
  for (int cloud = 0; cloud < 5; ++cloud) {
    // Braces fix the order of the two draws: x first, then y.
    Vec2 at{chance.range(0, 1) * r.w, r.h * chance.range(0.12f, 0.47f)};
    for (int block = 0; block < 4; ++block)
      canvas.box(canvas.snap(
                     {r.x + at.x + 26 * float(block), r.y + at.y - (block == 1 ? 6.f : 0), 40, 14}),
                 Colour(1, 1, 1, 0.55f));
  }
}

// Round, in steps.
void paint_hill(Canvas& canvas, float x, float ground, float high, Colour colour) {
  constexpr float WIDE = 160;
  for (float up = 0; up < high; up += 2 * CELL) {
    // The loop ends below the top, so k stays under 1 and the root is real. With high = 70 the
    // last row has k = 64 / 70 and half = 32.
    float k = up / high, half = std::round(WIDE / 2 * std::sqrt(1 - k * k) / CELL) * CELL;
    canvas.box(canvas.snap({x + WIDE / 2 - half, ground - up - 2 * CELL, 2 * half, 2 * CELL}),
               colour);
  }
}

}  // namespace

float paint_morning(Canvas& canvas, const Rect& r) {
  paint_sky(canvas, r);
  float ground = std::round(r.y + r.h * 0.74f);
  // The first hill begins 60 units left of the rectangle, the last one 60 before its right edge.
  for (int i = 0; i < 9; ++i)
    paint_hill(canvas, r.x + float(i) * r.w / 8 - 60, ground, 70 + float(37 * i % 50),
               darker(HILL, 1 - 0.12f * float(i % 3)));
  canvas.box(canvas.snap({r.x, ground, r.w, r.bottom() - ground}), GRASS);
  for (float x = 0; x < r.w; x += 24) canvas.box(canvas.snap({r.x + x, ground - 6, 12, 6}), TUFT);
  canvas.box(canvas.snap({r.x, ground + MEADOW, r.w, r.bottom() - ground - MEADOW}), EARTH);
  return ground + MEADOW / 2;
}
