#pragma once

// All that strikes by itself once it has begun, on both sides: shots, fields, warnings and the
// like.

struct Run;

void sweep_attacks(Run& run);  // at the end of each frame: see `Pool`
void end_attacks(Run& run);    // they belong to the place where they began
