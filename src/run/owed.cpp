#include "run/owed.h"

#include "run/cards/bonds.h"
#include "run/cards/items.h"
#include "run/cards/levels.h"
#include "run/powers/super_move.h"
#include "run/run.h"

namespace {

// In this order. Each says whether it had something to offer.
constexpr bool (*OFFERS[])(Run& run) = {offer_level, offer_item, fuse_bonded, offer_bond};

}  // namespace

void owe(Run& run, Choice choice) {
  ++(*run.owed)[choice];
}

void open_offer(Run& run) {
  if (phase(run) != Phase::playing || is_super_running(run)) return;
  for (auto offer : OFFERS)
    if (offer(run)) return;
}
