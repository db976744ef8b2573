/*
 * Checks the attack that a fused move has besides its two parts. fuse_only() fuses two moves and
 * then empties the slots, so step_run() no longer runs the fused move; the fixture's own play()
 * drives its attack through fused::update_attack() before each step. What it dealt is read from
 * the tally under that move.
 */
#include "run/moves/fused.h"

#include "run/results/tally.h"
#include "run/trial.h"
#include "run/world/pickups.h"

class Fused : public RunTest {
 protected:
  // Its two parts rest: only the attack that it has besides them is tried.
  PlayerMove& fuse_only(const Fusion& fusion) {
    begin();
    run->slots->all = {{&new_move(*run, fusion.a), &new_move(*run, fusion.b)}};
    // Both parts must still be in the slots here; they may be cleared only after the fusion.
    move = &fuse(*run, 0);
    run->slots->all = {{}};
    return *move;
  }
  // The id has to be one of a fusion, as the result is used unchecked.
  PlayerMove& fuse_only(std::string_view id) { return fuse_only(*find_fusion(id)); }

  // Hides the play() of RunTest, which would leave the attack out. Rounding keeps 0.7 seconds at
  // 42 steps even if the product falls just short.
  void play(float seconds, float rate = 60) {
    for (int i = 0; i < int(std::lround(seconds * rate)); ++i) {
      fused::update_attack(*run, *move, 1 / rate);
      step_run(*run, 1 / rate);
    }
  }
  PlayerMove* move = nullptr;
};

TEST_F(Fused, HaveARecipeEach) {
  for (size_t i = 0; i < FUSIONS.size(); ++i) {
    // The two tables are matched by position, so a new fusion needs its recipe at the same place.
    EXPECT_EQ(fused::RECIPES[i].fusion, FUSIONS[i].id);
    EXPECT_GT(fused::RECIPES[i].cooldown, 0);
  }
}

TEST_F(Fused, EveryAttackDoesWhatItIsFor) {
  for (const Fusion& fusion : FUSIONS) {
    PlayerMove& fused = fuse_only(fusion);
    player().health.begin(50, 100);
    for (int i = 0; i < 12; ++i) dummy(from_angle(TAU * float(i) / 12) * float(60 + 10 * i));
    play(5);
    // Either real damage or some healing will do, since some attacks only help the player.
    double dealt = dealt_by(*run, fused).damage;
    bool helps = player().health.hp() > 52;
    EXPECT_TRUE(dealt > 100 || helps) << fusion.id;
  }
}

TEST_F(Fused, StrikeAsOftenAtAnyFrameRate) {
  for (const char* id : {"cosmic_cannon", "thunder_prison", "inferno_tempest"}) {
    double at_60 = 0;
    // 60 goes first, as the other rates are measured against it.
    for (float rate : {60.f, 20.f, 30.f, 120.f}) {
      PlayerMove& fused = fuse_only(id);
      dummy({60, 0}).health.begin(1e6);
      play(7, rate);
      double dealt = dealt_by(*run, fused).damage;
      if (rate == 60) at_60 = dealt;
      EXPECT_GT(dealt, 0) << id;
      EXPECT_NEAR(dealt, at_60, 0.01 * at_60) << id << " at " << rate;
    }
  }
}

TEST_F(Fused, WaitForSomebody) {
  PlayerMove& fused = fuse_only("thunder_apocalypse");
  dummy({480, 0});
  play(2);
  EXPECT_EQ(dealt_by(*run, fused).damage, 0);
  // Without a target the cooldown isn't spent; the attack just looks again shortly. An enemy at
  // 440 is close enough where 480 was too far, and then the long wait begins.
  EXPECT_LE(fused.wait, 0.25f);
  Enemy& near = dummy({440, 0});
  play(0.5f);
  EXPECT_GT(lost(near), 0);
  EXPECT_GT(fused.wait, 5);

  fuse_only("guardians_sanctuary");
  player().health.begin(50, 100);
  play(0.7f);
  EXPECT_EQ(player().health.hp(), 50);
  play(2);
  EXPECT_GT(player().health.hp(), 52);
}
