#pragma once

// One sheet with a standing frame of every creature, for lists that show hundreds of them without
// loading hundreds of sheets.

#include <string>
#include <vector>

#include "creatures/sheet.h"
#include "engine/pixels.h"

struct FirstFrame {
  Pixels own, other;  // without the empty pixels around the creature
  int foot_x = 0, foot_y = 0;
  int x = 0, y = 0;  // where it lies in the sheet
};
FirstFrame cut_first_frame(const ClipSheet& idle);

struct FirstFrameSheets {
  std::string png, other_png;
  std::string places;  // JSON, one a line: x, y, width, height, and where in it the creature stands
};
FirstFrameSheets arrange(std::vector<FirstFrame> frames);
