#pragma once

// What the boxes of the profile have in common.

#include <string>

#include "engine/ui/control.h"

Image profile_picture(const std::string& name);  // of assets/world/ui

// Shows a picture behind its controls, stretched over all of its place. Their spots are those in a
// sketch of the given size.
Control& board(Control& in, const std::string& picture, Vec2 sketch);
Control& board_text(Control& in, const Caption& text, float size, const Rect& spot);

std::string collected();    // "87 / 540"
std::string time_played();  // "21h 07m"
