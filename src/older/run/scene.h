#pragma once

// A run of the earlier revisions. State that also exists in the current game, such as the player,
// enemies and shots, is kept in a `Run`, whose own world stays empty and which is never updated by
// itself. World, pickups and cards are the revisions' own.

#include "content/species.h"
#include "older/revision.h"
#include "older/run/cards.h"
#include "older/run/pickups.h"
#include "older/run/sky.h"
#include "older/run/world.h"
#include "progress/settlement.h"
#include "run/run.h"

namespace older {

struct Scene {
  Scene(const Revision& of, int species, uint64_t seed);
  ~Scene();

  const Revision& revision;
  const Species played;  // the player's species, without an ability
  Run run;
  RunResult won;  // what was beaten, opened and collected so far
  int pending_levels = 0;
  HeldItem item = HeldItem::none;  // the one that shows; only some have an effect here

  World world;
  Pickups pickups;
  Cards cards;
  Sky sky;

  float looks_t = 0;  // seconds since the start, including pauses
  float aim_t = 0;    // seconds for which the player still faces its last attack
  float pose_t = 0;   // seconds until it moves for its orbs again
  std::string banner;
  float banner_t = 0;    // seconds that it still shows
  float death_t = 0;     // seconds since the player fell
  bool settled = false;  // the result is in the save
};

// Updates one frame. During card selections, pauses and after the end only visual effects continue.
void step(Scene& scene, float dt);
// Adds the result to the save, once.
void settle(Scene& scene);
void store(const Scene& scene);  // in case the game ends now: the next start settles it

}  // namespace older
