#pragma once

// How much damage each move has done in this run, and how many creatures it has defeated. Only
// combat writes it.

#include <array>
#include <vector>

#include "content/move_id.h"
#include "engine/pool.h"

struct Enemy;
struct PlayerMove;
struct Run;

struct Dealt {
  double damage = 0;  // without overkill
  int kills = 0;

  Dealt& operator+=(const Dealt& more) {
    damage += more.damage;
    kills += more.kills;
    return *this;
  }
};

struct Tally {
  std::array<Dealt, MOVE_COUNT> moves;  // in the order of the moves
  Dealt allies;                         // by allies
  Dealt others;                         // burns, poison, items and the terrain

  Dealt& of(MoveId move) { return move ? moves[size_t(move.row())] : others; }
};

Dealt dealt_by(const Run& run, const PlayerMove& move);  // for a fused one, the sum of its parts

// Total damage at the end of each of the last seconds.
struct RecentDamage {
  // The most that the player's own moves did to a single enemy in each of the last seconds. Some
  // bosses take their health from it: bombs or super moves would make their fights endless.
  struct Taken {
    Handle<Enemy> who;
    double damage;
  };
  std::vector<Taken> taken;  // since the last full second
  std::array<double, 30> focused{};

  static constexpr int WINDOW = 20;  // seconds
  std::array<Tally, WINDOW + 1> seconds;
  int recorded = 0;  // seconds recorded so far; the buffer is a ring
  float since = 0;
};

void note_blow(Run& run, const Enemy& enemy, double damage);
void sample_damage(Run& run, float dt);
double dps(const Run& run, const PlayerMove& move);  // damage a second, lately
double focused_dps(const Run& run);                  // of all moves to one enemy, at its peak
