#pragma once

#include <memory>

#include "content/move_id.h"
#include "engine/screen.h"

// One move against a crowd, three times side by side: at level 1, at the top level, and evolved.
// With `stress` only evolved, with the maximum number of enemies, projectiles and particles.
std::unique_ptr<Screen> move_trial(MoveId move, bool stress);
// The attack of a fusion against the same crowd, repeatedly; with `stress` every second. Null if
// there is no such fusion.
std::unique_ptr<Screen> fusion_trial(std::string_view id, bool stress);

// Spawns this many enemies around the player, up to this far away. They are slow and weak, so that
// the attacks are easy to watch.
struct Run;
void keep_crowd(Run& run, int count, float far, bool asleep = false);
