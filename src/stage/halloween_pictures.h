#pragma once

// Halloween pictures, drawn as letter grids: pumpkins, graves, bones and a witch's hat.

#include <array>

#include "engine/picture.h"

// The face is a picture of its own, white, so that a candle can flicker behind it.
struct Carved {
  Picture body, face;
};

struct HalloweenPictures {
  HalloweenPictures();
  Carved pumpkin, chest, great_chest;
  Picture stone, skull, hat;
  std::array<Picture, 7> bones;  // turned more and more
  std::array<Picture, 2> graves;
};
const HalloweenPictures& halloween_pictures();
