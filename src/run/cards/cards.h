#pragma once

// The run stands still and asks: one of some cards is to be chosen, by a finger, the mouse, keys or
// a gamepad. Whoever asks has written on each card what it does.

#include "engine/event.h"
#include "run/cards/card.h"
#include "run/cards/leaving.h"

enum class Action : uint8_t;
struct Run;

// Nobody presses by mistake what has only just appeared.
constexpr float CARDS_WAIT = 0.7f;  // seconds

struct Cards {
  Offer offer;               // nothing is asked while it has no cards
  CardLayout layout;         // of those that were dealt last
  int sel = 0;               // the highlighted one
  float age = 0;             // seconds since they were dealt
  float headline_age = 0;    // it may stay over several offers
  float wait = 0;            // seconds until a press counts; below 0 since then
  bool stick_rests = false;  // it was let go since it moved the highlight
  float night = 0;           // how dark the land behind them is: 0 to 1
  float calm = 0;            // seconds until the fight has its full pace again
  int exchanged = 0;         // offers in this run
  std::vector<LeavingCards> leaving;
};

bool is_choosing(const Run& run);
void ask(Run& run, Offer offer, float wait = CARDS_WAIT);
void take_back_cards(Run& run);  // nothing is chosen any more

bool take_cards(Run& run, const Event& event);  // true: nobody else sees it
void update_cards(Run& run, float dt);          // also while the run is paused
// The fight goes on slowly at first: the thumb still lies on the card.
float pace_after_cards(const Run& run);
Action key_of(OfferAction action);
