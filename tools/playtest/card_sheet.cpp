/*
 * Collects sample cards by making a real run produce offers, then draws them in a grid. The
 * constructor brings the run into one situation after another and calls `keep_new` after each,
 * which keeps a card only if its kind isn't there yet. The run is dropped at the end of the
 * constructor; only the cards stay. Drawing and height both rest on `cell`, so they agree on the
 * layout.
 */
#include <algorithm>

#include "engine/window.h"
#include "playtest/sheets.h"
#include "run/cards/cards.h"
#include "run/cards/draw_cards.h"
#include "run/owed.h"
#include "run/player/moves.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/start.h"

namespace {

// One card of each kind, taken from real offers of a run.
class CardSheet : public SheetScreen {
 public:
  CardSheet() {
    std::unique_ptr<Run> run = start_run({.mode = Mode::party}, 1);  // leaves no traces
    PlayerMove& first = *active_group(*run).front();
    keep_new(*run, Choice::level);
    while (first.level < TOP_LEVEL) level_up_move(first);
    keep_new(*run, Choice::level);
    take_item(*run, HeldItem::bigorb);
    keep_new(*run, Choice::item);
    learn(*run, new_move(*run, find_move("fire-bolt")));
    keep_new(*run, Choice::bond);
    // These differ from the first card only in their paper. They are added directly, since
    // `keep_new` would refuse a kind that is already there.
    for (CardPaper paper : {CardPaper::contract, CardPaper::gold}) {
      // A copy, because `push_back` may move the cards in memory.
      Card card = cards_.front();
      card.paper = paper;
      cards_.push_back(card);
    }
  }

  void step(float dt) override { age_ += dt; }
  float height() const override {
    // A row that is only partly filled counts in full: 9 cards in 4 columns need 3 rows.
    return std::ceil(float(cards_.size()) / float(columns())) * cell().y;
  }

  void draw(Canvas& canvas) const override {
    for (size_t i = 0; i < cards_.size(); ++i) {
      const CardLayout layout = card_layout({.cards = {cards_[i]}});
      const size_t count = size_t(columns());
      canvas.push();
      // With 4 columns, card 5 goes to column 1 of row 1, both counted from 0.
      canvas.move({cell().x * float(i % count), cell().y * float(i / count)});
      canvas.scale(layout.scale);
      draw_card(canvas, layout, cards_[i], 0, {GAP, GAP, layout.first.w, layout.first.h},
                {.age = age_, .lit = age_, .key = int(i) + 1, .chosen = i == 0});
      canvas.pop();
    }
  }

 private:
  static constexpr float GAP = 24;

  // As large as the largest one, in units of the screen.
  Vec2 cell() const {
    Vec2 cell;
    for (const Card& card : cards_) {
      const CardLayout layout = card_layout({.cards = {card}});
      // The gap is inside the scale, as in `draw`, where the card starts at GAP from the corner.
      cell = {std::max(cell.x, (layout.first.w + GAP) * layout.scale),
              std::max(cell.y, (layout.first.h + 2 * GAP) * layout.scale)};
    }
    return cell;
  }
  int columns() const { return int(view().size().x / cell().x); }

  // Adds the kinds of cards that are new. Offers are random, so it takes many.
  void keep_new(Run& run, Choice choice) {
    for (int tries = 0; tries < 40; ++tries) {
      owe(run, choice);
      open_offer(run);
      for (Card& card : run.cards->offer.cards)
        if (std::none_of(cards_.begin(), cards_.end(),
                         [&](const Card& other) { return other.kind == card.kind; }))
          cards_.push_back(std::move(card));
      // Its cards may have been moved from, so the offer is emptied before the next try.
      run.cards->offer = {};
    }
  }

  std::vector<Card> cards_;
  float age_ = 0;
};

}  // namespace

std::unique_ptr<Screen> card_sheet() {
  return std::make_unique<CardSheet>();
}
