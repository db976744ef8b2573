#pragma once

// What the player looks at. The program stacks screens and asks the top one first.

#include "engine/canvas.h"
#include "engine/event.h"

struct Screen {
  virtual ~Screen() = default;
  virtual bool take(const Event& event) = 0;  // true: nobody else sees it
  virtual void step(float dt) = 0;
  virtual void draw(Canvas& canvas) const = 0;
};
