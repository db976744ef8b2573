#pragma once

// Faces, printed from small hand-drawn patterns.

#include <string>
#include <vector>

#include "creatures/figure.h"
#include "creatures/letters.h"

// The eye on the right half of a face; the other one mirrors it. k ink, o white, c eye colour,
// l its light, d its shade. The glint is the first ink of row `glint` on the lit side.
struct EyeKind {
  const char* name;
  Rows rows;
  int glint = -1;
  bool lone = false;  // one in the middle
};
extern const std::vector<EyeKind> EYES;

enum class Teeth : uint8_t { NONE, FANGS, ROW };  // what a snout shows of a mouth
struct MouthKind {
  const char* name;
  Rows rows;
  Rows small;  // for little faces
  Teeth teeth = Teeth::NONE;
};
extern const std::vector<MouthKind> MOUTHS;

// The face on something that is drawn already.
void print_face(Figure& figure, float apart, float down, bool with_mouth);
void print(Figure& figure, int x, int y, const Rows& rows, bool flip, uint8_t on);
