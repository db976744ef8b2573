/*
 * Cuts the tufts within a radius: the world lists those it has cut, then leaves fly from a few of
 * them and every one is searched for a pickup.
 */
#include "run/world/grass.h"

#include <vector>

#include "kit/effect_quality.h"
#include "kit/sounds.h"
#include "run/run.h"
#include "run/world/drops.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

constexpr float BERRY_CHANCE = 0.03f, COIN_CHANCE = 0.04f, SPHERE_CHANCE = 0.0015f;  // in each tuft

void search(Run& run, Vec2 tuft) {
  // One lot decides between bands laid end to end: below 0.03 a berry, below 0.07 a coin, below
  // 0.0715 a sphere, else nothing. The sphere is passed on with a chance of 1, as the lot is
  // already drawn, but the other conditions of drop_sphere still apply.
  float lot = run.rng.unit();
  if (lot < BERRY_CHANCE)
    drop(run, PickupKind::heal, tuft);
  else if (lot < BERRY_CHANCE + COIN_CHANCE)
    drop(run, PickupKind::coin, tuft);
  else if (lot < BERRY_CHANCE + COIN_CHANCE + SPHERE_CHANCE)
    drop_sphere(run, tuft, 1);
}

void scatter_leaves(Run& run, const std::vector<Vec2>& cut) {
  constexpr size_t MAX_TUFTS[] = {6, 2, 0};  // by performance level
  Colour leaves = colour_of(run.world->ground.look().palette.grass[1]);
  size_t seen = std::min(cut.size(), MAX_TUFTS[performance_level()]);
  for (size_t i = 0; i < seen; ++i) run.particles->burst(cut[i] - Vec2{0, 6}, leaves, 4, 60);
}

}  // namespace

void cut_grass(Run& run, Vec2 at, float radius) {
  if (is_inside(run)) return;
  std::vector<Vec2> cut;
  run.world->cut_grass(at, radius, cut);
  if (cut.empty()) return;
  play(Sfx::grass);
  scatter_leaves(run, cut);
  for (Vec2 tuft : cut) search(run, tuft);
}
