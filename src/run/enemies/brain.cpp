/*
 * Moves each living enemy once a frame, then spreads the horde out. `update_enemies` runs timers
 * and ailments before `behave`, a chain of early returns in which the first state that applies
 * takes the frame, such as being helpless, mad, in a jump or on a fuse. Enemies that pass it get
 * an `Intent`, which becomes movement, then animation, then perhaps contact damage. Phases that
 * outlast a frame are kept in `enemy.mind`. `separate` comes last because it compares the
 * positions after these moves.
 */
#include "run/enemies/brain.h"

#include "kit/colours.h"
#include "run/combat/ailments.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/warning.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/enemies/maddened.h"
#include "run/enemies/specials.h"
#include "run/enemies/touch.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/weather.h"
#include "stage/particles.h"

namespace {

constexpr float PARALYSIS_FACTOR = 0.4f;  // on speed and on all timers
// The distances between enemies, as factors on the sum of both radii. Below the first they overlap;
// up to the second they drift apart.
constexpr float OVERLAP_FACTOR = 0.7f, SEPARATION_FACTOR = 2.6f;
constexpr float OVERLAP_CORRECTION = 12;  // share of the overlap that is removed a second
constexpr float SEPARATION_SPEED = 320;   // pixels a second
constexpr Colour DASH = CORAL;

using enum Behaviour;

// A `facing` other than zero also makes `behave` use `drift` instead of `find_way`, so that a rush
// isn't bent around obstacles. `stands` only stops the legs; the velocity still applies.
struct Intent {
  Vec2 velocity = {};
  Vec2 facing = {};  // zero: towards the player
  bool stands = false;
};

// Next to a player that stands still it stops to attack, instead of attacking while walking.
bool strikes_on_the_spot(const Run& run, const Enemy& enemy) {
  const Player& p = *run.player;
  return enemy.body.once && length(p.velocity) < 2 &&
         distance(enemy.body.at, p.body.at) <= enemy.body.radius + p.body.radius;
}

// Creatures that wait behind others stand still instead of walking on the spot.
void show_steps(const Run& run, Enemy& enemy, const Intent& intent, Vec2 from, float dt) {
  Vec2 facing = intent.facing;
  bool moves = !intent.stands && length(intent.velocity) > 2 && !strikes_on_the_spot(run, enemy);
  if (facing == Vec2{}) facing = moves ? intent.velocity : run.player->body.at - enemy.body.at;
  face(enemy.body, angle(facing));
  // Uses the ground really covered, so that a blocked enemy doesn't run on the spot, capped by its
  // own speed, so that a shove doesn't hurry its legs: at 60 pixels a second and a dt of 0.05, a
  // shove of 10 pixels counts as 3.
  float moved = std::min(distance(from, enemy.body.at), length(intent.velocity) * dt);
  move_legs(enemy.body, moves, moved, dt);
}

// Aims, then rushes to where the player was.
Intent charge(Run& run, Enemy& enemy, Vec2 way, float far, float speed, float dt) {
  Mind& mind = enemy.mind;
  // Paralysis scales this dt and the speed by 0.4, but not the dt of the movement, so a dash takes
  // longer and covers about the same ground.
  mind.act_t -= dt;
  bool over = mind.act_t <= 0;
  switch (mind.act) {
    case Mind::aims:
      if (!over) return {.stands = true};
      mind.act = Mind::dashes;
      mind.act_t = 0.42f;
      // Fixed when the dash begins, not when the aiming does, so stepping aside only helps from
      // here on.
      mind.dash_way = way;
      do_once(enemy.body, Clip::attack, 1.4f);
      run.particles->ring(enemy.body.at, enemy.body.radius, 2.4f * enemy.body.radius, DASH, 0.25f);
      return {way * speed * 3.4f, way};
    case Mind::dashes:
      if (!over) return {mind.dash_way * speed * 3.4f, mind.dash_way};
      mind.act = Mind::walks;
      mind.act_t = 1.1f;
      return {way * speed};
    default:
      // While it walks, the timer may run far below zero; it then aims as soon as the player is
      // within 200 pixels.
      if (!over || far >= 200) return {way * speed};
      mind.act = Mind::aims;
      mind.act_t = 0.55f;
      do_once(enemy.body, Clip::charge, 1.6f);
      return {.stands = true};
  }
}

// Settles between 0.615 and 0.82 of its range, where it creeps forward without moving its legs.
// With a range of 200 it backs off below 123 pixels and walks up from 164.
Intent stand_off(Run& run, Enemy& enemy, Vec2 way, float far, float speed, float dt) {
  float range = enemy.def.range, ideal = 0.82f * range;
  // The wait also runs while the player is out of range, so a shot may follow at once when the
  // player comes near.
  if ((enemy.mind.shot_wait -= dt) <= 0 && far <= range) {
    restart_timer(enemy.mind.shot_wait, enemy.def.shot_wait);
    use_special(run, enemy, way);
  }
  if (far < 0.75f * ideal) return {-way * speed * 0.8f};
  if (far < ideal) return {way * speed * 0.1f, {}, true};
  return {way * speed};
}

// Predicts where the player will be when it arrives.
Vec2 way_to_intercept(const Run& run, const Enemy& enemy, Vec2 way, float far, float speed) {
  // The floor of 60 avoids a division by zero for a stopped enemy, and the cap keeps it from
  // aiming too far ahead: at speed 100, 70 pixels give 0.7 s, but 300 give 1.4 s instead of 3.
  float ahead = std::clamp(far / std::max(60.f, speed), 0.f, 1.4f);
  Vec2 there = run.player->body.at + run.player->velocity * ahead - enemy.body.at;
  return length(there) > 0.001f ? direction(there) : way;
}

Intent intent_of(Run& run, Enemy& enemy, Vec2 way, float far, float speed, float dt) {
  if (enemy.boss) {
    Steps steps = think_like_boss(run, enemy, way, far, speed, dt);
    return {steps.velocity, {}, steps.stands};
  }
  if (enemy.def.behaviour == charger) return charge(run, enemy, way, far, speed, dt);
  if (keeps_distance(enemy.def.behaviour)) return stand_off(run, enemy, way, far, speed, dt);
  return {way * speed};
}

void flee(Run& run, Enemy& thief, Vec2 way, float far, float speed, float dt) {
  Mind& mind = thief.mind;
  if (mind.escapes_in > 0 && (mind.escapes_in -= dt) <= 0) {
    run.particles->ring(thief.body.at, 4, 30, GOLD);
    return send_away(run, thief);
  }
  mind.sway += dt;
  Vec2 away = from_angle(angle(-way) + 0.7f * std::sin(2.2f * mind.sway));
  drift(run, thief, away * speed * (far < 300 ? 1 : 0.35f), dt);
  face(thief.body, angle(away));
  keep_doing(thief.body, Clip::walk, 1.4f);
}

void fly_in_jump(Run& run, Enemy& enemy, float dt) {
  Jump& jump = enemy.mind.jump;
  jump.t += dt;
  if (jump.t < 0) {
    jump.from = enemy.body.at;  // something may have moved it
    return keep_doing(enemy.body, Clip::idle);
  }
  float part = std::min(1.f, jump.t / jump.duration);
  Vec2 at = mix(jump.from, jump.to, part);
  enemy.body.lift = 46 * std::sin(PI * part);
  enemy.body.at = at;
  face(enemy.body, angle(jump.to - jump.from));
  if (part < 1) return;
  // Clears `duration`, by which `behave` and `is_jumping` recognise a jump; otherwise it would
  // land again in the next frame.
  jump = {};
  enemy.body.lift = 0;
  // The flight ignores obstacles, so a walker may come down on one and needs a free place.
  if (!enemy.flying) enemy.body.at = free_spot(run, at, enemy.body.radius / 2);
  do_once(enemy.body, Clip::attack, 1.4f);
}

// Blinks, and explodes at the end of its fuse.
void burn_fuse(Run& run, Enemy& bomber, float dt) {
  Mind& mind = bomber.mind;
  mind.act_t -= dt;
  bomber.body.flash = int(10 * mind.act_t) % 2 ? 0.6f : 0;
  keep_doing(bomber.body, Clip::idle);
  if (mind.act_t <= 0) self_destruct(run, bomber);
}

// True if it used a skill that keeps it from moving.
bool use_skill(Run& run, Enemy& enemy, float far, float dt) {
  Behaviour behaviour = enemy.def.behaviour;
  if (behaviour != shielder && behaviour != jumper) return false;
  if ((enemy.mind.skill_wait -= dt) > 0) return false;
  if (behaviour == shielder) {
    enemy.mind.skill_wait = 8;
    shield_others(run, enemy);
    return false;
  }
  bool near = far <= 250;
  enemy.mind.skill_wait = near ? run.rng.range(5, 7) : 0.5f;
  if (near) jump_at_player(run, enemy, {});
  return near;
}

void step_shield(Enemy& enemy, float dt) {
  count_down(enemy.shield.locked, dt);
  if (enemy.shield.seconds > 0 && (enemy.shield.seconds -= dt) <= 0)
    enemy.shield.left = enemy.shield.seconds = 0;
}

bool is_mad(const Enemy& enemy) {
  return enemy.ailments.has(Status::charm) || enemy.ailments.has(Status::conf);
}

// The crouch doesn't count: through `is_held_up`, madness holds up a jump before take-off, but not
// in flight.
bool is_in_the_air(const Enemy& enemy) {
  return enemy.mind.jump.duration > 0 && enemy.mind.jump.t >= 0;
}

void behave(Run& run, Enemy& enemy, float dt) {
  if (enemy.scripted) return;
  const Ailments& a = enemy.ailments;
  Vec2 to_player = run.player->body.at - enemy.body.at, way = direction(to_player);
  float far = length(to_player);
  // `apply_terrain` acts on the enemy besides returning a factor, so it has to run once a frame,
  // before the check for defeat.
  float speed = enemy.speed * (1 - a.slow) * weather_speed(run, *enemy.def.species) *
                apply_terrain(run, enemy, dt);
  if (enemy.health.fallen()) return;  // terrain damage can defeat it
  if (a.helpless()) {
    drift(run, enemy, {}, dt);
    return keep_doing(enemy.body, Clip::idle, 0.05f);
  }
  if (is_held_up(enemy)) return attack_neighbours(run, enemy, speed, dt);
  // Gets the plain dt even under paralysis, because the warning in `jump_at_player` is timed for
  // an unslowed flight.
  if (enemy.mind.jump.duration > 0) return fly_in_jump(run, enemy, dt);
  float slowed_dt = a.has(Status::para) ? dt * PARALYSIS_FACTOR : dt;
  if (a.has(Status::para)) speed *= PARALYSIS_FACTOR;

  Behaviour behaviour = enemy.def.behaviour;
  if (behaviour == thief) return flee(run, enemy, way, far, speed, dt);
  step_shield(enemy, dt);
  if (enemy.mind.act == Mind::burns_fuse) return burn_fuse(run, enemy, dt);
  float touching = enemy.body.radius + run.player->body.radius;
  if (behaviour == bomber && !enemy.boss && far <= touching + 26) return light_fuse(run, enemy);
  if (!enemy.boss && use_skill(run, enemy, far, dt)) return;

  Vec2 course = behaviour == runner ? way_to_intercept(run, enemy, way, far, speed) : way;
  // Attacks of bosses ignore slowdowns, to stay in time with their marked areas.
  Intent intent = intent_of(run, enemy, course, far, speed, enemy.boss ? dt : slowed_dt);
  const Vec2 from = enemy.body.at;
  if (intent.facing == Vec2{})
    find_way(run, enemy, intent.velocity, dt);
  else
    drift(run, enemy, intent.velocity, dt);  // a rush keeps its line
  show_steps(run, enemy, intent, from, dt);
  if (far <= touching && enemy.touch_wait <= 0 && enemy.appear_t <= 0)
    touch_player(run, enemy, way);
}

// Includes the crouch, unlike `is_in_the_air`, so `separate` neither pushes a crouching enemy nor
// lets it push others.
bool is_jumping(const Enemy& enemy) {
  return enemy.mind.jump.duration > 0;
}

// Enemies that aren't pushed by others.
bool is_immovable(const Enemy& enemy) {
  return enemy.boss || enemy.scripted || enemy.mind.act == Mind::dashes;
}

// The share of the push between two enemies that moves the second one.
float share_of_second(const Enemy& first, const Enemy& second) {
  // Bools count as 0 or 1: if only the first is immovable this gives 1, if only the second is, 0,
  // and for two alike 0.5.
  return 0.5f * float(1 + is_immovable(first) - is_immovable(second));
}

// Spreads hordes out, so that each face is visible and there are gaps to slip through. Enemies that
// attack their own kind may get close.
void separate(Run& run) {
  Pool<Enemy>& all = run.enemies->alive;
  all.each([](Enemy& enemy) { enemy.separation = {}; });
  for (int i = 0; i < all.size(); ++i) {
    Enemy* a = all[i];
    if (!a || is_jumping(*a)) continue;
    for (int j = i + 1; j < all.size(); ++j) {
      Enemy* b = all[j];
      if (!b || is_jumping(*b)) continue;
      float radii = a->body.radius + b->body.radius, room = SEPARATION_FACTOR * radii;
      Vec2 between = b->body.at - a->body.at;
      float far2 = length2(between);
      // Two enemies on the same spot have no direction in which to part, and `far` would be zero
      // in the division below.
      if (far2 >= room * room || far2 < 1e-6f) continue;
      float far = std::sqrt(far2);
      // With radii of 20 each, overlap starts below 28 pixels and drifting apart below 104. At a
      // distance of 20 that makes 12 * 8 = 96, plus 320 * (1 - 20 / 104), about 258: 354 pixels a
      // second, shared between the two.
      float speed = OVERLAP_CORRECTION * std::max(0.f, OVERLAP_FACTOR * radii - far);
      if (!is_mad(*a) && !is_mad(*b)) speed += SEPARATION_SPEED * (1 - far / room);
      Vec2 push = between * (speed / far);
      float share = share_of_second(*a, *b);
      a->separation -= push * (1 - share);
      b->separation += push * share;
    }
  }
}

}  // namespace

