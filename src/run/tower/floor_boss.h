#pragma once

// The boss of each floor of the tower: always the same one, so that players can share tips.

#include "content/enemies.h"

const Species& floor_boss(int floor);
// Its reward scales with the experience needed for the next level.
EnemyDef floor_boss_def(const Species& species, int floor, float level_experience);
