#pragma once

// The game between two pictures: it hears what happened, moves on and draws.

#include "app/news.h"
#include "app/stack.h"
#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/gpu.h"

class Game {
 public:
  Game() { gpu_.open(); }  // in the window that is open

  ScreenStack screens;

  bool frame();                            // false when the game is over
  bool asleep() const { return asleep_; }  // in the background, where nothing moves

 private:
  bool take(const Event& event);

  Gpu gpu_;
  Canvas canvas_;
  FrameClock clock_;
  News news_;
  bool asleep_ = false;
};
