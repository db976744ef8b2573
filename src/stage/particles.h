#pragma once

// All that flashes up for a moment when something is struck, thrown, healed or opened: sparks,
// small pictures, rings, swipes and beams. It only looks good; nothing in the game depends on it.

#include <vector>

#include "engine/random.h"
#include "stage/move_vis.h"
#include "stage/strokes.h"

constexpr float LIFT = 18;  // bullets fly, and beams start, so high above the ground

struct PixelMotion {
  Vec2 velocity = {};  // world pixels a second
  float life = 0.4f;
  float size = 1;  // of the ground's pixels
  float gravity = 0;
  float drag = 0.9f;  // what is left of the velocity after a sixtieth of a second
};

struct SpriteMotion {
  Vec2 velocity = {};
  float life = 0.4f;
  float scale = 1;
  float angle = 0, spin = 0;  // radians, and a second
  float gravity = 0;
  float frames = 10;  // a second
  bool fades = true;
  bool certain = false;  // shows a blow, so chance never leaves it out
};

class Particles {
 public:
  Particles();
  void set_quality(float share);  // 0.1 to 1: the less, the fewer there are

  void pixel(Vec2 at, Colour colour, const PixelMotion& how = {});
  void burst(Vec2 at, Colour colour, int n = 8, float power = 110);
  void spark(Vec2 at, Colour colour, Vec2 way, int n = 4);
  void sprite(EffectShape shape, Palette palette, Vec2 at, const SpriteMotion& how = {});
  void trail(Trail kind, Palette palette, Vec2 at, Vec2 velocity);
  // Lies half as high as bullets fly.
  void ring(Vec2 at, float from, float to, Colour colour, float life = 0.3f, float width = 3);
  void slash(Vec2 at, float angle, float radius, float full_angle, const MoveVis& look);
  void beam(Vec2 at, float angle, float length, float width, const MoveVis& look,
            float life = 0.2f);
  void beam(Vec2 at, float angle, float length, float width, Colour colour, float life = 0.2f);

  void step(float dt);
  void draw(Canvas& canvas, const Rect& view) const;

  // Sixtieths of a second that ended in the last step. What is strewn "in each frame" is strewn so
  // often, whatever the device.
  int ticks() const { return ticks_; }

 private:
  struct Pixel : PixelMotion {
    Vec2 at;
    Colour colour;
    float age = 0;
  };
  struct Sprite : SpriteMotion {
    Vec2 at;
    EffectShape shape;
    Palette palette;
    float age = 0;
  };
  struct Spot {
    Vec2 at, way;
  };
  int thinned(int n) const;
  Spot within(const Slash& slash, float nearest);  // anywhere from that share of its radius on
  void add_blow(const Slash& slash, EffectShape shape);
  void add_leaves(const Slash& slash, Palette palette);

  float density_ = 0, left_out_ = 0;  // a share, and a chance
  size_t most_pixels_ = 0, most_sprites_ = 0;
  std::vector<Pixel> pixels_;
  std::vector<Sprite> sprites_;
  std::vector<Ring> rings_;
  std::vector<Slash> slashes_;
  std::vector<Beam> beams_;
  Random random_;
  float since_tick_ = 0;
  int ticks_ = 0;
};
