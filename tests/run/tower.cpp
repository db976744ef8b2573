/*
 * Checks a climb through the tower: which boss guards a floor, what a win pays, the rest and the
 * pacts that follow, and how the climb ends. A test usually calls climb_from, brings the boss with
 * call_boss or win_floor, and answers cards by number keys. Winning leads to the rest cards, then
 * to the pacts, and then to the next floor. The save outlives a climb, so a floor won earlier in a
 * test still counts as claimed when a new climb begins.
 */
#include "run/tower/tower.h"

#include <set>

#include "progress/tower.h"
#include "run/cards.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/warning.h"
#include "run/ending.h"
#include "run/player/pacts.h"
#include "run/player/stats.h"
#include "run/results/record.h"
#include "run/tower/floor_boss.h"
#include "run/tower/rest.h"
#include "stage/world.h"

class TheTower : public CardsTest {
 protected:
  // Replaces the set-up of the base class, since each test here begins its own run, often on a
  // floor of its choice.
  void SetUp() override {}

  // A climb may start on a floor if the one below is claimed, so that is written into the save
  // first. Choices owed for the levels gained by starting high are then dropped along with the
  // cards on offer, as they would get in the way of the keys that tests send. Health is set last,
  // to have 100 whatever relics add.
  void climb_from(int floor) {
    change_save().tower.claimed[floor - 1] = 1;
    change_save().tower_start = floor;
    begin(Mode::tower);
    run->owed = std::make_unique<Owed>();
    run->cards->offer = {};
    player().health.begin(100);
  }
  Enemy* boss() { return run->enemies->alive.get(run->tower->boss); }
  void call_boss() {
    // Puts the clock just short of the delay, so that the 0.1 seconds played next carry it past
    // and the boss appears.
    run->tower->t = BOSS_DELAY - 0.01f;
    play(0.1f);
    ASSERT_TRUE(boss());
  }
  void win_floor() {
    call_boss();
    finish_off(*run, *boss());
    play(0.1f);
  }
  // Cards count from 0 and keys from 1: rest_with(2) presses 3, which is the shield.
  void rest_with(size_t card) {
    play(2);
    ASSERT_TRUE(asks());
    ASSERT_EQ(cards()[0].kind, CardKind::rest);
    send("key_down " + std::to_string(card + 1));
  }
  void skip_pacts() {
    play(1);
    ASSERT_EQ(cards().back().kind, CardKind::keep);
    // The card that declines stands last, so the number of cards is also its key.
    send("key_down " + std::to_string(cards().size()));
  }
};

TEST_F(TheTower, KeepsABossForEachFloor) {
  struct Row {
    int floor;
    double health, damage, shot;
  } rows[] = {{1, 2187, 37, 17},     {5, 4535, 58, 27},     {10, 15297, 85, 39},
              {20, 81391, 139, 64},  {25, 133794, 144, 66}, {30, 215199, 144, 66},
              {50, 428201, 144, 66}, {60, 922267, 144, 66}};
  for (const Row& row : rows) {
    const Species& boss = floor_boss(row.floor);
    // Compares addresses: asking twice for a floor must give the very same species.
    EXPECT_EQ(&boss, &floor_boss(row.floor));
    EXPECT_EQ(boss.legendary, row.floor % 5 == 0) << row.floor;
    EnemyDef def = floor_boss_def(boss, row.floor, 100);
    EXPECT_NEAR(def.health, row.health, 1) << row.floor;
    EXPECT_EQ(def.damage, row.damage) << row.floor;
    EXPECT_EQ(def.shot_damage, row.shot) << row.floor;
    EXPECT_EQ(def.rallies, row.floor == 60);
  }
  std::set<const Species*> legends;
  const Species* last = nullptr;
  for (int floor = 1; floor <= 60; ++floor) {
    const Species* boss = &floor_boss(floor);
    EXPECT_NE(boss, last) << floor;
    // A legendary boss may guard one floor only. Others may return, though not on two floors in a
    // row.
    EXPECT_TRUE(!boss->legendary || legends.insert(boss).second) << floor;
    last = boss;
  }
  EXPECT_EQ(floor_boss(25).number, roles().rift_finale);
  EXPECT_EQ(floor_boss(60).number, roles().judge);
}

TEST_F(TheTower, BeginsOnlyWhereThePlayerHasBeen) {
  change_save().tower_start = 11;
  begin(Mode::tower);
  EXPECT_EQ(run->tower->floor, 1);
  EXPECT_EQ(player().level, 1);
  // With floor 10 claimed the start at 11 is allowed. The player gets level 11, and with it the
  // ten choices for the levels after the first.
  change_save().tower.claimed = {{5, 1}, {10, 1}};
  begin(Mode::tower);
  EXPECT_EQ(run->tower->floor, 11);
  EXPECT_EQ(player().level, 11);
  EXPECT_EQ(waiting(Choice::level), 10);
  EXPECT_EQ(run->build->perks.hp, 12);  // two relics
  EXPECT_EQ(run->world->ground.biome(), 10);
}

