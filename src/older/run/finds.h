#pragma once

// Things to find in the world: chests open, springs heal, altars give a temporary power, traps go
// off.

namespace older {

struct Scene;

void update_finds(Scene& scene, float dt);
void update_blasts(Scene& scene, float dt);  // of bomb traps, also during a pause

}  // namespace older
