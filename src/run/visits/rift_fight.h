#pragma once

// The arena behind a portal: its boss, and what is won there.

#include "content/enemies.h"
#include "engine/maths.h"

struct Run;

constexpr Vec2 RIFT_ENTRANCE{0, 144};  // from the middle of the arena

void enter_rift(Run& run);  // by the portal that is open

// As strong as they are at this second of a run.
EnemyDef rift_legend(const Species& species, double seconds);
EnemyDef den_giant(const Species& species, double seconds);
