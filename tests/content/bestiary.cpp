/*
 * Expects an empty list of shortfalls, so a failure prints each gap.
 */
#include "content/bestiary.h"

#include "painted.h"

using Bestiary = PaintedTest;

TEST_F(Bestiary, FillsEveryRegionTierAndRole) {
  EXPECT_EQ(bestiary_shortfalls(), std::vector<std::string>());
}
