#pragma once

// One frame of the game: handle events, update, draw.

#include "app/save_messages.h"
#include "app/stack.h"
#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/gpu.h"

class Game {
 public:
  Game() { gpu_.open(); }  // needs an open window

  ScreenStack screens;

  bool frame();                            // false when the game is over
  bool asleep() const { return asleep_; }  // in the background, where nothing moves

  // ---- The parts of a frame, to measure them.

  bool step();
  void draw();
  void show();

 private:
  bool take(const Event& event);

  Gpu gpu_;
  Canvas canvas_;
  FrameClock clock_;
  SaveMessages save_messages_;
  bool asleep_ = false;
};

// At the end of the program, after the game has been destroyed: saves, warns the player if that
// fails, and closes the kit and the window.
void shut_down();
