#pragma once

// Random encounters: for half a minute, enemies of only one type come or everything gives more
// experience. Twice in a run a thief with loot appears.

#include <cstdint>

struct Run;

enum class Encounter : uint8_t { none, horde, golden_hour };
enum class Loot : uint8_t { coins, ticket, capsule_coin };

struct Encounters {
  Encounter now = Encounter::none, last = Encounter::none;
  float t = 0;       // seconds that it has lasted
  float next_t = 0;  // until the next one
  float thief_t = 0;
  int thieves = 0;      // so far
  int next_thief = -1;  // which of the three kinds
};
void begin_encounters(Run& run);
void update_encounters(Run& run, float dt);
bool is_golden_hour(const Run& run);
void spawn_coin_thief(Run& run);
