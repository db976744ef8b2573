#pragma once

// Cards that leave the table. The chosen one lights up, closes around its picture and flies to
// where it will be found from now on, with a swarm of seeds behind it; the others drop away. The
// run goes on meanwhile.

#include <vector>

#include "engine/canvas.h"
#include "run/cards/layout.h"

struct Run;

struct LeavingCards {
  Offer offer;
  CardLayout layout;
  int chosen = -1;  // -1: none was wanted
  Rect home = {};   // units of the screen
  float age = 0;    // seconds
};

Rect home_of(const Run& run, const Card& card);  // where the HUD shows it from now on
// Something new of which the HUD shows only the empty place until its card has come there.
bool is_on_its_way(const Run& run, const Icon& icon);
void update_leaving(std::vector<LeavingCards>& all, float dt);
// The headline goes with them unless another takes its place.
void draw_leaving(Canvas& canvas, const LeavingCards& leaving, bool with_headline);
