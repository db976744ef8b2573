/*
 * Checks that deeds earn a medal a single time and that progress towards it is kept in the save.
 */
#include "progress/medals.h"

#include "player.h"

using Medals = NewPlayer;

namespace {

using Ids = std::vector<std::string_view>;
Ids earned_by(Deed deed, const DeedDetails& details = {}) {
  Ids ids;
  for (const Medal* medal : earn_medals(deed, details)) ids.push_back(medal->id);
  return ids;
}

}  // namespace

TEST_F(Medals, AreEarnedOnce) {
  EXPECT_EQ(earned_by(Deed::secret_found), Ids{"secret1"});
  // The deed above was the first, so these 23 bring the count to 24 and the next one reaches 25.
  for (int i = 2; i < 25; ++i) EXPECT_EQ(earned_by(Deed::secret_found), Ids());
  EXPECT_EQ(earned_by(Deed::secret_found), Ids{"secret_hunter"});
  EXPECT_EQ(earned_by(Deed::secret_found), Ids());
  EXPECT_EQ(saved().medals.at("secret_hunter").progress, 25);
}

TEST_F(Medals, ForDifferentCavesCountEachTypeOnce) {
  // 26 wins in 13 caves give a progress of 13. Loading must bring back which caves counted, or
  // "dark" would not complete the medal.
  for (int type = 0; type < 13; ++type)
    for (int times = 0; times < 2; ++times)
      earned_by(Deed::cave_won, {.variant = id_of(Type(type))});
  finish_save();
  load_save();
  EXPECT_TRUE(saved().medals.at("cave1").earned);
  EXPECT_EQ(saved().medals.at("cave_master").progress, 13);
  EXPECT_EQ(earned_by(Deed::cave_won, {.variant = "dark"}), Ids{"cave_master"});
}