bool is_held_up(const Enemy& enemy) {
  return enemy.ailments.helpless() || (is_mad(enemy) && !is_in_the_air(enemy));
}

void update_enemies(Run& run, float dt) {
  run.enemies->alive.each([&](Enemy& enemy) {
    count_down(enemy.appear_t, dt);
    count_down(enemy.flash_wait, dt);
    count_down(enemy.touch_wait, enemy.ailments.has(Status::para) ? dt * PARALYSIS_FACTOR : dt);
    update_ailments(run, enemy, dt);
    if (enemy.health.fallen()) return;
    behave(run, enemy, dt);
  });
  separate(run);
}

void jump_at_player(Run& run, Enemy& enemy, const Landing& landing) {
  Vec2 to = run.player->body.at;
  jump_to(enemy, to, landing.crouch_seconds, landing.flight_seconds);
  do_once(enemy.body, Clip::charge, 1.4f);
  // The landing hurts through this warning; `fly_in_jump` deals no damage itself. The delay must
  // equal crouch plus flight, by default 0.45 + 0.6 = 1.05 s, to strike as the enemy lands. Place
  // and damage are fixed now, so the player can leave the marked area.
  warn(run,
       {.area = disc(to, landing.radius),
        .delay = landing.crouch_seconds + landing.flight_seconds,
        .harm = {.amount = damage_now(enemy) * landing.damage_factor, .type = enemy.attack_type()},
        .colour = colour_of(enemy.attack_type()),
        .attacker = run.enemies->alive.handle(enemy)});
}
