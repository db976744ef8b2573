#pragma once

// The moving pieces of fused attacks: falling stars, whirls, cages. Each kind has a struct for its
// own state, and acts in its own file.

#include <array>

#include "engine/pool.h"
#include "run/combat/struck.h"
#include "run/moves/fused_kinds.h"
#include "run/player/moves.h"
#include "stage/effect_palette.h"
#include "stage/pixel_pen.h"

struct Run;

namespace fused {

struct Drop {
  const Drops* spec = nullptr;
};
struct Column {
  const Eruption* spec;
  bool erupted = false;
};
struct Whirl {
  const Vortex* spec;
  Vec2 way;
  float hit_t = 0.05f;
};
struct Cage {
  const Prison* spec;
  float hit_t = 0.42f;
};
struct Ripple {
  const Nova* spec;
  bool other = false;  // of the second kind
  float reached = 0;
  Struck struck = {};
};
struct Heaven {
  Sky sky;
  float duration;
};
struct Shelter {
  const Sanctuary* spec;
  float heal_t = 0;
};
struct Ray {
  const Rays* spec;
  int number;
  float aim, hit_t = 0;
};
struct Orb {
  const Orbs* spec;
  float angle;
  bool thrown = false;
  HitCooldowns cooldowns = {};
};
struct Wound {
  const Slashes* spec;
  float tilt;
  bool cut = false;
};
struct Front {
  const Waves* spec;
  Vec2 way;
  float thorns_t = 0;
  Struck struck = {};
};
struct Hunter {
  const Seekers* spec;
  Vec2 velocity;
  Handle<Enemy> prey;
  std::array<Vec2, 9> trail = {};  // the newest first
  float trail_t = 0;               // seconds since then
};

struct Piece {
  PlayerMove* move = nullptr;
  Vec2 at;
  float age = 0;  // seconds
  std::variant<Drop, Column, Whirl, Cage, Ripple, Heaven, Shelter, Ray, Orb, Wound, Front, Hunter>
      what;
};

// Starts an attack. It may continue as pieces or delayed calls, or be over at once.
void begin(Run& run, PlayerMove& move, const Drops& spec);
void begin(Run& run, PlayerMove& move, const Eruption& spec);
void begin(Run& run, PlayerMove& move, const Vortex& spec);
void begin(Run& run, PlayerMove& move, const Prison& spec);
void begin(Run& run, PlayerMove& move, const Nova& spec);
void begin(Run& run, PlayerMove& move, const Sanctuary& spec);
void begin(Run& run, PlayerMove& move, const Rays& spec);
void begin(Run& run, PlayerMove& move, const Bolts& spec);
void begin(Run& run, PlayerMove& move, const Orbs& spec);
void begin(Run& run, PlayerMove& move, const Slashes& spec);
void begin(Run& run, PlayerMove& move, const Waves& spec);
void begin(Run& run, PlayerMove& move, const Seekers& spec);

// Updates a piece. False when it is finished.
bool act(Run& run, Piece& piece, Drop& drop, float dt);
bool act(Run& run, Piece& piece, Column& column, float dt);
bool act(Run& run, Piece& piece, Whirl& whirl, float dt);
bool act(Run& run, Piece& piece, Cage& cage, float dt);
bool act(Run& run, Piece& piece, Ripple& ripple, float dt);
bool act(Run& run, Piece& piece, Heaven& heaven, float dt);
bool act(Run& run, Piece& piece, Shelter& shelter, float dt);
bool act(Run& run, Piece& piece, Ray& ray, float dt);
bool act(Run& run, Piece& piece, Orb& orb, float dt);
bool act(Run& run, Piece& piece, Wound& wound, float dt);
bool act(Run& run, Piece& piece, Front& front, float dt);
bool act(Run& run, Piece& piece, Hunter& hunter, float dt);

struct Brush {
  const Run& run;
  Canvas& canvas;
  PixelPen pen;

  // Sets the layer of the next shapes: below the creatures, among them, or above.
  void on_ground() const;
  void at_foot(float foot) const;
  void in_air() const;
  Palette palette(const Motif& motif) const;
  void sprite(const Motif& motif, Vec2 at, float scale, float angle = 0, float age = 0,
              float alpha = 1) const;
  // Draws an object that stands among the creatures and grows out of the ground: `out` is 0 to 1.
  void standing(const Motif& motif, Vec2 foot, float scale, float out, float age = 0) const;
  // A trail of flames or foam behind a flying object.
  void tail(const Motif& motif, Vec2 head, Vec2 back, float width) const;
  void ring(Vec2 at, float radius, Colour colour, float width = 3) const;
};
void draw(const Brush& brush, const Piece& piece, const Drop& drop);
void draw(const Brush& brush, const Piece& piece, const Column& column);
void draw(const Brush& brush, const Piece& piece, const Whirl& whirl);
void draw(const Brush& brush, const Piece& piece, const Cage& cage);
void draw(const Brush& brush, const Piece& piece, const Ripple& ripple);
void draw(const Brush& brush, const Piece& piece, const Heaven& heaven);
void draw(const Brush& brush, const Piece& piece, const Shelter& shelter);
void draw(const Brush& brush, const Piece& piece, const Ray& ray);
void draw(const Brush& brush, const Piece& piece, const Orb& orb);
void draw(const Brush& brush, const Piece& piece, const Wound& wound);
void draw(const Brush& brush, const Piece& piece, const Front& front);
void draw(const Brush& brush, const Piece& piece, const Hunter& hunter);

}  // namespace fused
