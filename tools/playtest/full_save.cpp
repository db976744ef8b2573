/*
 * Writes invented progress into the save: owned species, upgrades, currencies, statistics, finds
 * and records, with gaps so that lists show both states. fill_save() sets the plain values first
 * and calls advance_goals() last, so that the achievement check there sees them. Fusions, capsule
 * moves and top runs are appended, so it expects a save without them.
 */
#include "playtest/full_save.h"

#include "content/fusions.h"
#include "content/held_items.h"
#include "content/species.h"
#include "progress/achievements.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/medals.h"
#include "progress/missions.h"
#include "progress/save.h"

// Some are complete, one is claimed, and the others are in progress.
static void advance_goals(Save& save) {
  renew_missions();
  std::vector<MissionRecord>& daily = save.missions.daily;
  // The lines below need three daily missions and a weekly one, so the renewal has to come first.
  daily[0].progress = daily[0].goal;
  daily[1].progress = daily[1].goal;
  daily[1].claimed = true;
  daily[2].progress = daily[2].goal / 2;
  for (MissionRecord& mission : save.missions.weekly) mission.progress = mission.goal * 2 / 3;
  save.missions.weekly[0].progress = save.missions.weekly[0].goal;
  for (size_t i = 0; i < MEDALS.size(); i += 2) {
    MedalEntry& medal = save.medals[std::string(MEDALS[i].id)];
    medal.progress = MEDALS[i].goal;
    medal.earned = true;
  }
  for (size_t i = 0; i < legends_of_rifts().size(); i += 3)
    save.legends[legends_of_rifts()[i]->number] = 1;
  check_achievements();
  // Cleared after the check, so that anything it may have announced goes too.
  handover().announcements.clear();
  // back() needs at least one title, hence the empty text without any.
  save.title = earned_titles().empty() ? "" : earned_titles().back();
}

void fill_save() {
  // Owns three numbers in every seven, such as 7, 8 and 9 but not 10 to 13. Multiples of 35 pass
  // this test as well, so the second argument can be true.
  for (const Species& species : all_species())
    if (species.number % 7 < 3) add_owned(species.number, species.number % 35 == 0);
  Save& save = change_save();
  // This one and the other two cards, 9 and 15, pass the test for owned species above.
  save.selected = save.card_species[0] = 1;
  save.card_species[1] = 9;
  save.card_species[2] = 15;
  UpgradeLevels& levels = save.upgrades[1];
  levels[Upgrade::hp] = 4;
  levels[Upgrade::atk] = 3;
  levels[Upgrade::spd] = row_of(Upgrade::spd).max;
  levels[Upgrade::start_move] = 1;
  levels[Upgrade::ban] = 2;
  save.coins = 48'250;
  save.tickets = 37;
  save.tickets10 = 4;
  save.pity = {{1, 89}, {2, 47}};  // the first pull is a legendary one
  save.candy = 140;
  save.capsule_coins = 12;
  save.gold_capsule_coins = 2;
  save.stats[Stat::runs] = 84;
  save.stats[Stat::kills] = 61'300;
  save.stats[Stat::best_time] = 1'742;
  save.stats[Stat::dens_won] = 3;
  // Every third type gets a small count that grows with its index: 0 for type 0, 36 for type 3.
  for (int i = 0; i < TYPE_COUNT; ++i) save.stats[defeated_of(Type(i))] = i % 3 ? 340 : 12 * i;
  for (size_t i = 0; i < FUSIONS.size(); ++i)
    if (i % 3 != 2) save.fusions.emplace_back(FUSIONS[i].id);
  for (int i = 0; i < HELD_ITEMS; i += 2) save.found_items[std::string(row_of(HeldItem(i)).id)] = 1;
  for (int row = BASE_MOVE_COUNT; row < MOVE_COUNT; row += 3)
    save.capsule_moves.emplace_back(MOVE_IDS[size_t(row)]);
  handover().earned_coins = 340;
  for (int floor = 1; floor <= 11; ++floor) save.tower.claimed[floor] = 1;
  save.tower.best = 11;
  save.rush_best = 9;
  save.rifts_best = 6;
  for (const char* key : {"p001", "p002", "p004", "p030"}) save.challenges.done[key] = 1;
  // Falls from run to run, and the first matches the best time above. The last has time 792, 1060
  // kills, level 21 and species 71; all six species pass the test for owned ones.
  for (int i = 0; i < 6; ++i)
    save.top.push_back({.time = 1'742 - 190 * i,
                        .kills = 2'210 - 230 * i,
                        .level = 41 - 4 * i,
                        .species = 1 + 14 * i,
                        .date = "2026-11-03"});
  save.nickname = "Mika";
  save.stats[Stat::total_time] = 76'020;
  save.stats[Stat::best_level] = 62;
  save.stats[Stat::bosses] = 134;
  save.stats[Stat::chests] = 212;
  save.stats[Stat::total_coins] = 96'340;
  advance_goals(save);
}
