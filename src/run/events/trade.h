#pragma once

// What the merchant offers on one visit, what it costs, and the single purchase that ends it.

#include <vector>

#include "content/wares.h"

struct Run;

struct Trade {
  Merchant who = {};
  std::vector<Ware> offers;  // at most three
  int changes = 0;           // paid for so far
  bool sold = false;         // one ware a visit …
  Ware bought = {};          // … which was this
};

// Sold: all is over. Gone: it isn't on offer, or there is nothing else to offer.
enum class Deal : uint8_t { done, sold, gone, too_dear };

// What this merchant still has for the player. Nothing: it doesn't come.
std::vector<Ware> wares_of(const Run& run, Merchant who);
void begin_trade(Run& run, Merchant who);

int price_of(const Run& run, Ware ware);
bool can_buy(const Run& run);  // any of the offers
Deal buy(Run& run, Ware ware);

int price_of_change(const Run& run);
bool can_change_offers(const Run& run);  // something else is left
Deal change_offers(Run& run);
