#pragma once

// How the run asks: the land goes dark, and cards fly in that tell what they bring.

#include "engine/canvas.h"
#include "run/cards/layout.h"

struct Run;

void draw_cards(Canvas& canvas, const Run& run);

// What is written above the cards; its letters land one after another.
void draw_question(Canvas& canvas, const CardLayout& layout, const Offer& offer, float age);

struct CardState {
  float age = 0;        // seconds since it came
  float lit = -1;       // seconds since it can be taken; below 0: not yet
  float letters = 1;    // how well they are seen
  int key = 0;          // digit that takes it; 0: none is shown
  bool chosen = false;  // highlighted
};
// One of those that the layout was made for.
void draw_card(Canvas& canvas, const CardLayout& layout, const Card& card, int number,
               const Rect& r, const CardState& state);
// The field below the strip, behind the icon: something of what the card brings.
void draw_card_picture(Canvas& canvas, const Card& card, const Rect& r, float age);
void draw_rays(Canvas& canvas, const Rect& r, Colour colour, float age);  // behind what is rare
// The icon in its frame, as it lies on a card.
Rect emblem_of(const CardLayout& layout, const Rect& card);
void draw_emblem(Canvas& canvas, const Card& card, const Rect& r);
