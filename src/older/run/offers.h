#pragma once

// What the player can choose at a new level, and when an item was found.

#include "content/growth.h"
#include "older/run/cards.h"

struct PlayerMove;

namespace older {

struct Scene;

void offer_level(Scene& scene);  // for one of the levels that were gained
void offer_item(Scene& scene);   // one that was found, or to keep the held one
void take_card(Scene& scene, int card);
void draw_anew(Scene& scene);           // other cards in their place
void ban_card(Scene& scene, int card);  // its move never comes again

std::vector<Card> draw_offer(Scene& scene);

}  // namespace older
