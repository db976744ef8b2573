#pragma once

// The move in use fires by itself, each kind in its one way.

struct PlayerMove;

namespace older {

struct Scene;

void update_casts(Scene& scene, float dt);
void use_slot(Scene& scene, int slot);  // instead of the one before

}  // namespace older
