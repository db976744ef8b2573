#pragma once

// Weather particles on the screen: drops, flakes and grains. Only a visual effect.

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

void step_sky(Scene& scene, float dt);  // also while the run is paused

}  // namespace older
