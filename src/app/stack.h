#pragma once

// The screen stack: a menu, a run, the settings above it. Only the top screen gets input; those
// below are still drawn, and few of them keep running.

#include <memory>
#include <vector>

#include "engine/screen.h"

class ScreenStack {
 public:
  // Any screen may call these, even while it is being updated: closed screens are deleted in the
  // next step. A screen that gets covered releases all held input, and is told when it is on top
  // again.
  void open(std::unique_ptr<Screen> screen);
  void close(const Screen& screen);  // and all above it; does nothing if it is closed already
  void close_all();                  // without telling them; another screen must follow at once
  Screen* top() const { return screens_.empty() ? nullptr : screens_.back().get(); }

  // Events of the whole game, such as a resize, reach every screen. False if no screen took it.
  bool take(const Event& event);
  void step(float dt);
  void draw(Canvas& canvas) const;

 private:
  void follow_top() const;

  std::vector<std::unique_ptr<Screen>> screens_, closed_;
};
