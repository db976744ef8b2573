/*
 * Tests when days and weeks turn, which challenges a given time brings, and that each is paid
 * once. The draws take the time as an argument, so the tests can walk through two weeks without
 * moving the clock. What was paid is remembered in the save by the key of the occurrence.
 */
#include "progress/challenges.h"

#include <set>

#include "progress/period.h"
#include "progress/player.h"

// A Monday by the calendar, but one second before the turn at four, so it still belongs to Sunday
// the 27th and to the week that began on the 21st.
constexpr int64_t SUNDAY_NIGHT = 1798430399;  // 2026-12-28 03:59:59, Universal Time

TEST(Periods, TurnAtFourInTheMorning) {
  EXPECT_EQ(period_id(Period::day, SUNDAY_NIGHT), "2026-12-27");
  EXPECT_EQ(period_id(Period::week, SUNDAY_NIGHT), "2026-12-21");
  EXPECT_EQ(seconds_left(Period::day, SUNDAY_NIGHT), 1);
  EXPECT_EQ(seconds_left(Period::week, SUNDAY_NIGHT), 1);
  EXPECT_EQ(period_id(Period::week, SUNDAY_NIGHT + 1), "2026-12-28");
  EXPECT_EQ(seconds_left(Period::week, SUNDAY_NIGHT + 1), 7 * 24 * 3600);
}

class Challenges : public NewPlayer {};

TEST_F(Challenges, AreTheSameForEveryoneAllDayAndAllWeek) {
  using Ids = std::vector<int>;
  auto ids = [](const std::vector<ChallengeInstance>& drawn) {
    Ids all;
    for (const ChallengeInstance& one : drawn) all.push_back(one.id);
    return all;
  };
  std::set<Ids> days, weeks;
  for (int day = 0; day < 14; ++day) {
    int64_t morning = SUNDAY_NIGHT + 1 + day * 24 * 3600;
    std::vector<ChallengeInstance> daily = daily_challenges(morning);
    // The last second of the same day, 3:59:59 the next morning, must bring the same draw.
    EXPECT_EQ(ids(daily), ids(daily_challenges(morning + 24 * 3600 - 1)));
    ASSERT_EQ(daily.size(), 3u);
    for (const ChallengeInstance& one : daily) {
      EXPECT_FALSE(find_challenge(one.id)->terms.gold || one.gold);
      EXPECT_FALSE(find_challenge(one.id)->is_locked()) << one.id;
    }
    days.insert(ids(daily));

    std::vector<ChallengeInstance> weekly = weekly_challenges(morning);
    Ids of_week = ids(weekly);
    for (int id : of_week) EXPECT_FALSE(find_challenge(id)->is_locked()) << id;
    // The set would be smaller than five if a challenge came twice in a week.
    EXPECT_EQ(std::set<int>(of_week.begin(), of_week.end()).size(), 5u);
    EXPECT_TRUE(weekly[4].gold);
    weeks.insert(of_week);
  }
  // Chance may repeat a draw, so not all 14 days need to differ; the weeks are exactly two because
  // the walk begins on a Monday at four.
  EXPECT_GT(days.size(), 10u);
  EXPECT_EQ(weeks.size(), 2u);
}

TEST_F(Challenges, PayEachOccurrenceOnce) {
  ChallengeInstance always = permanent(*find_challenge(30));
  ChallengeInstance today = daily_challenges()[0];
  int coins = saved().capsule_coins, golden = saved().gold_capsule_coins;
  EXPECT_EQ(always.key, "p030");
  EXPECT_TRUE(pay(always));
  EXPECT_TRUE(pay(today));
  finish_save();
  load_save();
  // Refused after a reload as well, so the payment is in the file and not just in memory.
  EXPECT_FALSE(pay(always));
  EXPECT_FALSE(pay(today));
  EXPECT_EQ(saved().gold_capsule_coins, golden + 1);
  EXPECT_EQ(saved().capsule_coins, coins + 1);
}
