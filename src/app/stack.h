#pragma once

// The screens that lie over one another: a menu, a run, the settings above it. Only the topmost
// hears the player and moves on; those below are still seen.

#include <memory>
#include <vector>

#include "engine/screen.h"

class ScreenStack {
 public:
  // The screen below lets go of everything that is held down.
  void push(std::unique_ptr<Screen> screen);
  void pop();  // a screen may do this to itself: it stays alive until the next step
  Screen* top() { return screens_.empty() ? nullptr : screens_.back().get(); }

  // What happens to the whole game reaches every screen. False: nobody wanted it.
  bool take(const Event& event);
  void step(float dt);
  void draw(Canvas& canvas) const;

 private:
  std::vector<std::unique_ptr<Screen>> screens_, gone_;
};
