/*
 * Paints a rock by turning the tone numbers of a carved boulder into biome colours, with moss on
 * some looks, and then closes the shape with a dark outline.
 */
#include "stage/sprites.h"

#include <vector>

#include "engine/random.h"
#include "stage/boulder.h"

void outline(Pixels& picture, Rgba colour) {
  // Collects the edge before colouring it: pixels coloured during the scan would count as opaque
  // neighbours, and the outline would spread.
  std::vector<size_t> edge;
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x)
      if (!picture.at(x, y).a && (picture.get(x + 1, y).a || picture.get(x - 1, y).a ||
                                  picture.get(x, y + 1).a || picture.get(x, y - 1).a))
        edge.push_back(size_t(y * picture.w + x));
  for (size_t i : edge) picture.data[i] = colour;
}

Pixels paint_rock(const BiomePalette& colours, int look) {
  const std::array<Rgba, 5> tones = {shade(colours.rock[0], -0.3), colours.rock[0], colours.rock[1],
                                     colours.rock[2], shade(colours.rock[2], 0.4)};
  struct Form {
    int w, h, seed;
    bool mossy;
  };
  constexpr Form FORMS[ROCK_LOOKS] = {{18, 13, 5, false}, {20, 15, 0, false}, {22, 15, 4, true},
                                      {22, 18, 8, true},  {28, 16, 2, false}, {25, 21, 11, true}};
  const Form& form = FORMS[look];
  Boulder boulder = carve_boulder(form.w, form.h, form.seed);
  // One spare pixel on each side leaves room for the outline, hence the + 1 when pixels are set.
  Pixels rock(boulder.w + 2, boulder.h + 2);
  for (int y = 0; y < boulder.h; ++y)
    for (int x = 0; x < boulder.w; ++x) {
      int tone = boulder.at(x, y);
      if (tone < 0) continue;
      // Moss grows down from the top in tongues.
      int deep = int(6 * hash_unit(x / 2, look, 47)) - std::abs(x - form.w / 3) / 2;
      // Moss grows where a step of `deep` pixels up leaves the stone: with 3, the top three pixels
      // of a column.
      bool moss = form.mossy && deep > 0 && boulder.at(x, y - deep) < 0;
      rock.set(x + 1, y + 1, moss ? colours.grass[size_t(tone > 2 ? 2 : 1)] : tones[size_t(tone)]);
    }
  outline(rock, shade(colours.rock[0], -0.65));
  return rock;
}
