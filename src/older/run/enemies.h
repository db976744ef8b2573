#pragma once

// What wild creatures do in each frame.

#include "engine/canvas.h"

struct Enemy;

namespace older {

struct Scene;

void update_enemies(Scene& scene, float dt);
void draw_enemies(Canvas& canvas, const Scene& scene);

}  // namespace older
