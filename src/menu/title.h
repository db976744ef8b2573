#pragma once

// The game's title in the light of the morning sun. On Halloween it is dressed up.

#include "engine/ui/control.h"

class Title {
 public:
  Title();
  void step(float dt) { time_ += dt; }
  // In the middle of the rectangle, its pixels as many of the screen's as there is room for.
  void draw(Canvas& canvas, const Rect& r, bool halloween) const;

 private:
  void draw_gleam(Canvas& canvas) const;
  void draw_dress(Canvas& canvas) const;

  float time_ = 0;
  PictureId logo_, web_, hat_, pumpkin_, face_, small_pumpkin_, spider_, bats_[2];
};
