/*
 * Checks that Health returns the points really gained or lost, within the maximum and an optional
 * floor, and that the fallen stay down.
 */
#include "run/health.h"

#include <gtest/gtest.h>

TEST(HealthOfACreature, TellsWhatWasReallyTakenAndGained) {
  Health health;
  health.begin(30, 100);
  EXPECT_EQ(health.heal(-5), 0);
  EXPECT_EQ(health.heal(90), 70);
  health.raise_max(20);
  EXPECT_EQ(health.hp(), 120);
  EXPECT_EQ(health.hit(500, 1), 119);
  EXPECT_EQ(health.hit(500, 1), 0);
  EXPECT_EQ(health.hit(500), 1);
  EXPECT_TRUE(health.fallen());
  EXPECT_EQ(health.heal(10), 0);
  health.raise_max(20);
  EXPECT_TRUE(health.fallen());
  EXPECT_EQ(health.max(), 140);
}
