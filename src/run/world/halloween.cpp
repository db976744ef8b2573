/*
 * Runs the Halloween option. begin_halloween decides once whether it is on, and the frequency of
 * ghosts, the candy and the giant depend on that. update_halloween spawns the giant and keeps its
 * handle, by which is_halloween_giant later tells it from other enemies.
 */
#include "run/world/halloween.h"

#include "content/roles.h"
#include "content/species.h"
#include "engine/format.h"
#include "kit/language.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "stage/world.h"

namespace {

constexpr double GIANT_SECONDS = 1500;  // of the run
constexpr float GIANT_SIZE = 1.8f;      // times that of a boss
constexpr int GIANT_CANDY = 25, BOSS_CANDY = 6;
constexpr float CANDY_CHANCE = 0.07f;
constexpr float GHOST_FACTOR = 4;  // on the frequency of ghosts

}  // namespace

void begin_halloween(Run& run) {
  // The run and its world each keep the answer. The world must exist by now, so begin_land has to
  // come first.
  run.halloween->on = run.world->halloween = mode_of(run).halloween && saved().settings.halloween;
}

void update_halloween(Run& run) {
  Halloween& h = *run.halloween;
  // A boss that is alive just delays the giant, since the conditions are tested again at the next
  // update.
  if (!h.on || h.giant_came || !mode_of(run).directed || run.run_time < GIANT_SECONDS ||
      boss_alive(run))
    return;
  // Set before the spawn, so there is one attempt in a run, whether or not an enemy comes of it.
  h.giant_came = true;
  Enemy* giant = spawn_famous(run, roles().halloween_giant,
                              {.health = 35100,
                               .speed = 58,
                               .damage = 84,
                               .experience = 2400,
                               .shot_damage = 42,
                               .shot_wait = 1,
                               .range = 280},
                              t("¡Un Vespin gigante surge de las sombras!"));
  if (!giant) return;
  grow(*giant, GIANT_SIZE);
  h.giant = run.enemies->alive.handle(*giant);
  shake(run, 16);
}

float at_halloween(const Run& run, const Species& species) {
  return run.halloween->on && species.has(Type::ghost) ? GHOST_FACTOR : 1;
}

bool is_halloween_giant(const Run& run, const Enemy& enemy) {
  return run.enemies->alive.get(run.halloween->giant) == &enemy;
}

void drop_candy(Run& run, const Enemy& beaten) {
  if (!run.halloween->on) return;
  Vec2 at = beaten.body.at;
  // Asked before the test for a boss, so that a giant that is also a boss gives 25 candies and not
  // 6. Its handle must still lead to it, so this has to run before the giant leaves the pool.
  if (is_halloween_giant(run, beaten)) {
    scatter(run, PickupKind::candy, at, GIANT_CANDY, 1, {40, 30});
    say(run, fill(t("¡Vespin gigante derrotado! +%d caramelos"), GIANT_CANDY), 3.6f);
  } else if (beaten.boss) {
    scatter(run, PickupKind::candy, at, BOSS_CANDY, 1, {24, 18});
  } else if (run.rng.chance(CANDY_CHANCE)) {
    drop(run, PickupKind::candy, at);
  }
}
