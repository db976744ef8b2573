/*
 * Decides what a boss does in each step, with its state in `boss.brain`. `think_like_boss` learns
 * the attacks on its first call, checks for fury and the call for help, and then either continues
 * the current attack or walks and counts down to the next. `begin_attack` takes its timing from
 * `ATTACKS` and lets the row mark its areas, which hit by themselves through `warn`; rows with a
 * `strike` act once more after the wind-up. `finish_attack` then sets the next wait.
 */
#include "run/enemies/boss.h"

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "content/species.h"
#include "engine/format.h"
#include "kit/language.h"
#include "run/camera.h"
#include "run/combat/warning.h"
#include "run/enemies/brain.h"
#include "run/enemies/enemy.h"
#include "run/enemies/enemy_shots.h"
#include "run/enemies/spawner.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

using enum BossAttack;

constexpr float FURY_WIND_UP_FACTOR = 0.8f;
constexpr float DASH_LENGTH = 330;  // pixels
constexpr float DASH_SECONDS = 0.32f;
constexpr Colour FURY{0xff4a4a};

// The first matching row wins, whichever of the two types it matches: fire with flying gives rain,
// not nova. Types without a row fall back to the volley.
BossAttack favourite(const Species& species) {
  struct Row {
    EnumSet<Type> types;
    BossAttack attack;
  };
  using enum Type;
  constexpr Row ROWS[] = {{{fire, ground, poison, rock, grass}, rain},
                          {{electric, psychic, dragon, ice, steel}, beam},
                          {{fairy, ghost, water, flying}, nova}};
  for (const Row& row : ROWS)
    if (row.types.has(species.types[0]) || row.types.has(species.types[1])) return row.attack;
  return volley;
}

void learn_attacks(Run& run, Enemy& boss) {
  BossBrain& b = boss.brain;
  const auto attacks = attacks_of(*boss.def.species);
  b.begun = true;
  // Relies on the order in `attacks_of`: two attacks for close range, then two for a distance.
  b.near_attacks = {attacks[0], attacks[1]};
  b.far_attacks = {attacks[2], attacks[3]};
  b.prefers_distance = b.keeps_distance = boss.def.behaviour == Behaviour::ranged;
  b.stance_t = run.rng.range(6, 8);
  b.side = run.rng.chance(0.5f) ? 1.f : -1.f;
}

void get_furious(Run& run, Enemy& boss) {
  boss.brain.furious = true;
  // Multiplies the speed for good. Together with the rally it comes to 1.15 * 1.1 = 1.265 times
  // the original.
  boss.speed *= 1.15f;
  if (boss.role != EnemyRole::judgment) say(run, fury_of(boss), 2.4f);
  run.particles->ring(boss.body.at, boss.body.radius, 5 * boss.body.radius, FURY, 0.6f);
  shake(run, 8);
}

// Calls help once, when it is nearly beaten.
void rally(Run& run, Enemy& boss) {
  constexpr int HELPERS = 14;
  boss.brain.rallied = true;
  boss.speed *= 1.1f;
  say(run, fill(t("¡%s lo da todo!"), boss.def.species->name), 2.6f);
  run.particles->ring(boss.body.at, boss.body.radius, 6 * boss.body.radius, {}, 0.8f);
  shake(run, 12);
  spawn_front(run, HELPERS, 0.9f);
}

Colour colour_of(const Enemy& boss) {
  return colour_of(boss.attack_type());
}
Harm touch(const Enemy& boss, float factor) {
  return {.amount = damage_now(boss) * factor, .type = boss.attack_type()};
}
Harm shot(const Enemy& boss, float factor) {
  return {.amount = shot_damage(boss) * factor, .type = boss.attack_type()};
}

// The harm is worked out when the area is marked, not when it hits, so fury that starts in between
// doesn't change it.
void mark(Run& run, const Enemy& boss, const Area& area, float delay, const Harm& harm) {
  warn(run, {.area = area,
             .delay = delay,
             .harm = harm,
             .colour = colour_of(boss),
             .attacker = run.enemies->alive.handle(boss)});
}

void charge_up(Run& run, Enemy& boss, float seconds, float widest, float pace) {
  do_once(boss.body, Clip::charge, pace);
  run.particles->ring(boss.body.at, boss.body.radius, widest * boss.body.radius, colour_of(boss),
                      seconds);
}

