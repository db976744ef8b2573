#pragma once

// The player's creature: movement, aiming, regeneration and damage.

#include "run/player/damage.h"

namespace older {

struct Scene;

void begin_player(Scene& scene);
void update_player(Scene& scene, float dt);
void hurt_player(Scene& scene, const Harm& harm);

}  // namespace older
