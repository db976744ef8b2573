#pragma once

// What the player must hear whatever screen there is: that a save was restored, or that the disk is
// full. One after the other comes up at the top and goes away by itself.

#include "engine/ui/ui.h"

class News {
 public:
  News();
  void step(float dt);
  void draw(Canvas& canvas) const;

 private:
  Ui ui_;
  Control* box_;
  float left_ = 0;  // seconds until the next
};
