#pragma once

// Moves everything in a run on by one picture. Nothing in it has a clock of its own.

struct Run;

void step_run(Run& run, float dt);
