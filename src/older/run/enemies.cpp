/*
 * Moves and steers the living enemies for one frame. update_enemies applies waits and ailments,
 * then behave either lets an enemy flee, jump or burn its fuse, or asks intent_of for a velocity,
 * which move_by carries out and show_steps turns into a pose. What lasts longer than a frame, such
 * as phases and timers, is kept in the enemy's mind. Once all have moved, keep_apart pushes
 * overlapping ones away from each other.
 */
#include "older/run/enemies.h"

#include "kit/colours.h"
#include "older/run/body.h"
#include "older/run/hits.h"
#include "older/run/player.h"
#include "older/run/scene.h"
#include "older/run/supporters.h"
#include "run/countdown.h"
#include "run/enemies/brain.h"
#include "run/enemies/enemy.h"
#include "run/enemies/specials.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/world/weather.h"
#include "stage/particles.h"

namespace older {

namespace {

using enum Behaviour;

constexpr float PUSH_DECAY = 0.0015f;  // share that is left after a second

// What an enemy wants to do in this frame. The velocity leaves out the push, which move_by adds;
// `stands` keeps the idle pose even if it creeps a little.
struct Intent {
  Vec2 velocity = {};
  bool stands = false;
  Vec2 look_way = {};  // zero: where it goes, or at the player
};

void move_by(Scene& scene, Enemy& enemy, Vec2 velocity, float dt) {
  enemy.body.at += (velocity + enemy.push) * dt;
  // The power makes the decay independent of the frame rate: two steps of half the length leave
  // the same share as one. After 0.1 seconds about half the push is left.
  enemy.push *= std::pow(PUSH_DECAY, dt);
  // Flying enemies pass over obstacles. For the others half the radius counts, so they can squeeze
  // past closely.
  if (!enemy.flying) enemy.body.at = push_out(scene.world, enemy.body.at, enemy.body.radius / 2);
}

void flee(Scene& scene, Enemy& thief, Vec2 way, float far, float speed, float dt) {
  Mind& mind = thief.mind;
  if ((mind.escapes_in -= dt) <= 0) {
    scene.run.particles->ring(thief.body.at, 4, 30, GOLD);
    // Returns at once, so a thief that has been sent away is not moved or turned any more.
    return send_away(scene.run, thief);
  }
  mind.sway += dt;
  // `way` points at the player, so the thief runs the opposite way and weaves up to 0.7 radians,
  // about 40 degrees, to either side.
  const float heading = angle(-way) + 0.7f * std::sin(2.2f * mind.sway);
  // Beyond 300 pixels it slows to 35%, so the player can catch up with it again.
  move_by(scene, thief, from_angle(heading) * speed * (far < 300 ? 1 : 0.35f), dt);
  face(thief.body, heading);
  keep_doing(thief.body, Clip::walk, 1.4f);
}

void fly_in_jump(Enemy& enemy, float dt) {
  constexpr float JUMP_HEIGHT = 46;
  Jump& jump = enemy.mind.jump;
  jump.t += dt;
  // A negative time is a wait on the ground before the jump.
  if (jump.t < 0) return keep_doing(enemy.body, Clip::idle);
  const float part = std::min(1.f, jump.t / jump.duration);
  enemy.body.at = mix(jump.from, jump.to, part);
  // Half a sine wave: 0 at the start, 46 in the middle and 0 again on landing.
  enemy.body.lift = JUMP_HEIGHT * std::sin(PI * part);
  face(enemy.body, angle(jump.to - jump.from));
  if (part < 1) return;
  // Ends the jump for behave and keep_apart too, which take a duration above 0 as a jump still
  // going on.
  jump = {};
  enemy.body.lift = 0;
  do_once(enemy.body, Clip::attack, 1.4f);
}

// Its shield may absorb the damage of its own explosion: then it tries again in every frame.
void burn_down(Scene& scene, Enemy& bomber, float dt) {
  Mind& mind = bomber.mind;
  mind.act_t -= dt;
  // Flashes in every other tenth of a second. The absolute value keeps this going when act_t has
  // run below zero.
  if (int(10 * std::abs(mind.act_t)) % 2) bomber.body.flash = 0.6f;
  keep_doing(bomber.body, Clip::idle);
  if (mind.act_t <= 0) finish_off(scene, bomber);
}

// True if it jumps.
bool use_skill(Scene& scene, Enemy& enemy, float far, float dt) {
  const Behaviour behaviour = enemy.def.behaviour;
  if (behaviour != shielder && behaviour != jumper) return false;
  if ((enemy.mind.skill_wait -= dt) > 0) return false;
  if (behaviour == shielder) {
    enemy.mind.skill_wait = 6;
    shield_others(scene, enemy);
    return false;
  }
  const bool near = far <= 250;
  // If the player is too far away, it looks again after half a second rather than waiting out the
  // full 5 to 7.
  enemy.mind.skill_wait = near ? scene.run.rng.range(5, 7) : 0.5f;
  if (near) jump_at_player(scene.run, enemy, {});
  return near;
}

Intent charge(Scene& scene, Enemy& enemy, Vec2 way, float far, float speed, float dt) {
  constexpr float DASH_SPEED_FACTOR = 3.4f;
  Mind& mind = enemy.mind;
  // act_t is shared by the phases: walking for at least 1.1 seconds, aiming for 0.55, dashing for
  // 0.42. While walking it may run far below zero, so the enemy aims as soon as the player comes
  // within 200 pixels.
  const bool over = (mind.act_t -= dt) <= 0;
  if (mind.act == Mind::aims) {
    if (!over) return {.stands = true};
    mind.act = Mind::dashes;
    mind.act_t = 0.42f;
    // Fixed when the dash begins and not corrected later, so the player can step aside.
    mind.dash_way = way;
    do_once(enemy.body, Clip::attack, 1.4f);
    scene.run.particles->ring(enemy.body.at, enemy.body.radius, 2.4f * enemy.body.radius, CORAL,
                              0.25f);
  } else if (mind.act == Mind::dashes && over) {
    mind.act = Mind::walks;
    mind.act_t = 1.1f;
  } else if (mind.act == Mind::walks && over && far < 200) {
    mind.act = Mind::aims;
    mind.act_t = 0.55f;
    do_once(enemy.body, Clip::charge, 1.6f);
    return {.stands = true};
  }
  if (mind.act == Mind::dashes)
    return {mind.dash_way * speed * DASH_SPEED_FACTOR, false, mind.dash_way};
  return {way * speed};
}

Intent stand_off(Scene& scene, Enemy& enemy, Vec2 way, float far, float speed, float dt) {
  // With a range of 200 it backs off below 123 pixels, creeps forward up to 164 and closes in
  // beyond that. Shooting is allowed up to the full 200, also while it moves.
  const float range = enemy.def.range, kept = 0.82f * range;
  count_down(enemy.mind.shot_wait, dt);
  if (enemy.mind.shot_wait <= 0 && far <= range) {
    enemy.mind.shot_wait = enemy.def.shot_wait;
    // A supporter that finds something to do gives up its special for this turn; the wait has
    // started again in either case.
    if (!support(scene, enemy)) use_special(scene.run, enemy, way);
  }
  if (far < 0.75f * kept) return {-way * speed * 0.8f};
  if (far < kept) return {way * speed * 0.1f, true};
  return {way * speed};
}

// Predicts where the player will be when it arrives.
Vec2 heads_off(const Scene& scene, const Enemy& enemy, float far, float speed) {
  const Player& p = *scene.run.player;
  // At 70 pixels and speed 70 it aims where the player will be in 1 second. The limit of 1.4 keeps
  // guesses short from afar, and the lower bound of 60 avoids dividing by a speed near zero.
  const float ahead = std::clamp(far / std::max(60.f, speed), 0.f, 1.4f);
  return direction(p.body.at + p.velocity * ahead - enemy.body.at);
}

Intent intent_of(Scene& scene, Enemy& enemy, Vec2 way, float far, float speed, float dt) {
  // Tested first, so a boss follows its own thinking whatever its behaviour says.
  if (enemy.boss) {
    const Steps steps = think_like_boss(scene.run, enemy, way, far, speed, dt);
    return {steps.velocity, steps.stands};
  }
  if (enemy.def.behaviour == charger) return charge(scene, enemy, way, far, speed, dt);
  if (keeps_distance(enemy.def.behaviour)) return stand_off(scene, enemy, way, far, speed, dt);
  if (enemy.def.behaviour == runner) way = heads_off(scene, enemy, far, speed);
  return {way * speed};
}

void show_steps(Enemy& enemy, const Intent& intent, Vec2 way, float speed) {
  constexpr float PAINTED_SPEED = 70;  // pixels a second, at which its steps look right
  const bool moves = !intent.stands && length(intent.velocity) > 2;
  // An explicit direction comes first, then that of the movement; one that stands looks at the
  // player.
  const Vec2 look_way = intent.look_way != Vec2{} ? intent.look_way : moves ? intent.velocity : way;
  face(enemy.body, angle(look_way));
  // The steps keep pace with the speed: 105 pixels a second plays them 1.5 times as fast, and slow
  // ones still at 0.6.
  keep_doing(enemy.body, moves ? Clip::walk : Clip::idle,
             moves ? std::max(0.6f, speed / PAINTED_SPEED) : 1);
}

void hurt_by_touch(Scene& scene, Enemy& enemy, Vec2 way) {
  constexpr float TOUCH_INTERVAL = 0.55f, REBOUND_SPEED = 150;
  constexpr Colour THORNS_COLOUR{0x9aa6b5};
  // Without this wait, touching would hurt the player in every frame.
  enemy.touch_wait = TOUCH_INTERVAL;
  strike_pose(enemy, angle(way));
  hurt_player(scene, {.amount = damage_now(enemy), .type = enemy.attack_type()});
  // Replaces any push it had, so it bounces off the player at the same speed each time.
  enemy.push = way * -REBOUND_SPEED;
  // With such an item the enemy is hurt in return, by a fixed amount plus a share for each of the
  // player's levels. This may defeat it, so it comes last.
  if (auto* helm = item_with(scene.run, &ItemEffects::thorns))
    hurt_enemy(
        scene, enemy,
        {.amount = double(helm->fx.thorns + helm->fx.thorns_level * float(scene.run.player->level)),
         .colour = THORNS_COLOUR,
         .way = -way,
         .push = THORNS_PUSH});
}

void behave(Scene& scene, Enemy& enemy, float dt) {
  const Creature& player = scene.run.player->body;
  const Vec2 way = direction(player.at - enemy.body.at);
  const float far = distance(player.at, enemy.body.at);
  // ground_of_enemy does more than give a factor: it can also hurt, so it has to run in each frame
  // for those that walk, and before the check below.
  const float speed = enemy.speed * (1 - enemy.ailments.slow) *
                      weather_speed(scene.run, *enemy.def.species) *
                      (enemy.flying ? 1 : ground_of_enemy(scene, enemy, dt));
  if (enemy.health.fallen()) return;  // lava has defeated it
  const Behaviour behaviour = enemy.def.behaviour;
  if (behaviour == thief) return flee(scene, enemy, way, far, speed, dt);
  count_down(enemy.shield.seconds, dt);
  // A shield whose time is up loses what it had left, even if nothing struck it.
  if (enemy.shield.seconds <= 0) enemy.shield.left = 0;
  // Jumps and burning fuses end the frame here, so such an enemy uses no skill, takes no steps of
  // its own and doesn't hurt by touch.
  if (enemy.mind.jump.duration > 0) return fly_in_jump(enemy, dt);
  if (enemy.mind.act == Mind::burns_fuse) return burn_down(scene, enemy, dt);
  const float touching = enemy.body.radius + player.radius;
  // Lights the fuse 26 pixels before it would touch. From then on the check above takes over, so
  // it can't be lit twice.
  if (behaviour == bomber && !enemy.boss && far <= touching + 26)
    return light_fuse(scene.run, enemy);
  if (!enemy.boss && use_skill(scene, enemy, far, dt)) return;

  const Intent intent = intent_of(scene, enemy, way, far, speed, dt);
  move_by(scene, enemy, intent.velocity, dt);
  show_steps(enemy, intent, way, speed);
  // Uses the distance from before the move, so a touch reached in this frame counts in the next
  // one.
  if (far <= touching && enemy.touch_wait <= 0) hurt_by_touch(scene, enemy, way);
}

void keep_apart(Pool<Enemy>& all) {
  constexpr float MIN_GAP_SHARE = 0.7f;  // of both radii together
  for (int i = 0; i < all.size(); ++i) {
    // A slot of the pool may be empty, hence the checks for null. Starting j after i handles each
    // pair once.
    Enemy* a = all[i];
    if (!a || a->mind.jump.duration > 0) continue;
    for (int j = i + 1; j < all.size(); ++j) {
      Enemy* b = all[j];
      if (!b || b->mind.jump.duration > 0) continue;
      const Vec2 between = b->body.at - a->body.at;
      const float far = length(between), room = MIN_GAP_SHARE * (a->body.radius + b->body.radius);
      // Two on almost the same spot have no direction to part in, and dividing by their distance
      // would blow up.
      if (far >= room || far <= 0.001f) continue;
      // Each takes half the overlap: with two radii of 10 the room is 14, so at a distance of 10
      // both move 2 pixels.
      const Vec2 by = between * ((room - far) / 2 / far);
      a->body.at -= by;
      b->body.at += by;
    }
  }
}

}  // namespace

void update_enemies(Scene& scene, float dt) {
  Pool<Enemy>& all = scene.run.enemies->alive;
  all.each([&](Enemy& enemy) {
    count_down(enemy.touch_wait, dt);
    update_ailments(scene, enemy, dt);
    // Ailments may just have defeated it, and the fallen must not act any more.
    if (!enemy.health.fallen()) behave(scene, enemy, dt);
  });
  keep_apart(all);
}

}  // namespace older
