#pragma once

// A button for what can't be undone: the first press asks, and only one more within a few seconds
// acts.

#include "engine/ui/control.h"

class TwicePressed : public Control {
 public:
  TwicePressed(const Caption& caption, const Caption& question, Callback action);
  bool asks() const;

 private:
  float asked_at_ = -1e9f;  // on the clock of its menu
};
