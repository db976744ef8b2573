#include "playtest/map_events.h"

#include "run/events/caves.h"
#include "run/events/labs.h"
#include "run/events/meteor.h"
#include "run/events/supplies.h"
#include "run/judgment/judgment.h"
#include "run/visits/rifts.h"

const std::map<std::string, void (*)(Run& run)>& map_events() {
  static const std::map<std::string, void (*)(Run&)> ALL = {
      {"cave", bring_cave},         {"rift", open_rift},          {"den", open_den},
      {"meteor", bring_meteor},     {"judgment", bring_judgment}, {"supplies", bring_supplies},
      {"cave", bring_cave},         {"rift", open_rift},          {"den", open_den},
      {"judgment", bring_judgment}, {"labs", bring_labs},         {"chamber", bring_chamber},
      {"supplies", bring_supplies},
  };
  return ALL;
}
