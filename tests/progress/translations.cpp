/*
 * Checks that the English table has a key for the name and the unit of each upgrade and for each
 * rarity name, printing the absent key.
 */
#include <nlohmann/json.hpp>

#include "player.h"
#include "progress/gacha.h"

TEST_F(PlayerTest, ReadsTheirOwnLanguage) {
  auto english = nlohmann::json::parse(read_file("data/lang_en.json").bytes);
  for (int i = 0; i < upgrade_count; i++) {
    EXPECT_TRUE(english.contains(row_of(Upgrade(i)).name)) << row_of(Upgrade(i)).name;
    EXPECT_TRUE(english.contains(row_of(Upgrade(i)).unit)) << row_of(Upgrade(i)).unit;
  }
  for (std::string_view name : rarity_names) EXPECT_TRUE(english.contains(name)) << name;
}
