#pragma once

// The collection also serves the play page as a list to choose from:
//
//   menu_.pick(Picking::team);            opens it for that
//   if (menu_.picking() == Picking::none) the ordinary collection
//   menu_.show(PageId::modes);            from there, once the choice is complete
//
// Back leads to the play page again, and any other page ends the picking.

#include <cstdint>

enum class Picking : uint8_t {
  none,
  party,  // any painted species, owned or not: goes into `handover().party_dex`
  team,   // up to three owned ones: `Save::team`, from the first tap on
  coop    // the partner: `Save::coop_dex`
};
