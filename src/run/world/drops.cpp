/*
 * Decides what falls when an enemy is beaten or a chest is opened. drop_loot sends thieves and
 * bosses to rules of their own and gives others a gem, a lot for extras and perhaps coins;
 * open_chest chooses between large and plain contents. The results go through drop or scatter,
 * which put pickups into the world. These paths share the Luck of the run: it spaces out spheres
 * and the items of ordinary enemies, and counts plain chests that gave no item.
 */
#include "run/world/drops.h"

#include "content/species.h"
#include "engine/format.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/challenge.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/enemy.h"
#include "run/events/capture.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/stats.h"
#include "run/player/wares.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/halloween.h"
#include "run/world/pickups.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

using enum PickupKind;

constexpr float LARGE_GEM_EXPERIENCE = 20;  // from which on a larger gem falls
constexpr int CHESTS_PER_ITEM = 3;          // one at least in so many plain chests
constexpr Colour CHEST{0xf2c443}, COINS = GOLD, LEVELS = SKY, ITEM = PINK;

void drop_of_thief(Run& run, const Enemy& thief) {
  Vec2 at = thief.body.at;
  switch (thief.loot) {
    case Loot::capsule_coin:
      drop(run, run.rng.chance(0.03f) ? gold_capsule_coin : capsule_coin, at - Vec2{0, 14});
      break;
    case Loot::ticket:
      drop(run, ticket10, at);
      drop(run, ticket, at + Vec2{12, 0});
      break;
    case Loot::coins:
      scatter(run, coin, at, 20, 5, {12, 9});
  }
  say(run, t("¡Botín recuperado!"), 1.6f);
}

void drop_of_legend(Run& run, Vec2 at) {
  drop(run, ticket, at, 2);
  scatter(run, coin, at, 20, 10, {30, 22});
  drop(run, item, at + Vec2{20, 0});
  say(run, t("¡Legendario derrotado! Premio especial."), 2.6f);
}

void drop_of_boss(Run& run, const Enemy& boss) {
  Vec2 at = boss.body.at;
  // A wild legend leaves its own prize on top of a boss's usual loot, so two items fall. Its
  // message is said there, and the Halloween giant's comes from drop_candy, hence the exception at
  // the end.
  if (boss.role == EnemyRole::wild_legend) drop_of_legend(run, at);
  drop_gems(run, boss);
  drop(run, heal, at + Vec2{24, 0});
  drop(run, PickupKind::magnet, at - Vec2{24, 0});
  if (run.rng.chance(0.2f)) drop(run, ticket10, at - Vec2{0, 20});
  scatter(run, coin, at, 10, 5, {40, 30});
  drop(run, item, at - Vec2{26, 10});
  if (boss.role != EnemyRole::wild_legend && !is_halloween_giant(run, boss))
    mention(run, fill(t("¡%s derrotado!"), boss.def.species->name));
  shake(run, 10);
}

// Items are rarer for players who defeat whole crowds, or they would do little else than choose.
// One that comes too soon waits for a later kill.
void drop_beside(Run& run, PickupKind kind, Vec2 at) {
  constexpr double ITEM_INTERVAL = 15;  // seconds
  if (kind == item) {
    Luck& luck = *run.luck;
    // Too soon sets the flag, and drop_by_chance tries again at later ordinary kills until 15
    // seconds have passed; a drop clears it. Being a flag, it holds one waiting item, however many
    // were drawn.
    luck.item_waits = run.run_time - luck.last_item < ITEM_INTERVAL;
    if (luck.item_waits) return;
    luck.last_item = run.run_time;
  }
  drop(run, kind, at + from_angle(run.rng.range(0, TAU)) * 14);
}

// Drops at most one of these, beside an item that has waited.
void drop_by_chance(Run& run, Vec2 at) {
  struct Row {
    float chance;
    PickupKind kind;
  };
  constexpr Row ROWS[] = {
      {0.012f, heal}, {0.008f, PickupKind::magnet}, {0.006f, bomb}, {0.015f, item}};
  if (run.luck->item_waits) drop_beside(run, item, at);
  if (run.rng.chance(1 / 600.f)) drop(run, ticket, at + Vec2{10, 0});
  // One lot serves the whole table: each row takes its share off until the rest falls below 0. A
  // lot of 0.018 leaves 0.006 after heal and -0.002 after the magnet, so a magnet drops. From
  // 0.041 on nothing does.
  float lot = run.rng.unit();
  for (const Row& row : ROWS)
    if ((lot -= row.chance) < 0) return drop_beside(run, row.kind, at);
}

void open_large(Run& run, Vec2 at) {
  scatter(run, coin, at, 9, 4, {22, 14});
  scatter(run, ticket, at, run.rng.chance(0.35f) ? 2 : 1, 1, {16, 10});
  if (run.rng.chance(0.08f)) drop(run, ticket10, at - Vec2{0, 10});
  if (run.rng.chance(0.5f)) drop(run, item, at + Vec2{14, -14});
  drop(run, big_xp, at, level_xp(run, run.player->level));
  float_text(run, at - Vec2{0, 40}, t("¡Cofre de experiencia!"), COINS, 24);
}

