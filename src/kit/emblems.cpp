/*
 * Paints small icons pixel by pixel. `filled_disc` asks a function for the colour of each pixel,
 * and `coin` and `plaque` build golden frames around a ground that the caller colours in the same
 * way. The `paint_` functions choose that ground and then lay a sign or a finished drawing on it,
 * so the ground has to come first. Each call returns a new picture, and nothing is kept between
 * calls.
 */
#include "kit/emblems.h"

#include "engine/text.h"
#include "kit/colours.h"

namespace {

constexpr Colour WHITE{0xffffff}, PLATE{0x2b3454}, BAND{0xf4f6fb};

// Radii that give clean circles in a picture of 16 pixels.
constexpr float EDGE_RADIUS = 7.5f, RIM_RADIUS = 6.5f;

Colour shaded(Colour c, float factor) {
  // Factors above 1 lighten, and the clamp keeps bright parts from going past 1.
  auto part = [factor](float value) { return std::clamp(value * factor, 0.f, 1.f); };
  return {part(c.r), part(c.g), part(c.b), c.a};
}

// Rows may differ in length, so the longest one counts.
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
Pixels filled_disc(int side, float radius, ColourAt colour_at) {
  Pixels pixels(side, side);
  // With an even side the centre lies between pixels, 7.5 for 16, which makes the disc
  // symmetrical.
  float middle = float(side - 1) / 2;
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      Vec2 from{float(x) - middle, float(y) - middle};
      float far = length(from);
      if (far <= radius) pixels.at(x, y) = packed(colour_at(from, far));
    }
  return pixels;
}

// Draws a sign in the centre of a disc with an embossed edge: darker on the right, and darkest
// below.
void emboss(Pixels& disc, float radius, const Sign& sign, Colour ground) {
  Colour side = shaded(ground, 0.62f), below = shaded(ground, 0.42f);
  int left = (16 - width_of(sign)) / 2, top = (16 - int(sign.size())) / 2;
  // Takes places in the picture, not in the sign, and is false outside the sign, so the neighbours
  // of any pixel can be asked for.
  auto raised = [&](int x, int y) {
    x -= left;
    y -= top;
    bool inside = y >= 0 && y < int(sign.size()) && x >= 0 && x < int(sign[size_t(y)].size());
    return inside && sign[size_t(y)][size_t(x)] == '#';
  };
  for (int y = 0; y < 16; ++y)
    for (int x = 0; x < 16; ++x) {
      // Keeps the sign and its edge off the rim.
      if (length({float(x) - 7.5f, float(y) - 7.5f}) > radius) continue;
      // The order decides: a pixel that lies below one part of the sign and to the right of
      // another takes the darker colour. The sign is asked, not the picture, so pixels already
      // painted don't matter.
      if (raised(x, y))
        disc.at(x, y) = packed(WHITE);
      else if (raised(x, y - 1) || raised(x - 1, y - 1))
        disc.at(x, y) = packed(below);
      else if (raised(x - 1, y))
        disc.at(x, y) = packed(side);
    }
}

// Shaded like metal, to differ from a plain yellow disc.
Colour gold_rim(float down) {
  return down < -3 ? Colour(0xfff0a0) : down > 5 ? Colour(0xd0861b) : GOLD;
}

// A golden coin, larger than a disc, with `ground_at(from the centre)` inside its rim.
template <class GroundAt>
Pixels coin(GroundAt ground_at) {
  constexpr int SIDE = 22;
  // From the outside in: ink, gold, a darkened ring of the ground, and the ground itself. Across
  // the middle, each side has one pixel of ink, two of gold and one of the dark ring.
  constexpr float GROUND_RADIUS = 7.5f, SHADE_RADIUS = 8.4f, GOLD_RADIUS = 10,
                  OUTLINE_RADIUS = 10.9f;
  return filled_disc(SIDE, OUTLINE_RADIUS, [&](Vec2 from, float far) {
    if (far > GOLD_RADIUS) return INK;
    if (far > SHADE_RADIUS) return gold_rim(from.x + from.y);
    Colour ground = ground_at(from);
    return far > GROUND_RADIUS ? mix(ground, INK, 0.75f) : ground;
  });
}

// A square in a golden frame, for where a coin is too large.
template <class GroundAt>
Pixels plaque(GroundAt ground_at) {
  constexpr int SIDE = 20, FRAME = 2;  // of ink, then of gold
  Pixels pixels(SIDE, SIDE);
  for (int y = 0; y < SIDE; ++y)
    for (int x = 0; x < SIDE; ++x) {
      // The distance to the nearest side: 0 is ink, 1 is gold, and from 2 on it is the ground.
      // This leaves 16×16 pixels inside.
      const int edge = std::min({x, y, SIDE - 1 - x, SIDE - 1 - y});
      const Vec2 from{float(x) - 9.5f, float(y) - 9.5f};
      pixels.at(x, y) = packed(edge >= FRAME ? ground_at(from)
                               : edge > 0    ? gold_rim(from.x + from.y)
                                             : INK);
    }
  return pixels;
}

// Centres the drawing: 16 pixels on a coin of 22 start at 3. Transparent pixels leave the ground
// visible.
void draw_onto(Pixels& ground, const Pixels& drawing) {
  const int left = (ground.w - drawing.w) / 2, top = (ground.h - drawing.h) / 2;
  for (int y = 0; y < drawing.h; ++y)
    for (int x = 0; x < drawing.w; ++x)
      if (drawing.at(x, y).a) ground.set(left + x, top + y, drawing.at(x, y));
}

}  // namespace

