/*
 * Runs the player's creature frame by frame: update_player lets holds run down, applies terrain,
 * drops spent buffs, heals, steers and animates, in that order. Walking goes through move_player,
 * which derives the velocity from the step really made, and steer passes that on to the legs.
 * rush_player changes the position at once and keeps the difference in glide_offset; glide_player
 * shrinks it and seen_player adds it for drawing. So the position that counts and the picture can
 * differ for a moment.
 */
#include "run/player/player.h"

#include <algorithm>

#include "content/enum_array.h"
#include "content/species.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "run/combat/targets.h"
#include "run/countdown.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/enemy.h"
#include "run/player/aim.h"
#include "run/player/damage.h"
#include "run/player/input_state.h"
#include "run/player/moves.h"
#include "run/player/partner.h"
#include "run/player/stats.h"
#include "run/powers/super_move.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"

namespace {

constexpr float AIM_REACH = 520;  // pixels within which it aims by itself

// The speed factor of all hindering effects. Of the last three only the strongest counts.
float hold_factor(const Player& p) {
  // Slow multiplies with para or sleep: slow and para together leave 0.55 * 0.4 = 0.22 of the
  // speed. Root and freeze win over both.
  auto held = [&](Hold hold) { return p.holds[hold] > 0; };
  float left = held(Hold::slow) ? 0.55f : 1;
  if (held(Hold::root) || held(Hold::freeze)) return 0;
  if (held(Hold::para)) return left * 0.4f;
  return held(Hold::sleep) ? left * 0.5f : left;
}

void expire_buffs(Player& p, float dt) {
  for (BuffStacks& stacks : p.buffs) {
    // Each stack runs out by itself. Spent ones must go, because the strength of a buff is the
    // number of entries times the amount.
    for (float& left : stacks.left) left -= dt;
    std::erase_if(stacks.left, [](float left) { return left <= 0; });
  }
}

// Delays changes of direction: two keys are never released at the same moment, so without it a
// diagonal walk would end facing sideways.
void head_for(Player& p, float way, float dt) {
  constexpr float TURN_DELAY = 0.07f;  // seconds
  int eighths = std::abs(facing_of(way) - facing_of(p.heading));
  // Neighbouring directions differ by 1, or by 7 across the wrap-around. Such a small turn has to
  // outlast the delay, at 60 frames a second until the fifth frame. A larger turn, or one within
  // the same eighth, is taken at once.
  p.veer_t = eighths == 1 || eighths == 7 ? p.veer_t + dt : 0;
  if (p.veer_t == 0 || p.veer_t > TURN_DELAY) p.heading = way;
}

void look_around(Run& run, Vec2 way, float dt) {
  Player& p = *run.player;
  bool moves = way != Vec2{};
  if (moves) head_for(p, angle(way), dt);
  Vec2 by_hand = manual_aim(run);
  p.aims_by_hand = by_hand != Vec2{};
  const Enemy* target = nearest(run, p.body.at, AIM_REACH);
  p.target_far = target ? distance(target->body.at, p.body.at) : INFINITY;
  // Aiming by hand wins over the nearest enemy, and that over the heading. With none of them the
  // last aim stays.
  if (p.aims_by_hand)
    p.aim = angle(by_hand);
  else if (target)
    p.aim = angle(target->body.at - p.body.at);
  else if (moves)
    p.aim = p.heading;
  face(p.body, moves ? p.heading : p.aim);
}

void steer(Run& run, float ground, float dt) {
  Player& p = *run.player;
  Vec2 way = walking_input(run);
  // Reversed before both walking and looking, so that it also faces the way it goes.
  if (p.holds[Hold::conf] > 0) way = -way;
  float speed = speed_here(run) * ground * hold_factor(p);
  move_player(run, walk(run, p.body.at, way * speed * dt, p.body.radius * BODY_SHARE), dt);
  look_around(run, way, dt);
  move_legs(p.body, way != Vec2{}, length(p.velocity) * dt, dt);
}

}  // namespace

Vec2 player_at(const Run& run) {
  return run.player->body.at;
}

bool can_act(const Run& run) {
  return !has_ended(run) && !is_down(run) && !has_fainted(run);
}

