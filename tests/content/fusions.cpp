/*
 * Checks that each fusion is found by its id and by its two moves in either order, and that its id
 * follows from its name.
 */
#include "content/fusions.h"

#include <gtest/gtest.h>

#include <string>

TEST(Fusions, AreFoundByTheirPairInEitherOrder) {
  for (const Fusion& fusion : FUSIONS) {
    EXPECT_EQ(find_fusion(fusion.a, fusion.b), &fusion);
    EXPECT_EQ(find_fusion(fusion.b, fusion.a), &fusion);
    EXPECT_EQ(find_fusion(fusion.id), &fusion);
    EXPECT_NE(fusion.a, fusion.b);
  }
  // No row may match a move paired with itself, two moves without a fusion, or a default MoveId.
  EXPECT_FALSE(find_fusion("ice-ray", "ice-ray"));
  EXPECT_FALSE(find_fusion("ice-ray", "fire-bolt"));
  EXPECT_FALSE(find_fusion(MoveId(), "fire-bolt"));
  EXPECT_FALSE(find_fusion("Inferno Tempest"));
}

TEST(Fusions, HaveTheIdOfTheirName) {
  for (const Fusion& fusion : FUSIONS) {
    std::string id(fusion.name);
    // "Inferno Tempest" becomes "inferno_tempest", and an apostrophe vanishes without leaving an
    // underscore.
    std::erase(id, '\'');
    for (char& c : id) c = c == ' ' ? '_' : char(tolower(c));
    EXPECT_EQ(id, fusion.id);
  }
}
