#pragma once

// What the earlier menu and run know of one another, from the program's start to its end.

#include "content/roles.h"
#include "older/revision.h"

namespace older {

struct Session {
  const Revision& revision;
  int played = roles().default_species;  // last; upgrades are bought for it
};

}  // namespace older
