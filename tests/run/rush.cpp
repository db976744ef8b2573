/*
 * Follows a boss rush through four bosses and checks the pause between them, their growing
 * strength and the record at the end. The timing carries the first test: each play stops just
 * before or just after a boss is due. The second test reads the numbers from rush_boss without any
 * run.
 */
#include "run/enemies/rush.h"

#include "run/combat/enemy_damage.h"
#include "run/notices.h"
#include "run/results/record.h"
#include "run/trial.h"
#include "run/world/pickups.h"

class BossRush : public RunTest {
 protected:
  // Null unless exactly one enemy is alive, so a check on it also rules out companions.
  Enemy* only_enemy() {
    Enemy* found = nullptr;
    int count = 0;
    run->enemies->alive.each([&](Enemy& enemy) {
      found = &enemy;
      ++count;
    });
    return count == 1 ? found : nullptr;
  }
};

TEST_F(BossRush, GivesABreathAfterEachBoss) {
  begin(Mode::rush);
  player().health.begin(1e9);
  play(2);
  EXPECT_NE(said(*run).find("Rush"), std::string::npos);
  play(2.9f);
  EXPECT_EQ(run->enemies->alive.alive(), 0);

  for (int i = 0; i < 4; ++i) {
    // The first boss is due after 5 seconds: 2 + 2.9 = 4.9 show nobody, and 0.2 more bring it. The
    // later ones come 8 seconds after the last fell, 7.9 + 0.2.
    play(0.2f);
    Enemy* boss = only_enemy();
    ASSERT_TRUE(boss) << i;
    EXPECT_TRUE(boss->boss);
    EXPECT_EQ(boss->def.species->legendary, i == 2);
    EXPECT_EQ(run->notices->headlines.back().title,
              "Jefe " + std::to_string(i + 1) + ": " + boss->def.species->name);
    // Each boss has a tenth more than its definition says, so the fourth has 1.3 times as much.
    EXPECT_NEAR(boss->health.max(), std::round(double(boss->def.health) * (1 + 0.1 * i)), 1);
    // Without moves the player cannot beat the boss during the 9 seconds that follow.
    run->slots->all = {{}};
    play(9);  // it holds back the next one
    ASSERT_EQ(only_enemy(), boss);
    finish_off(*run, *boss);
    run->pickups->all.clear();  // an item would stop the run with cards
    play(7.9f);
    EXPECT_EQ(run->enemies->alive.alive(), 0);
  }

  finish_run(*run);
  EXPECT_EQ(saved().rush_best, 4);
  EXPECT_EQ(saved().stats[Stat::rush_runs], 1);
  EXPECT_EQ(saved().stats[Stat::rush_best], 4);
  EXPECT_NE(run->record->summary->run.coin_note.find("4"), std::string::npos);
}

TEST_F(BossRush, GrowsStrongerWithEachBoss) {
  struct Case {
    int before;
    float health, damage, shot;
  };
  // Damage stops growing at 180 and shots at 83, alike after 24 and 60 bosses. The zeros stand
  // where health is not compared.
  for (Case c : {Case{0, 1890, 41, 19}, {1, 2400, 47, 21}, {24, 0, 180, 83}, {60, 0, 180, 83}}) {
    EnemyDef boss = rush_boss(all_species()[0], c.before, 100);
    if (c.before < 2) {
      EXPECT_EQ(boss.health, c.health);
    }
    EXPECT_EQ(boss.damage, c.damage);
    EXPECT_EQ(boss.shot_damage, c.shot);
    EXPECT_EQ(boss.experience, 125);
  }
}
