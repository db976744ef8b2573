#pragma once

// What happens now and then: hordes of a single type, golden hours in which everything is worth
// twice the experience, and thieves that flee with their loot.

namespace older {

struct Scene;

void begin_encounters(Scene& scene);
void update_encounters(Scene& scene, bool boss, float dt);  // while a boss is there, nothing begins

}  // namespace older
