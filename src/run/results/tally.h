#pragma once

// How much damage each move has done in this run, and how many creatures it has defeated. Only the
// fight writes it.

#include <array>
#include <vector>

#include "content/move_id.h"
#include "engine/pool.h"

struct Enemy;
struct PlayerMove;
struct Run;

struct Dealt {
  double damage = 0;  // no more than the health that was left
  int kills = 0;

  Dealt& operator+=(const Dealt& more) {
    damage += more.damage;
    kills += more.kills;
    return *this;
  }
};

struct Tally {
  std::array<Dealt, MOVE_COUNT> moves;  // in the order of the moves
  Dealt allies;                         // whoever helps the player
  Dealt others;                         // burns, poison, items and the land

  Dealt& of(MoveId move) { return move ? moves[size_t(move.row())] : others; }
};

Dealt dealt_by(const Run& run, const PlayerMove& move);  // a fused one: by both of its parts

// What had been dealt at the end of each of the last seconds.
struct RecentDamage {
  // The most that a single enemy took in each of the last seconds.
  struct Taken {
    Handle<Enemy> who;
    double damage;
  };
  std::vector<Taken> taken;  // since the last full second
  std::array<double, 30> focused{};

  static constexpr int WINDOW = 20;  // seconds
  std::array<Tally, WINDOW + 1> seconds;
  int noted = 0;  // since the run began; the newest takes the place of the oldest
  float since = 0;
};

void note_blow(Run& run, const Enemy& enemy, double damage);
void sample_dmg(Run& run, float dt);
double dps(const Run& run, const PlayerMove& move);  // damage a second, lately
double focused_dps(const Run& run);                  // to a single enemy, in the best moments
