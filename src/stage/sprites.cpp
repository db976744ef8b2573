#include "stage/sprites.h"

#include <vector>

#include "stage/boulder.h"

void outline(Pixels& picture, Rgba colour) {
  std::vector<size_t> edge;
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x)
      if (!picture.at(x, y).a && (picture.get(x + 1, y).a || picture.get(x - 1, y).a ||
                                  picture.get(x, y + 1).a || picture.get(x, y - 1).a))
        edge.push_back(size_t(y * picture.w + x));
  for (size_t i : edge) picture.data[i] = colour;
}

namespace {

// Dark, and tinted by what it surrounds.
Rgba outline_of(Rgba darkest, double k) {
  return packed(shade(colour_of(darkest), k));
}

}  // namespace

Pixels paint_rock(const BiomePalette& colours, int look) {
  const std::array<Rgba, 5> tones = {packed(shade(colour_of(colours.rock[0]), -0.3)),
                                     colours.rock[0], colours.rock[1], colours.rock[2],
                                     packed(shade(colour_of(colours.rock[2]), 0.4))};
  Boulder boulder = carve_boulder(20, 15, look);
  Pixels rock(boulder.w + 2, boulder.h + 2);
  for (int y = 0; y < boulder.h; ++y)
    for (int x = 0; x < boulder.w; ++x)
      if (int tone = boulder.at(x, y); tone >= 0) rock.set(x + 1, y + 1, tones[size_t(tone)]);
  struct Dot {
    int x, y;
  };
  if (look == 1)
    for (Dot d : {Dot{12, 3}, {12, 4}, {11, 5}, {12, 6}, {12, 7}, {13, 8}, {10, 6}, {9, 7}})
      rock.set(d.x, d.y, tones[0]);
  outline(rock, outline_of(colours.rock[0], -0.65));
  return rock;
}
