#pragma once

// The exit animation of cards while the run goes on: the chosen one shrinks to its icon and flies
// to its place in the HUD, followed by seeds; the others drop away.

#include <vector>

#include "engine/canvas.h"
#include "run/cards/layout.h"

struct Run;

struct LeavingCards {
  Offer offer;
  CardLayout layout;
  int chosen = -1;  // -1: none was taken
  Rect home = {};   // units of the screen
  float age = 0;    // seconds
};

Rect home_of(const Run& run, const Card& card);  // its place in the HUD
// Whether the card with this icon is still flying: until it arrives, the HUD leaves its place
// empty.
bool is_on_its_way(const Run& run, const Icon& icon);
void update_leaving(std::vector<LeavingCards>& all, float dt);
// The headline fades out with them unless another one follows.
void draw_leaving(Canvas& canvas, const LeavingCards& leaving, bool with_headline);
