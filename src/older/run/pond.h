#pragma once

// A pool of water or lava. Its picture decides where it is: whatever is painted is wet.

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

float radius_of(const Pond& pond);  // half of its picture's longer side
PictureId picture_of(const Pond& pond);

}  // namespace older
