#include "stage/dye.h"

#include <map>
#include <memory>

namespace {

bool is_green(Rgba c) {
  constexpr int GREENER = 12;
  return c.a && c.g >= c.r && c.g >= c.b && c.g - std::min(c.r, c.b) > GREENER;
}

// Light and shadow stay, and what shines turns white.
Rgba in_colour(Rgba green, Colour colour) {
  Colour c = colour_of(green);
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
  std::unique_ptr<Picture>& found = known[{green, uint32_t(c.r << 16 | c.g << 8 | c.b)}];
  const Picture* source = found ? nullptr : picture(green);
  if (source) found = std::make_unique<Picture>(dye(source->pixels(), colour), true);
  return found.get();
}
