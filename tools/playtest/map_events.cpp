#include "playtest/map_events.h"

#include "run/events/caves.h"
#include "run/events/supplies.h"
#include "run/visits/rifts.h"
#include "run/judgment/judgment.h"

const std::map<std::string, void (*)(Run& run)>& map_events() {
  static const std::map<std::string, void (*)(Run&)> ALL = {
      {"cave", bring_cave},
      {"rift", open_rift},
      {"den", open_den},
      {"judgment", bring_judgment},
      {"supplies", bring_supplies},
  };
  return ALL;
}
