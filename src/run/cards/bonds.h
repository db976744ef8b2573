#pragma once

// Two moves become a pair that strikes together, and a pair of evolved ones becomes a single move.

struct Run;

bool offer_bond(Run& run);   // false when none waits, or when there is nothing to bond
bool fuse_bonded(Run& run);  // once in a run, as soon as a pair is ready; false: not now
