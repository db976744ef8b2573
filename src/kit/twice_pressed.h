#pragma once

// A button for what can't be undone: the first press asks, and only one more within a few seconds
// acts.

#include "engine/ui/control.h"

class TwicePressed : public Control {
 public:
  TwicePressed(const Caption& caption, const Caption& question, Callback action);
  bool asks() const;
  void step(float) override;

 private:
  static constexpr float NEVER = -1e9f;
  float asked_at_ = NEVER;  // on the clock of its menu
};
