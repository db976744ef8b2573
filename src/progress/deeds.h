#pragma once

// Counts deeds for statistics, missions and achievements. For medals see medals.h.

#include <array>
#include <string_view>

#include "content/deed.h"
#include "content/held_items.h"
#include "content/move_id.h"
#include "content/types.h"

struct Fusion;
struct RunResult;

// Details of a deed; which ones are used depends on the deed.
struct DeedDetails {
  // Of the creature; in a rift the first is the rift's type.
  std::array<Type, 2> types{Type::none, Type::none};
  int species = 0;  // the legendary one of the rift
  bool shiny = false;
  MoveId move = {};
  HeldItem item = HeldItem::none;
  const Fusion* fusion = nullptr;
  std::string_view variant = {};   // of the cave or the merchant
  const RunResult* run = nullptr;  // the run that has ended
  bool earlier = false;            // … in an earlier session
};

// The entry point outside of runs. During one, `happened` in src/run calls it and awards medals.
void count_deed(Deed deed, const DeedDetails& details = {});
