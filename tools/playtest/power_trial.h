#pragma once

#include <memory>

#include "content/types.h"
#include "engine/screen.h"

// A super move against a large crowd, from its announcement on. The creature is of its type.
std::unique_ptr<Screen> super_trial(Type type, int species);
std::unique_ptr<Screen> giant_trial(int species);
