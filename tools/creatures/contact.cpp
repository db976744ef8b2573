#include "creatures/contact.h"

#include <algorithm>

#include "creatures/sheet.h"

namespace {

constexpr int WIDEST = 1500;          // pixels, about a screen
constexpr int GAP = -3, BETWEEN = 8;  // plates have a rim of their own
constexpr Rgba MEADOW{106, 158, 84, 255}, SHADOW{78, 122, 68, 255}, INK_COLOUR{24, 40, 24, 255};

// Three dots wide and five high, row by row from the top.
constexpr const char* DIGITS[] = {
    "xxxx.xx.xx.xxxx", ".x.xx..x..x.xxx", "xxx..xxxxx..xxx", "xxx..x.xx..xxxx", "x.xx.xxxx..x..x",
    "xxxx..xxx..xxxx", "xxxx..xxxx.xxxx", "xxx..x.x..x..x.", "xxxx.xxxxx.xxxx", "xxxx.xxxx..xxxx"};

// One creature from all its sides: those to the left mirror those to the right.
struct Strip {
  const Species* species;
  std::vector<Plate> plates;
  int w = 0, above = 0, below = 0;  // its foot

  void add(Plate plate) {
    w += plate.w + GAP;
    above = std::max(above, plate.foot_y), below = std::max(below, plate.h - plate.foot_y);
    plates.push_back(std::move(plate));
  }
};

Strip make_strip(const Species& species, int clip, Relief& relief) {
  Strip strip{&species, {}};
  for (int direction = 0; direction <= DIRECTIONS / 2; direction++)
    strip.add(paint(species.look, relief, IDLE, 0, direction));
  if (clip >= 0)
    for (int direction : {2, 3})
      for (int frame = 0; frame < CLIPS[size_t(clip)].frames(); frame++)
        strip.add(paint(species.look, relief, ClipId(clip), frame, direction));
  return strip;
}

struct Shelf {
  std::vector<Strip> strips;
  int w = 0, above = 0, below = 0;
};

}  // namespace

Pixels contact_sheet(const std::vector<const Species*>& species, const ContactWish& wish) {
  Relief relief;
  std::vector<Shelf> shelves(1);
  for (const Species* one : species) {
    Strip strip = make_strip(*one, wish.clip, relief);
    if (shelves.back().w > 0 && (shelves.back().w + strip.w) * wish.scale > WIDEST)
      shelves.emplace_back();
    Shelf& shelf = shelves.back();
    shelf.w += strip.w + BETWEEN;
    shelf.above = std::max(shelf.above, strip.above);
    shelf.below = std::max(shelf.below, strip.below);
    shelf.strips.push_back(std::move(strip));
  }
  int w = 0, h = 0, k = wish.scale;
  for (const Shelf& shelf : shelves) w = std::max(w, shelf.w), h += shelf.above + shelf.below;
  Pixels sheet(w * k, h * k);
  std::fill(sheet.data.begin(), sheet.data.end(), MEADOW);
  auto dot = [&](int x, int y, Rgba colour) {
    for (int dy = 0; dy < k; dy++)
      for (int dx = 0; dx < k; dx++) sheet.set(x * k + dx, y * k + dy, colour);
  };

  int top = 0;
  for (const Shelf& shelf : shelves) {
    int x0 = 0, y0 = top + shelf.above;
    for (const Strip& strip : shelf.strips) {
      Colouring colouring = colour_of(strip.species->look, wish.other_form);
      int number_at = x0;
      for (const Plate& plate : strip.plates) {
        int rx = std::clamp(plate.w / 3, 5, 16), ry = rx * 2 / 5;
        for (int y = -ry; y <= ry; y++)
          for (int x = -rx; x < rx; x++)
            if (x * x * ry * ry + y * y * rx * rx < rx * rx * ry * ry)
              dot(x0 + plate.foot_x + x, y0 + y, SHADOW);
        for (int y = 0; y < plate.h; y++)
          for (int x = 0; x < plate.w; x++)
            if (Ink i = plate.at(x, y)) dot(x0 + x, y0 + y - plate.foot_y, colouring[i]);
        x0 += plate.w + GAP;
      }
      for (char digit : std::to_string(strip.species->dex)) {
        for (int i = 0; i < 15; i++)
          if (DIGITS[digit - '0'][i] == 'x')
            dot(number_at + i % 3, y0 - strip.above + i / 3, INK_COLOUR);
        number_at += 4;
      }
      x0 += BETWEEN;
    }
    top += shelf.above + shelf.below;
  }
  return sheet;
}
