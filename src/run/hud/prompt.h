#pragma once

// What the player can do at this very place by pressing the action button. A new kind of action is
// a source in prompt.cpp; the button shows only the most important one.

#include <optional>

#include "engine/format.h"
#include "engine/maths.h"
#include "kit/icons.h"

struct Run;

struct Prompt {
  Filled label = {};  // translated
  Vec2 at = {};       // the point of the world that it is about
  void (*act)(Run& run) = nullptr;
  const Icon* sign = nullptr;
  bool refused = false;  // a press only tells why
};

std::optional<Prompt> find_prompt(const Run& run);
void act_on_prompt(Run& run);
