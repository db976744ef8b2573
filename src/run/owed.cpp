#include "run/owed.h"

#include <iterator>

#include "run/cards/bonds.h"
#include "run/cards/items.h"
#include "run/cards/levels.h"
#include "run/events/capture.h"
#include "run/player/player.h"
#include "run/powers/super_move.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/run.h"
#include "run/tower/rest.h"

namespace {

struct Row {
  Choice choice;
  bool (*offer)(Run& run);  // false if it has to wait
};

// By priority.
constexpr Row OFFERS[] = {{Choice::rest, offer_rest},    {Choice::pact, offer_pact},
                          {Choice::level, offer_level},  {Choice::item, offer_item},
                          {Choice::fusion, fuse_bonded}, {Choice::bond, offer_bond}};
static_assert(std::size(OFFERS) == CHOICE_COUNT);

}  // namespace

void owe(Run& run, Choice choice) {
  ++(*run.owed)[choice];
}

void open_offer(Run& run) {
  Phase now = phase(run);
  if (now != Phase::playing && now != Phase::returning) return;
  if (times(run, Deed::nocthar_beaten) > 0) return;  // the run is won, and ends in a moment
  if (is_super_running(run) || is_sphere_shaking(run) || !can_act(run)) return;
  for (auto [choice, offer] : OFFERS) {
    int& waiting = (*run.owed)[choice];
    if (waiting == 0 || !offer(run)) continue;
    --waiting;
    // A good moment to store the run, because the system may end the game any time.
    if (phase(run) == Phase::choosing) store_result(run);
    return;
  }
}
