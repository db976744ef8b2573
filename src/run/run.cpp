/*
 * Creates and destroys the parts of a run and answers questions about its state. The phase isn't
 * stored anywhere: it is derived on demand from the flags of several modules, so it can't fall out
 * of step with them. Input and the run screen rely on the order in which these flags are asked.
 */
#include "run/run.h"

#include "run/camera.h"
#include "run/cards/cards.h"
#include "run/cards/items.h"
#include "run/challenge.h"
#include "run/combat/ally.h"
#include "run/combat/fields.h"
#include "run/combat/later.h"
#include "run/combat/orbit.h"
#include "run/combat/shots.h"
#include "run/combat/warning.h"
#include "run/combat/zones.h"
#include "run/effect_load.h"
#include "run/ending.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/encounters.h"
#include "run/enemies/enemy.h"
#include "run/enemies/enemy_shots.h"
#include "run/enemies/roster.h"
#include "run/enemies/rush.h"
#include "run/enemies/spawner.h"
#include "run/events/director.h"
#include "run/events/map_events.h"
#include "run/events/shop.h"
#include "run/hud/hud.h"
#include "run/judgment/judgment.h"
#include "run/moves/evolved_look.h"
#include "run/moves/fused.h"
#include "run/notices.h"
#include "run/owed.h"
#include "run/player/aim.h"
#include "run/player/damage.h"
#include "run/player/input_state.h"
#include "run/player/moves.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/stats.h"
#include "run/player/team.h"
#include "run/player/wares.h"
#include "run/powers/giant.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/results/tally.h"
#include "run/stick.h"
#include "run/tower/tower.h"
#include "run/world/biome_cycle.h"
#include "run/world/biome_hazards.h"
#include "run/world/day_night.h"
#include "run/world/drops.h"
#include "run/world/finds.h"
#include "run/world/glimpses.h"
#include "run/world/halloween.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"
#include "run/world/weather.h"
#include "stage/particles.h"
#include "stage/world.h"

// The parts set to null are created with the world and the mode.
Run::Run(const Rules& numbers)
    : rules(numbers),
      world(nullptr),
      partner(nullptr),
      team(nullptr),
      tower(nullptr),
      visit(nullptr) {}
// Defined here because the header only declares the types of the parts, while the includes above
// complete them.
Run::~Run() = default;

// Several conditions may hold at once, and the first in this order wins. A run that ends while
// paused is ended, and cards waiting behind an open shop leave the phase at shopping until it
// closes.
Phase phase(const Run& run) {
  if (has_ended(run)) return Phase::ended;
  if (run.paused) return Phase::paused;
  if (run.map_events->shop->open) return Phase::shopping;
  if (is_choosing(run)) return Phase::choosing;
  if (is_returning(run)) return Phase::returning;
  // Only reached when nothing above holds the run up, so an announced super move doesn't hide a
  // pause or a choice.
  bool watches = run.super_move->stage == SuperMove::announced || is_descending(run);
  return watches ? Phase::cinematic : Phase::playing;
}

bool has_ended(const Run& run) {
  return run.ending->over;
}

// Wider than the playing phase: input also counts while the player watches a scene or returns,
// though gameplay stands still then.
bool accepts_input(const Run& run) {
  Phase now = phase(run);
  return now == Phase::playing || now == Phase::cinematic || now == Phase::returning;
}

bool has_mod(const Run& run, Modifier modifier) {
  return run.setup.modifiers.has(modifier);
}

// The caller picks the effect by a pointer to its member, so one function serves every factor that
// modifiers have.
double modifier_factor(const Run& run, double ModifierEffects::*factor) {
  return times_of(run.setup.modifiers, factor);
}
