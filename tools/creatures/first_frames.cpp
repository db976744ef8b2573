/*
 * Cuts the painted part out of a creature's first idle frame and packs many such parts into one
 * sheet. `cut_first_frame` runs once for each creature, and `arrange` then places all the results,
 * draws two sheets with the same layout and lists the places as JSON.
 */
#include "creatures/first_frames.h"

#include <algorithm>
#include <numeric>

#include "creatures/palette_png.h"

namespace {

constexpr int SHEET_WIDTH = 1024, GAP = 1;

Pixels cut(const Pixels& from, const Box& part) {
  Pixels cut(part.w(), part.h());
  for (int y = 0; y < cut.h; ++y)
    for (int x = 0; x < cut.w; ++x) cut.at(x, y) = from.at(part.left + x, part.top + y);
  return cut;
}

}  // namespace

FirstFrame cut_first_frame(const ClipSheet& idle) {
  const Pixels own = read_png(idle.png), other = read_png(idle.other_png);
  Box painted;
  // The first picture's alpha alone decides, and both are cut to the same box, so one foot point
  // serves both.
  for (int y = 0; y < idle.h; ++y)
    for (int x = 0; x < idle.w; ++x)
      if (own.at(x, y).a) painted.add(x, y);
  return {cut(own, painted), cut(other, painted), idle.foot_x - painted.left,
          idle.foot_y - painted.top};
}

FirstFrameSheets arrange(std::vector<FirstFrame> frames) {
  // In rows, the highest first, so that little room is lost above the others.
  std::vector<size_t> order(frames.size());
  std::iota(order.begin(), order.end(), size_t(0));
  // Sorts indices and not the frames, so `places` keeps the order in which they were given.
  std::stable_sort(order.begin(), order.end(),
                   [&](size_t a, size_t b) { return frames[a].own.h > frames[b].own.h; });
  int x = 0, y = 0, below = 0;
  for (size_t i : order) {
    FirstFrame& frame = frames[i];
    // With frames 600 and 500 wide, the second would end at 1101 and so opens a new row.
    if (x + frame.own.w > SHEET_WIDTH) x = 0, y = below;
    frame.x = x, frame.y = y;
    x += frame.own.w + GAP;
    below = std::max(below, y + frame.own.h + GAP);
  }
  Pixels own(SHEET_WIDTH, below), other(SHEET_WIDTH, below);
  std::string places;
  for (const FirstFrame& frame : frames) {
    own.put(frame.x, frame.y, frame.own);
    other.put(frame.x, frame.y, frame.other);
    std::string numbers;
    for (int number : {frame.x, frame.y, frame.own.w, frame.own.h, frame.foot_x, frame.foot_y})
      numbers += (numbers.empty() ? "" : ",") + std::to_string(number);
    places += (places.empty() ? "[\n[" : ",\n[") + numbers + "]";
  }
  return {write_plain_png(own), write_plain_png(other), places + "\n]\n"};
}
