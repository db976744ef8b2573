#pragma once

// A run as the earlier revisions play it. What it knows is kept in the present `Run`, as far as that
// has a place for it; that one has no land here and is never stepped. The land, what lies on it and
// the cards are the revisions' own.

#include "content/species.h"
#include "older/revision.h"
#include "older/run/cards.h"
#include "older/run/land.h"
#include "older/run/pickups.h"
#include "older/run/weather.h"
#include "progress/settlement.h"
#include "run/run.h"

namespace older {

struct Scene {
  Scene(const Revision& of, int species, uint64_t seed);
  ~Scene();

  const Revision& revision;
  const Species played;  // the player's species, but its ability does nothing
  Run run;
  RunResult won;  // so far: what was beaten, opened and collected
  int pending_levels = 0;
  HeldItem item = HeldItem::none;  // in the player's hands; only some do anything here

  Land land;
  Pickups pickups;
  Cards cards;
  Sky sky;

  float looks_t = 0;     // seconds since it began, with those in which nothing played
  float faces_aim = 0;   // seconds in which the player still looks where it has struck
  float orbit_pose = 0;  // seconds until it moves for its orbs again
  std::string banner;
  float banner_t = 0;    // seconds that it still shows
  float death_t = 0;     // seconds since the player fell
  bool settled = false;  // the save knows of this run
};

// All that moves. What plays stands still while cards are open and after the end.
void step(Scene& scene, float dt);
// Into the save, once.
void settle(Scene& scene);
RunResult result_of(const Scene& scene);

}  // namespace older
