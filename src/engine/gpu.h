#pragma once

// The graphics card. Without one the game goes on unseen.

#include "engine/canvas.h"
#include "engine/pixels.h"

class Gpu {
 public:
  Gpu() = default;
  ~Gpu() { close(); }
  Gpu(const Gpu&) = delete;
  Gpu& operator=(const Gpu&) = delete;

  // The present OpenGL ES 3 context is used. False when it can't be; then `show` does nothing.
  bool open();
  void close();
  void forget();  // after the context was lost: everything is made again when next drawn

  void show(Canvas& canvas);  // to the window's back buffer
  Pixels capture(Canvas& canvas);

 private:
  struct State;
  State* state_ = nullptr;
};
