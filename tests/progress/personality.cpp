#include "progress/personality_score.h"

#include <gtest/gtest.h>

using enum Trait;

TEST(PersonalityScore, NamesWhoLedFirstAndOffersWhoeverSuitsBest) {
  PersonalityScore score;
  EXPECT_EQ(score.best_starters().size(), size_t(STARTER_COUNT)) << "nothing is known yet";
  score.add({"", {{shy, 1}, {calm, 2}}});
  score.add({"", {{shy, 1}}});
  EXPECT_EQ(score.strongest(), shy) << "both have two points, and shy had its first one earlier";
  score.add({"", {{calm, 1}}});
  EXPECT_EQ(score.strongest(), calm);

  // The first trait of a starter counts double: 2 x 3 for the calm ones, and no more for the shy.
  for (int starter : score.best_starters()) {
    EXPECT_EQ(STARTERS[size_t(starter)].first, calm);
    EXPECT_EQ(score.fit(starter), 6);
  }
  EXPECT_EQ(score.best_starters().size(), 2u);
}
