#pragma once

// Events of a run that count for statistics and medals.

#include <array>
#include <string_view>
#include <vector>

#include "content/held_items.h"
#include "content/move_id.h"
#include "content/types.h"

struct Fusion;
struct Medal;

enum class Deed : uint8_t {
  creature_felled,  // of whatever kind, bosses too
  boss_beaten,
  chest_opened,
  item_taken,
  move_evolved,
  moves_fused,
  rift_won,
  den_won,
  cave_won,
  secret_found,
  night_survived,
  invasion_survived,
  nightmare_survived,  // an invasion of that kind, by night
  merchant_met,
  alpha_captured,
  creature_rescued,
  tarvell_beaten,
  kaltros_beaten,
  nocthar_beaten,
  judgment_begun,
  quorath_judged
};
constexpr int deed_count = int(Deed::quorath_judged) + 1;

// Whatever of it belongs to the deed.
struct DeedDetails {
  std::array<Type, 2> types{Type::none, Type::none};  // of the creature, or the first of the rift
  int species = 0;                                    // the legendary one of the rift
  bool shiny = false;
  MoveId move = {};
  HeldItem item = HeldItem::none;
  const Fusion* fusion = nullptr;
  std::string_view variant = {};  // of the cave or the merchant
};

void count_deed(Deed deed, const DeedDetails& details);
// Those that this deed completed.
std::vector<const Medal*> earn_medals(Deed deed, const DeedDetails& details);
