#pragma once

// A picture of counted colours as two files that differ only in their palette: the pixels are
// packed once.

#include <string>
#include <utility>
#include <vector>

#include "creatures/colouring.h"

using PalettePngs = std::pair<std::string, std::string>;
PalettePngs write_palette_pngs(int w, int h, const std::vector<Ink>& inks, const Colouring& own,
                               const Colouring& other);
