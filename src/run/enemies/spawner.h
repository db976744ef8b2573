#pragma once

// The enemy spawner: a steady stream that grows with time, surges from one side, and timed bosses.
// Some modes spawn in their own way: see modes.h.

#include "run/enemies/enemy.h"

struct Run;

constexpr int ENEMY_CAP = 64;  // limit for the steady stream

struct Spawner {
  float owed = 0;        // fractional spawns not yet made
  float surge_t = 90;    // seconds to the next surge
  int bosses = 0;        // timed bosses so far
  bool warned = false;   // the player, of the late phase
  float pictures_t = 0;  // seconds until the next preloading of sprites
};
void update_spawner(Run& run, float dt);
void bring_wild(Run& run, float dt);

int room_for_more(const Run& run);   // enemies
double spawn_clock(const Run& run);  // the second of a normal run with enemies of the same strength
float crowd_factor(const Run& run);  // factor on spawns from modifiers and held items
void prepare_pictures(Run& run, float dt);  // preloads sprites for the coming minutes
// Spawns `rate` enemies a second, as long as there is room.
void keep_streaming(Run& run, float rate, float dt);
// Spawns many at once from about the same side.
void bring_surge(Run& run, int wished, float half_angle);

// A spawn position just out of view, in this direction.
Vec2 ring_point(Run& run, float angle);
struct SpawnSpec {
  float angle = NAN;           // NAN for a random one
  bool near = false;           // already in view
  Type type = Type::none;      // this type, where possible
  bool only_fighters = false;  // no healers, shielders or summoners
};
Enemy& spawn_one(Run& run, const SpawnSpec& spec = {});
// The strength of wild enemies at this time. From minute 20 on its three factors also grow by
// `late_growth`.
EnemyScale wild_scale(const Run& run, const EnemyScale& late_growth);
// Spawns up to `count` enemies from about the same side, as far as there is room.
int spawn_front(Run& run, int count, float half_angle);
Enemy& bring_next_boss(Run& run);  // the next timed boss
// With the strength of this second of a run. An empty announcement stands for the usual one.
Enemy& spawn_boss(Run& run, const EnemyDef& def, double seconds,
                  std::string_view announcement = {});
// Shows the boss alarm and pans the camera so that both the boss and the player are in view.
void announce(Run& run, const Enemy& boss, std::string_view announcement);
// A named boss with the strength of the present time. Null if it has no sprites.
Enemy* spawn_famous(Run& run, int species, EnemyDef def, std::string_view announcement);

bool boss_alive(const Run& run);
// From 0 to 1 between minutes 20 and 30, when enemies grow much stronger.
float late_share(const Run& run);
