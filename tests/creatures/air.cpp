// Which of the game's creatures are in the air.

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>
#include <string>

#include "creatures/rows.h"
#include "engine/files.h"

TEST(Air, IsForThoseWhoFly) {
  const std::string text = read_file("data/vorladex.json").bytes;
  std::vector<std::string> faults;
  std::vector<Species> all = read_rows(text, faults);
  // The loop pairs all[i] with rows[i], two readings of the same text, so it needs a list that was
  // read without faults.
  ASSERT_TRUE(faults.empty() && !all.empty());
  const nlohmann::json rows = nlohmann::json::parse(text);

  for (size_t i = 0; i < all.size(); ++i) {
    const Look& look = all[i].look;
    const std::string plan = look.plan->name;
    const std::set<std::string> types = rows[i]["types"];
    // What may lift a swimmer: a "leg" key in its row, or one of the four types below.
    bool hovers = look[HOVER] > 0, winged = bool(look[WING]),
         swims = plan == "fish" || plan == "ray" || plan == "jelly", lifted = rows[i].count("leg");
    for (const char* type : {"flying", "ghost", "psychic", "fairy"})
      lifted = lifted || types.count(type);
    // Other winged creatures may stand; birds and those of type flying have to hover.
    EXPECT_FALSE(!hovers && winged && (plan == "bird" || types.count("flying")))
        << all[i].name << " spreads its wings and stands";
    EXPECT_FALSE(hovers && swims && !lifted) << all[i].name << " swims in the air";
  }
}
