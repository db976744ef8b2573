/*
 * Runs one visit of a merchant on the `Trade` that the map events hold: it draws offers, prices
 * them and takes coins. `begin_trade` replaces that whole state, so the count of changes and the
 * sale start afresh. `buy` and `change_offers` test everything else before they pay, so a deal
 * refused for another reason costs nothing, and one sale blocks both.
 */
#include "run/events/trade.h"

#include <algorithm>
#include <cmath>

#include "engine/contains.h"
#include "run/events/map_events.h"
#include "run/player/purse.h"
#include "run/player/wares.h"
#include "run/run.h"

namespace {

constexpr int CHANGE_PRICES[] = {50, 100, 175, 275, 400, 550};
constexpr int PRICE_STEP = 150;  // for each change after those
constexpr double SEAL_PRICE_FACTOR = 0.9;

// New offers, preferably without those shown before.
std::vector<Ware> draw_offers(Run& run, Merchant who, const std::vector<Ware>& before) {
  std::vector<Ware> wares = wares_of(run, who);
  run.rng.shuffle(wares);
  // Puts the wares not shown before in front and keeps the shuffled order within both groups, so
  // the cut below drops old ones first. With A, B and C shown and A to E available, D and E are
  // certain and one old ware fills the third place.
  std::stable_partition(wares.begin(), wares.end(),
                        [&](Ware ware) { return !contains(before, ware); });
  if (wares.size() > MAX_OFFERS) wares.resize(MAX_OFFERS);
  return wares;
}

}  // namespace

std::vector<Ware> wares_of(const Run& run, Merchant who) {
  std::vector<Ware> found;
  for (int i = 0; i < WARE_COUNT; ++i) {
    const WareRow& row = row_of(Ware(i));
    if (row.seller == who && copies(run, Ware(i)) < row.most) found.push_back(Ware(i));
  }
  return found;
}

void begin_trade(Run& run, Merchant who) {
  *run.map_events->trade = {.who = who, .offers = draw_offers(run, who, {})};
}

int price_of(const Run& run, Ware ware) {
  int price = row_of(ware).price;
  // Owning more seals doesn't lower the price further. A price of 99 becomes 89.1 and is rounded
  // to 89.
  return copies(run, Ware::seal) ? int(std::round(price * SEAL_PRICE_FACTOR)) : price;
}

bool can_buy(const Run& run) {
  const Trade& trade = *run.map_events->trade;
  auto affordable = [&](Ware ware) { return price_of(run, ware) <= run.purse->coins; };
  return !trade.sold && std::any_of(trade.offers.begin(), trade.offers.end(), affordable);
}

Deal buy(Run& run, Ware ware) {
  Trade& trade = *run.map_events->trade;
  if (trade.sold) return Deal::sold;
  if (!contains(trade.offers, ware) || copies(run, ware) >= row_of(ware).most) return Deal::gone;
  if (!pay(run, &Purse::coins, price_of(run, ware))) return Deal::too_dear;
  trade.sold = true;
  trade.bought = ware;
  add_ware(run, ware);
  return Deal::done;
}

int price_of_change(const Run& run) {
  return rising_price(CHANGE_PRICES, PRICE_STEP, run.map_events->trade->changes);
}

bool can_change_offers(const Run& run) {
  const Trade& trade = *run.map_events->trade;
  // Comparing the sizes is enough, because the offers were drawn from this same list: four wares
  // left against three offers means that one isn't shown.
  return wares_of(run, trade.who).size() > trade.offers.size();
}

Deal change_offers(Run& run) {
  Trade& trade = *run.map_events->trade;
  if (trade.sold) return Deal::sold;
  if (!can_change_offers(run)) return Deal::gone;
  if (!pay(run, &Purse::coins, price_of_change(run))) return Deal::too_dear;
  ++trade.changes;
  trade.offers = draw_offers(run, trade.who, trade.offers);
  return Deal::done;
}
