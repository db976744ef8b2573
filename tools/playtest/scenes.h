#pragma once

// Everything that ./playtest can play or show, by name.

#include <memory>
#include <string>

#include "playtest/options.h"
#include "run/run_screen.h"

struct Scene {
  std::unique_ptr<Screen> screen;
  const RunScreen* played = nullptr;  // the same, when it is a run
  std::string fault;                  // says what there is instead, when the name is unknown
};

Scene open_scene(const Options& options);
