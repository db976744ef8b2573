#pragma once

// Where cards and their buttons lie: in the middle of what a phone's notch and corners leave free.
// Cards grow wider and higher with what is written on them, and only then letters get smaller, so
// that nobody chooses one without having read its catch.

#include <array>

#include "engine/text.h"
#include "run/cards/card.h"

// Letters on a card, before the player's wish.
constexpr float TAG_LETTERS = 22, NAME_LETTERS = 28, CARD_LETTERS = 22;

// Inside a card.
constexpr float CARD_BORDER = 4, CARD_PADDING = 14;
constexpr float CARD_NUMBER = 30;  // width of the key in the strip
constexpr int MOST_MARKS = 12;     // higher levels are written as a number
float foot_of(const Card& card);   // height of what lies below its text: the level, or a seal

// Broken into its lines.
struct CardText {
  std::string text;
  float size = 0;    // of its letters
  float height = 0;  // of all its lines
};
struct CardWords {
  CardText tag, title, text;
};

struct CardLayout {
  float scale = 1;  // the interface's units in one of those that follow
  Rect free;        // on the screen
  Vec2 size;        // of that
  Rect first;       // of the cards
  float next = 0;   // from one to the next
  int count = 0;
  float strip = 0;    // height of the coloured strip that a card begins with
  float picture = 0;  // height of what lies below it
  float letters = 1;
  std::vector<CardWords> words;  // of each card
  std::array<Rect, 2> buttons;
  int button_count = 0;
  // For which it was made: how large the screen is shown, and the player's letters.
  float unit = 0;
  int edition = 0;

  Rect card(int i) const { return first.moved({next * float(i), 0}); }
  Rect picture_on(const Rect& card) const {
    return {card.x + CARD_BORDER, card.y + CARD_BORDER + strip, card.w - 2 * CARD_BORDER, picture};
  }
  Rect on_screen(const Rect& r) const {
    return {free.x + r.x * scale, free.y + r.y * scale, r.w * scale, r.h * scale};
  }
  int card_at(Vec2 screen) const;  // -1 beside them
  int button_at(Vec2 screen) const;

  // Texts as they stand on the canvas once it is scaled.
  TextStyle style(float usual, Colour colour = {}) const;
  std::vector<std::string_view> lines(const TextStyle& style, std::string_view text,
                                      float width) const;
  float line(const TextStyle& style) const;  // its height
};

CardLayout card_layout(const Offer& offer);
bool is_stale(const CardLayout& layout);  // the window or the letters have changed since
