#pragma once

// Heads: a skull of one of several shapes, with snout or beak and face.

#include <vector>

#include "creatures/coat.h"
#include "creatures/figure.h"

enum class Snout : uint8_t { NONE, POINTED, LONG, BLUNT, UNDERBITE, JAWS, BEAK, HOOK, BILL };

// The shape of a snout. All numbers are shares of the skull's half sizes.
struct SnoutForm {
  float ahead = 0, down = 0;  // position of its centre
  float w = 0, l = 0, h = 0;  // half width, length and height
  float square = 2;
};

struct HeadKind {
  const char* name;
  float w, h;         // shares of the head's size
  float apart, down;  // position of the eyes, as shares of the half width and height
  float square = 2, egg = 0;
  Snout snout = Snout::NONE;
  SnoutForm form = {};
  bool bare_bone = false;
};
extern const std::vector<HeadKind> HEADS;

// Draws a head with its snout and face. `frame` is its centre.
void make_head(Figure& figure, Frame frame, float size, Coat coat = head_coat);
