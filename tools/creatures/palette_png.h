#pragma once

// Writes an indexed picture as two PNG files that only differ in their palette, so that the pixels
// are compressed once.

#include <string>
#include <utility>
#include <vector>

#include "creatures/colouring.h"
#include "engine/pixels.h"

using PalettePngs = std::pair<std::string, std::string>;
PalettePngs write_palette_pngs(int w, int h, const std::vector<Ink>& inks, const Colouring& own,
                               const Colouring& other);

// Any picture. Pixel art packs into half of the bytes when its rows stay as they are.
std::string write_plain_png(const Pixels& pixels);
