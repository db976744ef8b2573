/*
 * Paints creatures from several sides and arranges them on one sheet. Strips are painted in
 * parallel, then put in order onto shelves no wider than the limit if they fit, and copied to the
 * sheet once its size is known. Sizes are counted in dots until Paper multiplies them by the
 * scale. Strips on a shelf share one foot line, so heights are kept as parts above and below it.
 */
#include "creatures/contact.h"

#include <algorithm>

#include "creatures/on_all_cores.h"
#include "creatures/sheet.h"

namespace {

constexpr int MAX_WIDTH = 1500;               // pixels, about a screen
// The gap is added after the last plate too. Five plates of 40 count as 185 dots though they reach
// to 188, which leaves 5 of the 8 dots between strips.
constexpr int PLATE_GAP = -3, STRIP_GAP = 8;  // plates have a rim of their own
constexpr Rgba MEADOW{106, 158, 84, 255}, SHADOW{78, 122, 68, 255}, LETTERS{24, 40, 24, 255};

// Three dots wide and five high, row by row from the top.
constexpr const char* DIGITS[] = {
    "xxxx.xx.xx.xxxx", ".x.xx..x..x.xxx", "xxx..xxxxx..xxx", "xxx..x.xx..xxxx", "x.xx.xxxx..x..x",
    "xxxx..xxx..xxxx", "xxxx..xxxx.xxxx", "xxx..x.x..x..x.", "xxxx.xxxxx.xxxx", "xxxx.xxxx..xxxx"};

// One creature from all its sides: those to the left mirror those to the right.
struct Strip {
  const Species* species = nullptr;
  std::vector<Plate> plates;
  // Separate maxima keep the feet level: a plate of 30 rows with its foot at 26 and one of 34 with
  // its foot at 22 need 26 above and 12 below.
  int w = 0, above = 0, below = 0;  // its foot

  void add(Plate plate) {
    w += plate.w + PLATE_GAP;
    above = std::max(above, plate.foot_y), below = std::max(below, plate.h - plate.foot_y);
    plates.push_back(std::move(plate));
  }
};

// The look is fitted at the usual size and enlarged afterwards, so a larger picture shows the same
// fitted creature. Without a larger size, row 0 of LARGER is looked up but not used.
Strip make_strip(const Species& species, const ContactWish& wish, Relief& usual) {
  Strip strip{&species, {}};
  const Larger& larger = LARGER[std::max(0, wish.larger)];
  Look look = fitted(species.look, usual);
  if (wish.larger >= 0) look = enlarged(look, larger);
  Relief relief(wish.larger >= 0 ? larger.detail : 1);
  for (int direction = 0; direction <= DIRECTIONS / 2; ++direction)
    strip.add(paint(look, relief, IDLE, 0, direction));
  if (wish.clip >= 0)
    for (int direction : {2, 3})
      for (int frame = 0; frame < CLIPS[size_t(wish.clip)].frames(); ++frame)
        strip.add(paint(look, relief, ClipId(wish.clip), frame, direction));
  return strip;
}

struct Shelf {
  std::vector<Strip> strips;
  int w = 0, above = 0, below = 0;

  void add(Strip strip) {
    w += strip.w + STRIP_GAP;
    above = std::max(above, strip.above), below = std::max(below, strip.below);
    strips.push_back(std::move(strip));
  }
};

// Grass that shows each dot as a square.
struct Paper {
  Pixels pixels;
  int scale;

  Paper(int w, int h, int k) : pixels(w * k, h * k), scale(k) {
    std::fill(pixels.data.begin(), pixels.data.end(), MEADOW);
  }
  void dot(int x, int y, Rgba colour) {
    for (int dy = 0; dy < scale; ++dy)
      for (int dx = 0; dx < scale; ++dx) pixels.set(x * scale + dx, y * scale + dy, colour);
  }
  // The shadow goes first so that the creature covers it. The ellipse test is multiplied out to
  // stay in whole numbers; a plate 40 wide gets radii of 13 and 5.
  void draw(const Plate& plate, const Colouring& colouring, int left, int foot) {
    int rx = std::clamp(plate.w / 3, 5, 16), ry = rx * 2 / 5;
    for (int y = -ry; y <= ry; ++y)
      for (int x = -rx; x < rx; ++x)
        if (x * x * ry * ry + y * y * rx * rx < rx * rx * ry * ry)
          dot(left + plate.foot_x + x, foot + y, SHADOW);
    for (int y = 0; y < plate.h; ++y)
      for (int x = 0; x < plate.w; ++x)
        if (Ink i = plate.at(x, y)) dot(left + x, foot + y - plate.foot_y, colouring[i]);
  }
  // Dot i lies in column i % 3 and row i / 3, so 7 is the centre. The number must not be negative,
  // as DIGITS has no minus sign.
  void write(int number, int x, int y) {
    for (char digit : std::to_string(number)) {
      for (int i = 0; i < 15; ++i)
        if (DIGITS[digit - '0'][i] == 'x') dot(x + i % 3, y + i / 3, LETTERS);
      x += 4;
    }
  }
};

}  // namespace

Pixels contact_sheet(const std::vector<const Species*>& species, const ContactWish& wish) {
  std::vector<Strip> strips(species.size());
  // The strips have their slots beforehand and a job writes only its own, so the order stays that
  // of the species, whichever is finished first.
  on_all_cores(species.size(), [&](size_t i, Relief& relief) {
    strips[i] = make_strip(*species[i], wish, relief);
  });
  std::vector<Shelf> shelves(1);
  for (Strip& strip : strips) {
    // At scale 3, a shelf of 400 dots and a strip of 110 would make 1530 pixels, so a new shelf
    // starts. A strip that is too wide by itself still goes onto an empty shelf.
    if (shelves.back().w > 0 && (shelves.back().w + strip.w) * wish.scale > MAX_WIDTH)
      shelves.emplace_back();
    shelves.back().add(std::move(strip));
  }
  int w = 0, h = 0;
  for (const Shelf& shelf : shelves) w = std::max(w, shelf.w), h += shelf.above + shelf.below;

  Paper paper(w, h, wish.scale);
  int top = 0;
  for (const Shelf& shelf : shelves) {
    int x = 0, foot = top + shelf.above;
    for (const Strip& strip : shelf.strips) {
      // Plates hold inks, not colours, so the other form needs no painting of its own.
      Colouring colouring = colour_of(strip.species->look, wish.other_form);
      int left = x;
      for (const Plate& plate : strip.plates) {
        paper.draw(plate, colouring, x, foot);
        x += plate.w + PLATE_GAP;
      }
      paper.write(strip.species->dex, left, foot - strip.above);
      // These steps must match those in Strip::add and Shelf::add, from which the sheet's width
      // was computed.
      x += STRIP_GAP;
    }
    top += shelf.above + shelf.below;
  }
  // A member of a local object is not moved by a plain return, so without the move the pixels
  // would be copied.
  return std::move(paper.pixels);
}
