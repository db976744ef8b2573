#pragma once

// Enemy AI.

struct Enemy;

namespace older {

struct Scene;

void update_enemies(Scene& scene, float dt);

}  // namespace older
