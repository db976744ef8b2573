/*
 * Checks how a run fits its enemies and the experience for a level to the player. A target comes
 * from past runs, upgrades and level; what is learned from the damage taken shifts it, and visits
 * inside suspend it.
 */
#include "run/enemies/difficulty.h"

#include "run/trial.h"
#include "run/world/visit.h"
#include "stage/world.h"

using DifficultyOfRun = RunTest;

TEST_F(DifficultyOfRun, MeasuresThePlayer) {
  begin();
  run->slots->all.clear();
  player().level = 0;
  // A player without runs behind it gets a tenth less than 0.62; after 8 runs that is gone.
  EXPECT_NEAR(adaptation_target(*run), 0.62f * 0.9f, 0.001f);
  change_save().stats[Stat::runs] = 8;
  EXPECT_NEAR(adaptation_target(*run), 0.62f, 0.001f);
  change_save().upgrades[run->setup.species].fill(9);
  player().level = 140;
  EXPECT_FLOAT_EQ(adaptation_target(*run), 1.5f);
}

TEST_F(DifficultyOfRun, GoesEasyOnWhoIsHurt) {
  struct Case {
    float damage, learned;
    bool boss = false;
  };
  // What a boss does says nothing about the rest of the run.
  for (Case c : {Case{60, -0.05f}, {20, 0}, {2, 0.03f}, {60, 0, true}, {75, -0.05f}}) {
    begin();
    if (c.boss)
      make_enemy(*run, {.species = &species, .health = 1e6f, .speed = 0, .damage = 0}, {200, 0}, {},
                 EnemyRole::wild, true);
    play(1);
    hurt_player(*run, {c.damage});
    // Long enough for the damage to be judged: 60 lowers by 0.05, 20 changes nothing and 2 raises
    // by 0.03.
    play(45);
    EXPECT_FLOAT_EQ(run->difficulty->learned, c.learned) << c.damage;
  }
  // The last case leaves -0.05 learned, so enemies are weaker and level 1 takes less than the 53
  // it costs without adaptation.
  EXPECT_LT(adaptation(*run), 0.6f);
  EXPECT_LT(adapted_level_xp(*run, 1), 53);
  change_save().settings.adaptive = false;
  EXPECT_EQ(adaptation(*run), 1);
}

// Inside, all are as strong as they are; what they did to the player there is learned from.
TEST_F(DifficultyOfRun, RestsInsideAndEasesBackOutside) {
  static constexpr Interior PLAIN{};
  begin();
  play(10);
  EXPECT_NEAR(adaptation(*run), 0.7f, 0.01f);
  enter(*run, PLAIN, std::make_unique<World>(Arena("normal", 1)), {0, 144});
  play(0.1f);
  EXPECT_EQ(adaptation(*run), 1);
  player().invuln = 0;
  hurt_player(*run, {60});
  leave_visit(*run, true);
  play(6);  // half of it stands still
  EXPECT_NEAR(adaptation(*run), 0.9f, 0.02f);
  // The 60 damage from inside is judged only now, with the same -0.05 as outside.
  play(35);
  EXPECT_FLOAT_EQ(run->difficulty->learned, -0.05f);
}

TEST_F(DifficultyOfRun, AsksForMoreExperienceWithEveryLevel) {
  begin(Mode::party);
  struct Case {
    int level, experience;
  };
  for (Case c :
       {Case{1, 53}, {2, 87}, {3, 127}, {5, 228}, {10, 582}, {20, 1722}, {30, 3213}, {50, 7248}})
    EXPECT_EQ(level_xp(*run, c.level), c.experience);
  // A party doesn't adapt, so both functions agree.
  EXPECT_EQ(adapted_level_xp(*run, 1), 53);
}
