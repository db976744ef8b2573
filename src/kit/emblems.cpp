#include "kit/emblems.h"

#include "engine/text.h"

namespace {

constexpr Colour WHITE{0xffffff}, GOLD{0xffd23f}, BADGE{0x2b3454}, BAND{0xf4f6fb};

// Circles that leave no single pixel sticking out of a picture 16 wide.
constexpr float EDGE = 7.5f, RIM = 6.5f;

Colour shaded(Colour c, float k) {
  auto part = [k](float value) { return std::clamp(value * k, 0.f, 1.f); };
  return {part(c.r), part(c.g), part(c.b), c.a};
}

void fill(Pixels& to, int x, int y, int side, Colour colour) {
  for (int i = 0; i < side * side; ++i) to.set(x + i % side, y + i / side, packed(colour));
}

int width_of(const Sign& sign) {
  size_t w = 0;
  for (std::string_view row : sign) w = std::max(w, row.size());
  return int(w);
}

void stamp(Pixels& to, const Sign& sign, int x, int y, Colour colour) {
  for (size_t row = 0; row < sign.size(); ++row)
    for (size_t column = 0; column < sign[row].size(); ++column)
      if (sign[row][column] == '#') to.set(x + int(column), y + int(row), packed(colour));
}

// Calls `colour_at(from the centre, distance)` for each pixel of a disc.
template <class ColourAt>
Pixels disc(ColourAt colour_at) {
  Pixels pixels(16, 16);
  for (int y = 0; y < 16; ++y)
    for (int x = 0; x < 16; ++x) {
      Vec2 from{float(x) - 7.5f, float(y) - 7.5f};
      float far = length(from);
      if (far <= EDGE) pixels.at(x, y) = packed(colour_at(from, far));
    }
  return pixels;
}

// In the middle of a disc, raised above it: darker on the right, and darkest below.
void emboss(Pixels& disc, float radius, const Sign& sign, Colour ground) {
  Colour side = shaded(ground, 0.62f), below = shaded(ground, 0.42f);
  int left = (16 - width_of(sign)) / 2, top = (16 - int(sign.size())) / 2;
  auto letter = [&](int x, int y) {
    x -= left;
    y -= top;
    bool inside = y >= 0 && y < int(sign.size()) && x >= 0 && x < int(sign[size_t(y)].size());
    return inside ? sign[size_t(y)][size_t(x)] : '.';
  };
  for (int y = 0; y < 16; ++y)
    for (int x = 0; x < 16; ++x) {
      if (length({float(x) - 7.5f, float(y) - 7.5f}) > radius) continue;
      char own = letter(x, y);
      if (own == '#')
        disc.at(x, y) = packed(WHITE);
      else if (own == '+')
        disc.at(x, y) = packed(mix(WHITE, ground, 0.5f));
      else if (own == 'o' || letter(x, y - 1) != '.' || letter(x - 1, y - 1) != '.')
        disc.at(x, y) = packed(below);
      else if (letter(x - 1, y) != '.')
        disc.at(x, y) = packed(side);
    }
}

// Metal: a yellow disc has the same colour.
Colour gold_rim(float down) {
  return down < -3 ? Colour(0xfff0a0) : down > 5 ? Colour(0xd0861b) : GOLD;
}

}  // namespace

Pixels paint_emblem(const Emblem& emblem) {
  Colour c = emblem.colour, dark = shaded(c, 0.55f), light = shaded(c, 1.3f);
  float radius = emblem.gold_rim ? RIM - 1 : RIM;
  Pixels pixels = disc([&](Vec2 from, float far) {
    float down = from.x + from.y;
    if (far > RIM) return INK;
    if (far > radius) return gold_rim(down);
    return down > 6 ? dark : down < -6.5f ? light : c;
  });
  if (emblem.sign) emboss(pixels, radius, *emblem.sign, c);
  if (emblem.badge) {
    fill(pixels, 10, 10, 6, INK);
    fill(pixels, 10, 10, 5, BADGE);
    stamp(pixels, *emblem.badge, 10, 10, GOLD);
  }
  return pixels;
}

Pixels paint_fusion(Colour a, Colour b, Colour seam, uint32_t salt) {
  float tilt = (float(salt % 5) - 2) * 0.25f;
  Pixels pixels = disc([&](Vec2 from, float far) {
    if (far > RIM - 1) return far > RIM ? INK : GOLD;
    float side = from.x + from.y * tilt;
    Colour c = side < -0.6f ? shaded(a, 1.1f) : side > 0.6f ? shaded(b, 1.1f) : seam;
    return from.x + from.y > 6 ? shaded(c, 0.7f) : c;
  });
  for (int i = -3; i <= 3; ++i)
    for (auto [x, y] : {std::pair(8 + i, 7), {7 + i, 8}, {7, 8 + i}, {8, 7 + i}})
      pixels.set(x, y, packed(WHITE));
  for (int x : {4, 11})
    for (int y : {4, 11}) pixels.set(x, y, packed(shaded(seam, 1.5f)));
  return pixels;
}

Pixels paint_crystal(Colour colour, const Sign* sign) {
  Pixels pixels(24, 16);
  for (int y = 0; y < 16; ++y)
    for (int x = 0; x < 24; ++x) {
      Vec2 from{float(x) - 11.5f, float(y) - 7.5f};
      float far = std::abs(from.x) / 11.8f + std::abs(from.y) / 7.8f;
      if (far > 1) continue;
      Colour c = shaded(colour, from.y + from.x * 0.25f < 0 ? 1.25f : 0.72f);
      if (far > 0.7f) c = shaded(c, 0.85f);
      pixels.at(x, y) = packed(far > 0.86f ? INK : far > 0.78f ? BAND : c);
    }
  if (!sign) return pixels;
  stamp(pixels, *sign, (24 - width_of(*sign)) / 2, (16 - int(sign->size())) / 2, INK);
  return pixels;
}

Pixels paint_goods(Colour colour, uint32_t salt) {
  Pixels pixels(16, 16);
  for (int y = 0; y < 16; ++y)
    for (int x = 0; x < 16; ++x) {
      Vec2 from{float(x) - 7.5f, float(y) - 7.5f};
      float far = std::abs(from.x) + std::abs(from.y);
      if (far > 9.6f) continue;
      Colour c = shaded(colour, from.x + from.y > 3 ? 0.82f : 1);
      if (far > 7.4f) c = shaded(colour, x + y < 15 ? 1.35f : 0.55f);
      pixels.at(x, y) = packed(far > 8.4f ? INK : c);
    }
  // Mirrored, so that any pattern looks intended.
  for (int bit = 0; bit < 18; ++bit) {
    int x = bit % 3, y = bit / 3;
    if (!(salt >> bit & 1) && !(x == 0 && y == 2)) continue;
    pixels.set(7 - x, 5 + y, packed(WHITE));
    pixels.set(8 + x, 5 + y, packed(WHITE));
  }
  return pixels;
}
