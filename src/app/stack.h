#pragma once

// The screens that lie over one another: a menu, a run, the settings above it. The topmost is asked
// first, and only it moves on; those below are still seen.

#include <memory>
#include <vector>

#include "engine/screen.h"

class ScreenStack {
 public:
  void push(std::unique_ptr<Screen> screen) { screens_.push_back(std::move(screen)); }
  void pop() { screens_.pop_back(); }
  Screen* top() { return screens_.empty() ? nullptr : screens_.back().get(); }

  void take(const Event& event);
  void step(float dt);
  void draw(Canvas& canvas) const;

 private:
  std::vector<std::unique_ptr<Screen>> screens_;
};