TEST_F(TheTower, PaysOnceForEachFloorThenLetsThePlayerRest) {
  // Marked as reached beforehand, so that its reward does not mix with the coins and tickets
  // counted below.
  change_save().achievements["tower5"] = 1;  // pays by itself
  climb_from(5);
  int coins = saved().coins, tickets = saved().tickets, tens = saved().tickets10;
  win_floor();
  EXPECT_EQ(saved().coins - coins, 320);
  EXPECT_EQ(saved().tickets - tickets, 2);
  EXPECT_EQ(saved().tickets10 - tens, 1);
  EXPECT_EQ(saved().tower.best, 5);
  EXPECT_EQ(saved().tower.log.back().floor, 5);
  EXPECT_EQ(result_of(*run).floors, 1);
  EXPECT_NE(result_of(*run).coin_note.find("\n5: "), std::string::npos);
  EXPECT_EQ(result_of(*run).coin_note.find("-0%"), std::string::npos);
  EXPECT_EQ(run->enemies->alive.alive(), 0);
  rest_with(2);
  EXPECT_EQ(run->defence->shield, 35);
  skip_pacts();
  EXPECT_EQ(run->tower->floor, 6);
  EXPECT_EQ(phase(*run), Phase::playing);
  EXPECT_EQ(run->world->ground.biome(), 5);
  win_floor();
  play(2);
  // The 35 points of shield from the rest last for one floor and are gone after the next win.
  EXPECT_EQ(run->defence->shield, 0);

  // Floor 5 is claimed in the save by now, so the same win pays 90 coins instead of 320, and no
  // tickets.
  climb_from(5);
  coins = saved().coins, tickets = saved().tickets;
  win_floor();
  EXPECT_EQ(saved().coins - coins, 90);
  EXPECT_EQ(saved().tickets, tickets);
}

TEST_F(TheTower, NothingStrikesWhoHasWonAFloor) {
  climb_from(5);
  call_boss();
  // The blow would land on the player half a second after the boss has fallen. The full second
  // played lets that moment pass.
  warn(*run, {.area = {.at = player().body.at, .reach = 60}, .delay = 0.5f, .harm = {30}});
  finish_off(*run, *boss());
  play(1);
  EXPECT_EQ(player().health.hp(), 100);
}

TEST_F(TheTower, LetsThePlayerHealTrainOrBeShielded) {
  for (int card = 0; card < 3; ++card) {
    climb_from(5);
    player().health.begin(50, 100);
    offer_rest(*run);
    play(CARD_INPUT_DELAY + 0.1f);
    send("key_down " + std::to_string(card + 1));
    EXPECT_EQ(player().health.hp(), card == 0 ? 90 : 50);
    // The level choice is either still waiting or already shown as cards, so the sum is 1 after
    // training and 0 after the other two.
    EXPECT_EQ(waiting(Choice::level) + asks(), card == 1);
    EXPECT_EQ(run->defence->shield, card == 2 ? 35 : 0);
  }
  offer_pact(*run);
  play(CARD_INPUT_DELAY + 0.1f);
  send("key_down 1");
  EXPECT_EQ(run->build->pacts.size(), 1u);
}

TEST_F(TheTower, AnswersToTheStrengthOfTheClimber) {
  climb_from(2);
  play(0.1f);
  // dummy() asks for 1000 health, and the tower raises that when the enemy is made.
  EXPECT_NEAR(dummy({500, 0}).health.max(), 1162, 1);  // a single move of level 1
  run->build->boosts[Boost::magnet] = 120;
  play(2.1f);
  // The many levels of a boost make the climber stronger, so common enemies now get 2.3 times
  // their health and bosses 1.8 times.
  EXPECT_EQ(dummy({500, 0}).health.max(), 2300);
  EXPECT_EQ(dummy({500, 0}, Type::normal, Type::none, true).health.max(), 1800);
}

TEST_F(TheTower, GrowsWildHighUp) {
  struct Row {
    int floor, escorts, surge;
  };
  for (Row row : {Row{10, 0, 0}, {12, 4, 10}, {30, 13, 28}}) {
    climb_from(row.floor);
    run->tower->surge_t = 0;
    play(0.1f);
    EXPECT_EQ(run->enemies->alive.alive(), row.surge) << row.floor;
    // The surge has to go before the boss comes, so that the count is the boss and its escorts: 1
    // + 4 on floor 12.
    run->enemies->alive.clear();
    call_boss();
    EXPECT_EQ(run->enemies->alive.alive(), 1 + row.escorts) << row.floor;
  }
}

TEST_F(TheTower, ClearsACrowdedFloorAndBondsOnEachTenth) {
  for (int floor : {9, 10}) {
    climb_from(floor);
    // Without moves the player fells nobody, and with this much health it survives the crowd.
    // Setting owed to 0 takes back the huge debt by which keep_peace() stops the spawner.
    run->slots->all = {{}};
    player().health.begin(1e9);
    run->spawner->owed = 0;
    play(10);
    EXPECT_GT(run->enemies->alive.alive(), 5) << floor;
    win_floor();
    EXPECT_EQ(run->enemies->alive.alive(), 0) << floor;
    EXPECT_EQ(waiting(Choice::bond), floor == 10);
  }
}

