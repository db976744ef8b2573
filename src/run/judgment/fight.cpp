/*
 * Runs the fight in which Quorath can be beaten. begin_judged_fight sets the clocks and the health
 * of the first legend. Each update then lets Quorath either chase or go on with an attack, keeps
 * everyone in the arena, calls legends and deals the damage of touch. judged_falls counts fallen
 * legends, or ends the fight through win. All of this shares the Judgment in run.map_events, which
 * must exist, and its time t drives the difficulty.
 */
#include "run/judgment/fight.h"

#include "content/enum_array.h"
#include "content/species.h"
#include "engine/format.h"
#include "engine/window.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/achievements.h"
#include "run/camera.h"
#include "run/combat/warning.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/events/map_events.h"
#include "run/events/rift_fight.h"
#include "run/judgment/judgment.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/player/wares.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/results/tally.h"
#include "run/run.h"
#include "run/world/drops.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"
#include "stage/particles.h"
#include "stage/tiles.h"

namespace {

constexpr Colour HALO{0xffd25e}, PALE{0xfff3c8}, BEAM{0xfff3b0};
// How far creatures and the player can get from the middle of the arena.
constexpr float ENEMY_RADIUS = (float(ARENA_TILES) - 1.4f) * TILE;
// Smaller than the enemies' by 0.8 tiles, so that they can reach the player anywhere, even at the
// edge.
constexpr float PLAYER_RADIUS = (float(ARENA_TILES) - 2.2f) * TILE;

// Damage follows the maximum health, so more health does not make these hits relatively lighter:
// 0.3 of 200 is 60. It is at least 1.
float share_of_health(const Run& run, float share) {
  return std::max(1.f, float(run.player->health.max()) * share);
}

// --- Its attacks

void strike_at(Run& run, const Area& area, float delay, float share, Colour colour,
               bool pillar = false) {
  // The harm travels with the warning and its delay; the attacks below deal no damage of their
  // own.
  warn(run, {.area = area,
             .delay = delay,
             .harm = {.amount = share_of_health(run, share), .ignores_reduction = true},
             .pillar = pillar,
             .colour = colour});
}

// The first pillar comes down right on the player.
void rain_pillars(Run& run, Enemy&) {
  constexpr float RADIUS = 44, DAMAGE_SHARE = 0.3f;
  // One more for every 10 seconds of the fight, up to 10 from the first minute on: at 35 seconds
  // there are 4 + 3 = 7.
  int pillars = 4 + std::min(6, int(run.map_events->judgment->t / 10));
  for (int i = 0; i < pillars; ++i) {
    Vec2 way = run.rng.in_ring(40, 150);
    Vec2 at = player_at(run) + (i == 0 ? Vec2{} : Vec2{way.x, 0.8f * way.y});
    // They land one after another: the first after 1.25 seconds, a tenth after 2.06.
    strike_at(run, disc(at, RADIUS), 1.25f + 0.09f * float(i), DAMAGE_SHARE, HALO, true);
  }
}

void cross_the_arena(Run& run, Enemy& quorath) {
  constexpr float REACH = 1700, WIDTH = 34, DAMAGE_SHARE = 0.35f, TURN = PI / 4;
  constexpr float MORE_BEAMS_FROM = 30;  // seconds
  int beams = run.map_events->judgment->t > MORE_BEAMS_FROM ? 8 : 4;
  // One beam points at the player, or the whole star is turned by 45 degrees. With four beams the
  // turn leaves the player midway between two. With eight, which are 45 degrees apart, a beam
  // points at the player either way.
  float first = angle(player_at(run) - quorath.body.at) + (run.rng.chance(0.5f) ? TURN : 0);
  for (int i = 0; i < beams; ++i)
    strike_at(run, strip(quorath.body.at, first + TAU * float(i) / float(beams), REACH, WIDTH),
              1.1f, DAMAGE_SHARE, BEAM);
}

void burst_around(Run& run, Enemy& quorath) {
  constexpr float RADIUS = 170, DAMAGE_SHARE = 0.4f;
  strike_at(run, disc(quorath.body.at, RADIUS), 0.85f, DAMAGE_SHARE, HALO);
}

// strike is called when the windup begins, because its warnings bring their own delay; strike_clip
// is only the movement shown when the windup ends. For cross and nova the windup equals that
// delay, 1.1 and 0.85 seconds, so change both together.
struct AttackRow {
  JudgeAttack attack;
  float windup_seconds = 0;
  Clip windup = Clip::shoot, strike_clip = Clip::shoot;
  float windup_pace = 0.9f;
  // Null only in the row for none, which begin_judges_attack never picks.
  void (*strike)(Run& run, Enemy& quorath) = nullptr;
};
constexpr EnumArray<JudgeAttack, AttackRow, 4> ATTACKS = {
    {{JudgeAttack::none},
     {JudgeAttack::rain, 0.7f, Clip::shoot, Clip::shoot, 0.9f, rain_pillars},
     {JudgeAttack::cross, 1.1f, Clip::charge, Clip::shoot, 0.9f, cross_the_arena},
     {JudgeAttack::nova, 0.85f, Clip::charge, Clip::attack, 1.2f, burst_around}}};
// Rows are looked up by the value of the attack. One in the wrong place would start a different
// attack, so the build stops instead.
static_assert(in_order(ATTACKS, &AttackRow::attack));

void begin_judges_attack(Run& run, Enemy& quorath) {
  constexpr float NOVA_DISTANCE = 210;
  Judgment& j = *run.map_events->judgment;
  using enum JudgeAttack;
  // Rain and cross take turns, and rain follows a nova. Close to the player a nova replaces either
  // of them six times in ten, and may do so twice in a row.
  j.attack = j.last == rain ? cross : rain;
  if (distance(quorath.body.at, player_at(run)) < NOVA_DISTANCE && run.rng.chance(0.6f))
    j.attack = nova;
  j.last = j.attack;
  j.attack_t = 0;
  j.struck = false;
  const AttackRow& row = ATTACKS[j.attack];
  row.strike(run, quorath);
  do_once(quorath.body, row.windup, row.windup_pace);
  float radius = quorath.body.radius;
  run.particles->ring(quorath.body.at, radius, 3 * radius, HALO, row.windup_seconds);
}

void go_on_with_attack(Run& run, Enemy& quorath, float dt) {
  constexpr float RECOVERY_SECONDS = 0.35f;  // after it struck
  Judgment& j = *run.map_events->judgment;
  const AttackRow& row = ATTACKS[j.attack];
  j.attack_t += dt;
  face(quorath.body, angle(player_at(run) - quorath.body.at));
  // struck keeps the clip from starting over in each update of the recovery.
  if (!j.struck && j.attack_t >= row.windup_seconds) {
    j.struck = true;
    do_once(quorath.body, row.strike_clip, 1.2f);
  }
  if (j.attack_t < row.windup_seconds + RECOVERY_SECONDS) return;
  j.attack = JudgeAttack::none;
  // The pause shrinks from 3.2 seconds to 1.4, reached at 72 seconds; at 40 it is 2.2. It runs
  // down only in chase_player, so it begins after the attack is over.
  j.attacks_in = std::max(1.4f, 3.2f - 0.025f * j.t);
}

// Faster the longer it takes, and after five minutes without an end.
void chase_player(Run& run, Enemy& quorath, float dt) {
  Judgment& j = *run.map_events->judgment;
  // Relative to speed_here: 0.74 at first, equal after 20 seconds, 1.22 from about 37 on. After
  // 300 seconds it rises again without a limit, to 1.52 at 500.
  float share = std::min(1.22f, 0.74f + 0.013f * j.t) + std::max(0.f, j.t - 300) * 0.0015f;
  float speed = std::max(70.f, speed_here(run) * share);
  Vec2 way = player_at(run) - quorath.body.at;
  float far = length(way);
  // Never steps further than the distance left, or it would swing back and forth across the
  // player.
  put(quorath, quorath.body.at + direction(way) * std::min(far, speed * dt));
  face(quorath.body, angle(way));
  keep_doing(quorath.body, Clip::walk, std::max(0.8f, speed / 90));
  if ((j.attacks_in -= dt) <= 0) begin_judges_attack(run, quorath);
}

// Its touch takes ever more, until after ten minutes it takes all.
void touch(Run& run, Enemy& quorath, float dt) {
  constexpr float TOUCH_INTERVAL = 0.9f, FIRST_DAMAGE_SHARE = 0.4f;
  constexpr float RISE_START = 420, RISE_SECONDS = 180;
  Judgment& j = *run.map_events->judgment;
  // Runs on during attacks and without contact, so after a while apart the next contact hurts at
  // once.
  j.touches_in -= dt;
  const Creature& player = run.player->body;
  if (j.touches_in > 0 ||
      distance(player.at, quorath.body.at) > player.radius + quorath.body.radius)
    return;
  j.touches_in = TOUCH_INTERVAL;
  // From 0 at 420 seconds to 1 at 600. Halfway, at 510, a touch takes 0.7 of the maximum health.
  float later = std::clamp((j.t - RISE_START) / RISE_SECONDS, 0.f, 1.f);
  hurt_player(run, {.amount = share_of_health(run, mix(FIRST_DAMAGE_SHARE, 1.f, later)),
                    .ignores_reduction = true,
                    .ignores_invulnerability = true});
  shake(run, 9);
  run.particles->ring(player.at, 6, 70, HALO, 0.4f);
  do_once(quorath.body, Clip::attack, 1.4f);
}

// --- The legends

Vec2 place_at_wall(Run& run) {
  constexpr float MIN_DISTANCE = 280;  // from the player
  Vec2 at;
  // The number of tries is limited so that the search ends. If none is far enough away, the last
  // place is used.
  for (int i = 0; i < 16; ++i) {
    const float tiles = float(ARENA_TILES) - run.rng.range(3, 6);
    at = from_angle(run.rng.range(0, TAU)) * tiles * TILE;
    if (distance(at, player_at(run)) > MIN_DISTANCE) break;
  }
  return at;
}

void call_legend(Run& run) {
  constexpr double MAX_VALUE = 1e15;
  Judgment& j = *run.map_events->judgment;
  const size_t count = j.legends.size();
  // Goes round the list again after the last one. The list must not be empty, which bring_legends
  // makes sure of.
  const Species& species = *j.legends[size_t(j.arrived) % count];
  // Doubles with each arrival: if the first has 5000 health, the fourth has 40000. The cap in
  // grown keeps long fights within a finite range.
  const double growth = std::pow(2, j.arrived);
  auto grown = [&](double value) { return float(std::min(MAX_VALUE, std::round(value * growth))); };
  EnemyDef def = rift_legend(species, run.run_time);
  def.health = grown(j.first_health);
  // At least 0.8 of speed_here, so that slow species still keep up somewhat.
  def.speed = std::max(def.speed, 0.8f * speed_here(run));
  def.damage = grown(double(def.damage));
  def.shot_damage = grown(double(def.shot_damage));
  Enemy& legend = make_enemy(run, def, place_at_wall(run), {}, EnemyRole::judgment, true);
  legend.flying = false;
  ++j.arrived;
  // arrived already points at the next legend, so this asks for the pictures of the coming three
  // ahead of time.
  for (int i = 0; i < 3; ++i) want_pictures(*j.legends[size_t(j.arrived + i) % count]);
  run.particles->ring(legend.body.at, 8, 120, HALO, 0.6f);
  say(run, fill(t("¡%s acude a la Sentencia!"), species.name), 1.8f);
  play(Sfx::rift);
}

void bring_legends(Run& run, float dt) {
  constexpr float LEGEND_INTERVAL = 5;  // seconds
  Judgment& j = *run.map_events->judgment;
  count_down(j.next_t, dt);
  // If there is no room, the clock is not set again, and the legend comes as soon as there is
  // some.
  if (j.next_t > 0 || j.legends.empty() || room_for_more(run) == 0) return;
  j.next_t = LEGEND_INTERVAL;
  call_legend(run);
}

// --- The arena

Vec2 within(Vec2 at, float room) {
  return length(at) > room ? direction(at) * room : at;
}

void keep_inside(Run& run) {
  run.enemies->alive.each([](Enemy& enemy) { put(enemy, within(enemy.body.at, ENEMY_RADIUS)); });
  Vec2 inside = within(player_at(run), PLAYER_RADIUS);
  // Only when the player is really outside; otherwise every update would stop them.
  if (inside != player_at(run)) stop_player(run, inside);
}

void step_embers(Run& run, float dt) {
  constexpr size_t MAX_EMBERS = 70;
  std::vector<Ember>& embers = run.map_events->judgment->embers;
  // Embers are decoration and draw from their own generator, so they leave the sequence of run.rng
  // as it is.
  Random& chance = run.fx_rng;
  Vec2 screen = view().size();
  // The chance grows with the length of the step, which gives about 40 a second at common frame
  // rates. Places are on the screen, not in the arena, and start just above its top.
  if (embers.size() < MAX_EMBERS && chance.chance(40 * dt))
    embers.push_back({{chance.range(0, screen.x), -6},
                      {chance.range(-25, 10), chance.range(20, 55)},
                      chance.range(5, 10),
                      chance.chance(0.3f)});
  for (Ember& ember : embers) {
    ember.at += ember.velocity * dt;
    ember.life -= dt;
  }
  std::erase_if(embers, [&](const Ember& e) { return e.life <= 0 || e.at.y > screen.y + 10; });
}

void win(Run& run, const Enemy& quorath) {
  constexpr float LEAVING_SECONDS = 4.5f;
  Judgment& j = *run.map_events->judgment;
  // Set first, so that whatever falls from here on is no longer counted by judged_falls.
  j.stage = Judgment::won;
  // The fixed reward is only for runs that are recorded; the pickups below are dropped in any
  // case.
  if (is_recorded(run)) grant({.coins = 20000, .tickets = 8, .tickets10 = 6});
  happened(run, Deed::quorath_judged);
  Vec2 at = quorath.body.at;
  scatter(run, PickupKind::coin, at, 30, 10, {60, 44});
  scatter(run, PickupKind::ticket, at, 4, 1, {40, 30});
  drop(run, PickupKind::item, at + Vec2{24, 0});
  // After the drops, so that it includes them.
  pull_all(run);
  say(run, t("¡QUORATH HA SIDO DERROTADO! Recompensa legendaria"), 4);
  play(Sfx::bossDown);
  shake(run, 16);
  j.flash = 0.8f;
  show_waves(run, at);
  // Attacks already announced would otherwise still strike after the victory.
  drop_all_warnings(run);
  run.enemies->alive.each([&](Enemy& enemy) {
    if (!enemy.health.fallen()) send_away(run, enemy, 0.4f);
  });
  win_visit(run, LEAVING_SECONDS);
}

}  // namespace

