/*
 * Applies one action to the attack pools of a run. `each_module` is the single list behind both
 * functions, so a pool that isn't named there is not swept.
 */
#include "run/attacks.h"

#include "run/combat/fields.h"
#include "run/combat/later.h"
#include "run/combat/orbit.h"
#include "run/combat/shots.h"
#include "run/combat/warning.h"
#include "run/combat/zones.h"
#include "run/enemies/enemy_shots.h"
#include "run/moves/evolved_look.h"
#include "run/moves/fused.h"
#include "run/run.h"

namespace {

// The pools of all modules with attacks in progress.
template <class Do>
void each_module(Run& run, Do act) {
  act(run.shots, &Shots::flying);
  act(run.orbit, &Orbit::satellites);
  act(run.fields, &Fields::all);
  act(run.zones, &Zones::zones, &Zones::waves, &Zones::leeches);
  act(run.fused, &fused::Attacks::pieces);
  act(run.seals, &Seals::all);
  act(run.enemy_shots, &EnemyShots::flying);
  act(run.warnings, &Warnings::all);
}

}  // namespace

void sweep_attacks(Run& run) {
  each_module(run, [](auto& module, auto... pools) { (((*module).*pools).sweep(), ...); });
}

void end_attacks(Run& run) {
  // Assigns to the module itself rather than to its pools, so whatever else it holds is replaced
  // too.
  each_module(run, [](auto& module, auto...) { module = {}; });
  // Not part of the list in `each_module`, so it has to be cleared separately.
  run.later = {};
}
