#pragma once

// When a wild creature runs into the player: what it does, and what the player answers with.

#include "engine/maths.h"

struct Enemy;
struct Run;

void touch_player(Run& run, Enemy& enemy, Vec2 way);