TEST_F(TheTower, EndsAtTheTop) {
  climb_from(60);
  call_boss();
  finish_off(*run, *boss());
  owe(*run, Choice::item);  // nothing lies over the end
  play(0.1f);
  EXPECT_EQ(phase(*run), Phase::ended);
  EXPECT_TRUE(run->ending->survived);
  EXPECT_FALSE(asks());
  EXPECT_EQ(saved().stats[Stat::quorath_tower_kills], 1);
  EXPECT_EQ(saved().stats[Stat::tower_best], 60);
  EXPECT_EQ(saved().stats[Stat::tower_runs], 1);
}

TEST_F(TheTower, LastBossCallsACrowdOnce) {
  climb_from(60);
  call_boss();
  auto strike = [&] {
    // Takes four fifths of what is left, so the boss survives both strikes: 20% remains after the
    // first and 4% after the second. The crowd is called while time is played, which is why
    // enemies are counted after the hit.
    hurt_enemy(*run, *boss(), {.amount = 0.8 * boss()->health.hp(), .past_shield = true});
    int before = run->enemies->alive.alive();
    protect(*run, 1);
    play(0.1f);
    return run->enemies->alive.alive() - before;
  };
  EXPECT_GE(strike(), 14);
  EXPECT_LE(strike(), 1);
}

TEST_F(TheTower, OffersThreePactsAndSeldomALegendaryOne) {
  climb_from(2);
  constexpr int TIMES = 2000;
  int legendary = 0;
  for (int i = 0; i < TIMES; ++i) {
    offer_pact(*run);
    ASSERT_EQ(cards().size(), 4u);  // or none of them
    legendary += std::any_of(cards().begin(), cards().end(),
                             [](const Card& card) { return card.paper == CardPaper::gold; });
  }
  // About one offer in a hundred holds a golden card: 20 of 2000, with 5 to 35 accepted.
  EXPECT_NEAR(legendary, TIMES / 100, 15);
  for (Pact risk : {Pact::frenzy, Pact::berserk, Pact::swift, Pact::glass, Pact::blood, Pact::fast})
    seal(*run, risk);
  run->cards->offer = {};
  offer_pact(*run);
  EXPECT_LT(cards().size(), 4u);  // enough is enough
}

TEST_F(TheTower, MakesPactsFelt) {
  climb_from(2);
  float damage = attack_power(*run), cooldown = cooldown_factor(*run), speed = walking_speed(*run);
  auto loss = [&] {
    player().health.begin(1000);
    // A hit leaves the player invulnerable for a while, which would swallow the next one.
    player().invuln = 0;
    hurt_player(*run, {.amount = 100});
    return 1000 - player().health.hp();
  };
  double usual = loss();
  seal(*run, Pact::frenzy);
  seal(*run, Pact::berserk);
  EXPECT_FLOAT_EQ(cooldown_factor(*run), cooldown * 0.68f);
  EXPECT_NEAR(loss(), usual * 1.32, 0.01);
  seal(*run, Pact::swift);
  EXPECT_FLOAT_EQ(walking_speed(*run), speed * 1.2f);

  player().health.begin(300, 400);
  seal(*run, Pact::glass);
  // Both figures shrink to 85%, 400 to 340 and 300 to 255, so the share of health stays at three
  // quarters.
  EXPECT_EQ(player().health.max(), 340);
  EXPECT_EQ(player().health.hp(), 255);
  EXPECT_FLOAT_EQ(attack_power(*run), damage * 1.1f * 1.2f);

  seal(*run, Pact::blood);
  seal(*run, Pact::reap);
  for (int i = 0; i < 10; ++i) finish_off(*run, dummy({500, 0}));
  // Ten kills bring 20 health, 2 for each.
  EXPECT_EQ(player().health.hp(), 275);
  EXPECT_FLOAT_EQ(attack_power(*run), damage * 1.1f * 1.2f * 1.03f);

  seal(*run, Pact::fast);
  player().health.begin(100, 1000);
  heal_share(*run, 0.4);
  // Two fifths of 1000 would be 400, but with these pacts only 55% of it arrives: 100 + 220.
  EXPECT_NEAR(player().health.hp(), 320, 0.01);
  player().health.begin(100, 1000);
  run->slots->all = {{&new_move(*run, "normal-slow-mend")}};
  play(0.1f);  // the first fifth of 20%
  // A fifth of 20% is 4%, or 40 health, and 55% of that is 22.
  EXPECT_NEAR(player().health.hp(), 122, 0.01);

  seal(*run, Pact::bag);
  EXPECT_EQ(run->build->perks.items, 2);
  EXPECT_EQ(waiting(Choice::item), 1);
}
