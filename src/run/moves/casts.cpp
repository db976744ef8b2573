/*
 * Decides in each frame which moves of the active slot attack. A move counts down its wait, then
 * looks for a target if its kind needs one, and fires; without a target it soon tries again.
 * Firing restarts the timer, takes the health that items cost, shows the cast and takes a snapshot
 * of the aim, which the gift and the attack function then share. Fused, orbiting and channelled
 * moves leave this path early.
 */
#include "run/moves/casts.h"

#include "kit/sounds.h"
#include "run/combat/orbit.h"
#include "run/countdown.h"
#include "run/moves/evolved.h"
#include "run/moves/evolved_gifts.h"
#include "run/moves/evolved_look.h"
#include "run/moves/fused.h"
#include "run/player/damage.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/player/stats.h"
#include "run/powers/super_move.h"
#include "run/run.h"
#include "run/world/grass.h"
#include "stage/particles.h"

namespace {

constexpr float TARGET_RANGE = 520;         // pixels
constexpr float RETARGET_INTERVAL = 0.05f;  // seconds
constexpr float MIN_COOLDOWN = 0.05f;
constexpr float MIN_ATTACK_SECONDS = 0.12f;

using enum MoveKind;

// These wait for a target in reach; the other kinds that come to this check fire as soon as they
// are ready.
constexpr EnumSet<MoveKind> TARGETED{melee, beam, projectile, boomerang, chain, meteor, dash, cone};
constexpr EnumSet<MoveKind> AROUND_PLAYER{melee, aura, nova, dash, buff};

Clip clip_of(MoveKind kind) {
  switch (kind) {
    case melee:
    case nova:
    case dash:
      return Clip::attack;
    case aura:
    case buff:
    case mine:
    case meteor:
    case turret:
    case orbit:
      return Clip::charge;
    default:
      return Clip::shoot;
  }
}

// Aiming by hand counts as having a target, so the player can attack with no enemy near.
bool has_target(const Run& run, float reach) {
  const Player& p = *run.player;
  return p.aims_by_hand || (p.target_far <= reach);
}

// Cuts the grass in the reach of a cast, before its projectiles fly.
void mow(Run& run, const PlayerMove& move) {
  const Player& p = *run.player;
  if (AROUND_PLAYER.has(row_of(move.id).kind)) {
    // A radius of 100 cuts 85 pixels around the player; one of 20 still cuts 40.
    float radius = 0.85f * number(run, move, Num::radius);
    cut_grass(run, p.body.at, std::clamp(radius, 40.f, 150.f));
    return;
  }
  // The circles of radius 38 are 44 apart and so overlap, leaving no gap along the line. At the
  // full 260 pixels there are six, from 20 to 240.
  float far = std::min(260.f, reach_of(run, move));
  for (float q = 20; q <= far; q += 44) cut_grass(run, p.body.at + from_angle(p.aim) * q, 38);
}

// Some items cost health for every cast, but never defeat the player.
void pay_for_cast(Run& run) {
  each_item(run, [&](const ItemEffects& fx) {
    if (fx.cast_cost > 0) sacrifice(run, fx.cast_cost);
  });
}

void show_cast(Run& run, const PlayerMove& move, float seconds) {
  const Move& row = row_of(move.id);
  Player& p = *run.player;
  if (row.kind != trail)
    do_attack(p.body, clip_of(row.kind), std::max(MIN_ATTACK_SECONDS, seconds), p.aim);
  play_shot(row.kind, row.type);
}

Cast cast_of(Run& run, PlayerMove& move) {
  return {.move = &move,
          .from = run.player->body.at,
          .aim = run.player->aim,
          .radius = number(run, move, Num::radius),
          .arc = move.numbers[Num::arc]};
}

void fire(Run& run, PlayerMove& move) {
  const Move& row = row_of(move.id);
  float cooldown = cooldown_of(run, move);
  // Must come before the gift, because strike_again shortens this wait; a later restart would undo
  // it.
  restart_timer(move.wait, cooldown);
  if (row.kind != trail) pay_for_cast(run);
  protect_by(run, move, move.numbers[Num::iframes]);
  show_cast(run, move, cooldown);
  mow(run, move);

  Cast cast = cast_of(run, move);
  if (move.uses_gift()) {
    show_evolved_cast(run, cast);
    use_gift(run, cast);
  }
  // The pattern of the row comes first, so an evolved attack is reached only by moves without one.
  if (row.pattern != Pattern::none)
    attack_of(row.pattern)(run, cast);
  else if (AttackFunction own = evolved_attack_of(move))
    own(run, cast);
  else
    attack_of(row.kind)(run, cast);
}

// The visual effect of moves that leave flames behind the player.
void trail_flames(Run& run) {
  const Player& p = *run.player;
  constexpr Palette FIRE = palette_of(Type::fire);
  if (length(p.velocity) < 1) return;
  for (int i = run.particles->ticks(); i > 0; --i) {
    for (float side : {-1.f, 1.f})
      run.particles->trail(Trail::flame, FIRE, p.body.at + Vec2{side * run.fx_rng.range(0, 6), -8},
                           p.velocity);
    run.particles->trail(Trail::ember, FIRE, p.body.at - Vec2{0, 14}, p.velocity);
  }
}

void update_move(Run& run, PlayerMove& move, float dt) {
  // Each part runs on its own timer, and the fused move's own wait isn't counted here. If the
  // first part is set, the others must be too, as all are dereferenced.
  if (move.parts[0]) {
    for (PlayerMove* part : move.parts) update_move(run, *part, dt);
    return fused::update_attack(run, move, dt);
  }
  if (move.id == MoveId("fire-trail")) trail_flames(run);
  MoveKind kind = row_of(move.id).kind;
  // Orbits have no wait between casts. Their gift is tried in every frame, and its own cooldown
  // limits it.
  if (kind == orbit) {
    update_orbit(run, move, dt);
    if (move.uses_gift()) use_gift(run, cast_of(run, move));
    return;
  }
  move.wait -= dt;
  if (move.wait > 0) return;
  // Channelled moves don't go through fire, so they trigger no gift, cost no health for items and
  // cut no grass. With a cooldown of 0.8 s and an interval of 0.16 s, each tick gets a factor of
  // 0.2.
  if (const Channel* channel = channel_of(move)) {
    if (!has_target(run, channel->reach)) {
      move.wait = RETARGET_INTERVAL;
      return;
    }
    // Deals the damage of one normal cast per cooldown, spread over many hits. A long frame can
    // contain several.
    for (; move.wait <= 0; restart_timer(move.wait, channel->interval))
      channel->tick(run, cast_of(run, move), channel->interval / cooldown_of(run, move));
    return;
  }
  if (TARGETED.has(kind) && !has_target(run, reach_of(run, move)))
    move.wait = RETARGET_INTERVAL;
  else
    fire(run, move);
}

}  // namespace

