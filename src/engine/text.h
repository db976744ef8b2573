#pragma once

// Fonts and text layout: which faces are used, how wide a text is and where it breaks.

#include <string>
#include <string_view>
#include <vector>

#include "engine/maths.h"

constexpr Colour INK{0x1b1528};  // all outlines and hard shadows

enum class Align { left, centre, right };

struct TextStyle {
  float size = 22;  // units from line to line of the face's own grid; 11, 22, 33 ... are sharpest
  Colour colour{};
  Align align = Align::left;
  Vec2 shadow{};  // units right and down; none when zero
  Colour shadow_colour{INK};
  float outline = 0;  // units of hard outline all around, and as much again below
  Colour outline_colour{INK};
  bool paragraph = false;  // much to read: large letters don't become bold
};

// The first face that has a letter draws it. Paths of game files; all text changes at once. Earlier
// choices stay ready, so that one frame can show several languages.
void set_faces(const std::vector<std::string>& paths);
std::string letters_missing(std::string_view text);  // those that none of the faces has

float text_width(const TextStyle& style, std::string_view text);  // the longest line's
float line_height(const TextStyle& style);
constexpr float SMALLEST_LETTERS = 10;
// So that a line fits into the width: in smaller letters, and at last without its end.
void fit_line(TextStyle& style, std::string_view& line, float width);
// Breaks at spaces and line ends, and between any two signs of scripts that write without spaces.
std::vector<std::string_view> wrap_text(const TextStyle& style, std::string_view text, float width);
