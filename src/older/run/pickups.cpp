/*
 * Drops pickups, moves them and gives the player what they hold. Defeated enemies go through
 * drop_loot, which picks the pickups by the kind of enemy and passes them to drop. Each step,
 * update_pickups pulls near ones to the player and lets the others slide to a stop; one that is
 * close enough leaves the pool and goes to take_pickup. Experience ends in add_xp, which only
 * counts the gained levels in pending_levels, and a found item opens cards.
 */
#include "older/run/pickups.h"

#include "content/species.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "older/run/hits.h"
#include "older/run/offers.h"
#include "older/run/scene.h"
#include "run/camera.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/enemy.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"

namespace older {

namespace {

constexpr int MAX_PICKUPS = 420;    // then the oldest experience counts at once
constexpr float LARGE_ORB_XP = 20;  // from here on it lies there as one large orb

bool is_experience(const Pickup& one) {
  return one.kind == PickupKind::xp || one.kind == PickupKind::xp_big;
}

void add_xp(Scene& scene, float amount) {
  Player& p = *scene.run.player;
  p.xp += amount * xp_factor(scene.run);
  // A loop, since one gain can bring several levels. With 25 experience and needs of 10 and then
  // 12, it leaves 3 and adds two pending levels. The need must stay above 0, or the loop wouldn't
  // end.
  while (p.xp >= p.xp_next) {
    p.xp -= p.xp_next;
    p.xp_next = float(level_xp(scene.run, ++p.level));
    ++scene.pending_levels;
  }
}

void cash_in_oldest(Scene& scene) {
  Pool<Pickup>& all = scene.pickups.all;
  for (int i = 0; i < all.size(); ++i) {
    Pickup* one = all[i];
    // Places in the pool can be empty. Coins, items and the like are passed over, so without
    // experience nothing is removed and the pool may grow beyond the limit.
    if (!one || !is_experience(*one)) continue;
    add_xp(scene, one->value);
    return all.remove(*one);
  }
}

void pull_experience(Scene& scene) {
  // Marks what lies there now. Orbs dropped later aren't marked, and a marked one stays so until
  // it is taken.
  scene.pickups.all.each([](Pickup& one) { one.pulled = one.pulled || is_experience(one); });
}

void blow_up(Scene& scene) {
  constexpr float REACH = 520;
  const Vec2 here = scene.run.player->body.at;
  play(Sfx::ball);
  shake(scene.run, 12);
  scene.run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, here) <= REACH)
      hurt_enemy(scene, enemy, {.amount = 80, .colour = BLAST});
  });
}

void take_pickup(Scene& scene, const Pickup& one) {
  Run& run = scene.run;
  auto tell = [&](std::string_view text, Colour colour) {
    float_text(run, run.player->body.head(4), text, colour);
  };
  switch (one.kind) {
    case PickupKind::xp:
    case PickupKind::xp_big:
      add_xp(scene, one.value);
      return play_xp();
    case PickupKind::coin:
      scene.won.coins += int(one.value);
      return play(Sfx::coin);
    case PickupKind::ticket:
      scene.won.tickets += int(one.value);
      play(Sfx::shinyGet);
      return tell(fill(t("+%d tickets"), int(one.value)), GOLD);
    case PickupKind::heal:
      // With a maximum of 200 this heals 60.
      heal_real(run, 0.3 * run.player->health.max());
      play(Sfx::heal);
      return tell(t("+PS"), GREEN);
    case PickupKind::magnet:
      pull_experience(scene);
      return tell(t("IMAN!"), SKY);
    case PickupKind::bomb:
      blow_up(scene);
      return tell(t("BOOM!"), BLAST);
    case PickupKind::item:
      return offer_item(scene);
  }
}

// A sharper turn the nearer it is, at any frame rate.
void fly_to(Pickup& one, Vec2 there, float far, float dt) {
  // The speed rises as the gap closes: 254 pixels a second at a distance of 100, 310 at 20. The
  // max keeps the division in bounds, so 1640 is the limit.
  const Vec2 wished = direction(there - one.at) * (240 + 1400 / std::max(far, 1.f));
  // The exponential makes two half steps turn as far as one whole step. At 60 frames a second
  // about 11% of the difference is made up per frame.
  one.velocity = mix(one.velocity, wished, 1 - std::exp(-7 * dt));
}

