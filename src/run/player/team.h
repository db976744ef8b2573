#pragma once

// Team mode: up to three creatures take turns. The others rest and recover; each keeps its own
// health and moves.

#include <string_view>
#include <vector>

#include "run/health.h"
#include "run/player/slots.h"

struct Run;
struct Species;

struct TeamMember {
  const Species* species = nullptr;
  Health health;  // while it rests, without the run's boosts
  Slots slots = {};
};

struct Team {
  std::vector<TeamMember> members;
  int active = 0;
  float swap_wait = 0;  // seconds
};
constexpr float SWAP_SECONDS = 3;

void begin_team(Run& run);
void update_team(Run& run, float dt);

constexpr int NO_MEMBER = -1;
int team_next(const Run& run);  // the next one that can play
// Does nothing during the cooldown after a change, unless `by_itself` is set.
void swap_team(Run& run, int to, bool by_itself = false);
// Called when the active creature is defeated. False if there is no other.
bool next_takes_over(Run& run);
