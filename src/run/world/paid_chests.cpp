/*
 * Sells chests. chest_prompt offers one within reach at its price and carries buy_chest as its
 * action, which takes the coins and gives the contents; both look the chest up through
 * chest_before. Purse::chests_bought drives the price, the look of later chests and whether both
 * prizes can come, so buy_chest must raise it after the payment and before give_contents.
 */
#include "run/world/paid_chests.h"

#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/events/capture.h"
#include "run/floaters.h"
#include "run/player/experience.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/run.h"
#include "run/world/glimpses.h"
#include "run/world/pickups.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

constexpr float REACH = 62;
constexpr int FIRST_PRICES[] = {20, 35, 55, 80, 110};
constexpr int PRICE_STEP = 35;  // coins more for each one after those
constexpr int LAST_TIER = 5;
constexpr Colour OPEN = SKY, REFUSED = PALE_RED;

Handle<Prop> chest_before(const Run& run) {
  constexpr Vec2 AROUND{REACH, REACH};
  Vec2 player = run.player->body.at;
  Handle<Prop> found;
  // The square picks the chunks to look through, and the distance narrows it to a circle. If
  // several chests are in reach, the last one visited wins.
  run.world->each_chunk(player - AROUND, player + AROUND, [&](const Chunk& chunk) {
    for (Handle<Prop> handle : chunk.finds) {
      const Prop* prop = run.world->props.get(handle);
      if (prop && prop->chest == Chest::paid && !prop->used && distance(prop->at, player) < REACH)
        found = handle;
    }
  });
  return found;
}

// A level or a sphere, from the fourth chest on sometimes both.
void give_contents(Run& run, Vec2 at) {
  constexpr float LEVEL_CHANCE = 0.7f, BOTH_CHANCE = 0.3f;
  constexpr int CHESTS_BEFORE_BOTH = 4;
  // Up to the third chest 70% give a level and 30% a sphere. From the fourth on 30% give both, 49%
  // just a level and 21% just a sphere. If the player has no use for a sphere, it is a level in
  // each case.
  const bool level = run.rng.chance(LEVEL_CHANCE),
             both = run.purse->chests_bought >= CHESTS_BEFORE_BOTH && run.rng.chance(BOTH_CHANCE),
             useful = run.purse->spheres < MAX_SPHERES && can_capture(run);
  if (useful && (!level || both)) drop(run, PickupKind::sphere, at + Vec2{16, 0});
  if (useful && !level && !both) return;
  float_text(run, at - Vec2{0, 68}, t("¡Mejora gratis!"), GOLD, 24);
  gain_levels(run, 1);
}

void buy_chest(Run& run) {
  Prop* chest = run.world->props.get(chest_before(run));
  if (!chest) return;
  Vec2 at = chest->at;
  if (!pay(run, &Purse::coins, paid_cost(run))) {
    play(Sfx::error);
    return float_text(run, at - Vec2{0, 50}, t("Faltan monedas"), REFUSED, 20);
  }
  // The price was worked out with the old count. The picture below takes the new count minus one,
  // so the first chest shows cho0 while the tier for later ones is already 1.
  run.world->chest_tier = std::min(++run.purse->chests_bought, LAST_TIER);
  chest->used = true;
  run.world->despawn(*chest);
  show_opened(run, "cho" + std::to_string(std::min(run.purse->chests_bought - 1, LAST_TIER)), at);
  play(Sfx::chest);
  run.particles->burst(at - Vec2{0, 14}, OPEN, 26, 190);
  float_text(run, at - Vec2{0, 44}, t("¡Cofre abierto!"), OPEN, 22);
  give_contents(run, at);
}

}  // namespace

int paid_cost(const Run& run) {
  return rising_price(FIRST_PRICES, PRICE_STEP, run.purse->chests_bought);
}

std::optional<Prompt> chest_prompt(const Run& run) {
  static const Icon& coin = icon("coin");
  const Prop* chest = run.world->props.get(chest_before(run));
  if (!chest) return {};
  int cost = paid_cost(run);
  return Prompt{.label = fill("%d", cost),
                .at = chest->at - Vec2{0, 40},
                .act = buy_chest,
                .sign = &coin,
                .refused = run.purse->coins < cost};
}