Pixels paint_emblem(const Emblem& emblem) {
  Colour c = emblem.colour, dark = shaded(c, 0.55f), light = shaded(c, 1.3f);
  // A golden rim takes one pixel from the ground, between the radii 5.5 and 6.5.
  float radius = emblem.gold_rim ? RIM_RADIUS - 1 : RIM_RADIUS;
  Pixels pixels = filled_disc(16, EDGE_RADIUS, [&](Vec2 from, float far) {
    float down = from.x + from.y;
    if (far > RIM_RADIUS) return INK;
    if (far > radius) return gold_rim(down);
    return down > 6 ? dark : down < -6.5f ? light : c;
  });
  if (emblem.sign) emboss(pixels, radius, *emblem.sign, c);
  return pixels;
}

Pixels paint_medal(const Pixels& drawing, Colour type) {
  constexpr int RAYS = 8;
  const Colour shade = shaded(type, 0.5f);
  const Colour dark = mix(shade, INK, 0.5f), light = mix(shade, type, 0.2f);
  Pixels pixels = coin([&](Vec2 from) {
    // A full turn counts to 8, and the first half of each step is dark, which gives eight dark and
    // eight light rays. The 0.25 centres a dark ray on angle 0. `floor` keeps the fraction between
    // 0 and 1 for negative angles too.
    float ray = angle(from) / TAU * RAYS + 0.25f;
    return ray - std::floor(ray) < 0.5f ? dark : light;
  });
  draw_onto(pixels, drawing);
  return pixels;
}

Pixels paint_plaque(const Pixels& drawing, Colour type) {
  // The same colour as the dark rays of the medal.
  Pixels pixels = plaque([&](Vec2) { return mix(shaded(type, 0.5f), INK, 0.5f); });
  draw_onto(pixels, drawing);
  return pixels;
}

Pixels paint_plate(const Sign& sign) {
  constexpr int SIDE = 7;
  Pixels pixels(SIDE, SIDE);
  for (int y = 0; y < SIDE; ++y)
    for (int x = 0; x < SIDE; ++x) {
      // The remainder is 0 only at 0 and 6. The frame leaves 5×5 pixels for the sign.
      bool edge = x % (SIDE - 1) == 0 || y % (SIDE - 1) == 0;
      pixels.at(x, y) = packed(edge ? INK : PLATE);
    }
  stamp(pixels, sign, 1, 1, GOLD);
  return pixels;
}

Pixels paint_fusion(const Emblem& a, const Emblem& b, Colour seam, uint32_t salt,
                    FusionShape shape) {
  constexpr int SIGN_DX = 4, SIGN_DY = 2;  // from the middle to that of each sign
  // One of five slopes from 0.3 to 0.9: a salt of 7 leaves 2 and gives 0.6.
  float tilt = 0.3f + float(salt % 5) * 0.15f;
  auto ground_at = [&](Vec2 from) {
    // Negative on the left of the seam, which belongs to `a`, and positive on the side of `b`.
    float side = from.x + from.y * tilt;
    if (std::abs(side) < 0.8f) return shaded(seam, 1.4f);
    return shaded(side < 0 ? a.colour : b.colour, 0.62f);
  };
  Pixels pixels = shape == FusionShape::coin ? coin(ground_at) : plaque(ground_at);
  // The sign of `a` moves up and left, that of `b` down and right.
  for (int way : {-1, 1}) {
    const Sign* sign = way < 0 ? a.sign : b.sign;
    if (!sign) continue;
    int x = (pixels.w - width_of(*sign)) / 2 + way * SIGN_DX;
    int y = (pixels.h - int(sign->size())) / 2 + way * SIGN_DY;
    // Four copies, each one pixel away, make an outline. The white one has to come last, as they
    // cover parts of it.
    for (auto [right, down] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}})
      stamp(pixels, *sign, x + right, y + down, INK);
    stamp(pixels, *sign, x, y, WHITE);
  }
  return pixels;
}

Pixels paint_crystal(Colour colour, const Sign* sign) {
  Pixels pixels(24, 16);
  for (int y = 0; y < 16; ++y)
    for (int x = 0; x < 24; ++x) {
      Vec2 from{float(x) - 11.5f, float(y) - 7.5f};
      // Grows evenly from 0 in the centre to 1 on the edge of a diamond, so the bands below follow
      // its shape.
      float far = std::abs(from.x) / 11.8f + std::abs(from.y) / 7.8f;
      if (far > 1) continue;
      // A slightly tilted line parts the light upper half from the dark lower one.
      Colour c = shaded(colour, from.y + from.x * 0.25f < 0 ? 1.25f : 0.72f);
      if (far > 0.7f) c = shaded(c, 0.85f);
      // From the edge inwards: ink, a pale band, then the colour, which is a little darker down to
      // 0.7.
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
      // The ring inside the outline is light at the top left and dark at the bottom right, like a
      // bevel.
      if (far > 7.4f) c = shaded(colour, x + y < 15 ? 1.35f : 0.55f);
      pixels.at(x, y) = packed(far > 8.4f ? INK : c);
    }
  // Mirrored, so that any random pattern looks designed.
  for (int bit = 0; bit < 18; ++bit) {
    int x = bit % 3, y = bit / 3;
    // Bit 6 counts as set, so that even a salt of 0 leaves a mark.
    if (!(salt >> bit & 1) && !(x == 0 && y == 2)) continue;
    pixels.set(7 - x, 5 + y, packed(WHITE));
    pixels.set(8 + x, 5 + y, packed(WHITE));
  }
  return pixels;
}
