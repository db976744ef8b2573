/*
 * Checks which dates the calendar accepts, then lets a Spender loose on a new player's save and
 * expects no claimable mission and no ticket to remain. The clock is moved to a fixed day for
 * that, and the fixture's destructor puts it back.
 */
#include <gtest/gtest.h>

#include "playtest/calendar.h"
#include "playtest/spender.h"
#include "progress/collection.h"
#include "progress/missions.h"
#include "progress/player.h"
#include "progress/upgrades.h"

TEST(CalendarTest, KnowsRealDaysOnly) {
  // A day and a half after the epoch: 36 hours, or 129,600 seconds.
  EXPECT_EQ(noon_of("1970-01-02"), (24 + 12) * 3600);
  for (const char* wrong : {"", "tomorrow", "2026-02-30", "2026-13-01", "2026-11-03 12:00"})
    EXPECT_FALSE(noon_of(wrong)) << wrong;
}

struct SpenderTest : NewPlayer {
  ~SpenderTest() override { set_clock(today); }
  // Read while the fixture is built, before the test body moves the clock.
  std::time_t today = std::time(nullptr);
};

TEST_F(SpenderTest, LeavesNothingThatCouldBeHad) {
  set_clock(*noon_of("2031-05-06"));
  renew_missions();
  EXPECT_EQ(saved().missions.day, "2031-05-06") << "the whole game follows the calendar";
  MissionRecord& mission = change_save().missions.daily[0];
  mission.progress = mission.goal;
  change_save().coins = 5000;
  Spender(1).spend();
  EXPECT_EQ(claimable_missions(), 0);
  EXPECT_EQ(saved().tickets, 0);
  EXPECT_EQ(saved().tickets10, 0);
  EXPECT_GT(up_total(selected_species().number), 0);
}
