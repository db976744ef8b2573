#include "playtest/card_choice.h"

#include <algorithm>

#include "content/boosts.h"
#include "content/fusions.h"
#include "content/held_items.h"
#include "run/cards/card.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/run.h"

namespace {

// A level of the best move is worth one point.
constexpr float HEALING_THRESHOLD = 0.5f;  // share of health
constexpr float REPEAT_PENALTY = 1.5f;     // points for each level that a boost already has

float worth(Boost boost) {
  using enum Boost;
  constexpr struct {
    Boost boost;
    float worth;
  } ROWS[] = {{hp, 11},  {def, 9.5f},        {atk, 7.5f},   {cd, 7.3f},
              {spd, 7},  {size, 6.5f},       {regen, 6.5f}, {fang, 10},
              {xp, 6},   {double_strike, 6}, {mult, 4.5f},  {lens, 4.5f},
              {edge, 4}, {magnet, 3.5f},     {pierce, 3},   {amp, 3}};
  for (auto [one, points] : ROWS)
    if (one == boost) return points;
  return 0;
}

float worth(const ItemEffects& fx, bool has_several_moves) {
  if (fx.cast_cost > 0) return -1;  // it costs health for each cast, which hurts fast attackers
  return 12 * (fx.dmg - 1) + 12 * (1 - fx.cd) + 12 * fx.taken + 5 * (fx.spd - 1) +
         250 * fx.regen_share + 60 * fx.drain + 6 * (fx.xp - 1) + 10 * fx.crit + 8 * fx.heal +
         6 * (fx.size - 1) + 6 * (fx.radius - 1) + 5 * (fx.type_dmg - 1) + 8 * (fx.own_type - 1) +
         (fx.laststand > 0 ? 3.f : 0) + (fx.levels > 0 ? 5.f : 0) -
         (fx.locks_slot && has_several_moves ? 6.f : 0);
}

float worth_of_boost(const Run& run, const Card& card) {
  if (card.boost != Boost::heal) return worth(*card.boost) - REPEAT_PENALTY * float(card.level);
  return run.player->health.share() < HEALING_THRESHOLD ? 12 : 0;
}

float worth_of_item(const Run& run, const Card& card) {
  if (card.item == HeldItem::none) return 0;
  return worth(row_of(card.item).fx, run.slots->all.size() > 1);
}

// A recipe with another of its moves makes a move worth more: both can fuse later.
float worth_of_recipe(const Run& run, MoveId move) {
  constexpr float RECIPE_POINTS = 2;
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* other : slot)
      if (find_fusion(move, other->id)) return RECIPE_POINTS;
  return 0;
}

// First one strong move, then others: while a slot is free, new moves are preferred to better
// cards.
float worth_of_new_move(const Run& run, const Card& card) {
  MoveKind kind = row_of(card.move).kind;
  const auto& slots = run.slots->all;
  bool ready = std::any_of(slots.begin(), slots.end(),
                           [](const auto& slot) { return slot.front()->evolved; });
  float points = kind == MoveKind::buff ? 6 : kind == MoveKind::dash ? 6.5f : 8.5f;
  return ready ? points : points - 3;
}

float worth(const Run& run, const Card& card) {
  using enum CardKind;
  switch (card.kind) {
    case evolution:
      return 20;
    case new_move:
      return worth_of_new_move(run, card) + worth_of_recipe(run, card.move);
    case move_level:
      return 6.5f + 0.6f * float(card.level);
    case bond:
      return 6.5f + 0.6f * float(card.level) + worth_of_recipe(run, card.move);
    case boost:
    case healing:
      return worth_of_boost(run, card);
    case item:
    case keep:
      return worth_of_item(run, card);
    default:
      return 5;
  }
}

}  // namespace

int best_card(const Run& run, const Offer& offer) {
  int best = NO_CARD;
  float most = 0;
  for (size_t i = 0; i < offer.cards.size(); ++i)
    if (float value = worth(run, offer.cards[i]); value >= most) best = int(i), most = value;
  return best;
}