float wind_up_factor(const Enemy& boss) {
  return boss.brain.furious ? FURY_WIND_UP_FACTOR : 1;
}

void mark_slam(Run& run, Enemy& boss) {
  // The delay equals the wind-up, so the hit lands as the attack clip starts: after 0.85 seconds,
  // or 0.68 in fury.
  mark(run, boss, slam_area(boss.body), boss.brain.wind_up, touch(boss, 1.3f));
  do_once(boss.body, Clip::charge, 1.2f);
}

void mark_dash(Run& run, Enemy& boss) {
  const BossBrain& b = boss.brain;
  // Hits when the dash ends, not when it starts: after 0.75 + 0.32 = 1.07 seconds, or 0.92 in
  // fury.
  mark(run, boss, dash_area(boss.body, b.aim), b.wind_up + DASH_SECONDS, touch(boss, 1.2f));
  do_once(boss.body, Clip::charge, 1.3f);
}

// The jump runs by itself; the next attack is chosen after the landing.
void leap_at_player(Run& run, Enemy& boss) {
  BossBrain& b = boss.brain;
  // Cleared at once, so `continue_attack` doesn't run for a leap. The wait of 2 to 2.6 seconds
  // outlasts the 1.15 seconds of crouch and flight.
  b.attack = none;
  b.wait = run.rng.range(1.4f, 2) + 0.6f;
  jump_at_player(run, boss,
                 {.radius = LEAP_RADIUS,
                  .crouch_seconds = 0.5f * wind_up_factor(boss),
                  .flight_seconds = 0.65f,
                  .damage_factor = 1.25f});
}

// The first area lies on the player, the others around that spot, and they hit 0.12 seconds apart:
// four of them after 1.05 to 1.41 seconds. The attack itself is over after 0.85, so the boss walks
// again before the first one lands.
void rain_down(Run& run, Enemy& boss) {
  Vec2 at = run.player->body.at;
  for (int i = 0; i < (boss.brain.furious ? 6 : 4); ++i) {
    mark(run, boss, rain_area(at), 1.05f + 0.12f * float(i), shot(boss, 1.15f));
    at = run.player->body.at + rain_offset(run.rng);
  }
  do_once(boss.body, Clip::shoot);
}

void spread_beams(Run& run, Enemy& boss) {
  bool furious = boss.brain.furious;
  int count = furious ? 5 : 3;
  for (int i = 0; i < count; ++i) {
    // Centres the fan on the aim: five beams lie at -0.84, -0.42, 0, 0.42 and 0.84 radians from
    // it.
    float aside = (float(i) - float(count - 1) / 2) * (furious ? 0.42f : BEAM_SPACING);
    mark(run, boss, beam_area(boss.body, boss.brain.aim + aside), 1, shot(boss, 1.2f));
  }
  do_once(boss.body, Clip::charge, 1.1f);
}

void charge_shots(Run& run, Enemy& boss) {
  charge_up(run, boss, boss.brain.wind_up, 2.4f, 1.4f);
}

// Hits from the inside out: the middle after 1.3 seconds, six discs around it after 1.4 and nine
// further out after 1.7. Fury shortens all delays alike, so the sequence stays the same, and the
// row's 1.5 + 0.6 seconds keep the boss standing until the last has hit.
void three_circles(Run& run, Enemy& boss) {
  const float factor = wind_up_factor(boss);
  Harm harm = shot(boss, 1.4f);
  float first = run.rng.range(0, TAU);
  mark(run, boss, disc(boss.body.at, 110 + boss.body.radius), 1.3f * factor, harm);
  auto circle = [&](int count, float from, float far, float radius, float delay) {
    for (int i = 0; i < count; ++i) {
      Vec2 way = from_angle(from + TAU * float(i) / float(count)) * far;
      // Squeezed vertically, so that the circles look like they lie on the ground.
      mark(run, boss, disc(boss.body.at + Vec2{way.x, 0.85f * way.y}, radius), delay * factor,
           harm);
    }
  };
  circle(6, first, 190, 62, 1.4f);
  circle(9, first + 0.3f, 330, 56, 1.7f);
  charge_up(run, boss, 1.5f * factor, 4, 0.9f);
  shake(run, 5);
}

