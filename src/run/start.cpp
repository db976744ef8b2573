/*
 * Builds a run step by step: the mode adjusts the setup, the random generators are seeded, then
 * the world, the player and the rest begin in a fixed order. Later steps read what earlier ones
 * created, so the order matters. Gameplay and visual effects draw from separate generators, and a
 * substitute for a missing species comes from the one for effects, which leaves the gameplay
 * sequence untouched.
 */
#include "run/start.h"

#include <utility>

#include "kit/language.h"
#include "progress/collection.h"
#include "run/camera.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/encounters.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/powers/super_move.h"
#include "run/rules.h"
#include "run/run.h"
#include "run/stick.h"
#include "run/world/biome_cycle.h"
#include "run/world/halloween.h"
#include "stage/biomes.h"
#include "stage/creature.h"

namespace {

// The setup after adjustments by the mode.
RunSetup prepared(RunSetup setup) {
  const ModeRow& mode = row_of(setup.mode);
  // Runs before the species is checked, so that a species chosen by the mode goes through
  // playable_species as well.
  if (mode.prepare) mode.prepare(setup);
  setup.species = playable_species(setup.species).number;
  return setup;
}

// Needs the seeded fx_rng. The first team member is the played species, so both change together.
void replace_missing_species(Run& run) {
  RunSetup& setup = run.setup;
  const Species* other = stand_in(playable_species(setup.species), run.fx_rng);
  if (!other) return;
  setup.species = other->number;
  if (!setup.team.empty()) setup.team.front() = setup.species;
  say(run, t("Sin conexión no puede venir esa criatura. Juegas con otra."), 6);
}

}  // namespace

std::unique_ptr<Run> start_run(RunSetup setup, uint64_t seed, int biome) {
  auto run = std::make_unique<Run>(PRESENT_RULES);
  run->setup = prepared(std::move(setup));
  const ModeRow& mode = mode_of(*run);
  // A run with a day ignores the seed here, so everyone gets the same gameplay sequence on that
  // day. The effects still follow the seed, inverted so that the two generators start differently.
  run->rng.reseed(run->setup.day ? uint64_t(run->setup.day) : seed);
  run->fx_rng.reseed(~seed);
  replace_missing_species(*run);
  // The mode's choice overrides the biome that the caller passed.
  if (mode.first_biome) biome = mode.first_biome(*run);
  begin_world(*run, biome);  // first, so that everyone has the same map on the same day
  begin_build(*run);         // before the player, whose health depends on its upgrades
  begin_defence(*run);
  begin_player(*run);  // before its moves and the mode, which adds a team or a partner to it
  begin_halloween(*run);
  begin_moves(*run);
  begin_super_move(*run);
  if (mode.begin) mode.begin(*run);
  begin_stick(*run);
  roll_roster(*run);
  begin_encounters(*run);
  for (int i = 0; i < mode.first_enemies; ++i) spawn_one(*run, {.near = true});
  apply_zoom_setting(*run);
  return run;
}

// Null has two meanings: the wished species is available, or nothing can replace it. A random
// number is drawn only when there is a substitute to choose.
const Species* stand_in(const Species& wished, Random& chance) {
  if (!is_unavailable(wished)) return nullptr;
  std::vector<const Species*> here;
  for (const Species& species : all_species())
    if (species.painted && !is_unavailable(species)) here.push_back(&species);
  return here.empty() ? nullptr : here[size_t(chance.below(int(here.size())))];
}
