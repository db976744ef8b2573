#pragma once

// The active move fires by itself, each kind in its own way.

struct PlayerMove;

namespace older {

struct Scene;

void update_casts(Scene& scene, float dt);

}  // namespace older
