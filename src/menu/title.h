#pragma once

// Draws the game's title with its animated rays of light, and decorations on Halloween.

#include "engine/ui/control.h"

class Title {
 public:
  Title();
  void step(float dt) { time_ += dt; }
  // Centred in the rectangle, at the largest whole scale that fits.
  void draw(Canvas& canvas, const Rect& r, bool halloween) const;

 private:
  void draw_gleam(Canvas& canvas) const;
  void draw_dress(Canvas& canvas) const;

  float time_ = 0;
  PictureId logo_, web_, hat_, pumpkin_, face_, small_pumpkin_, spider_, bats_[2];
};
