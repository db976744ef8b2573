/*
 * Combines the effects of the run's pacts, reading the list anew on every call, so a new pact
 * counts at once. Only seal adds one, and it also applies what happens a single time: the loss of
 * health and the extra item slots.
 */
#include "run/player/pacts.h"

#include <algorithm>

#include "engine/contains.h"
#include "run/owed.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/run.h"

float pact_factor(const Run& run, float PactEffects::*factor) {
  // Without pacts the product is 1 and changes nothing, as does the sum of 0 below.
  float product = 1;
  for (Pact pact : run.build->pacts) product *= row_of(pact).fx.*factor;
  return product;
}

double healing_share(const Run& run, double share) {
  return share * double(pact_factor(run, &PactEffects::healing));
}

float pact_sum(const Run& run, float PactEffects::*amount) {
  float sum = 0;
  for (Pact pact : run.build->pacts) sum += row_of(pact).fx.*amount;
  return sum;
}

float reap_factor(const Run& run) {
  float each = pact_sum(run, &PactEffects::reap);
  if (each == 0) return 1;
  // With 0.01 for each enemy and 30 felled since the pact, the factor is 1.3.
  return 1 + each * float(times(run, Deed::creature_felled) - run.build->kills_before_reap);
}

bool has_pact(const Run& run, Pact pact) {
  return contains(run.build->pacts, pact);
}

int risks_taken(const Run& run) {
  const auto& taken = run.build->pacts;
  return int(std::count_if(taken.begin(), taken.end(), [](Pact p) { return !is_legendary(p); }));
}

void seal(Run& run, Pact pact) {
  const PactEffects& fx = row_of(pact).fx;
  run.build->pacts.push_back(pact);
  // Enemies felled earlier don't count.
  if (fx.reap > 0) run.build->kills_before_reap = times(run, Deed::creature_felled);
  double health = run.player->health.max();
  // With 200 health and a factor of 0.7, the maximum drops by 200 - 140 = 60.
  lower_max_health(run, health - std::round(health * double(fx.max_hp)));
  if (fx.bag == 0) return;
  add_item_slots(run, fx.bag);
  owe(run, Choice::item);
}
