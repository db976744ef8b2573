#pragma once

// Pacts of the tower mode, offered between floors. Each has a benefit and a drawback for the rest
// of the climb; a few legendary ones have no drawback.

#include <cstdint>
#include <string_view>

// Factors of 1 and amounts of 0 mean no effect.
struct PactEffects {
  float atk = 1, cd = 1, spd = 1, xp = 1;
  float taken = 1;    // damage that the player takes
  float healing = 1;  // by berries, moves and rest
  float max_hp = 1;   // once, when it is taken
  float foe_hp = 1, foe_spd = 1, boss_hp = 1, boss_dmg = 1;
  float spawn = 1;    // enemies: how often they come
  float coins = 1;    // that a floor pays
  float def = 0;      // share of damage avoided
  float regen = 0;    // health a second
  float kill_hp = 0;  // health for each defeated enemy
  float reap = 0;     // more damage for each enemy defeated since
  int bag = 0;        // more item slots, and an item right away
};

// clang-format off
enum class Pact : uint8_t {
  frenzy, glass, swift, blood, scholar, stone, contract, fast, swarm, quick, heavy, overclock,
  metronome, slowburn, berserk, time, bag, reap, armor
};
// clang-format on
constexpr int PACT_COUNT = int(Pact::armor) + 1;
constexpr int FIRST_LEGENDARY_PACT = int(Pact::time);
constexpr bool is_legendary(Pact pact) {
  return int(pact) >= FIRST_LEGENDARY_PACT;
}

struct PactRow {
  Pact pact;
  std::string_view icon, name;
  PactEffects fx;
  std::string_view description;
};
const PactRow& row_of(Pact pact);