void give_item(Run& run, Vec2 at) {
  run.luck->chests_without_item = 0;
  drop(run, item, at);
  float_text(run, at - Vec2{0, 30}, t("¡Un objeto!"), ITEM, 22);
}

bool has_no_items(const Run& run) {
  for (HeldItem held : run.build->items)
    if (held != HeldItem::none) return false;
  return true;
}

void open_plain(Run& run, Vec2 at) {
  drop_sphere(run, at + Vec2{14, 0}, 0.12f);
  // The count rises before the test, so after two plain chests without an item the third gives one
  // without a roll. give_item sets it back to 0, also when the item came by lot.
  if (++run.luck->chests_without_item >= CHESTS_PER_ITEM) return give_item(run, at);
  float lot = roll_chest(run);
  if (lot < 0.4f) {
    scatter(run, coin, at, 10, 5, {18, 12});
    if (run.rng.chance(0.07f)) {
      drop(run, ticket, at, run.rng.between(1, 2));
      if (run.rng.chance(0.08f)) drop(run, ticket10, at);
    }
    float_text(run, at - Vec2{0, 30}, t("¡Monedas!"), COINS, 22);
  } else if (lot < 0.72f) {
    constexpr int GEMS = 5;
    drop(run, heal, at);
    // The gems together hold about 12% of the level's experience, rounded up for each gem: with
    // 100 for the level, 2.4 becomes 3, which makes 15.
    scatter(run, big_xp, at, GEMS, std::ceil(level_xp(run, run.player->level) * 0.12 / GEMS),
            {18, 12});
    float_text(run, at - Vec2{0, 30}, t("¡Cofre de experiencia!"), LEVELS, 22);
  } else if (lot < 0.88f || has_no_items(run)) {
    give_item(run, at);
  } else {
    drop(run, PickupKind::magnet, at);
    drop(run, bomb, at);
  }
}

bool is_dropped_nearby(const Run& run, PickupKind kind) {
  constexpr float MAX_DISTANCE = 2400;  // pixels; the player won't come back from farther
  bool found = false;
  run.pickups->all.each([&](const Pickup& one) {
    found = found || (one.kind == kind && distance(one.at, run.player->body.at) < MAX_DISTANCE);
  });
  return found;
}

}  // namespace

// The experience is split evenly and rounded up, so none is lost: 2400 becomes 14 gems of 172, or
// 2408.
void drop_gems(Run& run, const Enemy& boss) {
  constexpr int GEMS = 14;
  for (int i = 0; i < GEMS; ++i)
    drop(run, big_xp, boss.body.at + run.rng.in_ring(10, 70),
         std::ceil(double(boss.experience) / GEMS));
}

void drop_sphere(Run& run, Vec2 at, float chance) {
  constexpr int ENOUGH_SPHERES = 3;
  constexpr double SPHERE_INTERVAL = 90;  // seconds
  double& last = run.luck->last_sphere;
  // The search through the pickups comes last, after the quick tests. The interval starts anew
  // when a sphere really drops, so a failed roll doesn't delay the next chance.
  if (!can_capture(run) || run.purse->spheres >= ENOUGH_SPHERES ||
      run.run_time - last < SPHERE_INTERVAL || !run.rng.chance(chance) ||
      is_dropped_nearby(run, sphere))
    return;
  last = run.run_time;
  drop(run, sphere, at);
}

void drop_loot(Run& run, const Enemy& enemy) {
  if (enemy.def.behaviour == Behaviour::thief) return drop_of_thief(run, enemy);
  if (enemy.boss) return drop_of_boss(run, enemy);
  drop(run, enemy.experience >= LARGE_GEM_EXPERIENCE ? big_xp : xp, enemy.body.at,
       double(enemy.experience));
  drop_by_chance(run, enemy.body.at);
  // The chance makes up for the fixed worth: if 2 coins are asked for, 5 drop with a chance of 2 /
  // 5, which is 2 on average.
  constexpr float COINS = 5;
  float asked = coins_asked_for(run);
  if (asked > 0 && run.rng.chance(asked / COINS)) drop(run, coin, enemy.body.at, COINS);
}

// Bought chests are added because buy_chest counts them in the purse and doesn't report the deed.
int chests_opened(const Run& run) {
  return times(run, Deed::chest_opened) + run.purse->chests_bought;
}

// Traps and paid chests don't come here from meet_chest: it sends the former to spring_trap and
// skips the latter.
void open_chest(Run& run, Prop& chest) {
  bool large = chest.chest == Chest::big;
  Vec2 at = chest.at;
  happened(run, Deed::chest_opened);
  advance(run, ChallengeGoal::loot);
  play(Sfx::chest);
  run.particles->burst(at - Vec2{0, 14}, CHEST, large ? 34 : 22, large ? 220 : 180);
  run.particles->ring(at, 6, large ? 80 : 46, CHEST, large ? 0.6f : 0.45f, large ? 5 : 4);
  shake(run, large ? 4 : 2.5f);
  if (large)
    open_large(run, at);
  else
    open_plain(run, at);
  run.world->despawn(chest);
}
