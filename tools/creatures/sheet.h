#pragma once

// From one look to its sheets: every clip in eight directions, in both forms, cut to the frame it
// needs, and the lines that tell the game where the feet are.

#include <string>
#include <vector>

#include "creatures/colouring.h"
#include "creatures/finish.h"

constexpr int DIRECTIONS = 8;

// The look as the game shows it: what its frames can't hold is made smaller.
Look fitted(const Look& look, Relief& relief);
Plate paint(const Look& look, Relief& relief, ClipId clip, int frame, int direction);

struct ClipSheet {
  int w = 0, h = 0, foot_x = 0, foot_y = 0;
  std::string png, other_png;
};
struct SpeciesSheets {
  std::vector<ClipSheet> clips;  // as CLIPS
  float shrunk = 1;              // below 1: the body had to be made smaller to fit its frames
  bool fits = true;              // else its frames cut it
  int face = 0;                  // pixels from its feet up to it, when it stands and looks at us
};
SpeciesSheets paint_species(const Look& look, Relief& relief);

// The species' entry of sprite_meta.json.
std::string sprite_meta(const Look& look, const SpeciesSheets& sheets);
