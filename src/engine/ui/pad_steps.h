#pragma once

// Lets the left stick and the directional pad of a gamepad walk through a menu: one step when they
// are pushed, and more while they are held.

#include <array>

#include "engine/event.h"

enum class Press;

class PadSteps {
 public:
  bool up_and_down_only = false;  // the stick

  // The step that begins now. `press` is what the event's button means.
  Press take(const Event& event, Press press);
  Press step(float dt);  // the step that comes again
  void let_go();

 private:
  Press hold(Press press, int pad, int button);
  Press direction(Vec2 at, float threshold) const;

  std::array<Vec2, 8> sticks_{};
  Press held_{};
  int pad_ = 0, button_ = 0;  // by which it is held; `STICK` is no button
  float wait_ = 0;            // seconds to the next step
};
