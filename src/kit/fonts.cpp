/*
 * Chooses the font files for a language and the size of text. The size is saved as an index,
 * `apply_text_size` turns it into a factor in the interface context, and `text_size` multiplies by
 * that. Changes of either kind refresh the menus.
 */
#include "kit/fonts.h"

#include <algorithm>
#include <cmath>

#include "engine/text.h"
#include "engine/ui/ui.h"
#include "progress/save.h"

namespace {

constexpr const char* PIXEL_FONT = "fonts/PixelifySansFix.ttf";
constexpr const char* VIETNAMESE_FONT = "fonts/Inter_vi.otf";
constexpr const char* JAPANESE_FONT = "fonts/NotoCJK_ja.otf";

}  // namespace

void use_fonts_of(std::string_view language) {
  if (language == "vi") {
    set_faces({VIETNAMESE_FONT, PIXEL_FONT, JAPANESE_FONT});
  } else if (language == "zh_CN") {
    set_faces({PIXEL_FONT, "fonts/NotoCJK_zh_CN.otf", VIETNAMESE_FONT});
  } else if (language == "zh_HK") {
    set_faces({PIXEL_FONT, "fonts/NotoCJK_zh_HK.otf", VIETNAMESE_FONT});
  } else {
    set_faces({PIXEL_FONT, JAPANESE_FONT, VIETNAMESE_FONT});
  }
  refresh_menus();
}

void set_text_size(int index) {
  // Stored before it is applied, because `apply_text_size` reads the index from the save.
  change_save().settings.text_size = std::clamp(index, 0, int(TEXT_SIZES.size()) - 1);
  apply_text_size();
}

void apply_text_size() {
  ui_context().text_size = TEXT_SIZES[size_t(saved().settings.text_size)].factor;
  refresh_menus();
}

float text_size(float size) {
  // Whole sizes only: 10 at a factor of 1.25 becomes 13.
  return std::round(size * ui_context().text_size);
}
