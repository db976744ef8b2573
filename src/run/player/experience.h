#pragma once

// Experience and levels. Every level gives the player a choice of cards.

struct Run;

void gain_xp(Run& run, double amount);
void gain_level(Run& run);              // keeps the experience towards the next one
void gain_levels(Run& run, int count);  // … resets it
