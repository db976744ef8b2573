#pragma once

#include <memory>

#include "content/types.h"
#include "engine/screen.h"

// A power against a large crowd. With `stress` there is as much of everything as may be, and the
// power follows on itself without being announced.
std::unique_ptr<Screen> super_trial(Type type, int species, bool stress);  // of that type
std::unique_ptr<Screen> giant_trial(int species, bool stress);
