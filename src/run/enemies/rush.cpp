/*
 * Drives a boss rush from the state in `run.rush`. While a boss lives the countdown stands still;
 * afterwards a species is chosen, its sprites are requested, and the boss spawns when the time
 * runs out. The number of earlier bosses decides choice, strength and announcement, so it rises
 * only after the spawn has used it.
 */
#include "run/enemies/rush.h"

#include <algorithm>
#include <cmath>

#include "content/species.h"
#include "engine/format.h"
#include "kit/language.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/creature.h"

namespace {

constexpr float BREAK_SECONDS = 8;    // between two bosses
constexpr float WARNING_SECONDS = 4;  // before the first one
constexpr int BOSSES_PER_LEGEND = 3;  // the last of them is legendary
// Each boss advances the difficulty by this part of a normal run.
constexpr double SECONDS_PER_BOSS = 60;
constexpr float LEVELS_PER_BOSS = 1.25f;  // as its experience

const Species* draw_next(Run& run) {
  Rush& rush = *run.rush;
  bool legend = rush.bosses % BOSSES_PER_LEGEND == BOSSES_PER_LEGEND - 1;
  const auto pool = available(boss_candidates(legend, std::min(640, 490 + 14 * rush.bosses)));
  return pool.empty() ? nullptr : run.rng.pick(pool);
}

void send_next(Run& run) {
  Rush& rush = *run.rush;
  const Species& species = *rush.next;
  spawn_boss(run, rush_boss(species, rush.bosses, run.player->xp_next),
             SECONDS_PER_BOSS * rush.bosses, fill(t("Jefe %d: %s"), rush.bosses + 1, species.name));
  ++rush.bosses;
  rush.next = nullptr;
  rush.next_t = BREAK_SECONDS;
}

}  // namespace

void bring_rush(Run& run, float dt) {
  Rush& rush = *run.rush;
  if (boss_alive(run)) return;
  if (!rush.next) {
    rush.next = draw_next(run);
    // Without a candidate the countdown doesn't run, and the draw is repeated at the next call.
    if (!rush.next) return;
    want_pictures(*rush.next);
  }
  bool early = rush.next_t >= WARNING_SECONDS;
  rush.next_t -= dt;
  // Holds only in the call in which the countdown crosses 4 seconds, so the notice comes once.
  if (rush.bosses == 0 && early && rush.next_t < WARNING_SECONDS)
    say(run, t("¡Rush de Jefes! Prepárate…"), 2.4f);
  if (rush.next_t <= 0) send_next(run);
}

EnemyDef rush_boss(const Species& species, int before, float level_experience) {
  BossSlot strength{};
  // After 3 bosses this is 1400 * 2.048, about 2868, before the growth that `spawn_boss` adds.
  strength.health = float(1400 * std::pow(1.27, before));
  strength.damage = std::min(150.f, 34 + 5 * float(before));
  strength.experience = LEVELS_PER_BOSS * level_experience;
  return boss_of(species, strength);
}