void begin_judged_fight(Run& run) {
  constexpr double MIN_HEALTH_SHARE = 0.35, MIN_SECONDS = 3;
  Judgment& j = *run.map_events->judgment;
  j.stage = Judgment::fighting;
  j.t = 0;
  j.next_t = 1.2f;
  j.attacks_in = 2.2f;
  // The larger of 35% of a rift legend's health and three seconds of the player's damage. With
  // 50000 health and 10000 a second that is max(17500, 30000) = 30000, so a strong player does not
  // fell the first one instantly.
  j.first_health =
      std::max(rift_legend_health(run.run_time) * MIN_HEALTH_SHARE, MIN_SECONDS * focused_dps(run));
  happened(run, Deed::judgment_begun);
  say(run, t("¡Quorath puede ser derrotado! Aguanta y acaba con él"), 3.4f);
}

void update_judged_fight(Run& run, float dt) {
  Judgment& j = *run.map_events->judgment;
  // Stands before the return, so that the flash of the victory still fades when the fight is over.
  j.flash = std::max(0.f, j.flash - 1.1f * dt);
  Enemy* quorath = run.enemies->alive.get(j.quorath);
  if (j.stage != Judgment::fighting || !quorath) return;
  j.t += dt;
  if (j.attack == JudgeAttack::none)
    chase_player(run, *quorath, dt);
  else
    go_on_with_attack(run, *quorath, dt);
  // After the movement and before touch, which has to measure the distance between the corrected
  // places.
  keep_inside(run);
  bring_legends(run, dt);
  touch(run, *quorath, dt);
  step_embers(run, dt);
}

std::optional<JudgeResult> judge_result(const Run& run) {
  const Judgment& j = *run.map_events->judgment;
  // Relies on the order of the stages: those before fighting have no result, while won still has
  // one. t stands still after the victory, so the time is that of the fight.
  if (j.stage < Judgment::fighting) return {};
  return JudgeResult{.time = int(j.t), .bosses = j.beaten};
}

void judged_falls(Run& run, const Enemy& enemy) {
  Judgment& j = *run.map_events->judgment;
  if (j.stage != Judgment::fighting) return;
  // Quorath itself ends the fight and is not counted among the beaten legends.
  if (run.enemies->alive.handle(enemy) == j.quorath) return win(run, enemy);
  ++j.beaten;
  wares_after_kill(run, enemy);
  drop_gems(run, enemy);
}

void show_waves(Run& run, Vec2 at) {
  // All four start together, but the later ones are wider and last longer, from 260 in 0.5 seconds
  // to 680 in 1.25, so they spread apart.
  for (int i = 0; i < 4; ++i) {
    float later = float(i);
    run.particles->ring(at, 10 + 20 * later, 260 + 140 * later, i % 2 ? PALE : HALO,
                        0.5f + 0.25f * later);
  }
}
