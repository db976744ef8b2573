#pragma once

// Animated previews of the game modes, on real terrain with creatures. All share one world; only
// the cast and the biome change.

#include "menu/mode_scenes.h"
#include "stage/camera.h"
#include "stage/particles.h"
#include "stage/world.h"

class ModePreview {
 public:
  ModePreview();
  ~ModePreview();
  void show(PlayEntry entry);      // restarts the scene, with the player's creatures
  void step(float dt, Vec2 size);  // with the size of its control, in units
  void draw(Canvas& canvas, const Rect& r) const;

 private:
  bool is_biome_painted(int biome);
  void show_biome(int biome);
  Stage stage() const;
  Vec2 place(Vec2 units) const;  // converts to world pixels
  void move(Actor& actor, float dt);
  void face_each_other();
  void fight(const Duel& duel, float before);
  void draw_duel(Canvas& canvas, const Duel& duel) const;
  void draw_actor(Canvas& canvas, const Actor& actor) const;

  struct Painted;  // terrain that is being painted on another thread
  std::shared_ptr<Painted> painted_;
  World world_;
  Particles particles_;
  Vec2 clearing_, size_{820, 230};
  float pixel_ = 3;  // units for each pixel of the ground
  PlayEntry entry_ = PlayEntry::normal;
  Scene scene_;
  float t_ = 0;        // seconds since it began
  float fade_in_ = 0;  // 0 to 1, of the first biome
};
