#pragma once

// The picture of a banner in the gacha: its three creatures on a meadow at night, in front of a
// great light. Now and then one of them shows what it can do.

#include <array>

#include "engine/ui/control.h"
#include "stage/creature.h"

class GachaBanner : public Control {
 public:
  explicit GachaBanner(int banner);
  void step(float dt) override;

 protected:
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  Colour left_, right_;
  std::array<Creature, 3> creatures_;
  float time_ = 0;
  size_t next_ = 1;  // whose turn it is
};
