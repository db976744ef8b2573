#pragma once

// Events of a run that count for statistics and medals.

#include <array>
#include <string_view>

#include "content/deed.h"
#include "content/held_items.h"
#include "content/move_id.h"
#include "content/types.h"

struct Fusion;
struct RunResult;

// Whatever of it belongs to the deed.
struct DeedDetails {
  std::array<Type, 2> types{Type::none, Type::none};  // of the creature, or the first of the rift
  int species = 0;                                    // the legendary one of the rift
  bool shiny = false;
  MoveId move = {};
  HeldItem item = HeldItem::none;
  const Fusion* fusion = nullptr;
  std::string_view variant = {};   // of the cave or the merchant
  const RunResult* run = nullptr;  // that has ended
  bool earlier = false;            // … before the game was started
};

// Whatever counts for goals passes through here: statistics, missions and achievements follow.
void count_deed(Deed deed, const DeedDetails& details = {});
