#include "content/modes.h"

std::string_view id_of(Mode mode) {
  constexpr std::string_view IDS[MODE_COUNT] = {"normal", "daily", "rush", "tower", "rifts",
                                                "type",   "team",  "coop", "party", "chal"};
  return IDS[size_t(mode)];
}

std::optional<Mode> find_mode(std::string_view id) {
  for (int i = 0; i < MODE_COUNT; ++i)
    if (id_of(Mode(i)) == id) return Mode(i);
  return {};
}