void drop_treasure(Scene& scene, const Enemy& thief) {
  if (thief.loot == Loot::ticket) drop(scene, thief.body.at, PickupKind::ticket, 10);
  // The loot is part of the loop condition, so the twelve coins, 60 in value, fall just for
  // Loot::coins.
  for (int i = 0; i < 12 && thief.loot == Loot::coins; ++i)
    drop(scene, thief.body.at, PickupKind::coin, COIN_VALUE);
  say(scene.run, t("¡Botín recuperado!"), 1.6f);
}

void drop_hoard(Scene& scene, const Enemy& boss) {
  constexpr int ORB_COUNT = 14;
  const Vec2 at = boss.body.at;
  // A boss worth 280 experience leaves 14 orbs of 20 each.
  for (int i = 0; i < ORB_COUNT; ++i)
    drop(scene, at, PickupKind::xp_big, std::ceil(boss.experience / ORB_COUNT));
  drop(scene, at + Vec2{20, 0}, PickupKind::heal);
  drop(scene, at - Vec2{20, 0}, PickupKind::magnet);
  drop(scene, at + Vec2{0, 20}, PickupKind::item);
  for (int i = 0; i < 8; ++i) drop(scene, at, PickupKind::coin, COIN_VALUE);
  say(scene.run, fill(t("¡%s derrotado!"), boss.def.species->name));
  shake(scene.run, 10);
}

}  // namespace

void drop(Scene& scene, Vec2 at, PickupKind kind, float value) {
  Random& chance = scene.run.rng;
  const Vec2 way = from_angle(chance.range(0, TAU));
  scene.pickups.all.add(
      {.kind = kind, .value = value, .at = at, .velocity = way * chance.range(10, 46)});
  // One orb is cashed in for each pickup too many, and its experience counts wherever the player
  // is.
  if (scene.pickups.all.alive() > MAX_PICKUPS) cash_in_oldest(scene);
}

void drop_loot(Scene& scene, const Enemy& fallen) {
  scene.won.bosses += fallen.boss;
  // Thieves are handled before bosses, and both return early, so neither leaves the usual orb or
  // an extra drop.
  if (fallen.def.behaviour == Behaviour::thief) return drop_treasure(scene, fallen);
  if (fallen.boss) return drop_hoard(scene, fallen);
  const Vec2 at = fallen.body.at;
  drop(scene, at, fallen.experience >= LARGE_ORB_XP ? PickupKind::xp_big : PickupKind::xp,
       fallen.experience);
  struct ExtraDrop {
    float below;
    PickupKind kind;
  };
  // The limits add up and must rise: heal has a share of 1.2%, magnet 0.8%, bomb 0.6% and item
  // 1.5%. A lot of 0.021 misses the first two and gives a bomb. From 0.041 on there is no extra
  // drop.
  constexpr ExtraDrop EXTRA_DROPS[] = {{0.012f, PickupKind::heal},
                                       {0.02f, PickupKind::magnet},
                                       {0.026f, PickupKind::bomb},
                                       {0.041f, PickupKind::item}};
  const float lot = scene.run.rng.unit();
  for (const ExtraDrop& one : EXTRA_DROPS)
    if (lot < one.below)
      return drop(scene, at + from_angle(scene.run.rng.range(0, TAU)) * 14, one.kind);
}

void update_pickups(Scene& scene, float dt) {
  constexpr float TAKE_REACH = 15;
  constexpr float SPEED_DECAY = 0.02f;  // share that is left after a second
  const Player& p = *scene.run.player;
  const float reach = magnet(scene.run);
  scene.pickups.all.each([&](Pickup& one) {
    const float far = distance(one.at, p.body.at);
    if (far < TAKE_REACH && !has_ended(scene.run)) {
      if (one.kind == PickupKind::item && scene.cards.open) return;  // until these are taken
      // Copied and removed before it is used: the reference is no good after remove, and taking it
      // can itself change the pickups.
      const Pickup caught = one;
      scene.pickups.all.remove(one);
      return take_pickup(scene, caught);
    }
    if (one.pulled || far <= reach)
      fly_to(one, p.body.at, far, dt);
    else
      one.velocity *= std::pow(SPEED_DECAY, dt);
    one.at += one.velocity * dt;
  });
}

}  // namespace older
