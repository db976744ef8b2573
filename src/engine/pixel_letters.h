#pragma once

// Letters of the pixel face in any size. Scaling would make some strokes thicker than others, so
// they are written anew from dot to dot, with a square pen that is always equally wide.

#include "engine/pixels.h"

struct WrittenLetter {
  Pixels picture;
  int above = 0;  // rows of the picture above the base line
};

// `above`: rows of dots above the base line. `scale`: pixels from dot to dot, 1 or more.
WrittenLetter write_letter(const Pixels& dots, int above, float scale);
