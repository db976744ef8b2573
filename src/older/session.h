#pragma once

// State shared by menu and run for as long as the program runs.

#include "content/roles.h"
#include "older/revision.h"

namespace older {

struct Session {
  const Revision& revision;
  int played = roles().default_species;  // played in the last run; upgrades are bought for it
};

}  // namespace older
