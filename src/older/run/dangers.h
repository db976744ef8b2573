#pragma once

// What is about to hurt the player: places on the ground that will burst, and what wild creatures
// shoot.

#include "engine/canvas.h"

namespace older {

struct Scene;

void update_warnings(Scene& scene, float dt);
void update_enemy_shots(Scene& scene, float dt);
void draw_warnings(Canvas& canvas, const Scene& scene);
void draw_enemy_shots(Canvas& canvas, const Scene& scene);

}  // namespace older
