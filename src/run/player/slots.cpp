/*
 * Manages which moves share a slot and which slot fires. Moves enter through learn, pairs form in
 * bond and become one in fuse, while take_slots swaps the whole set. Moves are identified by
 * pointer: when slots shift, slot_of finds the active index again from the move that is to be
 * active. Activating a slot shortens the waits of its moves but doesn't clear them. Spans from
 * fired_by point into run.slots->all, so they mustn't be kept across learn, bond or take_slots.
 */
#include "run/player/slots.h"

#include <algorithm>

#include "content/species.h"
#include "engine/contains.h"
#include "kit/actions.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "progress/move_choices.h"
#include "run/challenge.h"
#include "run/combat/look.h"
#include "run/floaters.h"
#include "run/moves/fused.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

using Slot = std::vector<PlayerMove*>;

constexpr float MAX_WAIT_SHARE = 0.35f;  // of the cooldown, after a change

// Shortens the cooldowns of newly activated moves.
void shorten_waits(std::span<PlayerMove* const> moves) {
  // Goes down into the parts of a fused move, which may be fused themselves, and changes just the
  // single moves at the bottom.
  for (PlayerMove* move : moves)
    if (move->parts[0])
      shorten_waits(move->parts);
    else
      move->wait = wait_if_chosen(*move);
}

int slot_of(const Run& run, const PlayerMove* move) {
  const auto& all = run.slots->all;
  auto holds = [&](const Slot& slot) { return contains(slot, move); };
  // Gives the number of slots if none holds the move; bond relies on that.
  return int(std::find_if(all.begin(), all.end(), holds) - all.begin());
}

// A fused move counts as both of its halves.
bool is_or_holds(const PlayerMove& move, MoveId id) {
  if (move.parts[0]) return is_or_holds(*move.parts[0], id) || is_or_holds(*move.parts[1], id);
  return move.id == id;
}

// The first slot that the player has bound one of these to; `BOUND_SLOTS` if there is none.
int bound_slot_of(const Slot& slot, const std::array<MoveId, BOUND_SLOTS>& bound) {
  auto first =
      std::find_first_of(bound.begin(), bound.end(), slot.begin(), slot.end(),
                         [](MoveId id, const PlayerMove* move) { return is_or_holds(*move, id); });
  return int(first - bound.begin());
}

// The preferred slot, the next free one to its left, or any free one.
Slot& place_for(std::vector<Slot>& places, int wish) {
  // If place 2 is taken, a wish for it tries 1, then 0. A wish beyond the last place starts at the
  // last, and a negative one skips the loop. Some place has to be free, as the search below is
  // dereferenced unchecked.
  for (int at = std::min(wish, int(places.size()) - 1); at >= 0; --at)
    if (places[size_t(at)].empty()) return places[size_t(at)];
  return *std::find(places.begin(), places.end(), Slot());
}

// Sorts the slots by the player's bindings, keeping the active one active.
void arrange(Run& run) {
  constexpr int NO_PLACE = -1;
  Slots& slots = *run.slots;
  const PlayerMove* active = active_group(run).front();
  std::array<MoveId, BOUND_SLOTS> bound = bound_moves(run.player->body.species->number);
  std::vector<Slot> places(slots.all.size());
  // Lower bindings choose first and unbound slots last, so those can't take a place that a bound
  // one wants. There are as many places as slots, so place_for finds one each time.
  for (int wish = 0; wish <= BOUND_SLOTS; ++wish)
    for (const Slot& slot : slots.all)
      if (bound_slot_of(slot, bound) == wish)
        place_for(places, wish == BOUND_SLOTS ? NO_PLACE : wish) = slot;
  slots.all = std::move(places);
  slots.active = slot_of(run, active);
}

}  // namespace

int slot_limit(const Run& run) {
  // Under either rule the perk for more slots doesn't count. The stricter rule is asked first.
  if (has_rule(run, ChallengeRule::one_move)) return 1;
  if (has_rule(run, ChallengeRule::max_moves)) return 2;
  return USUAL_SLOTS + run.build->perks.more_slots;
}

