#pragma once

// The bot's choice of cards.

struct Offer;
struct Run;

constexpr int NO_CARD = -1;  // none of them is good
int best_card(const Run& run, const Offer& offer);
