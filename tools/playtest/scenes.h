#pragma once

// Everything that ./playtest can play or show, by name.

#include <memory>
#include <string>

#include "app/stack.h"
#include "playtest/options.h"

// Opens a scene. Returns an empty text, or a message with the valid names if this one is unknown.
std::string open_scene(const Options& options, ScreenStack& screens);
