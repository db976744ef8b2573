#pragma once

// Heads of their own: a skull of one of several forms, its snout or beak, and the face on it.

#include <vector>

#include "creatures/coat.h"
#include "creatures/figure.h"

enum class Snout : uint8_t {
  NONE,
  POINTED,
  LONG,
  BROAD,
  SHORT,
  UNDERBITE,
  JAWS,
  BLUNT,
  BEAK,
  HOOK,
  BILL
};

enum class HeadStuff : uint8_t { SKIN, BARE_BONE, ROUGH_STONE, HEWN_STONE };

struct HeadKind {
  const char* name;
  float w, h;         // shares of the head's size
  float apart, down;  // of the eyes, shares of the half width and height
  Snout snout;
  float square = 2;
  float egg = 0;
  HeadStuff stuff = HeadStuff::SKIN;
};
extern const std::vector<HeadKind> HEADS;

// A head with its snout and face; `frame` is its middle.
void make_head(Figure& figure, Frame frame, float size, Coat coat = head_coat);
