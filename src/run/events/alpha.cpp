/*
 * Keeps at most one alpha roaming, with its state in `run.map_events->alpha`. `start_alpha` turns
 * a drawn wild enemy into a stronger event enemy and remembers it by handle; `update_alpha` ends
 * the event when that handle no longer resolves or the time is up. Whatever needs its position or
 * health looks it up again through the handle, so a fallen alpha isn't reached through a stale
 * pointer.
 */
#include "run/events/alpha.h"

#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/events/capture.h"
#include "run/events/map_events.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"

namespace {

constexpr int MAX_ALPHAS = 2;                                     // in a run
constexpr float NEAREST = 420, FARTHEST = 520, BODY_RADIUS = 20;  // pixels
constexpr float ROAMING_SECONDS = 150;

}  // namespace

bool start_alpha(Run& run) {
  constexpr int FREE_PLACES = 2;  // left under the cap
  if (is_alpha_on(run) || is_capturable(run) || !can_meet_alpha(run)) return false;
  if (run.enemies->alive.alive() >= ENEMY_CAP - FREE_PLACES) return false;
  // A copy, because the behaviour is changed for this enemy alone.
  EnemyDef def = draw_enemy(run, spawn_clock(run));
  def.behaviour = Behaviour::chase;
  const Vec2 aside = run.rng.in_ring(NEAREST, FARTHEST);
  // At the full late share health doubles here, where ordinary spawns triple theirs.
  const EnemyScale scale = wild_scale(run, {.health = 1, .damage = 0.45f, .speed = 0.08f});
  Enemy& enemy = make_enemy(run, def, free_spot(run, player_at(run) + aside, BODY_RADIUS), scale,
                            EnemyRole::event);
  toughen(enemy, 9);
  enemy.damage *= 1.4f;
  enemy.speed *= 0.92f;
  enemy.experience = std::round(10 * enemy.experience);
  enemy.body.tint = {1, 0.7f, 0.7f};
  grow(enemy, 1.35f);
  Alpha& alpha = *run.map_events->alpha;
  // The new value is built before it is assigned, so `met` still reads the old count.
  alpha = {.roams = true,
           .enemy = run.enemies->alive.handle(enemy),
           .left = ROAMING_SECONDS,
           .met = alpha.met + 1};
  say(run, fill(t("¡Un %s ronda por la zona!"), name_of_alpha(*enemy.def.species)), 3);
  play(Sfx::boss);
  return true;
}

void update_alpha(Run& run, float dt) {
  Alpha& alpha = *run.map_events->alpha;
  if (!alpha.roams) return;
  Enemy* enemy = run.enemies->alive.get(alpha.enemy);
  // Time runs only while the enemy lives. A fallen one ends the event without the farewell; one
  // whose time ran out runs off.
  alpha.roams = enemy && (alpha.left -= dt) > 0;
  if (!enemy || alpha.roams) return;
  run_off(run, enemy->body, t("¡El Alfa se ha ido!"));
  send_away(run, *enemy, 0);  // at once: its copy is seen running away
}

bool can_meet_alpha(const Run& run) {
  return run.map_events->alpha->met < MAX_ALPHAS;
}

bool is_alpha_on(const Run& run) {
  return run.map_events->alpha->roams;
}

bool is_alpha_near(const Run& run, Vec2 at, float far) {
  const Alpha& alpha = *run.map_events->alpha;
  const Enemy* enemy = alpha.roams ? run.enemies->alive.get(alpha.enemy) : nullptr;
  return enemy && distance(enemy->body.at, at) < far;
}

void mark_alpha(const Run& run, std::vector<Mark>& marks) {
  const Alpha& alpha = *run.map_events->alpha;
  const Enemy* enemy = alpha.roams ? run.enemies->alive.get(alpha.enemy) : nullptr;
  if (!enemy) return;
  marks.push_back({.at = enemy->body.at,
                   .reach = Mark::edge,
                   .colour = CORAL,
                   .who = enemy->body,
                   .text = fill(t("%s  %d%%"), name_of_alpha(*enemy->def.species),
                                std::lround(100 * enemy->health.share())),
                   .arrow = enemy->body.body_height + 24});
}

bool was_alpha(const Run& run, const Enemy& fallen) {
  const Alpha& alpha = *run.map_events->alpha;
  // Holds only between the fall, when the handle stops resolving, and the next `update_alpha`,
  // which clears `roams`. It must be asked within that time.
  return alpha.roams && fallen.role == EnemyRole::event && !run.enemies->alive.get(alpha.enemy);
}

Filled name_of_alpha(const Species& species) {
  return fill(t("Alfa %s"), species.name);
}
