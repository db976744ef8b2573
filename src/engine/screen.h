#pragma once

// What the player looks at. The program stacks screens and asks the top one first.

#include <functional>

#include "engine/canvas.h"
#include "engine/event.h"

struct Screen {
  virtual ~Screen() = default;
  virtual bool take(const Event& event) = 0;  // true: nobody else sees it
  virtual void step(float dt) = 0;
  virtual void draw(Canvas& canvas) const = 0;
  virtual void step_below(float) {}  // instead, while others lie over it
  // While it lies on top, a phone shows it in the player's scale …
  virtual bool is_play() const { return false; }
  // … and the display stays on, however long nobody touches it.
  virtual bool keeps_awake() const { return false; }
};

// A way out of a screen, which says who leaves. The program knows where it leads.
using Exit = std::function<void(const Screen& from)>;
