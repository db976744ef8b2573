#pragma once

// The particle system: short-lived sparks, sprites, rings, slashes and beams. It is only for looks;
// nothing in the game depends on it.

#include <vector>

#include "engine/random.h"
#include "stage/move_look.h"
#include "stage/strokes.h"

// World pixels above the ground, where projectiles fly and beams start.
constexpr float SHOT_HEIGHT = 18;

struct PixelMotion {
  Vec2 velocity = {};  // world pixels a second
  float life = 0.4f;
  float size = 1;  // of the ground's pixels
  float gravity = 0;
  float drag = 0.9f;  // factor on the velocity each sixtieth of a second
};

struct SpriteMotion {
  Vec2 velocity = {};
  float life = 0.4f;
  float scale = 1;
  float angle = 0, spin = 0;  // radians, and a second
  float gravity = 0;
  float frames = 10;  // a second
  bool fades = true;
  bool certain = false;  // is never left out at low quality
};

class Particles {
 public:
  Particles();
  void set_quality(float share);  // 0.1 to 1: the share of particles that is shown
  // Sprites, rings, swipes and beams together: where there are more, the oldest go.
  void set_max_effects(int count) { max_effects_ = size_t(count); }
  int effects() const;

  void pixel(Vec2 at, Colour colour, const PixelMotion& how = {});
  void burst(Vec2 at, Colour colour, int n = 8, float power = 110);
  void spark(Vec2 at, Colour colour, Vec2 way, int n = 4);
  void sprite(EffectShape shape, Palette palette, Vec2 at, const SpriteMotion& how = {});
  void trail(Trail kind, Palette palette, Vec2 at, Vec2 velocity);
  // At half the height of projectiles.
  void ring(Vec2 at, float from, float to, Colour colour, float life = 0.3f, float width = 3);
  void slash(Vec2 at, float angle, float radius, float full_angle, const MoveLook& look);
  void beam(Vec2 at, float angle, float length, float width, const MoveLook& look,
            float life = 0.2f);
  void beam(Vec2 at, float angle, float length, float width, const Tones& tones, float life = 0.2f);
  void beam(Vec2 at, float angle, float length, float width, Colour colour, float life = 0.2f) {
    beam(at, angle, length, width, tones_of(colour), life);
  }

  void step(float dt);
  void draw(Canvas& canvas, const Rect& view) const;

  // Whole sixtieths of a second in the last step: effects that emit particles "every frame" do it
  // this many times, whatever the frame rate.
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
  void make_room();
  Spot within(const Slash& slash, float nearest);  // anywhere from that share of its radius on
  void add_blow(const Slash& slash, EffectShape shape);
  void add_leaves(const Slash& slash, Palette palette);

  float density_ = 0, left_out_ = 0;  // a share, and a chance
  size_t max_pixels_ = 0, max_sprites_ = 0, max_effects_ = 200;
  std::vector<Pixel> pixels_;
  std::vector<Sprite> sprites_;
  std::vector<Ring> rings_;
  std::vector<Slash> slashes_;
  std::vector<Beam> beams_;
  Random random_;
  float since_tick_ = 0;
  int ticks_ = 0;
};
