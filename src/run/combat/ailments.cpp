/*
 * Puts ailments on enemies and wears them off again, with all state in `enemy.ailments`. There are
 * two kinds: timed statuses, which are seconds in `left`, and burns, poison and slowness, which
 * have a strength and one clock each. `afflict` sends burns and poison straight to their stacks
 * and takes the timed ones through immunity, duration bonuses and exclusions. `update_ailments`
 * then counts the clocks down and deals damage through `hurt_enemy`, while `tint_of` and
 * `damage_now` only read the result.
 */
#include "run/combat/ailments.h"

#include "content/roles.h"
#include "content/species.h"
#include "kit/language.h"
#include "run/challenge.h"
#include "run/combat/enemy_damage.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/altar_gifts.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/player/wares.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr int MAX_BURN_STACKS = 8, MAX_POISON_STACKS = 6;
constexpr float BURN_SECONDS = 3, POISON_SECONDS = 4;
constexpr float BURN_INTERVAL = 0.5f, POISON_INTERVAL = 0.6f;  // seconds
constexpr float BURNING_DAMAGE_FACTOR = 0.75f, BURNING_BOSS_DAMAGE_FACTOR = 0.85f;
constexpr float BOSS_POISON_FACTOR = 0.2f;
constexpr float MAX_SLOW_SHARE = 0.9f;
constexpr float BOSS_IMMUNE_SECONDS = 4, CHARM_IMMUNE_SECONDS = 8;
constexpr float MAX_CHARM_FACTOR = 1.6f;
constexpr float MARK_INTERVAL = 0.22f, DROP_INTERVAL = 0.2f;  // seconds
constexpr Colour FIRE{0xff9a4d}, POISON{0xd47cf0}, DROP_COLOUR{0xb44fe0}, IMMUNE_COLOUR{0xc8d0dc},
    AWAKE_COLOUR{0xffe9a8};

float boss_duration_factor(Status status) {
  return status == Status::freeze || status == Status::sleep ? 0.35f : 0.5f;
}

// Lasting immunity, which `afflict` announces with a text. What `ignores` turns away passes in
// silence.
bool is_immune(const Enemy& enemy, Status status) {
  if (status == Status::sleep && enemy.def.species->number == roles().never_sleeps) return true;
  return status == Status::charm && enemy.boss;
}

// Enemies that can't move ignore statuses that only affect movement.
bool ignores(const Ailments& a, Status status) {
  // A boss's immunity starts together with the status itself, so a second status can neither renew
  // nor replace the first.
  if (a.immune_t > 0) return true;
  if (status == Status::charm) return a.has(Status::charm) || a.charm_immune_t > 0;
  return a.helpless() && (status == Status::conf || status == Status::para);
}

// A charm ends freezing, sleep and confusion; freezing ends sleep and confusion; sleep ends
// confusion. It doesn't work the other way round: sleep leaves a frozen enemy frozen. Paralysis
// stays in all cases.
void end_what_it_replaces(Ailments& a, Status status) {
  auto end = [&](Status other) { a.left[other] = 0; };
  if (status == Status::charm) end(Status::freeze);
  if (status == Status::charm || status == Status::freeze) end(Status::sleep);
  if (status == Status::charm || status == Status::freeze || status == Status::sleep)
    end(Status::conf);
}

void tell(Run& run, const Enemy& enemy, std::string_view text, Colour colour) {
  float_text(run, enemy.head(36), t(text), colour, 16);
}

void say_immune(Run& run, Enemy& enemy) {
  // At most one such text in 1.5 s for each enemy, or repeated attempts would pile them up.
  if (enemy.ailments.immunity_shown_t > 0) return;
  enemy.ailments.immunity_shown_t = 1.5f;
  tell(run, enemy, "¡Inmune!", IMMUNE_COLOUR);
}

void update_burns(Run& run, Enemy& enemy, float dt) {
  Ailments& a = enemy.ailments;
  a.burn_t -= dt;
  if (timer_fires(a.burn_damage_t, BURN_INTERVAL, dt)) {
    // Grows with the player's level and not with the enemy's health: 4 stacks at level 10 give 1.6
    // * 4 * 1.6 = 10.24 before gifts and wares.
    double amount = 1.6 * a.burn * (1 + 0.06 * run.player->level);
    amount *= 1 + double(altar_gift(run, Status::burn));
    amount *= double(ware_damage_over_time(run));
    hurt_enemy(run, enemy, {.amount = amount, .colour = FIRE});
  }
  // The stacks don't fade one by one but end together, after the damage of this frame.
  if (a.burn_t <= 0) a.burn = 0;
}

