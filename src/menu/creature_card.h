#pragma once

// An animated preview of the player's selected creature, seen from the side. It looks around,
// attacks now and then, and hops when it is shown.

#include "stage/creature.h"

class CreatureCard {
 public:
  void show(const Species& species, bool shiny);
  void step(float dt);
  void draw(Canvas& canvas, const Rect& r) const;
  bool shows() const { return creature_.species; }

 private:
  float pixel(Vec2 room) const;

  Creature creature_;
  int turn_ = 0;  // what it does at the moment
  float time_ = 0, shown_t_ = 0, next_turn_t_ = 0;
};