void shoot_volley(Run& run, Enemy& boss) {
  // Aims anew when the shots leave, unlike the dash and the beams, which keep the aim from the
  // start of the attack.
  float aim = angle(run.player->body.at - boss.body.at);
  shoot_at(run, boss, aim, 1.1f, boss.brain.furious ? 9 : 7, 0.8f);
}

void shoot_all_around(Run& run, Enemy& boss) {
  float aim = angle(run.player->body.at - boss.body.at);
  int count = boss.brain.furious ? 18 : 14;
  // The spread stops one step short of a full turn, at 13/14 of it for 14 shots, because otherwise
  // the last shot would fly along with the first.
  shoot_at(run, boss, aim, TAU * float(count - 1) / float(count), count, 0.7f);
}

// Describes one attack. `begin` runs at the start of the wind-up, `strike` once at its end, and
// either may be null.
struct AttackRow {
  BossAttack attack;
  float wind_up = 0;       // seconds
  bool shortens = true;    // when the boss is furious
  float recovery = 0.35f;  // seconds
  void (*begin)(Run& run, Enemy& boss) = nullptr;
  // Called after the wind-up. Marked areas hit by themselves.
  void (*strike)(Run& run, Enemy& boss) = nullptr;
};
// Looked up by the attack's value, so the rows must follow the order of `BossAttack`, as the
// assertion below checks. The size assumes that `circles` is the last one.
constexpr EnumArray<BossAttack, AttackRow, int(BossAttack::circles) + 1> ATTACKS = {{
    {none},
    {slam, 0.85f, true, 0.35f, mark_slam,
     [](Run&, Enemy& boss) { do_once(boss.body, Clip::attack, 1.4f); }},
    {dash, 0.75f, true, DASH_SECONDS, mark_dash,
     [](Run&, Enemy& boss) { do_once(boss.body, Clip::attack, 1.6f); }},
    {leap, 0.6f, true, 0.35f, leap_at_player},
    {rain, 0.5f, false, 0.35f, rain_down},
    {beam, 1, false, 0.25f, spread_beams},
    {nova, 0.7f, true, 0.35f, charge_shots, shoot_all_around},
    {volley, 0.5f, true, 0.35f, charge_shots, shoot_volley},
    {circles, 1.5f, true, 0.6f, three_circles},
}};
static_assert(in_order(ATTACKS, &AttackRow::attack));

void begin_attack(Run& run, Enemy& boss, BossAttack attack, Vec2 way) {
  BossBrain& b = boss.brain;
  const AttackRow& row = ATTACKS[attack];
  b.attack = attack;
  b.t = 0;
  b.struck = false;
  // Fixed here for the whole attack, so a player who moves during the wind-up can get out of the
  // way.
  b.aim = angle(way);
  b.wind_up = row.wind_up * (row.shortens ? wind_up_factor(boss) : 1);
  b.recovery = row.recovery;
  // Comes last, because the functions read `wind_up` and `aim`, and the leap resets `attack`.
  if (row.begin) row.begin(run, boss);
}

void finish_attack(Run& run, BossBrain& b) {
  b.attack = none;
  b.wait = run.rng.range(1.3f, 2);
  // In fury about every third pause is cut to 0.3 seconds, so that two attacks follow almost at
  // once.
  if (b.furious && run.rng.chance(0.35f)) b.wait = 0.3f;
}

Steps continue_attack(Run& run, Enemy& boss, float dt) {
  BossBrain& b = boss.brain;
  b.t += dt;
  if (b.t < b.wind_up) return {.stands = true};
  // `struck` lets this run in the first step after the wind-up and not again during the recovery.
  if (!b.struck && ATTACKS[b.attack].strike) ATTACKS[b.attack].strike(run, boss);
  b.struck = true;
  if (b.t >= b.wind_up + b.recovery) finish_attack(run, b);
  // Also true for a dash that has just finished, as `finish_attack` has set the attack to `none`.
  if (b.attack != dash) return {.stands = true};
  // About 1031 pixels a second. The row's recovery is DASH_SECONDS, so the dash covers about
  // DASH_LENGTH, the length that was marked.
  return {from_angle(b.aim) * (DASH_LENGTH / DASH_SECONDS)};
}

void change_stance(Run& run, BossBrain& b) {
  b.keeps_distance = !b.keeps_distance;
  // The preferred stance lasts 7 to 9 seconds, the other one 4 to 5.
  b.stance_t = b.keeps_distance == b.prefers_distance ? run.rng.range(7, 9) : run.rng.range(4, 5);
  b.side = -b.side;
}

