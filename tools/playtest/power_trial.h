#pragma once

#include <memory>

#include "content/types.h"
#include "engine/screen.h"

// Shows a super move against a large crowd. With `stress` everything is at its limit, and the move
// is repeated without its announcement.
std::unique_ptr<Screen> super_trial(Type type, int species, bool stress);  // of that type
std::unique_ptr<Screen> giant_trial(int species, bool stress);
