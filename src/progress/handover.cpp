#include "progress/handover.h"

std::string_view id_of(Mode mode) {
  constexpr std::string_view IDS[] = {"normal", "daily", "rush", "tower", "rifts",
                                      "type",   "team",  "coop", "party", "chal"};
  return IDS[size_t(mode)];
}

Handover& handover() {
  static Handover the_handover;
  return the_handover;
}
