#pragma once

// What happens when the player comes to something on the way: chests open, springs heal, altars
// lend a power, traps go off.

namespace older {

struct Scene;

void update_finds(Scene& scene, float dt);
void update_blasts(Scene& scene, float dt);  // of bombs: also while the run is paused

}  // namespace older
