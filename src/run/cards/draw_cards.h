#pragma once

// Draws the card selection: the world darkens and the cards fly in.

#include "engine/canvas.h"
#include "run/cards/layout.h"

struct Run;

void draw_cards(Canvas& canvas, const Run& run);

// The headline above the cards, animated letter by letter.
void draw_question(Canvas& canvas, const CardLayout& layout, const Offer& offer, float age);

struct CardState {
  float age = 0;        // seconds since it appeared
  float lit = -1;       // seconds since it can be taken; negative before that
  float letters = 1;    // opacity of its text
  int key = 0;          // digit that takes it; 0: none is shown
  bool chosen = false;  // highlighted
};
// Draws one card of the layout.
void draw_card(Canvas& canvas, const CardLayout& layout, const Card& card, int number,
               const Rect& r, const CardState& state);
// The illustration below the strip, behind the icon.
void draw_card_picture(Canvas& canvas, const Card& card, const Rect& r, float age);
void draw_rays(Canvas& canvas, const Rect& r, Colour colour, float age);  // behind rare cards
// The rectangle of the framed icon on a card.
Rect emblem_of(const CardLayout& layout, const Rect& card);
void draw_emblem(Canvas& canvas, const Card& card, const Rect& r);
