#pragma once

// Fonts and text layout: which faces are used, how wide a text is and where it breaks.

#include <string>
#include <string_view>
#include <vector>

#include "engine/maths.h"
#include "engine/window.h"

constexpr Colour INK{0x1b1528};  // outlines and hard shadows of letters and small pictures

enum class Align { left, centre, right };

struct TextStyle {
  float size = 22;  // line height in units; 11, 22, 33 ... are sharpest
  Colour colour{};
  Align align = Align::left;
  Vec2 shadow{};  // units right and down; none if zero
  Colour shadow_colour{INK};
  float outline = 0;  // units of hard outline all around, and as much again below
  Colour outline_colour{INK};
  bool paragraph = false;  // for long texts: large letters don't become bold
};

// Sets the font files; the first one that has a letter is used. All text changes at once. Earlier
// choices stay cached, so that one frame can show several languages.
void set_faces(const std::vector<std::string>& paths);
std::string letters_missing(std::string_view text);  // letters that no font has

// `unit` is device pixels per unit: menus can have smaller ones than the window.
float text_width(const TextStyle& style, std::string_view text,  // the longest line's
                 float unit = view().unit());
float line_height(const TextStyle& style, float unit = view().unit());
constexpr float MIN_LETTER_SIZE = 10;
// Makes a line fit into the width: first by shrinking the letters, then by cutting its end.
void fit_line(TextStyle& style, std::string_view& line, float width, float unit = view().unit());
// Breaks at spaces and line ends, and between any two characters in scripts without spaces.
std::vector<std::string_view> wrap_text(const TextStyle& style, std::string_view text, float width,
                                        float unit = view().unit());
