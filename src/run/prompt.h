#pragma once

// Interaction prompts: what the action button does at this place. A new kind of action is a source
// in prompt.cpp; the button shows only the most important one.

#include <optional>

#include "engine/format.h"
#include "engine/maths.h"
#include "kit/icons.h"

struct Run;

struct Prompt {
  Filled label = {};  // translated
  Vec2 at = {};       // the world position of its target
  void (*act)(Run& run) = nullptr;
  const Icon* sign = nullptr;
  bool refused = false;  // can't be done now; a press only explains why
};

std::optional<Prompt> find_prompt(const Run& run);
void act_on_prompt(Run& run);
