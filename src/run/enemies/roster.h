#pragma once

// The enemy species of this run, rolled once: seven for each tier, one of them a runner, and the
// timed bosses. Each biome adds native species.

#include <array>
#include <vector>

#include "content/enemies.h"
#include "engine/random.h"
#include "stage/biomes.h"

struct Run;

struct Roster {
  struct Tier {
    std::vector<EnemyDef> cast;
    std::vector<EnemyDef> natives[BIOME_COUNT];  // of each biome, rolled when it is first entered
    bool rolled[BIOME_COUNT] = {};
  };
  std::array<Tier, TIER_COUNT> tiers;
  std::array<EnemyDef, BOSS_SLOT_COUNT> bosses;
  std::vector<EnemyDef> horde;  // during a horde of one type
  std::vector<const Species*> preloaded;

  struct Candidate {
    const EnemyDef* def;
    int weight;  // relative frequency
  };
  std::vector<Candidate> candidates;  // for the present place
  int candidates_key = -1;            // changes when they must be collected again
};

void roll_roster(Run& run);
int tier_at(double seconds);
// The candidates for this biome and time of day, ignoring a horde.
const std::vector<Roster::Candidate>& spawn_candidates(Run& run, double seconds);
// Draws an enemy definition for this second of the run; `only` restricts the type where possible.
// `only_fighters` excludes healers, shielders and summoners.
const EnemyDef& draw_enemy(Run& run, double seconds, Type only = Type::none,
                           bool only_fighters = false);
// Starts a horde of one type and returns it; `none` if too few species share a type.
Type gather_horde(Run& run);
void end_horde(Run& run);
// Filters out species whose sprites can't be loaded, in a browser without a network. If none is
// left, it returns all others that can be.
std::vector<const Species*> available(const std::vector<const Species*>& pool);
// All wild species of this tier.
std::vector<const Species*> wild_species(const Run& run, int tier);
// Preloads the sprites of enemies that will come until then.
void want_pictures_of(Run& run, double until);
// Those of one species, once in a run: together they are more than a phone keeps in memory.
void preload(Run& run, const Species& species);