void show_poison(Run& run, Enemy& enemy, float dt) {
  Ailments& a = enemy.ailments;
  if (!timer_fires(a.drop_wait, DROP_INTERVAL, dt)) return;
  // Effects draw from `fx_rng`, which keeps them apart from choices made with `run.rng`.
  Random& chance = run.fx_rng;
  float r = enemy.body.radius, high = enemy.body.body_height;
  // The minimum of 8 keeps the range in order for low bodies: a height of 2 would otherwise give
  // an upper end of 1.8, below the lower end of 2.
  Vec2 bubble{chance.range(-r, r), -chance.range(2, std::max(8.f, 0.9f * high))};
  run.particles->sprite(EffectShape::froth, palette_of(Type::poison), enemy.body.at + bubble,
                        {.velocity = {chance.range(-10, 10), -44}, .life = 0.7f});
  Vec2 drop{0.8f * chance.range(-r, r), -chance.range(3, std::max(8.f, 0.6f * high))};
  if (chance.chance(0.7f))
    run.particles->pixel(
        enemy.body.at + drop, DROP_COLOUR,
        {.velocity = {chance.range(-6, 6), 6}, .life = 0.55f, .size = 1.5f, .gravity = 220});
}

void update_poison(Run& run, Enemy& enemy, float dt) {
  Ailments& a = enemy.ailments;
  a.poison_t -= dt;
  if (timer_fires(a.poison_damage_t, POISON_INTERVAL, dt)) {
    // A share of maximum health: 6 stacks are 4.8 %, so an enemy with 1000 health takes 48 + 1 =
    // 49 before gifts and wares, and a boss with as much takes 10.6. The added 1 keeps poison
    // noticeable on weak enemies.
    double share = 0.008 * a.poison * double(enemy.boss ? BOSS_POISON_FACTOR : 1);
    double amount = (enemy.health.max() * share + 1) * double(1 + altar_gift(run, Status::poison));
    amount *= double(ware_damage_over_time(run));
    hurt_enemy(run, enemy, {.amount = amount, .colour = POISON});
  }
  if (a.poison_t <= 0) a.poison = 0;
  show_poison(run, enemy, dt);
}

// The first match in the list wins, so an enemy shows the symbol of one status at a time. Burns
// and poison aren't in it.
Status worst_status(const Ailments& a) {
  for (Status status : {Status::freeze, Status::sleep, Status::charm, Status::conf, Status::para})
    if (a.has(status)) return status;
  return Status::none;
}

// Shows small symbols of its statuses around the body.
void show_status(Run& run, Enemy& enemy, float dt) {
  Ailments& a = enemy.ailments;
  Status status = worst_status(a);
  if (status == Status::none || !timer_fires(a.mark_wait, MARK_INTERVAL, dt)) return;

  Random& chance = run.fx_rng;
  const Creature& body = enemy.body;
  Colour colour = row_of(status).colour;
  Vec2 on_body = body.at + Vec2{chance.range(-body.radius, body.radius),
                                -chance.range(2, std::max(8.f, 0.9f * body.body_height))};
  switch (status) {
    case Status::freeze:
      run.particles->pixel(
          on_body, Colour(0xd8f6ff),
          {.velocity = {chance.range(-8, 8), -10}, .life = 0.6f, .size = 1.6f, .gravity = 40});
      break;
    case Status::sleep:
      float_text(run, enemy.head(6) + Vec2{0.6f * body.radius, 0}, "Z", colour, 14);
      break;
    case Status::charm:
      float_text(run, enemy.head(6) + Vec2{chance.range(-6, 6), 0}, "♥", colour, 15);
      break;
    case Status::conf: {
      // A flat ellipse around the head: as wide as the body, but only 3 pixels up and down.
      Vec2 around{std::cos(2 * body.bob) * body.radius, 3 * std::sin(2 * body.bob)};
      run.particles->pixel(enemy.head(4) + around, colour,
                           {.velocity = {0, -6}, .life = 0.5f, .size = 2});
      break;
    }
    // Paralysis, the one status from `worst_status` without a case of its own.
    default:
      run.particles->pixel(on_body, colour,
                           {.velocity = {chance.range(-30, 30), chance.range(-30, 10)},
                            .life = 0.25f,
                            .size = 1.6f});
  }
}

}  // namespace

// The order of the checks matters. Burns and poison leave before the immunity checks, so a boss
// that is immune to timed statuses still collects stacks.
void afflict(Run& run, Enemy& enemy, Status status, float duration_factor) {
  Ailments& a = enemy.ailments;
  if (status == Status::none || enemy.health.fallen()) return;
  if (status == Status::burn) return add_burn(enemy, 1);
  if (status == Status::poison) return add_poison(enemy, 1);
  if (is_immune(enemy, status)) return say_immune(run, enemy);
  if (ignores(a, status)) return;

  duration_factor *= (1 + altar_gift(run, status)) * ware_status(run);
  // The limit applies to gifts, wares and the caller's factor, but not to items: a factor of 2 is
  // cut to 1.6, and items worth 1.25 then raise it to 2.
  if (status == Status::charm)
    duration_factor =
        std::min(duration_factor, MAX_CHARM_FACTOR) * items_factor(run, &ItemEffects::status_dur);
  float seconds = row_of(status).seconds * duration_factor;
  if (enemy.boss) {
    seconds *= boss_duration_factor(status);
    // A freeze of 2 s holds a boss for 0.7 s and makes it immune for 4.7 s, which is 4 s beyond
    // its end.
    a.immune_t = seconds + BOSS_IMMUNE_SECONDS;
  }
  // Has to be read before `left` changes. A renewed status is extended, but isn't counted or
  // announced again.
  bool fresh = !a.has(status);
  // A shorter new duration never cuts the current one short.
  a.left[status] = std::max(a.left[status], seconds);
  end_what_it_replaces(a, status);
  if (!fresh) return;
  note_status(run, enemy, status);
  const StatusRow& row = row_of(status);
  float_word(run, enemy.head(36), t(row.shout), row.colour, icon(row.icon));
  run.particles->ring(enemy.body.at, 4, 2.2f * enemy.body.radius, row.colour, 0.35f, 2.5f);
}

