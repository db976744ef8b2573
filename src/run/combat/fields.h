#pragma once

// What moves put on the ground: mines that wait for somebody, rocks that fall from the sky, turrets
// that shoot, and burning patches.

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/player/moves.h"

struct Run;

enum class FieldKind : uint8_t { mine, meteor, turret, patch };

struct MoveField {
  FieldKind kind = FieldKind::mine;
  PlayerMove* move = nullptr;
  Vec2 at;
  float damage = 0;           // as strong as the player was when it was laid
  float radius = 40;          // pixels of its blast
  float age = 0, life = 3;    // seconds; a meteor that waits has an age below 0
  float armed_after = 0.35f;  // a mine
  float falls = 0.5f;         // a meteor
  float next = 0;             // seconds until a turret shoots, or a patch burns, again
  float recoils = 0;
  int shards = 0;   // that fly out of a mine
  float large = 1;  // a great meteor
};

struct Fields {
  Pool<MoveField> all;
};

MoveField& add_field(Run& run, FieldKind kind, PlayerMove& move, Vec2 at);
MoveField& lay_mine(Run& run, PlayerMove& move, Vec2 at);
struct MeteorWish {
  float radius = 40, falls = 0.5f, waits = 0;  // pixels; seconds
  float factor = 1, large = 1;
};
void drop_meteor(Run& run, PlayerMove& move, Vec2 at, const MeteorWish& wish);
// Of those that the player laid, the oldest vanish.
void keep_fields(Run& run, FieldKind kind, int most);
// Whether the last patch still burns so near that another one would be wasted.
bool has_fresh_patch(const Run& run, Vec2 at, float reach);

void update_fields(Run& run, float dt);
void draw_fields(Canvas& canvas, const Run& run);
