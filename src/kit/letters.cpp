/*
 * Chooses the font files for a language and keeps the player's text size. The setting is an index
 * into TEXT_SIZES, while the factor in use lives in ui_context(). Changes of either end with
 * refresh_menus, so that visible controls follow.
 */
#include "kit/letters.h"

#include <algorithm>
#include <cmath>

#include "engine/text.h"
#include "engine/ui/ui.h"
#include "progress/save.h"

namespace {

constexpr const char* PIXELS = "fonts/PixelifySansFix.ttf";
constexpr const char* VIETNAMESE = "fonts/Inter_vi.otf";
constexpr const char* JAPANESE = "fonts/NotoCJK_ja.otf";

}  // namespace

void use_letters_of(std::string_view language) {
  if (language == "vi") {
    set_faces({VIETNAMESE, PIXELS, JAPANESE});
  } else if (language == "zh_CN") {
    set_faces({PIXELS, "fonts/NotoCJK_zh_CN.otf", VIETNAMESE});
  } else if (language == "zh_HK") {
    set_faces({PIXELS, "fonts/NotoCJK_zh_HK.otf", VIETNAMESE});
  } else {
    set_faces({PIXELS, JAPANESE, VIETNAMESE});
  }
  refresh_menus();
}

void set_text_size(int index) {
  // Clamped because it is used as an index: 5 is saved as 2.
  change_save().settings.text_size = std::clamp(index, 0, int(TEXT_SIZES.size()) - 1);
  apply_text_size();
}

void apply_text_size() {
  ui_context().text_size = TEXT_SIZES[size_t(saved().settings.text_size)].factor;
  refresh_menus();
}

float text_size(float size) {
  // At a factor of 1.15, 18 becomes 20.7 and then 21.
  return std::round(size * ui_context().text_size);
}
