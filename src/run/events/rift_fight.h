#pragma once

// The boss fight in a rift's arena, and its reward.

#include "content/enemies.h"
#include "engine/maths.h"

struct Run;

constexpr Vec2 RIFT_ENTRANCE{0, 144};  // from the centre of the arena

void enter_rift(Run& run);  // through the open portal

// With the strength of this second of a run.
double rift_legend_health(double seconds);
EnemyDef rift_legend(const Species& species, double seconds);
EnemyDef den_giant(const Species& species, double seconds);
