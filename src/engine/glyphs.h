#pragma once

// The glyph cache: letters as small white pictures of exactly the size in which they are seen, made
// when first asked for.

#include <array>
#include <memory>
#include <string_view>
#include <unordered_map>

#include "engine/picture.h"

constexpr int LETTER_GRID = 11;  // pixels of the main face's own drawing in its size

// Many are drawn in a frame, so all that is read then lies in one line of the processor's cache.
struct alignas(64) Glyph {
  int left = 0, top = 0;  // from the pen on the base line to the picture's corner, device pixels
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
  uint64_t asked = 0;       // the last frame in which anyone wanted them

 private:
  const Glyph& find(char32_t letter);

  int em_, outline_;
  bool bold_;
  std::array<const Glyph*, 0x180> common_{};  // Latin letters and signs
  std::unordered_map<char32_t, std::unique_ptr<Glyph>> all_;
};

// `size` in device pixels. Sizes close to a whole multiple of the main face's grid are moved there.
Font& font_of_size(float size, float outline = 0, bool bold = false);
void drop_unused_fonts();  // at each frame's start: those that nothing was written with for long
