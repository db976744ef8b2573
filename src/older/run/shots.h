#pragma once

// The player's projectiles, and the orbs that circle around it.

#include "run/combat/shots.h"

namespace older {

struct Scene;

Shot& launch(Scene& scene, PlayerMove& move, Vec2 from, Vec2 velocity, float life, int pierce);
void update_shots(Scene& scene, float dt);
void update_orbit(Scene& scene, PlayerMove& move, float dt);  // as long as it is in use

}  // namespace older
