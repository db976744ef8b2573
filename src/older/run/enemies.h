#pragma once

// What wild creatures do in each frame.

struct Enemy;

namespace older {

struct Scene;

void update_enemies(Scene& scene, float dt);

}  // namespace older
