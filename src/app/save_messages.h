#pragma once

// Messages about the save, such as a restored backup or a full disk. They are shown at the top of
// any screen, one after the other, and disappear by themselves.

#include "engine/ui/ui.h"

class SaveMessages {
 public:
  SaveMessages();
  void step(float dt);
  void draw(Canvas& canvas) const;

 private:
  Ui ui_;
  Control* box_;
  float seconds_left_ = 0;  // until the next
};
