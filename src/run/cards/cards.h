#pragma once

// The card selection: the run pauses until the player takes one of the offered cards, by touch,
// mouse, keys or gamepad. The caller of `ask` supplies what each card does.

#include "engine/event.h"
#include "run/cards/card.h"
#include "run/cards/leaving.h"

enum class Action : uint8_t;
struct Run;

constexpr float CARD_INPUT_DELAY = 0.7f;  // seconds, against accidental presses

struct Cards {
  Offer offer;             // empty while nothing is asked
  CardLayout layout;       // of those that were dealt last
  int selected = 0;        // the highlighted one
  float age = 0;           // seconds since they were dealt
  float headline_age = 0;  // the headline can stay over several offers
  float wait = 0;          // seconds until a press counts; negative afterwards
  float darkness = 0;      // of the world behind them: 0 to 1
  float slow_t = 0;        // seconds until the fight is back at full speed
  int rerolls = 0;         // in this run
  // Of each gamepad, since it moved the highlight.
  std::array<bool, 8> stick_released{};
  std::vector<LeavingCards> leaving;
};

bool is_choosing(const Run& run);
void ask(Run& run, Offer offer, float wait = CARD_INPUT_DELAY);
void take_back_cards(Run& run);  // withdraws the offer

bool take_cards(Run& run, const Event& event);  // true if it was handled
void update_cards(Run& run, float dt);          // also while the run is paused
// Speed factor: the fight resumes in slow motion, because the thumb is still on the card.
float pace_after_cards(const Run& run);
Action key_of(OfferAction action);
