#pragma once

// The base of all screens. The app stacks them, and the top one gets events first.

#include <functional>

#include "engine/canvas.h"
#include "engine/event.h"

struct Screen {
  virtual ~Screen() = default;
  virtual bool take(const Event& event) = 0;  // true if it was handled
  virtual void step(float dt) = 0;
  virtual void draw(Canvas& canvas) const = 0;
  virtual void step_below(float) {}  // called instead of `step` while covered by another screen
  // While it is on top, phones use the player's interface scale …
  virtual bool is_play() const { return false; }
  // … and the display stays on without touches.
  virtual bool keeps_awake() const { return false; }
};

// Called to leave a screen, with the screen itself. The app decides where it leads.
using Exit = std::function<void(const Screen& from)>;
