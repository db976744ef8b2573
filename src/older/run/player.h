#pragma once

// The creature that the player steers: how it walks, aims and recovers, and how it is hurt.

#include "run/player/damage.h"

namespace older {

struct Scene;

void begin_player(Scene& scene);
void update_player(Scene& scene, float dt);
void hurt_player(Scene& scene, const Harm& harm);

}  // namespace older
