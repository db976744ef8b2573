#pragma once

// Experience becomes levels, and every level owes the player a choice of cards.

struct Run;

void gain_xp(Run& run, double amount);
void gain_level(Run& run);              // what was gained towards the next one stays
void gain_levels(Run& run, int count);  // … and the next one begins anew
