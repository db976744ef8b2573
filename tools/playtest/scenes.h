#pragma once

// Everything that ./playtest can play or show, by name.

#include <memory>
#include <string>

#include "app/stack.h"
#include "playtest/options.h"

// Empty when it is open, or else what there is instead of an unknown name.
std::string open_scene(const Options& options, ScreenStack& screens);
