/*
 * Lives through whatever a player can do on a new save, and checks that every achievement and
 * crystal mission is then earned, announced once and paid once. The helpers feed the counters
 * through the game's own functions; check_achievements() then turns the counters into records,
 * rewards and announcements. The other tests look at single rules: what can be found at all,
 * titles, closing the game early, ids this version doesn't know, and crystals found beforehand.
 */
#include "progress/achievements.h"

#include <set>

#include "content/species.h"
#include "content/tiers.h"
#include "engine/contains.h"
#include "engine/random.h"
#include "player.h"
#include "progress/collection.h"
#include "progress/deeds.h"
#include "progress/gacha.h"
#include "progress/missions.h"
#include "progress/move_choices.h"
#include "progress/tower.h"

using Achievements = NewPlayer;

namespace {

void collect_everyone() {
  for (const Species& species : all_species()) add_owned(species.number, true);
  change_save().tickets = 100;
  // The fixed seed makes the hundred pulls the same in each test run; the tickets set above pay
  // for exactly these.
  Random random(1);
  pull(1, 100, Payment::ticket, random);
}

void play_every_mode() {
  const EnumSet<Modifier> six = {Modifier::fast,  Modifier::horde,     Modifier::tank,
                                 Modifier::frail, Modifier::nohealing, Modifier::slow};
  // Each round settles one run in each mode. The type follows the round, so all types have their
  // turn as long as there are no more than 30.
  for (int round = 0; round < 30; ++round)
    for (int mode = 0; mode < MODE_COUNT; ++mode)
      settle_run({.setup = {.mode = Mode(mode), .modifiers = six, .type = Type(round % TYPE_COUNT)},
                  .time = 1200,
                  .kills = 400,
                  .level = 30,
                  .bosses = 15,
                  .chests = 1,
                  .rifts = 8,
                  .judge = JudgeResult{.time = 60, .bosses = 3}});
}

void fight() {
  for (int type = 0; type < TYPE_COUNT; ++type)
    for (int i = 0; i < 5000; ++i)
      count_deed(Deed::creature_felled, {.types = {Type(type), Type::none}});
  // A legend may have two types, and each counts as a theme of its own; Type::none only fills the
  // place of a missing second one.
  for (const Species* legend : legends_of_rifts())
    for (Type theme : legend->types)
      if (theme != Type::none)
        count_deed(Deed::rift_won, {.types = {theme, Type::none}, .species = legend->number});
  for (int floor = 1; floor <= TOWER_FLOORS; ++floor) clear_floor({.floor = floor});
  count_deed(Deed::judgment_begun);
}

void find_everything() {
  for (int move = 0; move < MOVE_COUNT; ++move)
    count_deed(Deed::move_evolved, {.move = MoveId::at(move)});
  for (int item = 0; item < HELD_ITEMS; ++item)
    count_deed(Deed::item_taken, {.item = HeldItem(item)});
}

void complete_missions() {
  for (int day = 0; day < 40; ++day) {
    // Emptying the block lets renew_missions() deal again though the clock stands still, so 40
    // days pass without touching it.
    change_save().missions = {};
    renew_missions();
    MissionsBlock& missions = change_save().missions;
    for (auto* list : {&missions.daily, &missions.weekly})
      for (MissionRecord& mission : *list) {
        // Progress is set straight to the goal, so a claim that fails here is the fault of
        // claim_mission and not of the playing.
        mission.progress = mission.goal;
        EXPECT_TRUE(claim_mission(mission.id));
      }
  }
}

// Holds the three currencies together so that one comparison covers them all.
struct Wealth {
  int coins, tickets, tickets10;
  bool operator==(const Wealth&) const = default;
};
Wealth wealth() {
  return {saved().coins, saved().tickets, saved().tickets10};
}

}  // namespace

