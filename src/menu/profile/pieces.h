#pragma once

// Shared widgets of the profile page.

#include <string>

#include "engine/ui/control.h"

Image profile_picture(const std::string& name);  // of assets/world/ui

// A control with a stretched background picture. Child positions are given in a sketch of this
// size.
Control& board(Control& in, const std::string& picture, Vec2 sketch);
Control& board_text(Control& in, const Caption& text, float size, const Rect& spot);

std::string collected();    // "87 / 540"
std::string time_played();  // "21h 07m"
