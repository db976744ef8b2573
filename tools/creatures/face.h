#pragma once

// Faces, printed from small hand-drawn patterns.

#include <string>
#include <vector>

#include "creatures/figure.h"
#include "creatures/letters.h"

// The eye on the right half of a face; the left one is its mirror image. Letters are colours: k is
// ink, o white, c the eye colour, l and d a lighter and a darker tone of it. `glint` is the row
// with the white highlight, on the side of the light; -1 if there is none.
struct EyeKind {
  const char* name;
  Rows rows;
  int glint = -1;
  bool lone = false;  // a single eye in the middle of the face
};
extern const std::vector<EyeKind> EYES;

enum class Teeth : uint8_t { NONE, FANGS, ROW };  // what can be seen of the mouth under a snout
struct MouthKind {
  const char* name;
  Rows rows;
  Rows small;  // used on small faces
  Teeth teeth = Teeth::NONE;
};
extern const std::vector<MouthKind> MOUTHS;

// Prints eyes and mouth on a body or head that is already in the relief.
void print_face(Figure& figure, float apart, float down, bool with_mouth);
void print(Figure& figure, int x, int y, const Rows& rows, bool flip, uint8_t on);
