/*
 * Decides when, where and how strong enemies enter the run. At each update the mode's own spawn
 * function runs first, then enemies left behind are moved ahead of the player. The stream and the
 * surges end in `spawn_one`, which picks a place and a definition and applies the strength factors
 * in turn. Bosses go through `spawn_boss`, which asks for no room and shares only the shiny chance
 * with ordinary spawns. Timers, the fractional debt and the number of timed bosses live in
 * `run.spawner`.
 */
#include "run/enemies/spawner.h"

#include "content/modifiers.h"
#include "content/species.h"
#include "engine/format.h"
#include "engine/window.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/challenge.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/encounters.h"
#include "run/enemies/roster.h"
#include "run/events/director.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/world/halloween.h"
#include "run/world/terrain.h"

namespace {

constexpr float DAMAGE_FACTOR = 2.4f, EXPERIENCE_FACTOR = 5.6f;  // for all but bosses
constexpr int CROWD_SIZE = 54;  // from which on new enemies are tougher
constexpr double SHINY_CHANCE = 1.0 / 4096;
constexpr double LATE_FROM = 1200, LATE_GROWTH_SECONDS = 600;  // seconds of the run
constexpr float FREE_RADIUS = 14;                              // pixels around a spawn position
// As factors on the spawn distance: beyond the first an enemy is repositioned; beyond the second it
// only trails after the player, out of view.
constexpr float LEFT_BEHIND_FACTOR = 2, TRAILING_FACTOR = 1.2f;
constexpr float AHEAD_ANGLE = 0.8f;  // radians to either side of the player's heading

int count(const Run& run) {
  return run.enemies->alive.alive();
}

// At second 600 health is 5 times and damage about 1.92 times the base, before adaptation; speed
// gains at most 35%, reached at second 490. Damage takes adaptation to the power of 0.7, so an
// adaptation of 2 doubles health but raises damage only 1.62 times.
EnemyScale scale_at(const Run& run, double t) {
  double adapted = double(adaptation(run));
  return {.health = (1 + t / 150) * adapted,
          .damage = float((1 + t / 650) * std::pow(adapted, 0.7)),
          .speed = 1 + std::min(0.35f, float(t) / 1400)};
}

void make_elite(Run& run, Enemy& enemy) {
  const float lateness = late_share(run);
  // The chance starts at 4% just after minute 20 and ends at 34%; at a share of 0 no random number
  // is drawn.
  if (lateness <= 0 || !run.rng.chance(0.04f + 0.3f * lateness)) return;
  enemy.role = EnemyRole::elite;
  enemy.body.tint = {1, 0.72f, 0.72f};
  toughen(enemy, 2.2);
  enemy.damage *= 1.3f;
  enemy.experience = std::round(2 * enemy.experience);
}

void toughen_in_crowd(const Run& run, Enemy& enemy) {
  if (count(run) < CROWD_SIZE) return;
  toughen(enemy, 1.6);
  enemy.damage *= 1.25f;
  enemy.experience = std::round(1.6f * enemy.experience);
}

void apply_items(const Run& run, Enemy& enemy) {
  each_item(run, [&](const ItemEffects& fx) {
    toughen(enemy, double(fx.foe_hp));
    enemy.experience = std::round(enemy.experience * fx.foe_xp);
  });
}

bool make_shiny_by_chance(Run& run, Enemy& enemy) {
  if (!enemy.def.species->has_shiny || !run.rng.chance(float(SHINY_CHANCE))) return false;
  make_shiny(enemy);
  return true;
}

float stream(const Run& run) {
  float seconds = float(run.run_time);
  // At the start this gives 1.6 * 0.15 * 1.7, about 0.41 enemies a second; the early bonus of 70%
  // has faded out by second 240.
  float rate = (1.6f + 0.028f * seconds + 0.4f * std::pow(seconds / 60, 1.6f)) * 0.15f *
               (1 + 0.7f * std::clamp(1 - seconds / 240, 0.f, 1.f));
  return rate * crowd_factor(run) * (1 + 1.5f * late_share(run)) * adaptation(run) *
         (boss_alive(run) ? 0.25f : 1);
}

void surge(Run& run, float dt) {
  Spawner& s = *run.spawner;
  // The boss test comes first, so the countdown pauses during a boss fight.
  if (boss_alive(run) || (s.surge_t -= dt) > 0) return;
  s.surge_t = run.rng.range(38, 56);
  bring_surge(run, int(std::lround(float(14 + int(run.run_time / 22)) * 0.28f)), 0.55f);
}

// In a directed run the director brings the first.
void bring_clock_boss(Run& run) {
  Spawner& s = *run.spawner;
  if (s.bosses >= BOSS_SLOT_COUNT || run.run_time < BOSS_SLOTS[size_t(s.bosses)].time) return;
  if (mode_of(run).directed && s.bosses == 0) return;
  bring_next_boss(run);
}

void warn_of_the_hour(Run& run) {
  if (run.spawner->warned || late_share(run) <= 0) return;
  run.spawner->warned = true;
  say(run, t("¡Minuto 20! Los Vorlan se vuelven mucho más peligrosos…"), 4);
  shake(run, 10);
  play(Sfx::boss);
}

float spawn_distance(const Run& run) {
  // Half the diagonal of the view, so that a circle of this radius around its centre encloses the
  // corners as well.
  return length(in_sight(run).size()) / 2;
}

// Moves enemies that were left behind to a place ahead of the player, who would otherwise outrun
// them all. When the enemy limit is reached, this includes all that trail behind, because no new
// ones can spawn ahead.
void catch_up(Run& run) {
  const Player& p = *run.player;
  const bool crowded = room_for_more(run) == 0;
  const float ring = spawn_distance(run);
  run.enemies->alive.each([&](Enemy& enemy) {
    if (enemy.scripted || enemy.def.behaviour == Behaviour::thief) return;
    // Bosses and event enemies keep the wider limit even in a crowd: at a ring of 500 pixels they
    // are moved from 1000 on, the others from 600.
    bool trails = crowded && !enemy.boss && enemy.role != EnemyRole::event;
    if (distance(enemy.body.at, p.body.at) < (trails ? TRAILING_FACTOR : LEFT_BEHIND_FACTOR) * ring)
      return;
    float angle = p.heading + run.rng.range(-AHEAD_ANGLE, AHEAD_ANGLE);
    Vec2 at = free_spot(run, ring_point(run, angle), enemy.body.radius);
    // `free_spot` may shift the point into view; then the enemy stays where it is and is tried
    // again at the next update.
    if (!in_sight(run).has(at)) enemy.body.at = at;
  });
}

}  // namespace

