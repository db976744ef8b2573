/*
 * Tests what the save keeps about owned creatures: copies, team, upgrades, start moves, refused
 * and bound moves, and super moves. Each test loads a save, changes it and asks the functions that
 * read it. These don't take a stored choice at its word: one that isn't allowed at present is
 * passed over, and may come into force later.
 */
#include "content/moves.h"
#include "content/roles.h"
#include "content/species.h"
#include "player.h"
#include "progress/collection.h"
#include "progress/move_choices.h"
#include "progress/super_moves.h"
#include "progress/tower.h"

using Creatures = PlayerTest;

TEST_F(Creatures, AreCountedAsTheyCome) {
  load_save();
  add_owned(7);
  add_owned(7, true);
  // A plain copy after the shiny one must not take the shine away.
  add_owned(7);
  EXPECT_EQ(saved().owned.at(7).copies, 3);
  EXPECT_TRUE(saved().owned.at(7).shiny);
  EXPECT_EQ(saved().stats[Stat::shinies], 1);
}

TEST_F(Creatures, FormATeam) {
  load_save();
  add_owned(10);
  add_owned(2);
  add_owned(9999);  // of a later version
  // The unknown creature is in the save but counts neither as owned nor in the total.
  EXPECT_FALSE(owns(9999));
  EXPECT_EQ(owned_count(), 2);
  change_save().selected = 2;
  struct {
    std::vector<int> chosen, team;
  } cases[] = {
      {{}, {2, 10}},
      {{2, 2, 5}, {2, 10}},
      {{9999, 10}, {10, 2}},
  };
  // Repeated, unowned and unknown numbers drop out, then the selected creature and the other owned
  // ones follow: {2, 2, 5} leaves 2, and 10 is added; {9999, 10} leaves 10, and 2 is added.
  for (auto& c : cases) {
    change_save().team = c.chosen;
    EXPECT_EQ(team_list(), c.team);
  }
  add_owned(1);
  change_save().team.clear();
  EXPECT_EQ(team_list(), (std::vector{2, 10, 1}));  // as they came
  finish_save();
  load_save();
  // Creature 2 leads in both lists because it is selected; only the order of the others changes
  // with the reload.
  EXPECT_EQ(team_list(), (std::vector{2, 1, 10}));  // as they stand in the file
}

TEST_F(Creatures, AreMadeStrongerWithCoins) {
  load_save();
  struct {
    Upgrade upgrade;
    int level, cost;
  } prices[] = {{Upgrade::hp, 0, 60},           {Upgrade::hp, 1, 80},
                {Upgrade::hp, 2, 120},          {Upgrade::move_slot, 0, 5400},
                {Upgrade::move_slot, 1, 11880}, {Upgrade::large_bag, 0, 16800}};
  for (auto& p : prices) EXPECT_EQ(up_cost(p.upgrade, p.level), p.cost);

  change_save().coins = 60;
  // The 60 coins are exactly the price of the first level, so the second try fails for lack of
  // money.
  EXPECT_TRUE(buy_upgrade(Upgrade::hp, 3));
  EXPECT_EQ(saved().coins, 0);
  EXPECT_FALSE(buy_upgrade(Upgrade::hp, 3));
  change_save().coins = 100'000;
  // Money is no obstacle here: the large bag needs the ordinary bag first, and can be bought only
  // once.
  EXPECT_FALSE(buy_upgrade(Upgrade::large_bag, 3));
  EXPECT_TRUE(buy_upgrade(Upgrade::bag, 3));
  EXPECT_TRUE(buy_upgrade(Upgrade::large_bag, 3));
  EXPECT_FALSE(buy_upgrade(Upgrade::large_bag, 3));
  EXPECT_EQ(up_total(3), 3);
  EXPECT_EQ(up_total(4), 0);

  change_save().upgrades[3][Upgrade::hp] = 12;  // more than there are
  EXPECT_EQ(perks(3).hp, 80);
  // Four floors are claimed but only three count as relics.
  change_save().tower.claimed = {{5, 1}, {7, 1}, {10, 1}, {15, 1}};
  EXPECT_EQ(tower_relics(), 3);
}

