#include "things/icons.h"

#include <gtest/gtest.h>

#include <set>

// Two names with the same drawing would tell players nothing.
TEST(Icons, AreWholeAndAllDifferent) {
  std::vector<Pixels> icons = read_icons("data/icons.json");
  std::set<std::string> drawings;
  for (const Pixels& icon : icons) drawings.insert(write_png(icon));
  EXPECT_EQ(icons.size(), 135u);
  EXPECT_EQ(drawings.size(), icons.size());
}
