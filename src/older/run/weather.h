#pragma once

// Sun, rain, sand, snow or fog over the grass, and what of it drifts across the screen.

#include <vector>

#include "engine/canvas.h"
#include "engine/random.h"

namespace older {

struct Scene;

struct Flake {
  Vec2 at, velocity;
  float age = 0, life = 9;  // seconds
};

struct Sky {
  std::vector<Flake> flakes;
  Random chance;
};

void update_weather(Scene& scene, float dt);
void step_sky(Scene& scene, float dt);  // also while nothing plays
void draw_sky(Canvas& canvas, const Scene& scene);

}  // namespace older
