#include "content/personality.h"

#include <gtest/gtest.h>

#include "content/moves.h"

TEST(Personality, CanTurnOutInEveryWay) {
  for (int t = 0; t < trait_count; t++) {
    int points = 0;
    for (const Question& question : personality_test())
      for (const Answer& answer : question.answers)
        for (Points p : answer.points)
          if (p.trait == Trait(t)) points += p.points;
    EXPECT_GE(points, 3) << row_of(Trait(t)).name;
  }
}

TEST(Personality, OffersStartersOfEveryRegion) {
  const Type types[] = {Type::grass, Type::fire, Type::water};
  for (int i = 0; i < 27; i++) EXPECT_EQ(row_of(starters[size_t(i)].start).type, types[i % 3]) << i;
  for (int i = 27; i < starter_count; i++)
    EXPECT_EQ(starters[size_t(i)].start, MoveId("psychic-seeker"));
}
