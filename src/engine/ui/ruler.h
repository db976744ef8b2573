#pragma once

// Measures texts in menu units, which can be smaller than the window's: see `menu_view`.

#include "engine/text.h"

struct Ruler {
  float unit = 1;  // of the menu, in units of the window

  float width(const TextStyle& style, std::string_view text) const {
    return text_width(in_window(style), text) / unit;
  }
  float line_height(const TextStyle& style) const { return ::line_height(in_window(style)) / unit; }
  std::vector<std::string_view> wrap(const TextStyle& style, std::string_view text,
                                     float width) const {
    return wrap_text(in_window(style), text, width * unit);
  }
  void fit(TextStyle& style, std::string_view& line, float width) const {
    TextStyle fitted = in_window(style);
    fit_line(fitted, line, width * unit);
    style.size = fitted.size / unit;
  }
  float smallest_letters() const { return MIN_LETTER_SIZE / unit; }

 private:
  TextStyle in_window(TextStyle style) const {
    style.size *= unit;
    return style;
  }
};