void update_moves(Run& run, float dt) {
  if (can_act(run) && !is_aloft(run))
    for (PlayerMove* move : active_group(run)) update_move(run, *move, dt);
  // Runs even while the player can't act, outside the check above.
  end_idle_orbits(run);
}

// Reductions multiply: 2 s with factors of 0.8 and 0.5 become 0.8 s. The minimum also keeps the
// division for channels away from zero.
float cooldown_of(const Run& run, const PlayerMove& move) {
  Type type = row_of(move.id).type;
  float factor = cooldown_factor(run);
  each_item(run, [&](const ItemEffects& fx) {
    if (fx.of == type) factor *= fx.type_cd;
  });
  return std::max(MIN_COOLDOWN, move.numbers[Num::cd] * factor);
}

// Mostly a little more than the move's own radius: a melee radius of 60 looks 90 pixels far. A
// cone uses the flight of its shots, so a speed of 300 for 0.5 s gives 180.
float reach_of(const Run& run, const PlayerMove& move) {
  float radius = number(run, move, Num::radius);
  switch (row_of(move.id).kind) {
    case melee:
      return radius + 30;
    case MoveKind::beam:
      return radius + 20;
    case boomerang:
      return radius + 40;
    case MoveKind::dash:
      return radius + 60;
    case chain:
      return 280;
    case meteor:
      return 340;
    case cone:
      return move.numbers[Num::speed] * move.numbers[Num::life] + 30;
    default:
      return TARGET_RANGE;
  }
}
