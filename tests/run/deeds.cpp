/*
 * Follows deeds from the run into the save, the missions, the medals and the toasts. Tests report
 * a deed with happened or cause it by evolving, taking an item or felling an enemy, and one deed
 * may feed several of these records. Announcements wait in a queue at handover, from which a run
 * that is playing takes one at a time.
 */
#include "run/results/deeds.h"

#include "progress/medals.h"
#include "progress/missions_internal.h"
#include "run/combat/enemy_damage.h"
#include "run/ending.h"
#include "run/notices.h"
#include "run/player/purse.h"
#include "run/trial.h"

using DeedsOfRun = RunTest;

TEST_F(DeedsOfRun, AreRemembered) {
  begin();
  evolve(*run, new_move(*run, "fire-bolt", TOP_LEVEL));
  take_item(*run, HeldItem::mendberry, 1);
  // Each type of a creature is counted by itself: two felled make water 2 and ice 1, but the deed
  // itself happened twice, not three times.
  happened(*run, Deed::creature_felled, {.types = {Type::water, Type::ice}});
  happened(*run, Deed::creature_felled, {.types = {Type::water, Type::none}});
  happened(*run, Deed::rift_won, {.types = {Type::fire}, .species = 54, .shiny = true});
  const Save& save = saved();
  EXPECT_EQ(save.stats[Stat::evolutions], 1);
  EXPECT_TRUE(save.evolved_moves.contains("fire-bolt"));
  EXPECT_TRUE(save.found_items.contains("mendberry"));
  EXPECT_EQ(run->build->items[1], HeldItem::mendberry);
  EXPECT_EQ(save.stats[defeated_of(Type::water)], 2);
  EXPECT_EQ(save.stats[defeated_of(Type::ice)], 1);
  EXPECT_EQ(save.arenas[Type::fire], 1);
  EXPECT_EQ(save.legends.at(54), 1);
  EXPECT_TRUE(save.shiny_legends.contains(54));
  EXPECT_EQ(times(*run, Deed::creature_felled), 2);
}

TEST_F(DeedsOfRun, AdvanceMissions) {
  // One mission and the progress it must have after the run; type goes into its param.
  struct Row {
    const char *id, *type;
    int reached;
  };
  constexpr Row ROWS[] = {{"kill", "", 2},          {"killType", "water", 1}, {"boss", "", 1},
                          {"item", "", 1},          {"evolve", "", 1},        {"survive", "", 7},
                          {"playType", "grass", 7}, {"playType", "fire", 0},  {"mType", "", 7},
                          {"mTeam", "", 0},         {"coins", "", 30},        {"level", "", 4}};
  // The reference stays in use after the run to read the progress. The goal of 99 is out of reach,
  // so no mission is completed on the way.
  std::vector<MissionRecord>& missions = change_save_later().missions.daily;
  missions.clear();
  for (const Row& row : ROWS) missions.push_back({.id = row.id, .goal = 99, .param = row.type});
  recognise(change_save_later().missions);

  begin(Mode::type);
  // A boss of water and ice counts for three missions, the next dummy only for the first: kill 2,
  // killType 1, boss 1.
  finish_off(*run, dummy({200, 0}, Type::water, Type::ice, true));
  finish_off(*run, dummy({200, 0}));
  take_item(*run, HeldItem::mendberry, 0);
  evolve(*run, new_move(*run, "fire-bolt", TOP_LEVEL));
  player().level = 4;
  earn(*run, &Purse::coins, 30);
  // Spending takes nothing back: the mission stays at the 30 coins earned.
  pay(*run, &Purse::coins, 20);
  // Only whole minutes count: 479 seconds are 7, and the last tenth below doesn't make it 8. They
  // go to the missions that fit the mode and the player's type, so mTeam and fire stay at 0.
  run->run_time = 479;
  give_up(*run);
  play(0.1f);
  for (size_t i = 0; i < missions.size(); ++i)
    EXPECT_EQ(missions[i].progress, ROWS[i].reached) << ROWS[i].id << ROWS[i].type;
}

TEST_F(DeedsOfRun, ThatReachGoalsAreAnnouncedOneByOneWhileItPlays) {
  begin();
  // References, so that both show the present state after every step.
  const std::deque<Announcement>& waiting = handover().announcements;
  const std::vector<Toast>& shown = run->notices->toasts;
  happened(*run, Deed::judgment_begun);
  evolve(*run, new_move(*run, "fire-bolt", TOP_LEVEL));
  EXPECT_EQ(waiting.size(), 2u);
  play(0.1f);
  EXPECT_EQ(waiting.size(), 1u);
  ASSERT_EQ(shown.size(), 1u);
  EXPECT_EQ(shown[0].text, "¡Logro: La Sentencia!");
  EXPECT_EQ(shown[0].sub, "Nuevo título: Juzgado");
  // After 3 seconds the first toast is gone and the second has taken its place, never both at
  // once.
  play(3);
  ASSERT_EQ(shown.size(), 1u);
  EXPECT_EQ(shown[0].text, "¡Logro: Evolución!");

  // What the whole run has reached is told in the menu.
  run->run_time = 300;
  give_up(*run);
  play(5);
  EXPECT_FALSE(waiting.empty());
  EXPECT_TRUE(shown.empty());
}

TEST_F(DeedsOfRun, EarnMedalsEvenInAParty) {
  // Four caves are won, in two variants. The progress of cave1 stays at 1 once it is earned, and
  // cave_master counts the variants, not the wins: 2.
  begin(Mode::party);
  for (int i = 0; i < 2; ++i)
    for (const char* type : {"fire", "water"}) happened(*run, Deed::cave_won, {.variant = type});
  happened(*run, Deed::creature_felled, {.types = {Type::water, Type::none}});
  EXPECT_EQ(run->notices->toasts.size(), 1u);  // each is told, whatever else happens
  const auto& medals_of_player = saved().medals;
  EXPECT_TRUE(medals_of_player.at("cave1").earned);
  EXPECT_EQ(medals_of_player.at("cave1").progress, 1);
  EXPECT_EQ(medals_of_player.at("cave_master").progress, 2);
  // Medals are kept from a party, but the count of felled creatures isn't.
  EXPECT_EQ(saved().stats[defeated_of(Type::water)], 0);
}
