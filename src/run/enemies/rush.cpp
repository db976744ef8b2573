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

constexpr float BREATH = 8;      // seconds between two bosses
constexpr float GET_READY = 4;   // seconds before the first one
constexpr int LEGEND_EVERY = 3;  // each third boss is legendary
constexpr double OLDER = 60;  // how many seconds of a normal run each boss advances the difficulty
constexpr float EXPERIENCE = 1.25f;  // levels that a boss brings

const Species* draw_next(Run& run) {
  Rush& rush = *run.rush;
  bool legend = rush.bosses % LEGEND_EVERY == LEGEND_EVERY - 1;
  const auto pool = available(boss_candidates(legend, std::min(640, 490 + 14 * rush.bosses)));
  return pool.empty() ? nullptr : run.rng.pick(pool);
}

void send_next(Run& run) {
  Rush& rush = *run.rush;
  const Species& species = *rush.next;
  spawn_boss(run, rush_boss(species, rush.bosses, run.player->xp_next), OLDER * rush.bosses,
             fill(t("Jefe %d: %s"), rush.bosses + 1, species.name));
  ++rush.bosses;
  rush.next = nullptr;
  rush.rests = BREATH;
}

}  // namespace

void bring_rush(Run& run, float dt) {
  Rush& rush = *run.rush;
  if (boss_alive(run)) return;
  if (!rush.next) {
    rush.next = draw_next(run);
    if (!rush.next) return;
    want_pictures(*rush.next);
  }
  bool early = rush.rests >= GET_READY;
  rush.rests -= dt;
  if (rush.bosses == 0 && early && rush.rests < GET_READY)
    say(run, t("¡Rush de Jefes! Prepárate…"), 2.4f);
  if (rush.rests <= 0) send_next(run);
}

EnemyDef rush_boss(const Species& species, int before, float level_experience) {
  BossSlot strength{};
  strength.health = float(1400 * std::pow(1.27, before));
  strength.damage = std::min(150.f, 34 + 5 * float(before));
  strength.experience = EXPERIENCE * level_experience;
  return boss_of(species, strength);
}
