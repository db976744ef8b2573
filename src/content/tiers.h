#pragma once

// Difficulty tiers of wild enemies by run time, and the bosses that come by the clock.

#include <array>

struct Tier {
  int from;                // seconds of run time
  int weakest, strongest;  // of the species' strength, both included
  float health, speed, damage, experience;
};
constexpr int TIER_COUNT = 6;
inline constexpr std::array<Tier, TIER_COUNT> TIERS = {{
    {0, 180, 330, 17, 56, 6, 3.5f},
    {70, 300, 405, 32, 62, 8.5f, 5},
    {160, 385, 465, 52, 60, 11, 8},
    {260, 445, 515, 88, 70, 14, 13},
    {380, 495, 560, 150, 66, 22, 24},
    {500, 530, 620, 250, 72, 28, 38},
}};
constexpr int SPECIES_PER_TIER = 7;  // in one run

constexpr int TOWER_FLOORS = 60;

struct BossSlot {
  int time;  // seconds of run time
  float health, damage, experience;
  int weakest, strongest;
};
constexpr int BOSS_SLOT_COUNT = 5;
inline constexpr std::array<BossSlot, BOSS_SLOT_COUNT> BOSS_SLOTS = {{
    {180, 1400, 34, 220, 490, 545},
    {360, 3200, 42, 420, 520, 580},
    {540, 5600, 48, 680, 540, 600},
    {720, 9000, 56, 1000, 580, 700},
    {900, 16000, 68, 1800, 600, 700},
}};
