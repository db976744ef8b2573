#pragma once

// Wild creatures that help the others: they heal them, shield them, or call more.

struct Enemy;

namespace older {

struct Scene;

bool support(Scene& scene, Enemy& enemy);  // false when that isn't what it does
void shield_others(Scene& scene, Enemy& shielder);

}  // namespace older
