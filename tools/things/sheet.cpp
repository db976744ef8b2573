/*
 * Enlarges pictures by whole factors and sets them out in rows on one opaque ground. make_sheet
 * first finds all places, as the sheet's size follows from them, and then blends the pictures in.
 */
#include "things/sheet.h"

#include <algorithm>

namespace {
constexpr int GAP = 3;

// Adding 127 rounds to the nearest value instead of down.
Rgba over(Rgba below, Rgba above) {
  auto mix = [&](int a, int b) { return uint8_t((a * (255 - above.a) + b * above.a + 127) / 255); };
  return {mix(below.r, above.r), mix(below.g, above.g), mix(below.b, above.b), 255};
}
}  // namespace

Pixels enlarged(const Pixels& small, int times) {
  Pixels large(small.w * times, small.h * times);
  for (int y = 0; y < large.h; ++y)
    for (int x = 0; x < large.w; ++x) large.at(x, y) = small.at(x / times, y / times);
  return large;
}

Pixels make_sheet(const std::vector<Pixels>& pictures, int width, Rgba ground) {
  struct Place {
    int x, y;
  };
  std::vector<Place> places;
  int x = GAP, y = GAP, row = 0, widest = 0;
  for (const Pixels& picture : pictures) {
    // A row's first picture stays even if it is too wide. At width 100, two pictures of 40 fit (46
    // + 40 + 3 = 89) and a third starts a new row.
    if (x > GAP && x + picture.w + GAP > width) {
      x = GAP;
      y += row + GAP;
      row = 0;
    }
    places.push_back({x, y});
    x += picture.w + GAP;
    row = std::max(row, picture.h);
    widest = std::max(widest, x);
  }
  Pixels sheet(widest, y + row + GAP);
  std::fill(sheet.data.begin(), sheet.data.end(), ground);
  for (size_t i = 0; i < pictures.size(); ++i)
    for (int py = 0; py < pictures[i].h; ++py)
      for (int px = 0; px < pictures[i].w; ++px) {
        int sx = places[i].x + px, sy = places[i].y + py;
        sheet.set(sx, sy, over(sheet.get(sx, sy), pictures[i].at(px, py)));
      }
  return sheet;
}
