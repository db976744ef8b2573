#include "playtest/map_events.h"

const std::map<std::string, void (*)(Run& run)>& map_events() {
  static const std::map<std::string, void (*)(Run&)> ALL = {};
  return ALL;
}
