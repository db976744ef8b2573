#pragma once

// The drops, flakes and grains that drift across the screen with the weather. They only show it.

#include <vector>

#include "engine/maths.h"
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

void step_sky(Scene& scene, float dt);  // also while nothing plays

}  // namespace older
