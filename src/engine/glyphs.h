#pragma once

// The glyph cache: letters as small white pictures, rendered on first use in exactly the size in
// which they are drawn.

#include <array>
#include <cmath>
#include <memory>
#include <string_view>
#include <unordered_map>

#include "engine/picture.h"

constexpr int LETTER_GRID = 11;  // native size in pixels of the main pixel font

// Many are drawn in a frame, so everything needed for that fits into one cache line.
struct alignas(64) Glyph {
  int left = 0, top = 0;  // offset from the pen position on the base line, in device pixels
  int advance = 0;
  Picture picture;  // empty for a space
};

// All letters of one size and outline.
class Font {
 public:
  Font(int em, int outline, bool bold) : em_(em), outline_(outline), bold_(bold) {}

  const Glyph& operator[](char32_t letter) {
    if (letter < common_.size() && common_[letter]) return *common_[letter];
    return find(letter);
  }
  int ascent() const;       // from the line's top to the base line
  int line_height() const;  // all in device pixels
  uint64_t asked = 0;       // the last frame in which it was used

 private:
  const Glyph& find(char32_t letter);

  int em_, outline_;
  bool bold_;
  std::array<const Glyph*, 0x180> common_{};  // Latin letters and signs
  std::unordered_map<char32_t, std::unique_ptr<Glyph>> all_;
};

// Rounds halves up, even if rounding errors have made them smaller: what is measured and what is
// drawn is computed in different ways, and must come out the same.
inline int whole_pixels(float size) {
  return int(std::floor(size + 0.501f));
}
// `size` is in device pixels. Sizes close to a multiple of the main font's grid snap to it.
Font& font_of_size(float size, float outline = 0, bool bold = false);
// Counts the typefaces that were loaded after they had been needed: texts have other widths then.
int late_faces();
// At the start of each frame: frees fonts that haven't been used for long.
void drop_unused_fonts();
