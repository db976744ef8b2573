#pragma once

// Now and then one type alone comes for half a minute, or everything is worth more. And twice in a
// run a thief crosses the way with its loot.

namespace older {

struct Scene;

void begin_encounters(Scene& scene);
void update_encounters(Scene& scene, bool boss, float dt);  // while a boss is there, nothing begins

}  // namespace older
