#pragma once

// Decorative creatures on the upper edge of a frame. They look at the selected control, and now and
// then one walks to another place.

#include "engine/random.h"
#include "engine/ui/control.h"
#include "stage/creature.h"

// They walk on the lower edge of the control.
class Onlookers : public Control {
 public:
  explicit Onlookers(size_t count);
  void step(float dt) override;

 private:
  void paint(Canvas& canvas, const ControlState& state) const override;

  struct Friend {
    Creature creature;
    float x, goal;  // shares of the width
    float rest_t;   // seconds until it sets out
  };
  std::vector<Friend> friends_;
  Random random_;
};

// On the right half of a page's upper edge, where the top bar leaves room.
void add_onlookers(Control& page, size_t count = 4);
