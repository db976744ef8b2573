/*
 * Picks the next held item from a shuffled bag that the run keeps, and turns it into an offer of
 * cards. Building the cards leaves the player's items alone: each card to take carries a closure
 * that changes the run when it is called later. Treats part from the usual path, as they get a
 * single card without the keep and discard choices, and give a level instead of filling a slot.
 */
#include "run/cards/items.h"

#include <algorithm>

#include "engine/contains.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/cards/cards.h"
#include "run/floaters.h"
#include "run/player/experience.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr Colour NEW_COLOUR = PINK, KEPT_COLOUR{0x8fa3c4}, LEVEL_COLOUR{0x4f9cf0};

// Such an item is used up at once and takes no slot.
bool is_treat(HeldItem item) {
  return row_of(item).fx.levels > 0;
}

// Discarded items are held back only while something else is possible: if each possible item has
// been discarded, they are offered again. The result is empty when nothing is possible at all.
std::vector<HeldItem> findable(const Run& run) {
  const Species& species = *run.player->body.species;
  std::vector<HeldItem> all, wanted;
  for (int i = 0; i < HELD_ITEMS; ++i) {
    HeldItem item = HeldItem(i);
    Type needed = row_of(item).only_for;
    if (contains(run.build->items, item) || !item_works(run, item)) continue;
    if (needed != Type::none && !species.has(needed)) continue;
    all.push_back(item);
    if (!contains(run.found_items->discarded, item)) wanted.push_back(item);
  }
  return wanted.empty() ? all : wanted;
}

// Each item comes once before any repeats. Items that aren't possible now keep their place in the
// bag.
HeldItem take_next_item(Run& run) {
  // The bag is a reference into the run, so what is removed or refilled here carries over to the
  // next offer, while the pool is worked out anew each time.
  std::vector<HeldItem> pool = findable(run), &bag = run.found_items->bag;
  auto fits = [&](HeldItem item) { return contains(pool, item); };
  auto found = std::find_if(bag.begin(), bag.end(), fits);
  // This also happens when the bag still holds items but none of them fits now. Those leftovers
  // are dropped, and come back with a later refill once they are possible.
  if (found == bag.end()) {
    bag = pool;
    run.rng.shuffle(bag);
    found = bag.begin();
  }
  if (found == bag.end()) return HeldItem::none;
  HeldItem item = *found;
  // The item leaves the bag when it is offered, whether or not the player then takes it.
  bag.erase(found);
  return item;
}

void rise(Run& run, std::string_view text, Colour colour) {
  float_text(run, run.player->body.head(22), text, colour, 22);
}

void eat(Run& run, HeldItem treat) {
  gain_level(run);
  happened(run, Deed::item_taken, {.item = treat});
  play(Sfx::levelup);
  run.particles->ring(run.player->body.at, 8, 140, LEVEL_COLOUR, 0.7f);
  rise(run, fill(t("¡%s! +1 nivel"), t(row_of(treat).name)), LEVEL_COLOUR);
}

Card card_of(HeldItem item) {
  const HeldItemRow& row = row_of(item);
  return {.kind = CardKind::item,
          .tag = std::string(t("Objeto nuevo")),
          .title = std::string(t(row.name)),
          .text = std::string(t(row.description)),
          .icon = &icon_of(item),
          .colour = NEW_COLOUR,
          .light = colour_of(icon_of(item)),
          .item = item};
}

// The flag changes only what the card shows. Taking the card hands the same place to take_item
// either way, even if that place is occupied.
Card take_card(const Run& run, HeldItem item, int place, bool replaces) {
  Card card = card_of(item);
  if (replaces) {
    HeldItem held = run.build->items[size_t(place)];
    card.tag = fill(t("Sustituye: %s"), t(row_of(held).name));
    card.replaced = &icon_of(held);
  }
  // Item and place are captured by value because the closure outlives this call; the run is passed
  // in again when the card is taken.
  card.take = [item, place](Run& r) {
    if (is_treat(item)) return eat(r, item);
    take_item(r, item, place);
    rise(r, t(row_of(item).name), NEW_COLOUR);
  };
  return card;
}

// One card for a free slot, or one for each held item that it could replace.
std::vector<Card> cards_to_take(const Run& run, HeldItem item) {
  // With three places holding A, none, none, the first free index is 1 and one card results. With
  // A, B, C there are three cards, for places 0, 1 and 2. A treat is given place 0, which eat()
  // ignores.
  const auto& items = run.build->items;
  int places = run.build->perks.items;
  auto end = items.begin() + places;
  auto free = std::find(items.begin(), end, HeldItem::none);
  if (is_treat(item)) free = items.begin();
  if (free != end) return {take_card(run, item, int(free - items.begin()), false)};
  std::vector<Card> cards;
  for (int i = 0; i < places; ++i) cards.push_back(take_card(run, item, i, places > 1));
  return cards;
}

// Needs an item in the first place. With one place the card shows that item itself; with more it
// speaks of all of them and names no single item, though it keeps the first one's icon.
Card keep_card(const Run& run) {
  const auto& items = run.build->items;
  Card card = card_of(items[0]);
  card.kind = CardKind::keep;
  card.colour = KEPT_COLOUR;
  card.tag = t("Quedarte con el tuyo");
  if (run.build->perks.items == 1) return card;
  card.item = HeldItem::none;
  card.tag = t("Sin cambios");
  card.title = t("Quedarte con los tuyos");
  card.text = t("Sigues con tus objetos actuales.");
  return card;
}

// With one place and nothing in it there is nothing to ask.
std::string_view question(const Run& run) {
  int places = run.build->perks.items;
  if (places == 1 && run.build->items[0] == HeldItem::none) return {};
  if (places == 1) return t("Solo puedes llevar uno: elige con cuál quedarte");
  return t(places == 2 ? "Puedes llevar dos objetos" : "Puedes llevar tres objetos");
}

}  // namespace

bool offer_item(Run& run) {
  HeldItem item = take_next_item(run);
  if (item == HeldItem::none) return true;
  Offer offer{.headline = std::string(t("Has encontrado un objeto")),
              .cards = cards_to_take(run, item)};
  if (!is_treat(item)) {
    offer.title = question(run);
    // New items go to the lowest free place, so an empty first place means that there is nothing
    // to keep.
    if (run.build->items[0] != HeldItem::none) offer.cards.push_back(keep_card(run));
    offer.buttons.push_back({OfferAction::change, std::string(t("Descartar en esta partida")),
                             [item](Run& r) { r.found_items->discarded.push_back(item); }});
  }
  offer.buttons.push_back({OfferAction::skip, std::string(t("Skip")), {}});
  ask(run, std::move(offer));
  return true;
}
