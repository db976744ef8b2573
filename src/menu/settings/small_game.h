#pragma once

// The preview of the display settings: a small endless fight, drawn with the current settings.

#include "stage/creature.h"
#include "stage/particles.h"
#include "stage/world.h"

class SmallGame {
 public:
  explicit SmallGame(bool touch);  // shows the touch controls
  void step(float dt);
  void draw(Canvas& canvas, const Rect& r) const;
  void shake() { shake_t_ = 0.5f; }  // shakes the view, as strongly as the setting allows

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
  float time_ = 0, shot_t_ = 0, hit_t_ = 9;  // seconds; since the shot began, since the last hit
  float shake_t_ = 0;                        // seconds left
};