// Each addition restarts the clock for all stacks, even at the limit: 7 + 3 stacks become 8, with
// 3 s left.
void add_burn(Enemy& enemy, int stacks) {
  enemy.ailments.burn = std::min(MAX_BURN_STACKS, enemy.ailments.burn + stacks);
  enemy.ailments.burn_t = BURN_SECONDS;
}

void add_poison(Enemy& enemy, int stacks) {
  enemy.ailments.poison = std::min(MAX_POISON_STACKS, enemy.ailments.poison + stacks);
  enemy.ailments.poison_t = POISON_SECONDS;
}

// Keeps the stronger share and the longer time separately: 0.3 for 2 s and then 0.5 for 1 s make
// 0.5 for 2 s.
void add_slow(Enemy& enemy, float share, float seconds) {
  Ailments& a = enemy.ailments;
  a.slow = std::min(MAX_SLOW_SHARE, std::max(a.slow, share));
  a.slow_t = std::max(a.slow_t, seconds);
}

// Does nothing to an enemy that is awake, so callers needn't check first.
void wake_up(Run& run, Enemy& enemy) {
  if (!enemy.ailments.has(Status::sleep)) return;
  enemy.ailments.left[Status::sleep] = 0;
  tell(run, enemy, "¡Despertó!", AWAKE_COLOUR);
}

void thaw(Enemy& enemy) {
  enemy.ailments.left[Status::freeze] = 0;
}

void update_ailments(Run& run, Enemy& enemy, float dt) {
  Ailments& a = enemy.ailments;
  // Remembered before the countdown, to notice the frame in which a charm runs out. The immunity
  // is set after its own clock has been counted down, so it starts with the full 8 s.
  bool was_charmed = a.has(Status::charm);
  for (float& left : a.left) count_down(left, dt);
  for (float* clock : {&a.immune_t, &a.charm_immune_t, &a.immunity_shown_t, &a.strike_wait})
    count_down(*clock, dt);
  if (was_charmed && !a.has(Status::charm)) a.charm_immune_t = CHARM_IMMUNE_SECONDS;
  show_status(run, enemy, dt);
  if ((a.slow_t -= dt) <= 0) a.slow = a.slow_t = 0;
  if (a.burn > 0) update_burns(run, enemy, dt);
  // The burn just above can have felled the enemy, so its health is checked again before poison
  // hurts it.
  if (a.poison > 0 && !enemy.health.fallen()) update_poison(run, enemy, dt);
}

// The first match wins. Paralysis flickers: while `int(2 * bob)` is odd, it falls through to the
// tints of burns, poison and slowness, or to the enemy's own.
Colour tint_of(const Enemy& enemy) {
  const Ailments& a = enemy.ailments;
  float bob = enemy.body.bob;
  auto pulse = [&](float speed) { return 0.5f + 0.5f * std::sin(speed * bob); };
  if (a.has(Status::freeze)) return {0.55f, 0.85f, 1.3f};
  if (a.has(Status::sleep)) return {0.6f, 0.62f, 0.95f};
  if (a.has(Status::charm)) return {1.3f, 0.75f, 0.95f};
  if (a.has(Status::conf)) return mix(Colour{1, 0.7f, 1}, Colour{0.8f, 0.55f, 1}, pulse(1.4f));
  if (a.has(Status::para) && int(2 * bob) % 2 == 0) return {1.25f, 1.2f, 0.55f};
  if (a.burn > 0) return {1, 0.75f, 0.55f};
  if (a.poison > 0) return mix(Colour{0.94f, 0.76f, 1}, Colour{0.78f, 0.56f, 1}, pulse(0.9f));
  if (a.slow > 0) return {0.7f, 0.85f, 1};
  return enemy.body.tint;
}

// The number of stacks makes no difference: 20 damage becomes 15 with one stack or eight, and 17
// for a boss.
float damage_now(const Enemy& enemy) {
  if (!enemy.ailments.has(Status::burn)) return enemy.damage;
  return enemy.damage * (enemy.boss ? BURNING_BOSS_DAMAGE_FACTOR : BURNING_DAMAGE_FACTOR);
}
