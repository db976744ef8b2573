#pragma once

// Menu navigation with the left stick and the D-pad: one step when pushed, then repeated steps
// while held. A stick that was pushed before a page or a pop-up opened counts only after it was let
// go.

#include <array>

#include "engine/event.h"

enum class Press;

class PadSteps {
 public:
  bool up_and_down_only = false;  // ignores sideways movement of the stick

  void start();  // a page or a pop-up has opened
  // Returns the step that an event causes. `press` is the meaning of the event's button.
  Press take(const Event& event, Press press);
  Press step(float dt);  // the repeated step, if it is due
  void let_go();

 private:
  struct Stick {
    Vec2 at;
    Press pushed{};
    bool must_rest = false;  // before it counts
  };

  Stick& stick_of(const Event& event) { return sticks_[size_t(event.pad) % sticks_.size()]; }
  void move(const Event& event);
  Press push(const Event& event);
  Press hold(Press press, int pad, int button);
  Press direction(Vec2 at, float threshold) const;

  std::array<Stick, 8> sticks_{};  // of each gamepad
  Press held_{};                   // the last one, which is repeated
  int pad_ = 0, button_ = 0;       // what is being held; `STICK` isn't a button
  float wait_ = 0;                 // seconds to the next step
};
