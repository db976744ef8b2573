#include "playtest/full_save.h"

#include "content/species.h"
#include "progress/collection.h"
#include "progress/save.h"

void fill_save() {
  for (const Species& species : all_species())
    if (species.number % 7 < 3) add_owned(species.number, species.number % 35 == 0);
  Save& save = change_save();
  save.selected = save.favs[0] = 1;
  save.favs[1] = 9;
  save.favs[2] = 15;
  save.coins = 48'250;
  save.tickets = 37;
  save.tickets10 = 4;
  save.gcoins = 12;
  save.gold_coins = 2;
  save.stats[Stat::runs] = 84;
  save.stats[Stat::kills] = 61'300;
  save.stats[Stat::best_time] = 1'742;
  for (int i = 0; i < 6; ++i)
    save.top.push_back({.time = 1'742 - 190 * i,
                        .kills = 2'210 - 230 * i,
                        .level = 41 - 4 * i,
                        .dex = 1 + 14 * i,
                        .date = "2026-11-03"});
}
