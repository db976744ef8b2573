#pragma once

// The up to three creatures that take turns in team mode. One plays; the others rest and recover,
// and each keeps its own health and moves.

#include <string_view>
#include <vector>

#include "run/player/health.h"
#include "run/player/slots.h"

struct Run;
struct Species;

struct TeamMember {
  const Species* species = nullptr;
  Health health;  // while it rests, without what the run added
  Slots slots = {};
};

struct Team {
  std::vector<TeamMember> members;
  int cur = 0;        // plays
  float swap_cd = 0;  // seconds
};
constexpr float SWAP_SECONDS = 3;

void begin_team(Run& run);
void update_team(Run& run, float dt);

constexpr int NO_MEMBER = -1;
int team_next(const Run& run);  // who could come in next
// Refused while the last change is fresh, unless it happens by itself.
void swap_team(Run& run, int to, bool by_itself = false);
// When the creature that plays has fainted. False when there is no other.
bool next_takes_over(Run& run);
