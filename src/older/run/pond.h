#pragma once

// Water or lava on the grass. Its collision follows the pixels of its picture.

#include "engine/picture.h"
#include "stage/palette.h"

namespace older {

struct Pond {
  Liquid liquid = Liquid::water;
  int look = 0;  // which of the four pictures
  Vec2 at = {};
  float radius = 100;

  bool has(Vec2 point) const;
};
constexpr int POND_LOOKS = 4;
constexpr float POND_SLANT = 0.8f;  // height of its width, where the picture is missing
constexpr float PICTURE_SCALE = 3;  // world pixels a painted pixel, of all that lies on the ground

float radius_of(const Pond& pond);  // half of its picture's longer side
PictureId picture_of(const Pond& pond);

}  // namespace older
