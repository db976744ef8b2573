#pragma once

// Effects of the merchant's wares, from the purchase to the end of the run.

#include <vector>

#include "content/enum_array.h"
#include "content/wares.h"

struct Enemy;
struct Run;

struct OwnedWare {
  int copies = 0;
  float wait = 0;       // cooldown in seconds
  float trigger_t = 0;  // seconds on the endless map until it triggers by itself
  float effect_t = 0;   // seconds left of its effect
  int count = 0;        // kills, hits, bosses or coins so far
};

struct Wares {
  EnumArray<Ware, OwnedWare, WARE_COUNT> all{};
  std::vector<Ware> bought;   // each once, without consumables
  std::vector<double> kills;  // run times of the latest ones, for the drum
};

int copies(const Run& run, Ware ware);
void add_ware(Run& run, Ware ware);
void update_wares(Run& run, float dt);

// Factors and shares for the player's stats: see run/player/stats.h.
float ware_speed(const Run& run);
float ware_cooldown(const Run& run);
float ware_damage_reduction(const Run& run);
float ware_experience(const Run& run);
float ware_magnet(const Run& run);
float ware_size(const Run& run);
// For the statuses that its hits cause.
float ware_status(const Run& run);
float ware_damage_over_time(const Run& run);  // burns and poison

// Factors on the damage of a hit. The second uses up the echo, if it is ready.
float ware_damage(const Run& run, const Enemy& enemy);
float spend_echo(Run& run);
bool dodge(Run& run);  // whether the player avoids this hit

// What wares do after a hit, which may have defeated the enemy, after a kill, and after the player
// was hurt.
void wares_after_hit(Run& run, Enemy& enemy, float damage);
void wares_after_kill(Run& run, const Enemy& enemy);
void wares_after_harm(Run& run);

float roll_chest(Run& run);  // 0 to 1: picks the contents of a plain chest; uses up the dice
