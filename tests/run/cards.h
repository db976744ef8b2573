/*
 * Tests about cards share this base: ask_for owes a choice, opens it and waits out the input
 * delay, after which a test reads the offer or sends keys.
 */
#pragma once

// A run that asks its player something.

#include "run/cards/cards.h"
#include "run/owed.h"
#include "run/trial.h"

class CardsTest : public RunTest {
 protected:
  void SetUp() override { begin(); }

  // Waits until presses count.
  void ask_for(Choice choice) {
    owe(*run, choice);
    open_offer(*run);
    play(CARD_INPUT_DELAY + 0.1f);
  }
  void pick(CardKind kind) {
    // Keys count from one, so the card at index 2 is taken with key 3. The search stops at the
    // first card of the kind, before the press can change the list.
    const std::vector<Card>& all = cards();
    for (size_t i = 0; i < all.size(); ++i)
      if (all[i].kind == kind) return send("key_down " + std::to_string(i + 1));
    FAIL() << "no such card";
  }
  const std::vector<Card>& cards() { return run->cards->offer.cards; }
  int count(CardKind kind) {
    return int(std::count_if(cards().begin(), cards().end(),
                             [kind](const Card& card) { return card.kind == kind; }));
  }
  std::string buttons() {
    std::string all;
    for (const OfferButton& button : run->cards->offer.buttons) all += button.text + ";";
    return all;
  }
  bool asks() { return phase(*run) == Phase::choosing; }
  int waiting(Choice choice) { return (*run->owed)[choice]; }

  PlayerMove& add(MoveId id, int level = 1) {
    PlayerMove& move = new_move(*run, id, level);
    EXPECT_TRUE(learn(*run, move));
    return move;
  }
};
