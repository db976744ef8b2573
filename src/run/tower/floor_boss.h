#pragma once

// Who waits on a floor of the tower: always the same, so that players can tell one another.

#include "content/enemies.h"

const Species& floor_boss(int floor);
// For a player who needs so much experience for the next level.
EnemyDef floor_boss_def(const Species& species, int floor, float level_experience);
