/*
 * Checks that the personality test can award each trait and that each starter species has the type
 * of its first move. The second test joins the starters in the roles file with STARTERS by
 * position.
 */
#include "content/personality.h"

#include <gtest/gtest.h>

#include "content/moves.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/files.h"

TEST(Personality, AsksForEveryTrait) {
  for (int t = 0; t < TRAIT_COUNT; ++t) {
    // Adds up the points of all answers to all questions, not what one run through the test can
    // earn.
    int points = 0;
    for (const Question& question : personality_test())
      for (const Answer& answer : question.answers)
        for (Points p : answer.points)
          if (p.trait == Trait(t)) points += p.points;
    EXPECT_GE(points, 3) << row_of(Trait(t)).name;
  }
}

TEST(Personality, OffersStartersWithAMoveOfTheirType) {
  SpeciesFiles files = read_species(read_game_file("data/vorladex.json").value_or(""), "{}");
  std::vector<int> numbers =
      read_roles(read_game_file("data/roles.json").value_or(""), files.species).roles.starters;
  // Both lists are read with the same index below, so unequal lengths must stop the test here.
  ASSERT_EQ(numbers.size(), STARTERS.size());
  for (size_t i = 0; i < STARTERS.size(); ++i) {
    // Species are numbered from 1 and stored from 0.
    const Species& species = files.species[size_t(numbers[i]) - 1];
    EXPECT_TRUE(species.has(row_of(STARTERS[i].start).type)) << species.name;
  }
}
