#pragma once

// A run as the earlier revisions play it. Player, enemies, shots and all else that has a place in
// the present `Run` is kept there; that run has no land and never steps by itself. Land, pickups
// and cards are the revisions' own.

#include "content/species.h"
#include "older/revision.h"
#include "older/run/cards.h"
#include "older/run/land.h"
#include "older/run/pickups.h"
#include "older/run/sky.h"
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

  Land land;
  Pickups pickups;
  Cards cards;
  Sky sky;

  float looks_t = 0;  // seconds since it began, also those in which nothing played
  float aims_t = 0;   // seconds in which the player still looks where it has struck
  float pose_t = 0;   // seconds until it moves for its orbs again
  std::string banner;
  float banner_t = 0;    // seconds that it still shows
  float death_t = 0;     // seconds since the player fell
  bool settled = false;  // the save knows of this run
};

// One frame. Only looks go on while cards are open, in a pause, and after the end.
void step(Scene& scene, float dt);
// Brings the result into the save, once.
void settle(Scene& scene);
RunResult result_of(const Scene& scene);

}  // namespace older
