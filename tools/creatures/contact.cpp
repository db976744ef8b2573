#include "creatures/contact.h"

#include <algorithm>

#include "creatures/sheet.h"

namespace {
constexpr int CELL = 50, FOOT = 42, WIDEST = 1500;  // pixels, about a screen
constexpr Rgba GRASS_COLOUR{106, 158, 84, 255}, SHADOW{78, 122, 68, 255};
}  // namespace

Pixels contact_sheet(const std::vector<Species>& species, const ContactWish& wish) {
  std::vector<int> directions;
  for (int d = 0; d < DIRECTIONS; d++)
    if (wish.direction < 0 || wish.direction == d) directions.push_back(d);
  ClipId clip = ClipId(std::max(0, wish.clip));
  int frames = wish.clip < 0 ? 1 : CLIPS[clip].frames();
  int each = int(directions.size()) * frames;
  int groups = std::max(1, WIDEST / (CELL * wish.scale * each)),
      rows = (int(species.size()) + groups - 1) / groups;
  int k = wish.scale, shown = std::min(groups, int(species.size()));
  Pixels sheet(shown * each * CELL * k, rows * CELL * k);
  std::fill(sheet.data.begin(), sheet.data.end(), GRASS_COLOUR);

  auto dot = [&](int x, int y, Rgba colour) {
    for (int dy = 0; dy < k; dy++)
      for (int dx = 0; dx < k; dx++) sheet.set(x * k + dx, y * k + dy, colour);
  };
  Relief relief;
  for (size_t i = 0; i < species.size(); i++) {
    const Look& look = species[i].look;
    Colouring colouring = colour_of(look, wish.other_form);
    int column = int(i) % groups * each, y0 = int(i) / groups * CELL + FOOT;
    for (int direction : directions)
      for (int frame = 0; frame < frames; frame++, column++) {
        int x0 = column * CELL + CELL / 2;
        Plate plate = paint(look, relief, clip, frame, direction);
        int lift = look[HOVER] > 0 ? 3 : 0;
        float rx = std::clamp(float(plate.w) * .36f, 5.0f, 13.0f);
        for (int y = -6; y <= 6; y++)
          for (int x = -14; x < 14; x++) {
            float u = (float(x) + .5f) / rx, v = (float(y) + .5f) / (rx * .42f);
            if (u * u + v * v < 1) dot(x0 + x, y0 + y, SHADOW);
          }
        for (int y = 0; y < plate.h; y++)
          for (int x = 0; x < plate.w; x++)
            if (Ink i_ = plate.at(x, y))
              dot(x0 + x - plate.foot_x, y0 + y - plate.foot_y - lift, colouring[i_]);
      }
  }
  return sheet;
}
