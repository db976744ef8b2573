#pragma once

// A small scene of each way to play: on real ground, with the creatures that would meet there. One
// piece of land serves all of them; only who stands on it and how the land looks changes.

#include "menu/mode_scenes.h"
#include "stage/camera.h"
#include "stage/particles.h"
#include "stage/world.h"

class ModePreview {
 public:
  ModePreview();
  ~ModePreview();
  void show(PlayEntry entry);      // from its beginning, with whom the player has chosen
  void step(float dt, Vec2 size);  // `size` of its place, in units
  void draw(Canvas& canvas, const Rect& r) const;

 private:
  bool land_is_here(int land);
  Stage stage() const;
  Vec2 place(Vec2 units) const;  // in the world
  void move(Actor& actor, float dt);
  void face_each_other();
  void fight(const Duel& duel, float before);
  void draw_duel(Canvas& canvas, const Duel& duel) const;
  void draw_actor(Canvas& canvas, const Actor& actor) const;

  struct Painted;  // lands, while they are painted elsewhere
  std::shared_ptr<Painted> painted_;
  World world_;
  Particles particles_;
  Vec2 clearing_, size_{820, 230};
  float pixel_ = 3;  // units for each pixel of the ground
  PlayEntry entry_ = PlayEntry::normal;
  Scene scene_;
  float t_ = 0;      // seconds since it began
  float shown_ = 0;  // 0 to 1: the first land appears
};
