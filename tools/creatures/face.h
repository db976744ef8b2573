#pragma once

// Heads and the faces printed on them from small hand-drawn patterns.

#include <string>
#include <vector>

#include "creatures/coat.h"
#include "creatures/figure.h"

enum class Snout : uint8_t { NONE, POINTED, LONG, BROAD, SHORT, UNDERBITE, BEAK, HOOK, BILL };

struct HeadKind {
  const char* name;
  float w, h;         // shares of the head's size
  float apart, down;  // of the eyes, shares of the half width and height
  Snout snout;
  float square = 2;
  float egg = 0;
};
extern const std::vector<HeadKind> HEADS;

// The eye on the right half of a face; the other one mirrors it. k ink, o white, c eye colour,
// l its light, d its shade. The glint is the first ink of row `glint` on the lit side.
struct EyeKind {
  const char* name;
  std::vector<std::string> rows;
  int glint = -1;
  bool lone = false;  // one in the middle
};
extern const std::vector<EyeKind> EYES;

struct MouthKind {
  const char* name;
  std::vector<std::string> rows;
};
extern const std::vector<MouthKind> MOUTHS;

// A head with its snout and face; `frame` is its middle.
void make_head(Figure& figure, Frame frame, float size, Coat coat = head_coat);
// The face on something that is drawn already.
void print_face(Figure& figure, float apart, float down, bool with_mouth);
void print(Figure& figure, int x, int y, const std::vector<std::string>& rows, bool flip,
           uint8_t on);
