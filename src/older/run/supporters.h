#pragma once

// Wild creatures that help the others: they heal them, shield them, or call more.

struct Enemy;

namespace older {

struct Scene;

bool support(Scene& scene, Enemy& enemy);  // false: it is no healer or summoner
void shield_others(Scene& scene, Enemy& shielder);

}  // namespace older
