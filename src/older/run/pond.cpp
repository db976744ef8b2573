/*
 * Answers what lies under a pond and how large it is from the pixels of its picture, so that
 * collision matches what is drawn. The shape, radius and picture queries go through one cache,
 * which reads a picture when it is first asked for. Where the picture has no pixels, an ellipse
 * and a fixed radius take its place.
 */
#include "older/run/pond.h"

#include <array>
#include <string>

#include "engine/files.h"

namespace older {

namespace {

constexpr float DEFAULT_RADIUS = 100;  // where the picture is missing

struct PondPicture {
  PictureId id = NO_PICTURE;
  Pixels pixels;  // read at once, because the ponds' shapes depend on them
};

// The cache is indexed by liquid and look without a check, so look must stay within 0 and
// POND_LOOKS - 1. Its entries are static, so the returned reference stays valid.
const PondPicture& painted_pond(const Pond& pond) {
  static std::array<std::array<PondPicture, POND_LOOKS>, 2> all;
  const bool lava = pond.liquid == Liquid::lava;
  PondPicture& one = all[lava][size_t(pond.look)];
  if (one.id != NO_PICTURE) return one;
  const std::string path = std::string("assets/older/pool_") + (lava ? "lava_" : "water_") +
                           std::to_string(pond.look) + ".png";
  one.id = picture_id(path);
  one.pixels = read_png(read_game_file(path).value_or(""));
  return one;
}

}  // namespace

bool Pond::has(Vec2 point) const {
  const Vec2 way = point - at;
  const Pixels& pixels = painted_pond(*this).pixels;
  // An ellipse: with a radius of 100 it reaches 100 to the sides, but 80 up and down.
  if (pixels.empty()) return length2({way.x / radius, way.y / (POND_SLANT * radius)}) < 1;
  // From world to painted pixels, counted from the picture's corner: 30 to the right of the middle
  // of a picture 64 wide is 30 / 3 + 32 = 42.
  const Vec2 pixel = way / PICTURE_SCALE + Vec2{float(pixels.w), float(pixels.h)} / 2;
  // A cast alone would round -0.5 to 0 and so widen the pond at its left and upper edges.
  return pixels.get(int(std::floor(pixel.x)), int(std::floor(pixel.y))).a > 127;
}

float radius_of(const Pond& pond) {
  const Pixels& pixels = painted_pond(pond).pixels;
  if (pixels.empty()) return DEFAULT_RADIUS;
  return float(std::max(pixels.w, pixels.h)) * PICTURE_SCALE / 2;
}

PictureId picture_of(const Pond& pond) {
  return painted_pond(pond).id;
}

}  // namespace older
