#pragma once

// The animated picture of a gacha banner: its three creatures on a meadow at night. Now and then
// one of them plays an attack.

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
  size_t next_ = 1;  // the creature to attack next
};
