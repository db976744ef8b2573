/*
 * Moves pickups to the player and turns them into their effects. drop and scatter add them;
 * update_pickups lets them drift or fly until they are close enough, then take removes one and
 * calls collect, which picks the effect by kind. collect_flying takes those in the pull without
 * the flight. The pulled mark links the steps: a magnet or pull_all sets it, and flies reads it
 * from then on.
 */
#include "run/world/pickups.h"

#include "content/modifiers.h"
#include "engine/format.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/challenge.h"
#include "run/combat/enemy_damage.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/owed.h"
#include "run/player/damage.h"
#include "run/player/experience.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/stats.h"
#include "run/powers/super_move.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/particles.h"

namespace {

constexpr float COLLECTING_DISTANCE = 15;  // pixels
constexpr float PULL_RATE = 7;             // how quickly it takes on the speed of the pull
constexpr float DRIFT_LEFT_SHARE = 0.02f;  // after a second without a pull
constexpr Colour TICKETS = VIOLET, CAPSULE = PINK, MAGNET = SKY, BOMB{0xff7b3d}, SPARKS = AMBER,
                 SPHERE = CORAL, FULL{0xc8d0dc}, CANDY{0xff9a3d};

using enum PickupKind;

void tell(Run& run, std::string_view text, Colour colour, int size = 18) {
  float_text(run, run.player->body.head(4), text, colour, size);
}

void pocket(Run& run, int Purse::*what, double value, const char* text, Colour colour,
            int size = 18, Sfx sound = Sfx::shinyGet) {
  earn(run, what, int(value));
  play(sound);
  tell(run, fill(t(text), int(value)), colour, size);
}

void earn_coins(Run& run, double value) {
  double worth = value * modifier_factor(run, &ModifierEffects::coins);
  each_item(run, [&](const ItemEffects& fx) { worth *= double(fx.pickup); });
  // A random part below 1 is added before cutting off, so fractions aren't lost on average: 1.3
  // gives 2 coins in 30% of the cases, otherwise 1.
  earn(run, &Purse::coins, int(worth + double(run.rng.unit())));
  play(Sfx::coin);
}

void earn_spheres(Run& run, int count) {
  int room = MAX_SPHERES - run.purse->spheres;
  if (room <= 0) return tell(run, t("Mochila de Esferas Vorla llena"), FULL, 16);
  earn(run, &Purse::spheres, std::min(count, room));
  play(Sfx::shinyGet);
  tell(run, fill(t("+%d Esfera Vorla"), count), SPHERE);  // what was found, even if not all fit
}

void pull_experience(Run& run) {
  run.pickups->all.each([](Pickup& one) {
    if (one.kind == xp || one.kind == big_xp) one.pulled = true;
  });
  tell(run, t("IMAN!"), MAGNET);
}

void explode(Run& run) {
  constexpr float REACH = 760;
  Vec2 at = run.player->body.at;
  play(Sfx::ball);
  shake(run, 12);
  run.particles->ring(at, 10, 620, BOMB, 0.5f, 6);
  run.particles->burst(at, SPARKS, 40, 320);
  // Judges are spared. Bosses are hit for 30% of full health but at least 80: for 1000 that is
  // 300, for 200 it is 80. Others in reach are finished off, whatever health they have.
  run.enemies->alive.each([&](Enemy& enemy) {
    if (enemy.is_judge() || distance(enemy.body.at, at) > REACH) return;
    if (enemy.boss)
      hurt_enemy(run, enemy, {.amount = std::max(80.0, 0.3 * enemy.health.max()), .colour = BOMB});
    else
      finish_off(run, enemy);
  });
  tell(run, t("BOOM!"), BOMB);
}

bool flies(const Run& run, const Pickup& one) {
  // The :: calls the function; the bare name would mean the PickupKind here.
  return one.pulled || distance(one.at, run.player->body.at) < ::magnet(run);
}

void fly_to_player(Run& run, Pickup& one, float far, float dt) {
  Vec2 way = direction(run.player->body.at - one.at);
  // The pull grows as the pickup comes closer: 254 pixels a second at a distance of 100, 310 at
  // 20. The floor of 1 avoids a division by 0. The exponential makes the change independent of the
  // length of the steps: after 0.1 s about half of the difference in velocity is gone.
  if (flies(run, one))
    one.velocity =
        mix(one.velocity, way * (240 + 1400 / std::max(far, 1.f)), 1 - std::exp(-PULL_RATE * dt));
  else
    one.velocity *= std::pow(DRIFT_LEFT_SHARE, dt);
  one.at += one.velocity * dt;
}

void take(Run& run, Pickup& one) {
  // Copied and removed before its effect, because collect can go through the pool or change it,
  // and must not find this one there.
  Pickup taken = one;
  run.pickups->all.remove(one);
  collect(run, taken.kind, taken.value);
}

// Keeps the number of pickups down without losing experience: the first one by index goes to the
// player from wherever it lies. If there is none, nothing is removed, so other pickups can exceed
// the cap.
void collect_oldest_experience(Run& run) {
  Pool<Pickup>& all = run.pickups->all;
  for (int i = 0; i < all.size(); ++i) {
    Pickup* one = all[i];
    if (!one || (one->kind != xp && one->kind != big_xp)) continue;
    gain_xp(run, one->value);
    return all.remove(*one);
  }
}

}  // namespace

