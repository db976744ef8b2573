#pragma once

// Everything that ./playtest can play or show, by name.

#include <memory>
#include <string>

#include "engine/screen.h"
#include "playtest/options.h"

struct Scene {
  std::unique_ptr<Screen> screen;
  std::string fault;  // says what there is instead, when the name is unknown
};

Scene open_scene(const Options& options);
