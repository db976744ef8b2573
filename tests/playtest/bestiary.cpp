/*
 * Passes when bestiary_shortfalls() returns nothing; a failure prints its entries.
 */
#include "playtest/bestiary.h"

#include "content/painted.h"

using Bestiary = PaintedTest;

TEST_F(Bestiary, FillsEveryRegionTierAndRole) {
  EXPECT_EQ(bestiary_shortfalls(), std::vector<std::string>());
}