Pickup& drop(Run& run, PickupKind kind, Vec2 at, double value) {
  constexpr float PLAYER_RADIUS = 12;  // who must be able to get there
  Pickup& one =
      run.pickups->all.add({.kind = kind, .value = value, .at = free_spot(run, at, PLAYER_RADIUS)});
  // A random push, which fades in fly_to_player, spreads things that drop at one place.
  one.velocity = run.rng.in_ring(10, 46);
  if (run.pickups->all.alive() > PICKUP_CAP) collect_oldest_experience(run);
  return one;
}

void scatter(Run& run, PickupKind kind, Vec2 at, int count, double value, Vec2 within) {
  for (int i = 0; i < count; ++i)
    drop(run, kind,
         at + Vec2{run.rng.range(-within.x, within.x), run.rng.range(-within.y, within.y)}, value);
}

void collect(Run& run, PickupKind kind, double value) {
  // Relies on the order of PickupKind: the kinds after coin count towards the loot goal.
  if (kind > coin) advance(run, ChallengeGoal::loot);
  switch (kind) {
    case xp:
    case big_xp:
      gain_xp(run, value);
      return play_xp();
    case coin:
      return earn_coins(run, value);
    case ticket:
      return pocket(run, &Purse::tickets, value, "+%d tickets", GOLD);
    case ticket10:
      return pocket(run, &Purse::tickets10, value, "+%d ×10 tickets", TICKETS);
    case capsule_coin:
      return pocket(run, &Purse::capsule_coins, value, "+%d Dozodaro Coin", CAPSULE, 20);
    case gold_capsule_coin:
      return pocket(run, &Purse::gold_capsule_coins, value, "+%d Dozodaro Coin Dorada", GOLD, 22);
    case heal:
      return heal_share(run, 0.3);
    // Written in full, since outside the unnamed namespace the bare name would also find the
    // function magnet.
    case PickupKind::magnet:
      return pull_experience(run);
    case bomb:
      return explode(run);
    case item:
      owe(run, Choice::item);
      return;
    case sphere:
      return earn_spheres(run, int(value));
    case candy:
      return pocket(run, &Purse::candy, value, "+%d caramelo", CANDY, 18, Sfx::coin);
  }
}

bool can_collect(const Run& run) {
  return !has_ended(run) && !has_fainted(run) && !is_aloft(run);
}

void pull_all(Run& run) {
  run.pickups->all.each([](Pickup& one) { one.pulled = true; });
}

void collect_flying(Run& run) {
  bool found;
  do {  // more than once, because a magnet makes others fly
    found = false;
    run.pickups->all.each([&](Pickup& one) {
      if (!flies(run, one)) return;
      take(run, one);
      found = true;
    });
  } while (found);
}

void update_pickups(Run& run, float dt) {
  run.pickups->all.each([&](Pickup& one) {
    one.age += dt;
    float far = distance(one.at, run.player->body.at);
    // While the player can't collect, pickups keep moving even at this distance, and are taken in
    // a later step.
    if (far >= COLLECTING_DISTANCE || !can_collect(run)) return fly_to_player(run, one, far, dt);
    take(run, one);
  });
}