std::span<PlayerMove* const> fired_by(const Run& run, int slot) {
  const auto& all = run.slots->all;
  if (slot < 0 || slot >= int(all.size())) return {};
  return all[size_t(slot)];
}

std::span<PlayerMove* const> active_group(const Run& run) {
  return fired_by(run, run.slots->active);
}

bool attacks(const Run& run, int slot) {
  return std::ranges::any_of(fired_by(run, slot), [](const PlayerMove* move) {
    if (move->parts[0]) return fused::needs_enemies(*move);
    const Move& row = row_of(move->id);
    return move->evolved || (row.kind != MoveKind::buff && row.numbers[Num::dream] == 0);
  });
}

bool is_slot_locked(const Run& run) {
  return item_with(run, &ItemEffects::locks_slot) && attacks(run, run.slots->active);
}

float wait_if_chosen(const PlayerMove& move) {
  if (move.parts[0]) return move.wait;  // only those of its parts are shortened
  // With a cooldown of 2 seconds, at most 0.7 remains; a wait of 0.3 stays as it is.
  return std::min(move.wait, move.numbers[Num::cd] * MAX_WAIT_SHARE);
}

void set_active(Run& run, int slot) {
  Slots& slots = *run.slots;
  if (slot == slots.active || fired_by(run, slot).empty()) return;
  const Creature& body = run.player->body;
  if (is_slot_locked(run))
    return float_text(run, body.head(8), t(item_with(run, &ItemEffects::locks_slot)->name), PINK);
  slots.active = slot;
  shorten_waits(slots.all[size_t(slot)]);
  run.particles->ring(body.at, 6, 3.4f * body.radius, colour_of(run, *active_group(run).front()));
}

void choose_slot(Run& run, const Event& event) {
  int count = int(run.slots->all.size()), active = run.slots->active;
  for (int slot = 0; slot < count; ++slot)
    if (asks_for(event, Action(int(Action::slot1) + slot))) set_active(run, slot);
  // Adding the count avoids a negative index: from slot 0 of 3 it goes to (0 + 3 - 1) % 3 = 2.
  if (asks_for(event, Action::prev)) set_active(run, (active + count - 1) % count);
  if (asks_for(event, Action::next)) set_active(run, (active + 1) % count);
}

void take_slots(Run& run, const Slots& slots) {
  *run.slots = slots;
  // Reads the bindings for the species of the player's body, so the body must have changed before
  // this.
  arrange(run);
  for (const Slot& slot : slots.all) shorten_waits(slot);
}

bool learn(Run& run, PlayerMove& move) {
  if (int(run.slots->all.size()) >= slot_limit(run)) return false;
  run.slots->all.push_back({&move});
  arrange(run);
  return true;
}

void bond(Run& run, PlayerMove& first, PlayerMove& second) {
  Slots& slots = *run.slots;
  // While the slot is locked, its move stays active; otherwise the new pair becomes active.
  const PlayerMove* active = is_slot_locked(run) ? active_group(run).front() : &first;
  // The pair goes into the lower slot and the higher one is removed: slots 1 and 3 become slot 1.
  // Inside the slot the order stays first, second, whichever was lower, and fuse hands them on in
  // that order.
  auto [to, from] = std::minmax({slot_of(run, &first), slot_of(run, &second)});
  if (from == int(slots.all.size())) return;  // one of them has left its slot
  slots.all[size_t(to)] = {&first, &second};
  slots.all.erase(slots.all.begin() + from);
  slots.active = slot_of(run, active);
}

PlayerMove& fuse(Run& run, int slot) {
  // The slot must hold two moves. It keeps its position, so the active index stays valid.
  Slot& pair = run.slots->all[size_t(slot)];
  PlayerMove& fused = fused_move(run, *pair[0], *pair[1]);
  pair = {&fused};
  happened(run, Deed::moves_fused, {.fusion = fused.fusion});
  return fused;
}