void update_spawner(Run& run, float dt) {
  mode_of(run).spawn(run, dt);
  catch_up(run);
}

void bring_wild(Run& run, float dt) {
  if (mode_of(run).directed) update_director(run, dt);
  // Bosses come before the stream and the surge, since both look at `boss_alive`: one that spawns
  // here holds them back in the same update.
  bring_clock_boss(run);
  update_halloween(run);
  warn_of_the_hour(run);
  keep_streaming(run, stream(run), dt);
  surge(run, dt);
  update_encounters(run, dt);
  prepare_pictures(run, dt);
}

int room_for_more(const Run& run) {
  auto crowd = mode_of(run).crowd;
  // Bosses and minions spawn without asking for room here, so the count can exceed the limit and
  // the result is cut off at 0.
  return std::max(0, ENEMY_CAP + (crowd ? crowd(run) : 0) - count(run));
}

double spawn_clock(const Run& run) {
  auto clock = mode_of(run).clock;
  return clock ? clock(run) : run.run_time;
}

float crowd_factor(const Run& run) {
  return float(modifier_factor(run, &ModifierEffects::spawn)) * crowd_asked_for(run) *
         items_factor(run, &ItemEffects::spawn);
}

void prepare_pictures(Run& run, float dt) {
  constexpr float PRELOAD_INTERVAL = 10, PRELOAD_AHEAD = 60;  // seconds
  // The timer starts at 0, so the first call preloads at once; looking 60 seconds ahead every 10
  // leaves time for loading.
  if ((run.spawner->pictures_t -= dt) > 0) return;
  run.spawner->pictures_t = PRELOAD_INTERVAL;
  want_pictures_of(run, spawn_clock(run) + double(PRELOAD_AHEAD));
}

void keep_streaming(Run& run, float rate, float dt) {
  // Returns before adding to the debt, so a full field builds up no backlog that would burst out
  // later. Spawns that come due when the last place has just gone are dropped.
  if (room_for_more(run) == 0) return;
  float& owed = run.spawner->owed;
  for (owed += rate * dt; owed >= 1; --owed)
    if (room_for_more(run) > 0) spawn_one(run);
}

void bring_surge(Run& run, int wished, float half_angle) {
  if (spawn_front(run, wished, half_angle) == 0) return;
  play(Sfx::surge);
  say(run, t("¡Marea de Vorlan!"), 2.2f);
}

Vec2 ring_point(Run& run, float angle) {
  float far = spawn_distance(run) + run.rng.range(10, 70);
  return run.player->body.at + Vec2{std::cos(angle) * far, std::sin(angle) * far * 0.9f};
}

