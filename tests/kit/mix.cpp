#include "kit/mix.h"

#include <gtest/gtest.h>

TEST(Effects, KeepTheirDistance) {
  Gaps gaps;
  EXPECT_TRUE(gaps.pass(Sfx::hit, 0));
  EXPECT_FALSE(gaps.pass(Sfx::hit, 0.03));
  EXPECT_TRUE(gaps.pass(Sfx::hit, 0.045));
  EXPECT_TRUE(gaps.pass(Sfx::chest, 0.045));
  EXPECT_TRUE(gaps.pass(Sfx::chest, 0.045));

  EXPECT_TRUE(gaps.pass(Sfx::shot_last, 1));
  EXPECT_FALSE(gaps.pass(Sfx::shot_melee, 1.05));
  EXPECT_TRUE(gaps.pass(Sfx::shot_melee, 1.07));
}

TEST(Effects, ClimbWithQuickExperience) {
  Climb climb;
  double now = 5;
  EXPECT_FLOAT_EQ(climb.next_pitch(now), 1);
  EXPECT_FLOAT_EQ(climb.next_pitch(now += 0.2), std::exp2(1 / 12.f));
  for (int i = 3; i < 40; ++i) climb.next_pitch(now += 0.2);
  EXPECT_FLOAT_EQ(climb.next_pitch(now += 0.2), 4);
  EXPECT_FLOAT_EQ(climb.next_pitch(now += 0.5), 1);
}

namespace {

void wait(CrossFade& fade, float seconds) {
  for (int i = 0; i < int(seconds * 100 + 0.5f); ++i) fade.step(0.01f);
}

}  // namespace

TEST(Music, GivesWayToTheNextTrack) {
  CrossFade fade;
  fade.play(Music::forest, -10);
  wait(fade, 0.4f);
  const CrossFade::Deck& forest = fade.deck(1);
  EXPECT_NEAR(forest.level, -35, 0.1f);
  wait(fade, 1);
  fade.play(Music::boss, -10);
  wait(fade, 0.35f);
  EXPECT_NEAR(forest.level, -35, 0.1f);
  fade.play(Music::boss, -10);  // asked for in every frame
  wait(fade, 0.36f);
  EXPECT_EQ(forest.track, Music::forest);
  wait(fade, 0.05f);
  EXPECT_EQ(forest.track, Music::none);
  EXPECT_EQ(fade.deck(0).track, Music::boss);
  wait(fade, 0.1f);
  EXPECT_FLOAT_EQ(fade.deck(0).level, -10);
  fade.set_level(SILENT);
  EXPECT_FLOAT_EQ(fade.deck(0).level, SILENT);
}

TEST(Music, LeavesNothingBehindHoweverOftenItChanges) {
  CrossFade fade;
  for (Music track : {Music::village, Music::forest, Music::boss, Music::none}) {
    fade.play(track, -10);
    wait(fade, 0.1f);
  }
  wait(fade, 1);
  EXPECT_EQ(fade.deck(0).track, Music::none);
  EXPECT_EQ(fade.deck(1).track, Music::none);

  fade.play(Music::halloween, -10);
  EXPECT_FLOAT_EQ(fade.deck(0).level + fade.deck(1).level, SILENT - 10);  // at full level at once
}
