#pragma once

// The renderer. Without a graphics card the game runs without a picture.

#include "engine/canvas.h"
#include "engine/pixels.h"

class Gpu {
 public:
  Gpu() = default;
  ~Gpu() { close(); }
  Gpu(const Gpu&) = delete;
  Gpu& operator=(const Gpu&) = delete;

  // Uses the current OpenGL ES 3 context. False if that fails; then `show` does nothing.
  bool open();
  void close();
  void forget();  // after the context was lost: everything is uploaded again when it is next drawn

  void show(Canvas& canvas);  // to the window's back buffer
  Pixels capture(Canvas& canvas);

 private:
  struct State;
  State* state_ = nullptr;
};
