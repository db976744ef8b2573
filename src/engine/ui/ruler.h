#pragma once

// Measures texts in the units of the menu, which can be smaller than the window's: see `menu_view`.

#include "engine/text.h"

struct Ruler {
  float unit = 1;  // device pixels in a unit

  float width(const TextStyle& style, std::string_view text) const {
    return text_width(style, text, unit);
  }
  float line_height(const TextStyle& style) const { return ::line_height(style, unit); }
  std::vector<std::string_view> wrap(const TextStyle& style, std::string_view text,
                                     float width) const {
    return wrap_text(style, text, width, unit);
  }
  void fit(TextStyle& style, std::string_view& line, float width) const {
    fit_line(style, line, width, unit);
  }
};
