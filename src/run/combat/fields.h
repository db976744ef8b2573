#pragma once

// Attacks that moves place on the ground: mines, falling meteors, turrets and burning patches.

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/player/moves.h"

struct Run;

enum class FieldKind : uint8_t { mine, meteor, turret, patch };

struct MoveField {
  FieldKind kind = FieldKind::mine;
  PlayerMove* move = nullptr;
  Vec2 at;
  float damage = 0;           // fixed when it is placed
  float radius = 40;          // pixels; its hitbox
  float age = 0, life = 3;    // seconds; negative while a meteor waits
  float armed_after = 0.35f;  // a mine
  float fall_seconds = 0.5f;  // a meteor
  float attack_t = 0;         // seconds until a turret shoots, or a patch burns, again
  float recoil_t = 0;
  int shards = 0;   // projectiles that fly out of a mine
  float scale = 1;  // above 1 for a great meteor
};

struct Fields {
  Pool<MoveField> all;
};

MoveField& add_field(Run& run, FieldKind kind, PlayerMove& move, Vec2 at);
MoveField& lay_mine(Run& run, PlayerMove& move, Vec2 at);
struct MeteorSpec {
  float radius = 40;  // pixels
  float fall_seconds = 0.5f, delay = 0;
  float factor = 1, scale = 1;  // on the damage; above 1 for a great meteor
};
void drop_meteor(Run& run, PlayerMove& move, Vec2 at, const MeteorSpec& spec);
// Keeps at most this many of a kind; the oldest despawn. A turret that replaces another goes on
// with its waiting time, so that quick casts don't keep it from shooting.
void keep_fields(Run& run, FieldKind kind, int most);
// Whether the newest patch is still fresh and within reach, so that another one would be wasted.
bool has_fresh_patch(const Run& run, Vec2 at, float reach);

void update_fields(Run& run, float dt);
void draw_fields(Canvas& canvas, const Run& run);
