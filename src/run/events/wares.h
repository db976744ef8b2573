#pragma once

// What the travelling merchant's wares do for the player, from the purchase to the end of the run.

#include <vector>

#include "content/enum_array.h"
#include "content/wares.h"

struct Enemy;
struct Run;

struct OwnedWare {
  int copies = 0;
  float wait = 0;     // seconds until it can answer again
  float acts_in = 0;  // seconds on the open land until it acts by itself
  float lasts = 0;    // seconds left of what it does
  int count = 0;      // kills, hits, bosses or coins so far
};

struct Wares {
  EnumArray<Ware, OwnedWare, WARE_COUNT> all{};
  std::vector<Ware> bought;   // each once; those that are used up don't count
  std::vector<double> kills;  // run times of the latest ones, for the drum
};

int copies(const Run& run, Ware ware);
void add_ware(Run& run, Ware ware);
void update_wares(Run& run, float dt);

// Factors and shares that add to what the creature is worth: see run/stats.h.
float ware_spd(const Run& run);
float ware_cd(const Run& run);
float ware_spares(const Run& run);
float ware_xp(const Run& run);
float ware_magnet(const Run& run);
float ware_size(const Run& run);
// Of what its hits leave behind.
float ware_status(const Run& run);
float ware_embers(const Run& run);  // burns and poison

// What happens with them …
float ware_damage(Run& run, const Enemy& enemy);        // factor on the hit that strikes now
void follow_hit(Run& run, Enemy& enemy, float damage);  // it was struck, and may have fallen
bool dodge(Run& run);                                   // a blow that would hurt
void follow_harm(Run& run);                             // the player was hurt
void follow_kill(Run& run, const Enemy& enemy);
float chest_lot(Run& run);  // 0 to 1: what a plain chest holds
