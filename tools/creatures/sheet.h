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

// Additional sizes for bosses, alphas and giants. They are painted anew instead of being scaled, so
// that their pixels are as large as everybody's. The hand-drawn faces only grow at 200%.
struct Larger {
  int percent, detail;
};
constexpr Larger LARGER[] = {{135, 1}, {200, 2}};

// The look made smaller, if necessary, so that it fits into its frames.
Look fitted(const Look& look, Relief& relief);
Plate paint(const Look& look, Relief& relief, ClipId clip, int frame, int direction);

struct ClipSheet {
  int w = 0, h = 0, foot_x = 0, foot_y = 0;
  std::string png, other_png;  // the alternate colours
};
struct SpeciesSheets {
  Look look;                     // fitted
  std::vector<ClipSheet> clips;  // as CLIPS
  // In the order of LARGER, then of CLIPS. Empty for sizes that the game never shows.
  std::array<std::vector<ClipSheet>, std::size(LARGER)> larger;
  float shrunk = 1;  // below 1: the body had to be made smaller to fit its frames
  bool fits = true;  // false: even so, its frames cut off a part
  int face = 0;      // its height above the feet in pixels, standing and seen from the front
};
SpeciesSheets paint_species(const Look& look, Relief& relief);
// Adds the larger sizes in which the species can appear.
void paint_larger(SpeciesSheets& sheets);
Look enlarged(Look look, const Larger& larger);

// The species' entry of sprite_meta.json.
std::string sprite_meta(const Look& look, const SpeciesSheets& sheets);
