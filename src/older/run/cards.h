#pragma once

// The cards from which the player chooses, over a run that waits.

#include <string>
#include <vector>

#include "content/boosts.h"
#include "content/held_items.h"
#include "content/move_id.h"
#include "engine/canvas.h"
#include "engine/event.h"
#include "older/revision.h"

struct Icon;
struct PlayerMove;

namespace older {

struct Scene;

enum class CardKind : uint8_t { new_move, evolution, move_level, boost, take_item, keep_item };

struct Card {
  CardKind kind = CardKind::boost;
  MoveId id = {};              // a new move
  PlayerMove* move = nullptr;  // one that grows
  Boost boost = Boost::hp;
  HeldItem item = HeldItem::none;
  float weight = 1;  // how often it is drawn in relation to the others
  std::string title, description, tag;
  const Icon* icon = nullptr;
  Colour colour = {};
};

struct Cards {
  std::vector<Card> all;
  std::string title, headline;
  int chosen = 0;
  bool open = false;
  float age = 0;         // seconds since they came
  bool of_level = true;  // others may be drawn in their place, and moves banned
  bool bans = false;     // the move that is pressed next
  bool stick_rests = true;
  int rerolls = 0, bans_left = 0;
};

void show_cards(Scene& scene, std::vector<Card> cards, std::string_view title,
                std::string_view headline, bool of_level);
bool take_cards(Scene& scene, const Event& event);  // true: it was for them
// A title or a description as its revision shows it: the first one says them in Spanish.
std::string_view on_card(const Revision& revision, std::string_view text);
void draw_cards(Canvas& canvas, const Scene& scene);

}  // namespace older