TEST_F(Creatures, StartWithTheMoveOfTheirChoice) {
  load_save();
  int starter = roles().starters[1];  // fire
  EXPECT_EQ(id_of(start_move_of(starter)), "fire-bolt");
  // The choice is stored even without the upgrade; it takes effect as soon as the upgrade is set
  // below.
  choose_start_move(starter, "fire-nova");
  EXPECT_EQ(id_of(start_move_of(starter)), "fire-bolt");  // without the upgrade
  change_save().upgrades[starter][Upgrade::start_move] = 1;
  EXPECT_EQ(id_of(start_move_of(starter)), "fire-nova");
  // The order matters: fire-whirl comes last and stays stored as the choice. Once the capsule move
  // is owned, it takes effect without being chosen again.
  for (MoveId wrong : {MoveId("water-bolt"), MoveId("normal-might-stance"), MoveId("fire-whirl")}) {
    choose_start_move(starter, wrong);
    EXPECT_EQ(id_of(start_move_of(starter)), "fire-bolt") << id_of(wrong);
  }
  change_save().capsule_moves.push_back("fire-whirl");  // out of the capsule machine
  EXPECT_EQ(id_of(start_move_of(starter)), "fire-whirl");

  for (MoveId move : move_pool(starter)) {
    // The move it starts with is not offered again, though it is unlocked by now.
    EXPECT_NE(id_of(move), "fire-whirl");
    EXPECT_TRUE(row_of(move).type == Type::normal || row_of(move).type == Type::fire);
  }
  bool water = false;
  for (MoveId move : start_move_pool(roles().any_start_move)) {
    water |= move == "water-bolt";
    EXPECT_NE(id_of(move), "psychic-sleep-feast") << "nobody would sleep";
  }
  EXPECT_TRUE(water);
}

TEST_F(Creatures, RefuseAndBindMoves) {
  load_save();
  EXPECT_TRUE(toggle_ban(3, "fire-nova", 2));
  EXPECT_TRUE(toggle_ban(3, "fire-orbit", 2));
  // The last argument is the limit: with two moves refused a third is turned down. Naming a
  // refused move again, as in the next line, lifts the refusal.
  EXPECT_FALSE(toggle_ban(3, "fire-spray", 2));
  EXPECT_TRUE(toggle_ban(3, "fire-nova", 2));
  EXPECT_EQ(banned_moves(3), std::vector<MoveId>{"fire-orbit"});
  // Starting with a refused move lifts its refusal, since the two would contradict each other.
  choose_start_move(3, "fire-orbit");
  EXPECT_TRUE(banned_moves(3).empty());

  bind_slot(3, 0, "fire-nova");
  // A move sits in one slot at most, so this empties slot 0. An empty id, as further down, frees
  // the slot.
  bind_slot(3, 2, "fire-nova");
  EXPECT_EQ(bound_moves(3), (std::array<MoveId, 4>{MoveId(), MoveId(), "fire-nova", MoveId()}));
  bind_slot(3, 2, {});
  EXPECT_EQ(bound_moves(3), (std::array<MoveId, 4>{}));
}

TEST_F(Creatures, UseTheSuperMovesThatAreUnlocked) {
  load_save();
  int both = 3;  // grass and fairy
  ASSERT_EQ(find_species(both)->types, (std::array{Type::grass, Type::fairy}));
  EXPECT_EQ(super_move_type_for(both), Type::none);
  change_save().stats[super_move_crystal_of(Type::fairy)] = 1;
  change_save().super_move_types[both] = "grass";
  // Grass was asked for but is still locked, so the unlocked fairy is used. With 250 grass
  // creatures defeated the stored wish counts.
  EXPECT_EQ(super_move_type_for(both), Type::fairy);
  change_save().stats[defeated_of(Type::grass)] = 250;
  EXPECT_EQ(super_move_type_for(both), Type::grass);
}