TEST_F(Achievements, AreAllReachableAndPayOnce) {
  for (auto* live : {collect_everyone, play_every_mode, fight, find_everything, complete_missions})
    live();
  check_achievements();
  std::set<std::string_view> ids;
  // Adds up what the tables promise, for comparison with what is really paid further down.
  Wealth all{0, 0, 0};
  for (const Achievement& achievement : all_achievements()) {
    EXPECT_TRUE(is_earned(achievement)) << achievement.id;
    ids.insert(achievement.id);
    all.coins += achievement.reward.coins;
    all.tickets += achievement.reward.tickets;
    all.tickets10 += achievement.reward.tickets10;
  }
  // Two achievements with the same id would leave the set smaller than the list.
  EXPECT_EQ(ids.size(), all_achievements().size());
  for (const CrystalMission& mission : CRYSTAL_MISSIONS) {
    EXPECT_TRUE(saved().crystal_missions.contains(mission.id())) << mission.id();
    all.coins += CRYSTAL_MISSION_COINS;
  }
  // Both kinds of announcement point to their achievement or mission, so plain addresses are
  // enough to tell whether one was announced twice.
  std::vector<const void*> told;
  for (const Announcement& one : handover().announcements) {
    if (auto* earned = std::get_if<const Achievement*>(&one)) told.push_back(*earned);
    if (auto* done = std::get_if<const CrystalMission*>(&one)) told.push_back(*done);
  }
  EXPECT_EQ(std::set(told.begin(), told.end()).size(), told.size());
  EXPECT_EQ(told.size(), ids.size() + TYPE_COUNT);

  // The same once more, to see what all of them pay.
  Save& save = change_save();
  // Only the records of what was earned are emptied; the counters stay. So the next check pays for
  // everything again, and with all currencies at 0 the wealth afterwards is the rewards alone.
  save.achievements.clear();
  save.crystal_missions.clear();
  save.coins = save.tickets = save.tickets10 = 0;
  check_achievements();
  EXPECT_EQ(wealth(), all);
  // Now everything is on record, and a further check must add nothing.
  check_achievements();
  EXPECT_EQ(wealth(), all);
}

TEST_F(Achievements, AskForNothingThatNobodyCanFind) {
  // The moves from BASE_MOVE_COUNT on are won in capsules; with all of them owned, the pools below
  // hold whatever can ever be offered.
  for (int move = BASE_MOVE_COUNT; move < MOVE_COUNT; ++move)
    change_save().capsule_moves.emplace_back(id_of(MoveId::at(move)));
  std::set<int> moves_found, items_found;
  for (const Species& species : all_species()) {
    for (MoveId move : move_pool(species.number)) moves_found.insert(move.row());
    for (int item = 0; item < HELD_ITEMS; ++item) {
      const HeldItemRow& row = row_of(HeldItem(item));
      // Type and family must both suit the same species. An item that asks for neither is found
      // with the first one.
      if ((row.only_for == Type::none || species.has(row.only_for)) &&
          (!row.family || contains(roles().*row.family, species.number)))
        items_found.insert(item);
    }
  }
  EXPECT_EQ(moves_found.size(), size_t(MOVE_COUNT));
  EXPECT_EQ(items_found.size(), size_t(HELD_ITEMS));
}

TEST_F(Achievements, GiveTheirTitlesInTheirOrder) {
  change_save().stats[Stat::pulls] = 100;
  change_save().stats[Stat::runs] = 50;
  check_achievements();
  EXPECT_EQ(earned_titles(), (std::vector<std::string_view>{"Afortunado", "Explorador"}));
}

// The reward is paid even if the game is closed before the notice is shown.
TEST_F(Achievements, AreSafeBeforeTheyAreTold) {
  // 300 seconds are the five minutes that "time5" asks for.
  settle_run({.time = 300});
  write_save();
  finish_save();
  const Wealth before = wealth();
  // Stands for closing the game: the notices not yet shown are lost, while the save on disk
  // already holds the achievement and its coins.
  handover() = {};
  load_save();
  EXPECT_TRUE(saved().achievements.contains("time5"));
  check_achievements();
  EXPECT_EQ(wealth(), before);
  EXPECT_TRUE(handover().announcements.empty());
}

TEST_F(Achievements, OfLaterVersionsAreKeptAndNotCounted) {
  Save& save = change_save();
  // Ids that this version has no rows for, as a newer version might have left them.
  save.achievements["moon1"] = save.crystal_missions["crestc_sound"] = 1;
  for (int i = 0; i < 60; ++i) {
    save.found_items["toy" + std::to_string(i)] = 1;
    save.legends[9000 + i] = 1;
  }
  check_achievements();
  finish_save();
  load_save();
  // Still just the unknown one: it survived the check and the reload, and the 60 unknown items and
  // legends earned nothing.
  EXPECT_EQ(saved().achievements.size(), 1u);
  EXPECT_EQ(saved().crystal_missions.size(), 1u);
}

TEST_F(Achievements, OfACrystalPayEvenWhenTheCrystalWasFoundBefore) {
  const CrystalMission& water = CRYSTAL_MISSIONS[Type::water];
  // The crystal is there before the mission's goal is reached. That alone makes the mission done,
  // and its coins must still be paid.
  change_save().stats[super_move_crystal_of(Type::water)] = 1;
  EXPECT_TRUE(is_done(water));
  const int coins = saved().coins;
  change_save().stats[Stat::runs] = water.goal;
  check_achievements();
  EXPECT_EQ(saved().coins, coins + CRYSTAL_MISSION_COINS);
}
