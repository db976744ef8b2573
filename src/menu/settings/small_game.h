#pragma once

// A fight on a small screen, as the present settings show it: the player's creature shoots at a
// wild one for ever.

#include "stage/creature.h"
#include "stage/particles.h"
#include "stage/world.h"

class SmallGame {
 public:
  explicit SmallGame(bool touch);  // with what thumbs press
  void step(float dt);
  void draw(Canvas& canvas, const Rect& r) const;
  void shake() { shakes_ = 0.5f; }  // as far as the player wants it

 private:
  void hit();
  void draw_fight(Canvas& canvas) const;
  void draw_thumbs(Canvas& canvas) const;
  void draw_figures(Canvas& canvas) const;

  bool touch_, painted_ = false;
  World world_;
  Vec2 middle_;
  Creature own_, wild_;
  Particles particles_;
  float time_ = 0, flown_ = 0, hit_t_ = 9;  // seconds; since the shot began, since the last hit
  float shakes_ = 0;                        // seconds left
};
