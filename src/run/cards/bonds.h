#pragma once

// Bonds and fusions: two moves are bonded to fire together, and a bonded pair of evolved moves
// fuses into one.

struct Run;

bool can_bond(const Run& run);  // two moves that aren't bonded yet
bool offer_bond(Run& run);      // false if there is nothing to bond
bool fuse_bonded(Run& run);     // false if no pair is ready
