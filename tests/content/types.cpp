/*
 * Checks the type chart by hand-picked pairs and by totals over all pairs, then that ids lead back
 * to their types and that the goals cover the types. The loops cast plain numbers to types, so the
 * types must be numbered from 0 without gaps.
 */
#include "content/types.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(Types, BeatEachOtherAsTheChartSays) {
  struct {
    Type attacking, defending;
    Match match;
  } cases[] = {
      {Type::fire, Type::grass, Match::strong},    {Type::fire, Type::steel, Match::strong},
      {Type::ghost, Type::normal, Match::useless}, {Type::electric, Type::ground, Match::useless},
      {Type::normal, Type::fire, Match::neutral},  {Type::fighting, Type::bug, Match::weak},
      {Type::bug, Type::flying, Match::weak},      {Type::fairy, Type::dragon, Match::strong},
      {Type::dragon, Type::fairy, Match::useless}, {Type::none, Type::grass, Match::neutral},
      {Type::water, Type::none, Match::neutral},
  };
  for (auto& c : cases)
    EXPECT_EQ(match(c.attacking, c.defending), c.match)
        << id_of(c.attacking) << " on " << id_of(c.defending);

  // The totals notice a changed cell that no case above names. Two cells that trade places would
  // go unnoticed here.
  int strong = 0, weak = 0, useless = 0;
  for (int a = 0; a < TYPE_COUNT; ++a)
    for (int d = 0; d < TYPE_COUNT; ++d) {
      strong += match(Type(a), Type(d)) == Match::strong;
      weak += match(Type(a), Type(d)) == Match::weak;
      useless += match(Type(a), Type(d)) == Match::useless;
    }
  EXPECT_EQ(strong, 51);
  EXPECT_EQ(weak, 61);
  EXPECT_EQ(useless, 8);
}

TEST(Types, AreFoundByTheirId) {
  for (int i = 0; i < TYPE_COUNT; ++i) EXPECT_EQ(find_type(id_of(Type(i))), Type(i));
  EXPECT_FALSE(find_type(""));
  EXPECT_FALSE(find_type("Fire"));
}

TEST(Types, AllHaveGoals) {
  // Exactly one: neither left out nor listed twice.
  for (int i = 0; i < TYPE_COUNT; ++i) EXPECT_EQ(std::ranges::count(GOAL_TYPES, Type(i)), 1);
}
