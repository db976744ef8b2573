#pragma once

// Contact damage: what happens when an enemy touches the player, and the player's thorns and other
// reactions.

#include "engine/maths.h"

struct Enemy;
struct Run;

constexpr float TOUCH_INTERVAL = 0.55f;  // seconds until the same enemy can hurt again

void touch_player(Run& run, Enemy& enemy, Vec2 way);
