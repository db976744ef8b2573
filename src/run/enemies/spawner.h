#pragma once

// Brings wild creatures into the run: a steady stream that swells with time, surges from one side,
// and the bosses that come by the clock. Some modes bring others instead: see modes.h.

#include "run/enemies/enemy.h"

struct Run;

constexpr int ENEMY_CAP = 64;  // at once, to which the steady stream keeps

struct Spawner {
  float owed = 0;        // enemies not yet brought, in fractions
  float surge_t = 90;    // seconds to the next surge
  int bosses = 0;        // of the clock that have come
  bool warned = false;   // that the late hour has begun
  float pictures_t = 0;  // seconds until it looks whose pictures will be needed
};
void update_spawner(Run& run, float dt);
void bring_wild(Run& run, float dt);

int room_for_more(const Run& run);          // enemies
double spawn_clock(const Run& run);         // second of an ordinary run at which they are as strong
float crowd_factor(const Run& run);         // how many more the rules and held items bring
void prepare_pictures(Run& run, float dt);  // of those who will come soon
// So many a second, as long as there is room.
void keep_streaming(Run& run, float rate, float dt);
// Many at once, from about the same side, if there is room for any.
void bring_surge(Run& run, int wished, float half_angle);

// Just outside the picture, in this direction.
Vec2 ring_point(Run& run, float angle);
struct SpawnWish {
  float angle = NAN;       // any, if it is no number
  bool near = false;       // already in the picture
  Type type = Type::none;  // of this one, as far as there are any
  bool fighters = false;   // nobody who heals, shields or calls others
};
Enemy& spawn_one(Run& run, const SpawnWish& wish = {});
// As strong as wild ones are by now. From minute 20 on each of the three grows by so much of
// itself.
EnemyScale wild_scale(const Run& run, const EnemyScale& late_growth);
// As many as there is room for, from about the same side.
int spawn_front(Run& run, int count, float half_angle);
void bring_next_boss(Run& run);  // of those that come by the clock
// As strong as at this second of a run. `cry` tells that it is here, or else the usual words.
Enemy& spawn_boss(Run& run, const EnemyDef& def, double seconds, std::string_view cry = {});
// Its face, its cry, and for a moment a view of both the player and where it comes from.
void announce(Run& run, const Enemy& boss, std::string_view cry);
// One with a name and a story, as strong as by now. Nobody if it was never painted.
Enemy* spawn_famous(Run& run, int species, EnemyDef def, std::string_view cry);

bool boss_alive(const Run& run);
float late(const Run& run);  // from 0 to 1 between minutes 20 and 30, when all grow much stronger
