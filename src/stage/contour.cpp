/*
 * Traces the outer edge of a sprite by flooding all that lies around it, and keeps the results of
 * the latest requests, so that a sprite drawn again costs only a search through the cache.
 */
#include "stage/contour.h"

#include <array>
#include <vector>

Pixels paint_contour(const Pixels& sheet, const Rect& part) {
  const int left = int(part.x) - 1, top = int(part.y) - 1;
  const int w = int(part.w) + 2, h = int(part.h) + 2;
  // False in the margin, which may belong to a neighbouring frame or lie off the sheet.
  auto is_body = [&](int x, int y) {
    const bool in_part = x > 0 && y > 0 && x < w - 1 && y < h - 1;
    return in_part && sheet.at(left + x, top + y).a > 0;
  };
  // Spreads from a corner over all that lies outside.
  Pixels contour(w, h);
  std::vector<bool> seen(size_t(w * h));
  std::vector<int> next{0};
  seen[0] = true;
  while (!next.empty()) {
    const int x = next.back() % w, y = next.back() / w;
    next.pop_back();
    for (auto [to_x, to_y] : {std::pair(x - 1, y), {x + 1, y}, {x, y - 1}, {x, y + 1}}) {
      if (to_x < 0 || to_y < 0 || to_x >= w || to_y >= h) continue;
      if (is_body(to_x, to_y)) {
        contour.at(x, y) = {255, 255, 255, 255};
      } else if (const int to = to_y * w + to_x; !seen[size_t(to)]) {
        // Marked when pushed, so no pixel is queued twice.
        seen[size_t(to)] = true;
        next.push_back(to);
      }
    }
  }
  return contour;
}

const Picture& contour_of(PictureId sheet, const Picture& picture, const Rect& part) {
  struct Known {
    PictureId sheet = NO_PICTURE;
    Rect part;
    uint64_t asked = 0;
    Picture contour;
  };
  // More than are ever visible at once; replaces the least recently used.
  static std::array<Known, 48> all;
  static uint64_t now = 0;
  Known* oldest = &all[0];
  for (Known& one : all) {
    if (one.sheet == sheet && one.part == part) {
      one.asked = ++now;
      return one.contour;
    }
    // Unused entries have 0 and the first request gets 1, so they go first. The returned reference
    // shows another sprite once its entry is replaced.
    if (one.asked < oldest->asked) oldest = &one;
  }
  oldest->sheet = sheet;
  oldest->part = part;
  oldest->asked = ++now;
  oldest->contour.replace(paint_contour(picture.pixels(), part));
  return oldest->contour;
}
