#pragma once

// An animated preview of the player's selected creature. It looks around, stretches, and hops when
// the focus returns to it.

#include "stage/creature.h"

class CreatureCard {
 public:
  void show(const Species& species, bool alternate);
  void step(float dt);
  void draw(Canvas& canvas, const Rect& r) const;
  bool shows() const { return creature_.species; }

 private:
  Creature creature_;
  float time_ = 0, shown_t_ = 0, next_turn_t_ = 0;
};
