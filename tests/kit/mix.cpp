/*
 * Checks the rules for playing effects and music. SoundLimiter decides from the times of earlier
 * effects whether the next one sounds, how loud and at what pitch; RisingPitch raises the pitch of
 * quick experience. CrossFade holds two decks: play starts a track on one while the other fades
 * out, and step moves both on. Times are passed in, so the tests need no real clock.
 */
#include "kit/mix.h"

#include <gtest/gtest.h>

TEST(Effects, KeepTheirDistance) {
  SoundLimiter limiter;
  EXPECT_TRUE(limiter.next(Sfx::hit, 0));
  EXPECT_FALSE(limiter.next(Sfx::hit, 0.03));
  // The refused hit at 0.03 does not restart the wait, or this one would come only 0.015 s after
  // it.
  EXPECT_TRUE(limiter.next(Sfx::hit, 0.045));
  EXPECT_TRUE(limiter.next(Sfx::chest, 0.045));
  EXPECT_TRUE(limiter.next(Sfx::chest, 0.045));

  EXPECT_TRUE(limiter.next(Sfx::shot_last, 1));
  // The two shots share one wait, though they are different sounds.
  EXPECT_FALSE(limiter.next(Sfx::shot_melee, 1.05));
  EXPECT_TRUE(limiter.next(Sfx::shot_melee, 1.07));
}

TEST(Effects, GetSofterInACrowd) {
  auto power = [](int a_second) {
    SoundLimiter limiter;
    float sum = 0;
    for (int i = 0; i < a_second; ++i)
      if (auto sound = limiter.next(Sfx::hit, double(i) / a_second))
        sum += sound->gain * sound->gain;
    return sum;
  };
  EXPECT_EQ(power(1), 1);
  EXPECT_GT(power(10), 3);
  EXPECT_LT(power(20), 6);
  EXPECT_LT(power(300), 6);
}

TEST(Effects, DifferALittleUnlessTheyAreNotes) {
  SoundLimiter limiter;
  EXPECT_EQ(limiter.next(Sfx::hit, 0)->pitch, 1);
  float lowest = 1, highest = 1;
  for (int i = 1; i < 40; ++i) {
    float pitch = limiter.next(Sfx::hit, i * 0.1)->pitch;
    lowest = std::min(lowest, pitch);
    highest = std::max(highest, pitch);
    EXPECT_EQ(limiter.next(Sfx::xp, i * 0.1)->pitch, 1);
  }
  EXPECT_NEAR(lowest, 0.95f, 0.01f);
  EXPECT_NEAR(highest, 1.05f, 0.01f);
  EXPECT_EQ(limiter.next(Sfx::hit, 10)->pitch, 1);  // by itself again
}

TEST(Effects, ClimbWithQuickExperience) {
  RisingPitch pitch;
  double now = 5;
  EXPECT_FLOAT_EQ(pitch.next_pitch(now), 1);
  EXPECT_FLOAT_EQ(pitch.next_pitch(now += 0.2), std::exp2(1 / 12.f));
  for (int i = 3; i < 40; ++i) pitch.next_pitch(now += 0.2);
  // Each quick call climbs a semitone. This is the 40th, so 39 semitones would be due, but the
  // pitch stops at 24, which is exp2(24 / 12) = 4.
  EXPECT_FLOAT_EQ(pitch.next_pitch(now += 0.2), 4);
  EXPECT_FLOAT_EQ(pitch.next_pitch(now += 0.5), 1);
}

namespace {

void wait(CrossFade& fade, float seconds) {
  // Adding 0.5 rounds to the nearest step, so that a product just short of 35 still gives 35
  // steps.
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
  // A repeated call must not start the change again: forest is still on its deck at 0.71 s and
  // gone by 0.76, counted from the first call.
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

TEST(Music, GoesOnWhereABossInterruptedIt) {
  struct Case {
    std::vector<Music> tracks;  // for two seconds each
    double at;                  // where the last one begins
  };
  using enum Music;
  // Forest goes on after a boss, but begins at 0 after a rift or a pause. In the last case it
  // stops at 2, resumes there, plays two more seconds and resumes at 4.
  for (const Case& c : {Case{{forest, boss, forest}, 2}, Case{{forest, boss, cave}, 0},
                        Case{{forest, boss, none, forest}, 0}, Case{{forest, rift, forest}, 0},
                        Case{{forest, boss, forest, boss, forest}, 4}}) {
    CrossFade fade;
    for (Music track : c.tracks) {
      wait(fade, 2);
      fade.play(track, -10);
    }
    double at = std::max(fade.deck(0).track == c.tracks.back() ? fade.deck(0).elapsed : 0,
                         fade.deck(1).track == c.tracks.back() ? fade.deck(1).elapsed : 0);
    EXPECT_NEAR(at, c.at, 0.001);
  }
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
  // The sum is compared so that it does not matter which deck is taken: one is at SILENT, the
  // other at -10.
  EXPECT_FLOAT_EQ(fade.deck(0).level + fade.deck(1).level, SILENT - 10);  // at full level at once
}
