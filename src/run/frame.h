#pragma once

// Updates the whole run by one frame. Nothing in it has a clock of its own.

struct Run;

void step_run(Run& run, float dt);
