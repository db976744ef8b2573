#pragma once

// The card selection, during which the run is paused.

#include <string>
#include <vector>

#include "content/boosts.h"
#include "content/held_items.h"
#include "content/move_id.h"
#include "engine/event.h"
#include "engine/maths.h"
#include "older/revision.h"

struct Icon;
struct PlayerMove;

namespace older {

struct Scene;

enum class CardKind : uint8_t { new_move, evolution, move_level, boost, take_item, keep_item };

struct Card {
  CardKind kind = CardKind::boost;
  MoveId id = {};              // of a new move
  PlayerMove* move = nullptr;  // that levels up or evolves
  Boost boost = Boost::hp;
  HeldItem item = HeldItem::none;
  float weight = 1;  // how often it is drawn in relation to the others
  std::string title = {}, description = {}, tag = {};
  const Icon* icon = nullptr;
  Colour colour = {};
};

struct Cards {
  std::vector<Card> all;
  std::string title, headline;
  int chosen = 0;
  bool open = false;
  float age = 0;         // seconds since they came
  bool of_level = true;  // allows rerolls and banning moves
  bool banning = false;  // the next move that is chosen never comes again
  int rerolls = 0, bans_left = 0;
  std::array<bool, 8> stick_is_centred{};  // of each gamepad, since it moved the choice
};

// Where they lie on the screen, and the buttons below them.
Rect card_place(int card, int count, Vec2 screen);
Rect reroll_button(Vec2 screen);
Rect ban_button(Vec2 screen);

void show_cards(Cards& cards, std::vector<Card> all, std::string_view title,
                std::string_view headline, bool of_level);
void deal(Cards& cards, std::vector<Card> all);     // rerolls them, with the same titles
bool take_cards(Scene& scene, const Event& event);  // true if it was handled
// A title or description as the revision shows it: e14 never translates them.
std::string_view on_card(const Revision& revision, std::string_view text);

}  // namespace older
