#pragma once

// All attacks in progress, of both sides: projectiles, fields, warnings and the like.

struct Run;

void sweep_attacks(Run& run);  // deletes finished ones at the end of each frame: see `Pool`
void end_attacks(Run& run);    // when the player changes place
