#pragma once

// Renders the pixel font in any size. Scaling would make some strokes thicker than others, so
// letters are redrawn from dot to dot with a pen of constant width.

#include "engine/pixels.h"

struct LetterPen {
  float across = 1, down = 1;  // pixels from dot to dot
  int w = 1, h = 1;            // of a stroke, in pixels
};
// `scale`: pixels from dot to dot, 1 or more. Upright strokes are thicker in bold letters, which
// become wider by as much.
LetterPen letter_pen(float scale, bool bold = false);

struct WrittenLetter {
  Pixels picture;
  int above = 0;  // rows of the picture above the base line
};

// `above`: rows of dots above the base line.
WrittenLetter write_letter(const Pixels& dots, int above, const LetterPen& pen);
