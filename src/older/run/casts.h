#pragma once

// Automatic casting of the active move: each kind of move has its own attack.

struct PlayerMove;

namespace older {

struct Scene;

void update_casts(Scene& scene, float dt);

}  // namespace older
