#pragma once

// Ranged attacks of enemies: telegraphed areas on the ground, and projectiles.

namespace older {

struct Scene;

void update_warnings(Scene& scene, float dt);
void update_enemy_shots(Scene& scene, float dt);

}  // namespace older
