#pragma once

// The species that come in this run, rolled once: seven for each tier, one of them a runner, and
// the bosses that come by the clock. Every land adds its own natives.

#include <array>
#include <vector>

#include "content/enemies.h"
#include "engine/random.h"
#include "stage/themes.h"

struct Run;

struct Roster {
  struct Tier {
    std::vector<EnemyDef> cast;
    std::vector<EnemyDef> natives[BIOME_COUNT];  // of each land, rolled when it is first seen
    bool rolled[BIOME_COUNT] = {};
  };
  std::array<Tier, TIER_COUNT> tiers;
  std::array<EnemyDef, BOSS_SLOT_COUNT> bosses;
  std::vector<EnemyDef> horde;  // while one type alone comes

  struct Ticket {
    const EnemyDef* def;
    int weight;  // how often it comes in relation to the others
  };
  std::vector<Ticket> bag;  // of who lives here
  int bag_is_of = -1;
};

void roll_roster(Run& run);
int tier_at(double seconds);
// In this land at this hour, also while a horde keeps them away.
const std::vector<Roster::Ticket>& who_lives_here(Run& run, double seconds);
// Of that type, if any comes at that second or belongs to the first tiers.
// With `fighters`, nobody whose business is to help the others.
const EnemyDef& draw_enemy(Run& run, double seconds, Type only = Type::none, bool fighters = false);
// Of one type, for the horde; nobody when too few have one in common. Tells which.
Type gather_horde(Run& run);
void end_horde(Run& run);
// A page without a network has only those who came before.
std::vector<const Species*> within_reach(const std::vector<const Species*>& pool);
// All who live in the wild at this tier.
std::vector<const Species*> wild_species(const Run& run, int tier);
// Their pictures are read before they come.
void want_pictures_of(Run& run, double until);
