#pragma once

// Lasting damage areas: burning ground, expanding rings, and roots that drain an enemy.

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/combat/struck.h"
#include "run/player/moves.h"

struct Run;

struct ZoneSpec {
  float radius = 40, life = 2, interval = 0.5f;  // pixels; seconds; seconds between two hits
  float factor = 1;                              // of the move's damage
  float pull = 0;                                // pixels a second towards its middle
};
struct Zone {
  PlayerMove* move;
  Vec2 at;
  ZoneSpec spec;
  float age = 0, hit_t = 0.05f, sparkle_t = 0;
};
void add_zone(Run& run, PlayerMove& move, Vec2 at, const ZoneSpec& spec);

struct WaveSpec {
  float from, to;    // radii
  float duration;    // seconds
  float half_width;  // of its hitbox
  float factor = 1;
  bool follows = true;  // moves with the player
};
struct Wave {
  PlayerMove* move;
  Vec2 at;
  WaveSpec spec;
  float age = 0, reached = 0;
  Struck struck;
};
void add_wave(Run& run, PlayerMove& move, const WaveSpec& spec);

// Drains an enemy: repeated damage that heals the player each time.
struct Leech {
  PlayerMove* move;
  Handle<Enemy> enemy;
  float left, drain_t = 0.1f;  // seconds
};
Leech& add_leech(Run& run, PlayerMove& move, Enemy& enemy, float seconds);
bool is_leeched(const Run& run, Handle<Enemy> enemy);

struct Zones {
  Pool<Zone> zones;
  Pool<Wave> waves;
  Pool<Leech> leeches;
};
void update_zones(Run& run, float dt);
void draw_zones(Canvas& canvas, const Run& run, const Rect& seen);
