#include "content/modes.h"

#include "content/enum_array.h"

std::string_view id_of(Mode mode) {
  constexpr EnumArray<Mode, std::string_view, MODE_COUNT> IDS = {
      "normal", "daily", "rush", "tower", "rifts", "type", "team", "coop", "party", "chal"};
  return IDS[mode];
}

std::optional<Mode> find_mode(std::string_view id) {
  for (int i = 0; i < MODE_COUNT; ++i)
    if (id_of(Mode(i)) == id) return Mode(i);
  return {};
}
