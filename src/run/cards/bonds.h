#pragma once

// Two moves become a pair that strikes together, and a pair of evolved ones becomes a single move.

struct Run;

bool can_bond(const Run& run);  // there are two that aren't a pair yet
bool offer_bond(Run& run);      // false while there is nothing to bond
bool fuse_bonded(Run& run);     // false until a pair is ready
