#pragma once

// An animated preview of the player's selected creature. It looks around, stretches, and hops when
// the focus returns to it.

#include "stage/creature.h"

class PartnerCard {
 public:
  void show(const Species& species, bool alternate);
  void step(float dt);
  void draw(Canvas& canvas, const Rect& r) const;
  bool shows() const { return partner_.species; }

 private:
  Creature partner_;
  float time_ = 0, since_shown_ = 0, bored_ = 0;
};
