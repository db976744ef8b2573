#pragma once

// Layout of the cards and their buttons, centred in the safe area. Cards grow with their text, and
// text shrinks only when there is no room left, so that players can always read a card's drawback.

#include <array>

#include "engine/text.h"
#include "run/cards/card.h"

// Text sizes on a card, before the player's text size.
constexpr float TAG_LETTERS = 22, NAME_LETTERS = 28, CARD_LETTERS = 22;

// Inside a card.
constexpr float CARD_BORDER = 4, CARD_PADDING = 14;
constexpr float CARD_KEY_WIDTH = 30;  // in the strip
constexpr int MAX_MARKS = 12;         // higher levels are written as a number
float foot_of(const Card& card);  // height of the part below its text: the level marks, or a seal

// Wrapped text.
struct CardText {
  std::string text;
  float size = 0;    // of its letters
  float height = 0;  // of all its lines
};
struct CardWords {
  CardText tag, title, text;
};

struct CardLayout {
  float scale = 1;  // size of one layout unit in interface units
  Rect free;        // on the screen
  Vec2 size;        // of that
  Rect first;       // of the cards
  float next = 0;   // from one to the next
  int count = 0;
  float strip = 0;    // height of the coloured strip that a card begins with
  float picture = 0;  // height of the illustration below it
  float letters = 1;
  std::vector<CardWords> words;  // of each card
  std::array<Rect, 2> buttons;
  int button_count = 0;
  // The display scale and text size that it was made for.
  float unit = 0;
  int edition = 0;

  Rect card(int i) const { return first.moved({next * float(i), 0}); }
  Rect picture_on(const Rect& card) const {
    return {card.x + CARD_BORDER, card.y + CARD_BORDER + strip, card.w - 2 * CARD_BORDER, picture};
  }
  Rect on_screen(const Rect& r) const {
    return {free.x + r.x * scale, free.y + r.y * scale, r.w * scale, r.h * scale};
  }
  int card_at(Vec2 screen) const;  // -1 if there is none
  int button_at(Vec2 screen) const;

  // Text styles for drawing under the layout's scale.
  TextStyle style(float usual, Colour colour = {}) const;
  std::vector<std::string_view> lines(const TextStyle& style, std::string_view text,
                                      float width) const;
  float line(const TextStyle& style) const;  // its height
};

CardLayout card_layout(const Offer& offer);
bool is_stale(const CardLayout& layout);  // the window or the text size has changed since
