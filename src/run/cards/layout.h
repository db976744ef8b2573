#pragma once

// Where cards and their buttons lie: in the middle of what a phone's notch and corners leave free.
// Cards grow wider and higher with what is written on them, and only then letters get smaller, so
// that nobody chooses one without having read its catch.

#include <array>

#include "engine/text.h"
#include "run/cards/card.h"

// Letters on a card, before the player's wish.
constexpr float TAG_LETTERS = 22, NAME_LETTERS = 28, CARD_LETTERS = 22;

struct CardLayout {
  float scale = 1;    // the interface's units in one of those that follow
  Vec2 corner, size;  // of the free area; the corner lies on the screen
  Rect first;         // of the cards
  float next = 0;     // from one to the next
  int count = 0;
  float strip = 0;  // height of the coloured strip that a card begins with
  float letters = 1;
  std::array<Rect, 2> buttons;
  int button_count = 0;

  Rect card(int i) const { return first.moved({next * float(i), 0}); }
  Rect on_screen(const Rect& r) const {
    return {corner.x + r.x * scale, corner.y + r.y * scale, r.w * scale, r.h * scale};
  }
  int card_at(Vec2 screen) const;  // -1 beside them
  int button_at(Vec2 screen) const;

  // Texts as they stand on the canvas once it is scaled.
  TextStyle style(float usual, Colour colour = {}) const;
  std::vector<std::string_view> lines(const TextStyle& style, std::string_view text,
                                      float width) const;
  float line(const TextStyle& style) const;  // its height
};

// Inside a card.
constexpr float CARD_PADDING = 14;
constexpr float CARD_PICTURE = 104;  // height
float foot_of(const Card& card);     // height of what lies below its text: the level, or a seal
constexpr float CARD_NUMBER = 30;    // width of the key in the strip

CardLayout card_layout(const Offer& offer);