// Picks by distance and stance, and returns `none` when the player is too far away. A boss that
// keeps its distance slams below 115 pixels and uses its far attacks up to 430. One that closes in
// and stands 200 away takes its dash or leap in 80 % of cases and a far attack otherwise.
BossAttack choose_attack(Run& run, const BossBrain& b, float far) {
  BossAttack from_afar = b.far_attacks[size_t(run.rng.below(2))];
  if (b.keeps_distance) return far < 115 ? slam : far < 430 ? from_afar : none;
  BossAttack in_reach = far < 125   ? b.near_attacks[size_t(run.rng.below(2))]
                        : far < 320 ? b.near_attacks[1]
                                    : none;
  if (in_reach != none && run.rng.chance(0.8f)) return in_reach;
  return far < 480 ? from_afar : none;
}

// Asked only after `choose_attack` has found something, so in effect the circles start within 480
// pixels, or 430 when keeping a distance.
bool uses_circles(Run& run, const BossBrain& b, float far) {
  return b.grown && far < 520 && run.rng.chance(0.28f);
}

Vec2 walk_around(const BossBrain& b, Vec2 way, float far, float speed) {
  Vec2 there = way * speed * (b.furious ? 1.25f : 1) * 1.1f;
  // Keeping a distance means staying between 170 and 300 pixels: it approaches from further away,
  // backs off when closer, and in between circles sideways at 55 % of its speed.
  if (!b.keeps_distance || far > 300) return there;
  if (far < 170) return -way * speed;
  return Vec2{-way.y, way.x} * b.side * speed * 0.55f;
}

}  // namespace

Area slam_area(const Creature& body) {
  return disc(body.at, 96 + body.radius);
}

Area dash_area(const Creature& body, float angle) {
  // Longer by the radius, because the body reaches beyond its centre at the end of the dash, and 8
  // pixels wider on each side. A radius of 20 gives 350 by 56.
  return strip(body.at, angle, DASH_LENGTH + body.radius, 2 * body.radius + 16);
}

Area rain_area(Vec2 at) {
  return disc(at, 50);
}

Vec2 rain_offset(Random& chance) {
  Vec2 aside = chance.in_ring(40, 120);
  return {aside.x, 0.8f * aside.y};
}

Area beam_area(const Creature& body, float angle) {
  return strip(body.at, angle, 400, 26);
}

// Derived from the species' number and types without the run's random numbers, so a species has
// the same four attacks in each run.
std::array<BossAttack, 4> attacks_of(const Species& species) {
  const BossAttack first = favourite(species);
  std::array<BossAttack, 3> others{};
  int count = 0;
  for (BossAttack attack : {rain, beam, nova, volley})
    if (attack != first) others[size_t(count++)] = attack;
  return {slam, hash_unit(species.number, 3, 7) < 0.5 ? dash : leap, first,
          others[size_t(3 * hash_unit(species.number, 5, 9))]};
}

Filled fury_of(const Enemy& boss) {
  return fill(t("¡%s se ha enfurecido!"), boss.def.species->name);
}

Steps think_like_boss(Run& run, Enemy& boss, Vec2 way, float far, float speed, float dt) {
  BossBrain& b = boss.brain;
  if (!b.begun) learn_attacks(run, boss);
  // Both thresholds are checked before the attack goes on, so they also take effect in the middle
  // of one, and a single heavy hit can trigger both in the same step.
  if (!b.furious && boss.health.share() < 0.5) get_furious(run, boss);
  if (boss.def.rallies && !b.rallied && boss.health.share() < 0.25) rally(run, boss);
  if (b.attack != none) return continue_attack(run, boss, dt);

  // Reached only between attacks, so the stance and the wait stand still while one is running.
  if ((b.stance_t -= dt) <= 0) change_stance(run, b);
  // If no attack fits the distance, the wait stays at or below 0 and the choice is made again in
  // the next step.
  if ((b.wait -= dt * (b.furious ? 1.25f : 1)) <= 0)
    if (BossAttack attack = choose_attack(run, b, far); attack != none)
      begin_attack(run, boss, uses_circles(run, b, far) ? circles : attack, way);
  return {walk_around(b, way, far, speed)};
}
