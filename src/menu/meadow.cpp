/*
 * Paints a pixel landscape as a backdrop for a creature: sky, sun, two hills, grass and a patch of
 * sand. paint_meadow computes the whole picture for a size and a tint, and the control from meadow
 * keeps the result and paints it anew only when one of these changes.
 */
#include "menu/meadow.h"

#include <cmath>

#include "engine/random.h"

namespace {

constexpr Colour SKY_TOP{0x4f9be0}, SKY_LOW{0xd6ecff}, SUN{0xfff3b0};
constexpr Colour FAR_HILL{0x4673ad}, NEAR_HILL{0x5a86bd};
constexpr Colour GRASS{0x4a9a46}, GRASS_EDGE{0x6cc064}, GRASS_LIGHT{0x7ed275}, FLOWER{0xfff0a0};
constexpr Colour SAND_EDGE{0x9c8350}, SAND{0xc9b072}, SAND_LIGHT{0xdcc58a};

// The colour band at a position, dithered between two bands.
int band_at(float position, int bands, int x, int y) {
  // Position 0.46 of 8 bands gives 3.68: band 3, but 4 on every other pixel, as in a chessboard,
  // because 0.68 is above 0.6.
  float band = position * float(bands);
  bool early = (x + y) % 2 && band - std::floor(band) > 0.6f;
  return std::min(bands, int(band) + early);
}

}  // namespace

Pixels paint_meadow(int w, int h, Colour tint) {
  Pixels painted(w, h);
  const float fw = float(w), fh = float(h), meadow = 0.62f * fh;
  const Vec2 sun{0.8f * fw, 0.2f * fh}, place{0.5f * fw, 0.8f * fh};
  // Returns the row of the ridge, a triangle from 0.66 of the height at its feet to `high` at the
  // peak. The feet lie below the edge of the grass at 0.62, which covers them.
  auto hill = [&](float x, float from, float peak, float to, float high) {
    float side = x < peak ? (x - from) / (peak - from) : (to - x) / (to - peak);
    return 0.66f * fh - std::max(0.f, side) * (0.66f - high) * fh;
  };
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x) {
      const float px = float(x) + 0.5f, py = float(y) + 0.5f;
      constexpr int BANDS = 8;
      float down = float(band_at(py / meadow, BANDS, x, y)) / BANDS;
      // From here on, each layer overwrites the ones behind it, so the order of these steps is the
      // depth.
      Colour colour = mix(mix(SKY_TOP, tint, 0.14f), mix(SKY_LOW, tint, 0.1f), std::min(1.f, down));
      float far = distance({px, py}, sun);
      if (far < 5.5f)
        colour = mix(colour, SUN, 0.75f);
      else if (far < 9.5f)
        colour = mix(colour, SUN, 0.25f);
      float first = hill(px, -0.03f * fw, 0.2f * fw, 0.42f * fw, 0.3f),
            second = hill(px, 0.3f * fw, 0.62f * fw, 1.05f * fw, 0.38f);
      // The side left of the peak takes more of the tint, which sets the two slopes apart.
      if (py > first) colour = mix(FAR_HILL, tint, px < 0.2f * fw ? 0.16f : 0.06f);
      if (py > second) colour = mix(NEAR_HILL, tint, px < 0.62f * fw ? 0.16f : 0.06f);
      if (py > meadow) colour = py < meadow + 1.5f ? GRASS_EDGE : GRASS;
      // Both radii come from the width, so the patch keeps its shape at any height.
      Vec2 off{(px - place.x) / (0.3f * fw), (py - place.y) / (0.09f * fw)};
      float round = off.x * off.x + off.y * off.y;
      if (round < 1) colour = round < 0.62f ? SAND_LIGHT : off.y > 0.55f ? SAND_EDGE : SAND;
      painted.at(x, y) = packed(colour);
    }
  // Tufts and flowers away from the creature.
  Random random(7);
  // The seed is fixed, so a new tint leaves the plants where they are.
  for (int i = 0; i < w / 3; ++i) {
    // The max keeps the range at 1 or more in very low pictures.
    int x = random.below(w), y = int(meadow) + 3 + random.below(std::max(1, h - int(meadow) - 4));
    Vec2 off{(float(x) - place.x) / (0.33f * fw), (float(y) - place.y) / (0.11f * fw)};
    if (off.x * off.x + off.y * off.y < 1) continue;
    // Every third plant is a flower of one pixel; the others are tufts of two, set diagonally.
    painted.set(x, y, packed(i % 3 ? GRASS_LIGHT : FLOWER));
    if (i % 3) painted.set(x + 1, y - 1, packed(GRASS_LIGHT));
  }
  return painted;
}

Control& meadow(Control& in, std::function<Colour()> tint) {
  struct Shown {
    Picture picture;
    Colour tint;
  };
  // Shared with the lambda, because the picture must outlive this call.
  auto shown = std::make_shared<Shown>();
  return drawn(in, [shown, tint = std::move(tint)](Canvas& canvas, const Rect& r) {
    // Rounded up to cover the whole area; the clip cuts off what sticks out.
    int w = int(std::ceil(r.w / MEADOW_PIXEL)), h = int(std::ceil(r.h / MEADOW_PIXEL));
    if (w < 1 || h < 1) return;
    Colour now = tint();
    if (shown->picture.w() != w || shown->picture.h() != h || now != shown->tint) {
      shown->picture.replace(paint_meadow(w, h, now));
      shown->tint = now;
    }
    canvas.push_clip(r);
    canvas.picture(shown->picture, r.at(), {}, MEADOW_PIXEL);
    canvas.pop_clip();
  });
}
