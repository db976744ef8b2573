// Skies and light behind small scenes.

#include "things/ops.h"

// sky rose 0,0 56x40: from deep above to light at the horizon, with a chequered row between two
// bands.
void paint_sky(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), size = p.line.size();
  constexpr Tone BANDS[] = {Tone::deep, Tone::shade, Tone::base, Tone::light};
  int h = int(size.y), band_h = (h + 3) / 4;
  for (int y = 0; y < h; ++y) {
    for (int x = 0; x < int(size.x); ++x) {
      int band = y / band_h;
      if (y % band_h == band_h - 1 && (x + y) % 2 && band < 3) ++band;
      p.part.set(int(at.x) + x, int(at.y) + y, {of, BANDS[band]});
    }
  }
}

// rays gold.light 30,40 count=12: wedges of light from a place. tilt=10 turns them by so many
// degrees.
void paint_rays(const Painting& p) {
  Cell ink = p.recipes.ink(p.line);
  Vec2 from = p.point();
  int count = p.line.whole("count", 12, 2, 60);
  double tilt = p.line.number("tilt", 0, -180, 180) / 360;
  for (int y = 0; y < p.part.h; ++y) {
    for (int x = 0; x < p.part.w; ++x) {
      double turn = (std::atan2(y - from.y, x - from.x) / TAU + 1 - tilt) * count;
      if (turn - std::floor(turn) < 0.5) p.part.set(x, y, ink);
    }
  }
}
