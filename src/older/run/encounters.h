#pragma once

// Random encounters: hordes of a single type, golden hours with double experience, and thieves that
// flee with their loot.

namespace older {

struct Scene;

void begin_encounters(Scene& scene);
void update_encounters(Scene& scene, bool boss, float dt);  // none starts while a boss is alive

}  // namespace older
