/*
 * Links the name of an event to a function that starts it in a given run, so a caller needs one
 * lookup and one call. A row points straight to a function of the run's code, or to a helper or
 * lambda where extra arguments or several steps are needed. The lambdas capture nothing, because
 * the table holds plain function pointers.
 */
#include "playtest/map_events.h"

#include "run/combat/enemy_damage.h"
#include "run/enemies/enemy.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/events/alpha.h"
#include "run/events/caves.h"
#include "run/events/invasion.h"
#include "run/events/labs.h"
#include "run/events/map_events.h"
#include "run/events/merchant.h"
#include "run/events/meteor.h"
#include "run/events/rescue.h"
#include "run/events/rifts.h"
#include "run/events/secrets.h"
#include "run/events/supplies.h"
#include "run/judgment/judgment.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/run.h"
#include "run/world/biome_hazards.h"
#include "run/world/terrain.h"

namespace {

// A random merchant, right beside the player.
void meet_merchant(Run& run) {
  Vec2 beside = free_spot(run, player_at(run) + Vec2{90, 20}, 20);
  bring_merchant(run, Merchant(run.rng.below(MERCHANT_COUNT)), beside);
}

// Fills the spheres first, so that they are there when the alpha falls. The enemy is looked up
// only if start_alpha succeeded, as the alpha's entry is read without a check of its own.
void beat_alpha(Run& run) {
  run.purse->spheres = MAX_SPHERES;
  if (start_alpha(run)) finish_off(run, *run.enemies->alive.get(run.map_events->alpha->enemy));
}

// Places them around the player, in view.
void hide(Run& run, std::initializer_list<SecretKind> kinds) {
  constexpr float DISTANCE = 190;  // pixels
  float way = 0;
  for (SecretKind kind : kinds) {
    // Without a new secret, back() would return an older one and move it, or read from an empty
    // list.
    if (!start_secret(run, kind)) continue;
    Secret& made = run.map_events->secrets->all.back();
    // The angle grows by 2 radians per secret made, so three stand at 2, 4 and 6 radians, at least
    // some 320 pixels apart. A kind that was skipped uses up no angle.
    made.at = made.sleeper.at = run.player->body.at + from_angle(way += 2) * DISTANCE;
  }
}

}  // namespace

// Built at the first call and then shared. A const map has no operator[], so callers have to use
// find() or at().
const std::map<std::string, void (*)(Run& run)>& map_events() {
  static const std::map<std::string, void (*)(Run&)> ALL = {
      {"boss", [](Run& run) { spawn_boss(run, run.roster->bosses.back(), run.run_time); }},
      {"cave", bring_cave},
      {"rift", open_rift},
      {"den", open_den},
      {"nocthar", open_last_rift},
      {"meteor", bring_meteor},
      {"hazard", bring_biome_hazard},
      {"lab", bring_labs},
      {"chamber", bring_chamber},
      {"judgment", bring_judgment},
      {"poi", bring_supplies},
      {"marrick", meet_merchant},
      {"hurt", [](Run& run) { start_rescue(run, Plea::company); }},
      {"rescue", [](Run& run) { start_rescue(run, Plea::defence); }},
      {"lost", [](Run& run) { start_rescue(run, Plea::guide); }},
      {"alpha", [](Run& run) { start_alpha(run); }},
      {"capture", beat_alpha},
      {"invasion", [](Run& run) { start_invasion(run, InvasionKind::ghost); }},
      {"stampede", [](Run& run) { start_invasion(run, InvasionKind::stampede); }},
      {"secret",
       [](Run& run) {
         hide(run, {SecretKind::clearing, SecretKind::nest, SecretKind::moon});
       }},
      {"lantern",
       [](Run& run) {
         hide(run, {SecretKind::stones, SecretKind::lantern});
       }},
  };
  return ALL;
}
