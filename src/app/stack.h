#pragma once

// The screens that lie over one another: a menu, a run, the settings above it. Only the topmost
// hears the player; those below are still seen, and few of them move on.

#include <memory>
#include <vector>

#include "engine/screen.h"

class ScreenStack {
 public:
  // Any screen may call these, also in the middle of its own work: what is closed lives on until
  // the next step. The screen below lets go of everything that is held down, and hears when it is
  // on top again.
  void open(std::unique_ptr<Screen> screen);
  void close(const Screen& screen);  // and all above it; nothing when it is closed already
  void close_all();  // another one follows at once; those that go hear nothing more
  Screen* top() const { return screens_.empty() ? nullptr : screens_.back().get(); }

  // What happens to the whole game reaches every screen. False: nobody wanted it.
  bool take(const Event& event);
  void step(float dt);
  void draw(Canvas& canvas) const;

 private:
  void follow_top() const;

  std::vector<std::unique_ptr<Screen>> screens_, closed_;
};
