#pragma once

// The card that the player has chosen shrinks to its picture, which flies to where it will be found
// from now on, with a swarm of seeds.

#include <vector>

#include "engine/canvas.h"

struct Card;
struct Icon;
struct Run;

struct CardFlight {
  const Icon* icon = nullptr;
  Colour colour;
  Rect card;  // units of the screen
  Vec2 to;
  float age = 0;  // seconds
};

CardFlight flight_of(const Run& run, const Card& card, const Rect& place);
void update_flights(std::vector<CardFlight>& flights, float dt);
void draw_flights(Canvas& canvas, const std::vector<CardFlight>& flights);
