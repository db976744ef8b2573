#pragma once

// Enemies that support others: healers, shielders and summoners.

struct Enemy;

namespace older {

struct Scene;

bool support(Scene& scene, Enemy& enemy);  // false if it isn't a healer or summoner
void shield_others(Scene& scene, Enemy& shielder);

}  // namespace older
