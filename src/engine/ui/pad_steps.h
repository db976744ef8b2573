#pragma once

// Lets the left stick of a gamepad walk through a menu: one step when it is pushed, and more while
// it is held.

#include <array>

#include "engine/event.h"

enum class Press;

class StickSteps {
 public:
  bool up_and_down_only = false;

  Press take(const Event& event);  // the step that begins now
  Press step(float dt);            // the step that comes again
  void let_go();

 private:
  Press direction(Vec2 at, float threshold) const;

  std::array<Vec2, 8> sticks_{};
  Press held_{};
  int pad_ = 0;     // whose stick is held
  float wait_ = 0;  // seconds to the next step
};
