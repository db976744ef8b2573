#pragma once

// Card selections after a new level and for found items.

#include "content/growth.h"
#include "older/run/cards.h"

struct PlayerMove;

namespace older {

struct Scene;

void offer_level(Scene& scene);  // opens the cards of one gained level
void offer_item(Scene& scene);   // a found item, or keeping the held one
void take_card(Scene& scene, int card);
void draw_anew(Scene& scene);           // replaces them with other cards
void ban_card(Scene& scene, int card);  // its move is never offered again

std::vector<Card> draw_offer(Scene& scene);
// All moves that the player can learn: normal ones, and those of its types.
std::vector<const Move*> suitable_moves(const Scene& scene);

}  // namespace older
