#pragma once

// Trading with the merchant: its offers, their prices, and the single purchase of a visit.

#include <vector>

#include "content/wares.h"

struct Run;

constexpr int MAX_OFFERS = 3;  // at once

struct Trade {
  Merchant who = {};
  std::vector<Ware> offers;
  int changes = 0;    // paid for so far
  bool sold = false;  // a visit ends after one ware …
  Ware bought = {};   // … which was this
};

// `sold`: the visit's purchase was made already. `gone`: it isn't on offer, or there is nothing
// else to offer.
enum class Deal : uint8_t { done, sold, gone, too_dear };

// The wares that this merchant still has for the player. If there are none, it doesn't come.
std::vector<Ware> wares_of(const Run& run, Merchant who);
void begin_trade(Run& run, Merchant who);

int price_of(const Run& run, Ware ware);
bool can_buy(const Run& run);  // any of the offers
Deal buy(Run& run, Ware ware);

int price_of_change(const Run& run);
bool can_change_offers(const Run& run);  // there are other wares left
Deal change_offers(Run& run);
