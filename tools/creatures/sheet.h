#pragma once

// Renders the sprite sheets of a look: every clip in eight directions and both colourings, cropped
// to the necessary frame size, with metadata such as the position of the feet.

#include <array>
#include <iterator>
#include <string>
#include <vector>

#include "creatures/colouring.h"
#include "creatures/finish.h"

constexpr int DIRECTIONS = 8;

// Bosses, alphas and giants are painted at their size, too: larger bodies in pixels of the usual
// size. Sizes that are no whole ones keep the small drawings of a face.
struct Larger {
  int percent, detail;
};
constexpr Larger LARGER[] = {{135, 1}, {200, 2}};

// The look as the game shows it: what its frames can't hold is made smaller.
Look fitted(const Look& look, Relief& relief);
Plate paint(const Look& look, Relief& relief, ClipId clip, int frame, int direction);

struct ClipSheet {
  int w = 0, h = 0, foot_x = 0, foot_y = 0;
  std::string png, other_png;  // in its other colours
};
struct SpeciesSheets {
  Look look;                     // fitted
  std::vector<ClipSheet> clips;  // as CLIPS
  // As LARGER, and as CLIPS; empty where the game never shows it.
  std::array<std::vector<ClipSheet>, std::size(LARGER)> larger;
  float shrunk = 1;  // below 1: the body had to be made smaller to fit its frames
  bool fits = true;  // else its frames cut it
  int face = 0;      // pixels from its feet up to it, when it stands and looks at us
};
SpeciesSheets paint_species(const Look& look, Relief& relief);
// Adds the larger sizes in which the species can appear.
void paint_larger(SpeciesSheets& sheets);
Look enlarged(Look look, const Larger& larger);

// The species' entry of sprite_meta.json.
std::string sprite_meta(const Look& look, const SpeciesSheets& sheets);