Enemy& spawn_one(Run& run, const SpawnSpec& spec) {
  // NAN equals nothing, not even itself, so a comparison with `==` would miss the default.
  float angle = std::isnan(spec.angle) ? run.rng.range(0, TAU) : spec.angle;
  Vec2 at = spec.near ? run.player->body.at + from_angle(angle) * run.rng.range(380, 520)
                      : ring_point(run, angle);
  const EnemyScale scale = wild_scale(run, {.health = 2, .damage = 1, .speed = 0.15f});
  at = free_spot(run, at, FREE_RADIUS);
  const EnemyDef& def = draw_enemy(run, spawn_clock(run), spec.type, spec.only_fighters);
  Enemy& enemy = make_enemy(run, def, at, scale);
  enemy.damage *= DAMAGE_FACTOR;
  // Elites double their experience before the general factor and its rounding: 3 becomes 6, then
  // 33.6 and so 34.
  make_elite(run, enemy);
  enemy.experience = std::round(EXPERIENCE_FACTOR * enemy.experience);
  toughen_in_crowd(run, enemy);
  apply_items(run, enemy);
  if (make_shiny_by_chance(run, enemy)) {
    play(Sfx::shiny);
    say(run, fill(t("¡Un %s shiny anda cerca!"), enemy.def.species->name), 3.4f);
  }
  if (is_golden_hour(run)) make_golden(enemy);
  return enemy;
}

EnemyScale wild_scale(const Run& run, const EnemyScale& late_growth) {
  const double seconds = spawn_clock(run);
  const float lateness = late_share(run);
  // The spawn clock sets the base, while the late share follows the real run time. With an
  // adaptation of 1 and no late growth, second 210 gives 2.4 * 4.3, about 10.3 times the health;
  // the second factor stops at 5.
  EnemyScale scale = scale_at(run, seconds);
  scale.health *=
      (3.3 + std::min(1.7, seconds / 210)) * (1 + late_growth.health * double(lateness));
  scale.damage *= 1 + late_growth.damage * lateness;
  scale.speed *= 1 + late_growth.speed * lateness;
  return scale;
}

int spawn_front(Run& run, int wished, float half_angle) {
  int room = std::min(wished, room_for_more(run));
  float side = run.rng.range(0, TAU);
  for (int i = 0; i < room; ++i)
    spawn_one(run, {.angle = side + run.rng.range(-half_angle, half_angle)});
  return room;
}

// Uses up a slot, so the caller must make sure that one is left.
Enemy& bring_next_boss(Run& run) {
  return spawn_boss(run, run.roster->bosses[size_t(run.spawner->bosses++)], run.run_time);
}

Enemy& spawn_boss(Run& run, const EnemyDef& def, double seconds, std::string_view announcement) {
  double adapted = double(adaptation(run)), growth = 1 + seconds / 600;
  EnemyScale scale{.health = growth * adapted, .damage = float(growth * std::pow(adapted, 0.7))};
  Enemy& boss = make_enemy(run, def, ring_point(run, run.rng.range(0, TAU)), scale,
                           EnemyRole::common_boss, true);
  bool shiny = make_shiny_by_chance(run, boss);
  play(Sfx::boss);
  shake(run, 14);
  announce(run, boss,
           announcement.empty()
               ? fill(t("¡%s%s irrumpe en el mapa!"), def.species->name, shiny ? t(" shiny") : "")
               : announcement);
  return boss;
}

void announce(Run& run, const Enemy& boss, std::string_view announcement) {
  constexpr float PAN_SECONDS = 1;
  constexpr Colour DANGER{0xff4d4d};
  pan_toward(run, boss.body.at, PAN_SECONDS);
  headline(run,
           {.title = std::string(announcement), .colour = DANGER, .alarm = true, .who = boss.body});
}

// Takes the definition by copy because the species is filled in here. Callers must handle null,
// and no timed slot is used up.
Enemy* spawn_famous(Run& run, int species, EnemyDef def, std::string_view announcement) {
  def.species = find_species(species);
  if (!def.species || !def.species->painted || is_unavailable(*def.species)) return nullptr;
  want_pictures(*def.species);
  return &spawn_boss(run, def, run.run_time, announcement);
}

bool boss_alive(const Run& run) {
  bool found = false;
  run.enemies->alive.each([&](const Enemy& enemy) { found = found || enemy.boss; });
  return found;
}

float late_share(const Run& run) {
  if (!mode_of(run).late_growth) return 0;
  return float(std::clamp((run.run_time - LATE_FROM) / LATE_GROWTH_SECONDS, 0.0, 1.0));
}
