#pragma once

// The interface's small pictures are written in data/icons.json and drawn by the game itself. This
// only shows them, so that whoever redraws one sees it as players do.

#include <string>
#include <vector>

#include "engine/pixels.h"

// All pictures of the file. Throws a Fault that names the picture with a wrong row or letter.
std::vector<Pixels> read_icons(const std::string& path);

// Once and three times as large, on a dark and on a light ground.
Pixels icon_sheet(const std::vector<Pixels>& icons);
