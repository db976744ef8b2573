#pragma once

// The collection also serves the play page as a list to choose from:
//
//   menu_.pick(Picking::team);            opens it for that
//   if (menu_.picking() == Picking::none) the ordinary collection
//   menu_.go_to(PageId::modes);            back to it, once the choice is complete
//
// The back button returns to the play page, and opening any other page ends the picking.

#include <cstdint>

enum class Picking : uint8_t {
  none,
  party,  // any painted species, owned or not: goes into `handover().party_species`
  team,   // up to three owned ones: `Save::team`, saved on each tap
  coop    // the partner: `Save::partner_species`
};
