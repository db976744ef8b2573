#include "playtest/map_events.h"

#include "run/events/caves.h"
#include "run/events/supplies.h"

const std::map<std::string, void (*)(Run& run)>& map_events() {
  static const std::map<std::string, void (*)(Run&)> ALL = {
      {"cave", bring_cave},
      {"supplies", bring_supplies},
  };
  return ALL;
}
