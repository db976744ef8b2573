#pragma once

// An offer of cards, of which the player takes one; some offers can be rerolled or skipped. All
// texts are translated and filled in.

#include <optional>
#include <string>
#include <vector>

#include "content/boosts.h"
#include "content/held_items.h"
#include "content/move_id.h"
#include "engine/maths.h"
#include "engine/small_call.h"

struct Icon;
struct Run;

enum class CardKind : uint8_t {
  new_move,
  evolution,
  move_level,
  boost,
  healing,
  item,
  keep,
  bond,
  rest,
  pact
};
enum class CardPaper : uint8_t { plain, contract, gold };

struct Card {
  CardKind kind = {};
  std::string tag = {}, title = {}, text = {};
  const Icon* icon = nullptr;
  const Icon* replaced = nullptr;
  Colour colour = {};
  Colour light{0, 0, 0, 0};   // behind the picture; by default the card's colour
  SmallCall<Run&> take = {};  // its effect when taken
  float weight = 1;           // in the draw
  // What it gives or changes.
  MoveId move = {};
  std::optional<Boost> boost = {};
  HeldItem item = HeldItem::none;
  int level = 0, max_level = 0;  // reached so far, and the last one
  CardPaper paper = {};
};

inline Colour light_of(const Card& card) {
  return card.light.a > 0 ? card.light : card.colour;
}

// Other buttons of an offer: `change` rerolls the cards or bans the item, `skip` declines.
enum class OfferAction : uint8_t { change, skip };
struct OfferButton {
  OfferAction action;
  std::string text;
  SmallCall<Run&> press;
};

struct Offer {
  std::string headline = {}, title = {};
  std::vector<Card> cards = {};
  std::vector<OfferButton> buttons = {};
};