void begin_player(Run& run) {
  Player& p = *run.player;
  const Species& species = playable_species(run.setup.species);
  p.body = make_creature(species, 1, shows_shiny(species));
  p.body.hat = saved().has_witch_hat && saved().wears_witch_hat;
  p.health = fresh_health(run, species);
  p.xp_next = adapted_level_xp(run, 1);
  want_pictures(species, p.body.shiny);
}

void update_player(Run& run, float dt) {
  Player& p = *run.player;
  // Counted before the early return: holds go on running out while it is down or aloft, whereas
  // buffs stand still.
  for (float& left : p.holds) count_down(left, dt);
  if (!can_act(run) || is_aloft(run)) return;
  float ground = apply_terrain(run, dt);
  if (!can_act(run)) return;  // terrain damage can defeat it

  expire_buffs(p, dt);
  if (p.health.hp() < p.health.max()) heal_real(run, regen(run) * dt);
  if (!is_carried(run)) steer(run, ground, dt);
  step_creature(p.body, dt);
}

void move_player(Run& run, Vec2 to, float dt) {
  Player& p = *run.player;
  // Has to come before the position changes. The lower bound keeps a dt of 0 from dividing by
  // zero.
  p.velocity = (to - p.body.at) / std::max(dt, 0.0001f);
  p.body.at = to;
}

void carry_player(Run& run, Vec2 by, float dt) {
  Player& p = *run.player;
  move_player(run, walk(run, p.body.at, by, p.body.radius * BODY_SHARE), dt);
  if (by != Vec2{}) face(p.body, p.heading = angle(by));
  move_legs(p.body, true, length(by), dt);
}

void stop_player(Run& run, Vec2 at) {
  run.player->body.at = at;
  run.player->velocity = {};
}

void place_player(Run& run, Vec2 at) {
  stop_player(run, at);
  run.player->glide_offset = {};
}

void faint_player(Run& run) {
  Player& p = *run.player;
  p.velocity = {};
  p.body.flash = 0;
  p.body.active = false;
  do_once(p.body, Clip::faint, 1, true);
}

void stand_up_player(Run& run) {
  Creature& body = run.player->body;
  body.active = true;
  body.once = body.held = false;
  keep_doing(body, Clip::idle);
}

void rush_player(Run& run, Vec2 to) {
  Player& p = *run.player;
  // Going from x 100 to 180 gives an offset of -80, so it is still drawn at 100; after 0.02
  // seconds of gliding it is drawn at 140, after 0.1 at 177.5. Adding instead of assigning avoids
  // a jump when a second rush starts during the glide.
  p.glide_offset += p.body.at - to;
  p.body.at = to;
}

void glide_player(Run& run, float dt) {
  constexpr float HALF_LIFE = 0.02f;  // seconds: after 0.1 it has arrived
  run.player->glide_offset *= std::exp2(-dt / HALF_LIFE);
}

void lift_player(Run& run, float high) {
  run.player->body.lift = high;
}

Creature seen_player(const Run& run) {
  Creature seen = run.player->body;
  seen.at += run.player->glide_offset;
  return seen;
}

void add_buff(Run& run, Buff buff, float amount, float seconds, int most) {
  BuffStacks& stacks = run.player->buffs[buff];
  stacks.amount = amount;
  // When full, the stack with the least time left is renewed. With `most` at 0 and no stacks,
  // nothing is added.
  if (int(stacks.left.size()) < most)
    stacks.left.push_back(seconds);
  else if (!stacks.left.empty())
    *std::min_element(stacks.left.begin(), stacks.left.end()) = seconds;
}

void hold_player(Run& run, Hold hold, float seconds) {
  constexpr EnumArray<Hold, Status, HOLD_COUNT> STATUS =
      by_id<Hold, Status>({{Hold::root, Status::none},
                           {Hold::slow, Status::none},
                           {Hold::freeze, Status::freeze},
                           {Hold::para, Status::para},
                           {Hold::sleep, Status::sleep},
                           {Hold::conf, Status::conf}});
  if (ability_fx(run).shrugs_off.has(STATUS[hold])) return;
  float& left = run.player->holds[hold];
  // A shorter hold doesn't cut a longer one: with 2 seconds left, a new one of 1 changes nothing.
  left = std::max(left, seconds);
}
