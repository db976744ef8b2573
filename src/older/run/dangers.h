#pragma once

// What strikes the player from afar: marked places on the ground, and the shots of wild creatures.

namespace older {

struct Scene;

void update_warnings(Scene& scene, float dt);
void update_enemy_shots(Scene& scene, float dt);

}  // namespace older
