#pragma once

// What menu and run share from the program's start to its end.

#include "content/roles.h"
#include "older/revision.h"

namespace older {

struct Session {
  const Revision& revision;
  int played = roles().default_species;  // in the last run; upgrades are bought for it
};

}  // namespace older
