/*
 * Lets the player join two moves in one slot, and merges such a pair into a fusion. `offer_bond`
 * asks for the first move, its card opens a second offer, and the card taken there makes the bond.
 * `fuse_bonded` then takes the first pair that is ready. The size of a slot tells the state: one
 * move is loose, two are bonded.
 */
#include "run/cards/bonds.h"

#include <algorithm>

#include "content/fusions.h"
#include "engine/contains.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/cards/cards.h"
#include "run/challenge.h"
#include "run/combat/later.h"
#include "run/combat/look.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/owed.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// --- Bonds

bool is_loose(const std::vector<PlayerMove*>& slot) {
  return slot.size() == 1;
}

std::vector<PlayerMove*> loose_moves(const Run& run) {
  std::vector<PlayerMove*> loose;
  for (const auto& slot : run.slots->all)
    if (is_loose(slot)) loose.push_back(slot.front());
  return loose;
}

// `bond_both` asks this too, so no hint about fusing appears in a run that doesn't allow it.
bool can_fuse(const Run& run) {
  return mode_of(run).fusions && !has_rule(run, ChallengeRule::no_fusion);
}

// Why a bonded pair can't fuse, or not yet; empty if it can.
std::string obstacle(const Run& run, const std::vector<PlayerMove*>& pair) {
  // Checked first, because evolving the moves wouldn't help once no fusion is left. Of several
  // obstacles, only the first is told.
  if ((*run.owed)[Choice::fusion] == 0)
    return std::string(t("Solo se puede fusionar una vez por partida"));
  for (const PlayerMove* move : pair) {
    if (move->parts[0]) return fill(t("%s ya es una fusión"), t_each(move->name));
    if (!move->evolved)
      return fill(t("Para fusionar, %s debe estar evolucionado"), t_each(move->name));
  }
  return {};
}

void explain(Run& run, const PlayerMove* move) {
  // Searches the slots again, because this runs some seconds after the bond. If the move is no
  // longer part of a pair, nothing is said. Until it is found, the pointer is only compared, never
  // followed.
  for (const auto& slot : run.slots->all)
    if (slot.size() > 1 && contains(slot, move))
      if (std::string why = obstacle(run, slot); !why.empty()) say(run, why, 3.4f);
}

void bond_both(Run& run, PlayerMove& first, PlayerMove& second) {
  constexpr float CELEBRATION_SECONDS = 2.8f;
  bond(run, first, second);
  play(Sfx::legend);
  run.particles->ring(run.player->body.at, 8, 130, PINK, 0.8f);
  say(run, fill(t("¡Vínculo! %d movimientos a la vez"), 2));
  // The hint follows 2.8 seconds after the message about the bond. It names what is still missing,
  // and stays away if the pair can fuse already.
  if (can_fuse(run)) later(run, CELEBRATION_SECONDS, [move = &first](Run& r) { explain(r, move); });
}

Card bond_card(const Run& run, const PlayerMove& move) {
  return {.kind = CardKind::bond,
          .tag = fill(t("Nv.%d"), move.level),
          .title = t_each(move.name),
          .text = std::string(t(description_of(move.id))),
          .icon = &icon_of(move),
          .colour = colour_of(run, move),
          .move = move.id};
}

void ask_for_second(Run& run, PlayerMove& first) {
  Filled name = t_each(first.name);
  Offer offer{.headline = std::string(t("¡Vínculo!")),
              .title = fill(t("¿Con cuál unes %s?"), name)};
  for (PlayerMove* move : loose_moves(run)) {
    // Nothing is bonded yet, so the first move is still among the loose ones and would otherwise
    // be offered as its own partner.
    if (move == &first) continue;
    Card card = bond_card(run, *move);
    card.text = fill(t("Se lanzará a la vez que %s. Queda un hueco libre."), name);
    // The card keeps pointers to both moves, so they must stay where they are until the player has
    // chosen.
    card.take = [one = &first, other = move](Run& r) { bond_both(r, *one, *other); };
    offer.cards.push_back(std::move(card));
  }
  play(Sfx::levelup);
  ask(run, std::move(offer));
}

// --- Fusions

bool is_fusible(const std::vector<PlayerMove*>& slot) {
  // These conditions on the moves match those that `obstacle` puts into words, so a change here
  // belongs there too.
  return slot.size() == 2 && std::all_of(slot.begin(), slot.end(), [](const PlayerMove* move) {
           return move->evolved && !move->parts[0];
         });
}

bool knows(const Fusion* recipe) {
  // A pair without a recipe gives a null pointer, which counts as unknown.
  return recipe && contains(saved().fusions, recipe->id);
}

void celebrate(Run& run, const PlayerMove& fused) {
  // A fusion without a recipe has no colour of its own and is celebrated in pink.
  Colour colour = fused.fusion ? fused.fusion->colour : PINK;
  Vec2 at = run.player->body.at;
  play(Sfx::legend);
  play(Sfx::fusion);
  run.particles->ring(at, 8, 160, colour, 0.9f, 5);
  run.particles->ring(at, 8, 280, Colour(), 1.2f, 3);
  run.particles->burst(at - Vec2{0, 20}, colour, 60, 300);
  run.particles->burst(at - Vec2{0, 20}, Colour(), 24, 180);
  shake(run, 14);
  headline(run, {.title = t_each(fused.name),
                 .line = std::string(t("F U S I O N !")),
                 .colour = colour,
                 .seconds = 2.8f});
}

}  // namespace

bool can_bond(const Run& run) {
  const auto& slots = run.slots->all;
  return std::count_if(slots.begin(), slots.end(), is_loose) >= 2;
}

bool offer_bond(Run& run) {
  if (!can_bond(run)) return false;
  Offer offer{.headline = std::string(t("¡Vínculo!")),
              .title = std::string(t("Elige el primer movimiento que vas a unir"))};
  for (PlayerMove* move : loose_moves(run)) {
    Card card = bond_card(run, *move);
    // Taking this card changes no slot yet; it only leads to the second offer.
    card.take = [move](Run& r) { ask_for_second(r, *move); };
    offer.cards.push_back(std::move(card));
  }
  play(Sfx::levelup);
  ask(run, std::move(offer));
  return true;
}

bool fuse_bonded(Run& run) {
  if (!can_fuse(run)) return false;
  const auto& slots = run.slots->all;
  auto ready = std::find_if(slots.begin(), slots.end(), is_fusible);
  if (ready == slots.end()) return false;
  // Both moves are read before `fuse` changes their slot.
  const Fusion* recipe = find_fusion((*ready)[0]->id, (*ready)[1]->id);
  // Remembered from before the fusion: the message about a discovery appears only if the recipe
  // was unknown here and is known afterwards.
  bool known = knows(recipe);
  PlayerMove& fused = fuse(run, int(ready - slots.begin()));
  celebrate(run, fused);
  if (!known && knows(recipe)) say(run, fill(t("¡Receta descubierta: %s!"), t(recipe->name)), 3.5f);
  return true;
}
