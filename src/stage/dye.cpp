/*
 * Changes the colours of pictures in two ways. `dyed` gives green pixels a new colour by their
 * brightness and keeps each result for good; `recoloured` learns which colour replaces which by
 * comparing two small pictures pixel by pixel, applies that to a large one and keeps twelve
 * results. Both return null until their sources are there, and a later call tries again.
 */
#include "stage/dye.h"

#include <array>
#include <climits>
#include <map>
#include <memory>
#include <vector>

namespace {

// Near-greys fail by the excess: 100, 110, 105 has only 10. Yellow such as 200, 200, 0 passes,
// since ties count as green.
bool is_green(Rgba c) {
  constexpr int MIN_GREEN_EXCESS = 12;
  return c.a && c.g >= c.r && c.g >= c.b && c.g - std::min(c.r, c.b) > MIN_GREEN_EXCESS;
}

// Keeps light and shadow; highlights become white.
Rgba in_colour(Rgba green, Colour colour) {
  Colour c = colour_of(green);
  // A light of about 0.61 gives the colour unchanged; black still gets 8 percent of it.
  float light = 0.3f * c.r + 0.59f * c.g + 0.11f * c.b, k = 1.5f * light + 0.08f;
  Colour dim{std::min(1.f, colour.r * k), std::min(1.f, colour.g * k), std::min(1.f, colour.b * k)};
  float shine = std::clamp((light - 0.7f) / 0.3f, 0.f, 1.f);
  return packed(mix(dim, Colour{}, 0.6f * shine * shine * (3 - 2 * shine)).alpha(c.a));
}

}  // namespace

Pixels dye(Pixels green, Colour colour) {
  for (Rgba& pixel : green.data)
    if (is_green(pixel)) pixel = in_colour(pixel, colour);
  return green;
}

const Picture* dyed(PictureId green, Colour colour) {
  static std::map<std::pair<PictureId, uint32_t>, std::unique_ptr<Picture>> known;
  Rgba c = packed(colour);
  // The key leaves out alpha; colours that round to the same 24 bits share a picture.
  std::unique_ptr<Picture>& found = known[{green, uint32_t(c.r << 16 | c.g << 8 | c.b)}];
  const Picture* source = found ? nullptr : picture(green);
  if (source) found = std::make_unique<Picture>(dye(source->pixels(), colour), true);
  return found.get();
}

Pixels recolour(Pixels large, const Pixels& own, const Pixels& other) {
  struct Change {
    Rgba from, to;
  };
  std::vector<Change> changes;
  auto nearest = [&](Rgba c) -> const Change* {
    const Change* best = nullptr;
    int least = INT_MAX;
    for (const Change& change : changes) {
      int r = change.from.r - c.r, g = change.from.g - c.g, b = change.from.b - c.b;
      int off = r * r + g * g + b * b;
      if (off < least) best = &change, least = off;
      if (off == 0) break;
    }
    return best;
  };
  const size_t shared = std::min(own.data.size(), other.data.size());
  Rgba last;
  for (size_t i = 0; i < shared; ++i) {
    Rgba from = own.data[i];
    if (!from.a || from == last) continue;
    last = from;
    const Change* known = nearest(from);
    // The first pixel of a colour decides what becomes of it; later ones add nothing.
    if (!known || !(known->from == from)) changes.push_back({from, other.data[i]});
  }
  if (changes.empty()) return large;
  Change now = changes[0];
  for (Rgba& pixel : large.data) {
    if (!pixel.a) continue;
    // Runs of one colour are looked up once. `nearest` can't be null here, as `changes` isn't
    // empty.
    if (!(pixel == now.from)) now = {pixel, nearest(pixel)->to};
    pixel = now.to;
  }
  return large;
}

const Picture* recoloured(PictureId large, PictureId own, PictureId other) {
  struct Known {
    PictureId large = NO_PICTURE;
    uint64_t asked = 0;
    Picture picture;
  };
  // A cache larger than what is ever visible at once; replaces the least recently used.
  static std::array<Known, 12> all;
  static uint64_t now = 0;
  if (large == NO_PICTURE) return nullptr;
  Known* oldest = &all[0];
  for (Known& one : all) {
    // Only `large` is compared, so it must come with the same `own` and `other` each time.
    if (one.large == large) {
      one.asked = ++now;
      return &one.picture;
    }
    if (one.asked < oldest->asked) oldest = &one;
  }
  const Picture *from = picture(large), *usual = picture(own), *wished = picture(other);
  // Checked before an entry is touched, so that a missing source costs no cached picture.
  if (!from || !usual || !wished) return nullptr;
  oldest->large = large;
  oldest->asked = ++now;
  oldest->picture.replace(recolour(from->pixels(), usual->pixels(), wished->pixels()));
  return &oldest->picture;
}
