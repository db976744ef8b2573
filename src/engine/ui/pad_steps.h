#pragma once

// Menu navigation with the left stick and the D-pad: one step when pushed, then repeated steps
// while held.

#include <array>

#include "engine/event.h"

enum class Press;

class PadSteps {
 public:
  bool up_and_down_only = false;  // ignores sideways movement of the stick

  // Returns the step that an event causes. `press` is the meaning of the event's button.
  Press take(const Event& event, Press press);
  Press step(float dt);  // the repeated step, if it is due
  void let_go();

 private:
  Press hold(Press press, int pad, int button);
  Press direction(Vec2 at, float threshold) const;

  std::array<Vec2, 8> sticks_{};
  Press held_{};
  int pad_ = 0, button_ = 0;  // what is being held; `STICK` isn't a button
  float wait_ = 0;            // seconds to the next step
};
