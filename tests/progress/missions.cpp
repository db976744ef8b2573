/*
 * Checks how missions are drawn, counted, exchanged, paid and replaced. The tests draw them with
 * renew_missions or put chosen ones in place with give, then report deeds or runs and read the
 * progress back from the save. These calls share one block of the save, and its day decides
 * whether the daily missions are still current: setting it back to yesterday makes the next
 * renewal replace them.
 */
#include "progress/missions.h"

#include <algorithm>

#include "player.h"
#include "progress/deeds.h"
#include "progress/missions_internal.h"
#include "progress/period.h"

namespace {

constexpr int DAY = 24 * 3600;
constexpr int64_t MONDAY = 1767614400;  // 2026-01-05, noon

struct Missions : NewPlayer {
  using Shown = std::vector<std::pair<std::string, int>>;
  static Shown shown(const std::vector<MissionRecord>& missions) {
    Shown all;
    for (const MissionRecord& mission : missions) all.emplace_back(mission.id, mission.goal);
    return all;
  }

  // As if they had been drawn today and this week.
  static void give(std::vector<MissionRecord> daily,
                   std::vector<MissionRecord> weekly = {{.id = "none"}}) {
    // Renewing first gives the block the present day and week; otherwise the next renewal would
    // take the given missions for outdated and draw over them.
    renew_missions();
    MissionsBlock& missions = change_save().missions;
    missions.daily = std::move(daily);
    missions.weekly = std::move(weekly);
    recognise(missions);
  }
};

// All that one run can be worth to a mission, and no more.
RunResult run_for(const Mission& mission, int goal) {
  RunResult run{.setup = {.mode = mission.terms.mode.value_or(Mode::normal)}};
  for (int i = 0; i < mission.terms.modifiers; ++i) run.setup.modifiers.add(Modifier(i));
  switch (mission.terms.value) {
    // Counts deeds, not a figure of the run, so the caller has to report the deed as often as the
    // goal says.
    case MissionValue::one:
      break;
    case MissionValue::coins:
      run.coins = goal;
      break;
    case MissionValue::minutes:
      // The run holds seconds: a goal of 7 needs 420.
      run.time = 60 * goal;
      break;
    case MissionValue::level:
      run.level = goal;
      break;
    case MissionValue::bosses:
      run.bosses = goal;
      break;
    case MissionValue::rifts:
      run.rifts = goal;
      break;
    case MissionValue::floors:
      run.floors = goal;
      break;
  }
  return run;
}

}  // namespace

TEST_F(Missions, FollowFromTheDateAndTheSave) {
  change_save().created = 1700000000;
  renew_missions(MONDAY);
  const MissionsBlock& missions = saved().missions;
  EXPECT_EQ(shown(missions.daily), (Shown{{"mType", 6}, {"mTower", 2}, {"mDaily", 1}}));
  EXPECT_EQ(shown(missions.weekly), (Shown{{"wTower", 9}, {"wRifts", 5}}));

  change_save().missions = {};
  // One more in created is enough for another draw. The block was emptied first, since missions of
  // the current day would be kept.
  ++change_save().created;
  renew_missions(MONDAY);
  EXPECT_NE(shown(missions.daily), (Shown{{"mType", 6}, {"mTower", 2}, {"mDaily", 1}}));
}

TEST_F(Missions, ComeAnewWithTheDayAndTheWeek) {
  struct Case {
    const char* what;
    int64_t seconds;  // later
    bool new_day, new_week;
  };
  // From Monday noon, 16 hours lead to four on Tuesday morning, when the day changes. A clock set
  // back by one day keeps everything, although Sunday belongs to the week before; five days back
  // renew the daily missions only, and 700 days back both kinds.
  constexpr Case CASES[] = {
      {"the same day", 16 * 3600 - 1, false, false},
      {"four in the morning", 16 * 3600, true, false},
      {"next Monday", 7 * DAY, true, true},
      {"a clock that was put right", -DAY, false, false},
      {"a clock that was days ahead", -5 * DAY, true, false},
      {"a clock that was years ahead", -700 * DAY, true, true},
  };
  for (const Case& c : CASES) {
    SCOPED_TRACE(c.what);
    change_save().missions = {};
    renew_missions(MONDAY);
    MissionsBlock& missions = change_save().missions;
    // Marks the present missions: a newly drawn one starts at 0 and so shows that it was replaced.
    missions.daily[0].progress = missions.weekly[0].progress = 1;
    missions.rerolled = true;
    renew_missions(MONDAY + c.seconds);
    EXPECT_EQ(missions.daily[0].progress, c.new_day ? 0 : 1);
    EXPECT_EQ(missions.rerolled, !c.new_day);
    EXPECT_EQ(missions.weekly[0].progress, c.new_week ? 0 : 1);
    EXPECT_EQ(missions.daily.size(), 3u);
    EXPECT_EQ(missions.weekly.size(), 2u);
  }
}

TEST_F(Missions, AreAllReachableAndPayOnce) {
  for (std::span<const Mission> table : {daily_missions(), weekly_missions()})
    for (const Mission& mission : table)
      for (int goal : mission.goals) {
        if (goal == 0) continue;
        SCOPED_TRACE(std::string(mission.id) + " " + std::to_string(goal));
        give({{.id = std::string(mission.id), .goal = goal, .param = "water"}});
        const RunResult run = run_for(mission, goal);
        // A goal of 3 that counts one per deed takes three deeds; a measured one is met by a
        // single run from run_for.
        const int times = mission.terms.value == MissionValue::one ? goal : 1;
        for (int i = 0; i < times; ++i) {
          EXPECT_EQ(claimable_missions(), 0);
          // One set of details serves all missions. The "water" of the mission is only the second
          // type here, so both types have to count.
          count_deed(mission.deed, {.types = {Type::fire, Type::water},
                                    .species = 57,
                                    .move = "fire-bolt",
                                    .item = HeldItem::bigorb,
                                    .run = mission.deed == Deed::run_ended ? &run : nullptr});
        }
        EXPECT_EQ(claimable_missions(), 1);
        EXPECT_TRUE(saved().missions.daily[0].told);
        const int coins = saved().coins, done = saved().stats[Stat::missions_done];
        EXPECT_TRUE(claim_mission(mission.id));
        EXPECT_FALSE(claim_mission(mission.id));
        EXPECT_GE(saved().coins, coins + mission.reward.coins);
        EXPECT_EQ(saved().stats[Stat::missions_done], done + 1);
      }
}

TEST_F(Missions, CountOnlyWhatTheyAskFor) {
  auto after = [](MissionRecord mission, std::vector<RunResult> runs) {
    give({std::move(mission)});
    for (const RunResult& run : runs)
      count_deed(Deed::run_ended, {.types = {Type::fire, Type::none}, .run = &run});
    return saved().missions.daily[0].progress;
  };
  // 299 seconds are four whole minutes, and two such runs don't add up to eight. Coins do add up,
  // spent ones included: 30 + 10 from each run makes 80.
  const RunResult four_minutes{.time = 299, .coins = 30, .coins_spent = 10};
  EXPECT_EQ(after({.id = "survive", .goal = 7}, {four_minutes, four_minutes}), 4);
  EXPECT_EQ(after({.id = "coins", .goal = 100}, {four_minutes, four_minutes}), 80);
  EXPECT_EQ(after({.id = "playType", .goal = 3, .param = "water"}, {four_minutes}), 0);
  EXPECT_EQ(after({.id = "mTeam", .goal = 5}, {four_minutes}), 0);
  EXPECT_EQ(after({.id = "mMods", .goal = 4}, {four_minutes}), 0);
  // The player didn't choose the modifier of the day.
  const RunResult of_the_day{.setup = {.mode = Mode::daily, .modifiers = {Modifier::fast}},
                             .time = 600};
  EXPECT_EQ(after({.id = "mMods", .goal = 4}, {of_the_day}), 0);
  EXPECT_EQ(after({.id = "mDaily", .goal = 1}, {of_the_day}), 1);
}

TEST_F(Missions, AreExchangedOnceADay) {
  renew_missions();
  // A copy, since the exchange changes the records that it is compared with.
  const Shown before = shown(saved().missions.daily);
  EXPECT_FALSE(can_exchange(saved().missions.weekly[0]));
  EXPECT_FALSE(exchange_mission(saved().missions.weekly[0].id));
  EXPECT_TRUE(can_exchange(saved().missions.daily[1]));
  EXPECT_TRUE(exchange_mission(before[1].first));
  const MissionsBlock& missions = saved().missions;
  // The new mission must differ from all three old ones, not just from the one given away.
  for (const auto& [id, goal] : before) EXPECT_NE(missions.daily[1].id, id);
  EXPECT_EQ(missions.daily[0].id, before[0].first);
  EXPECT_EQ(missions.daily[2].id, before[2].first);
  EXPECT_FALSE(exchange_mission(before[0].first));
}

TEST_F(Missions, OfYesterdayAreStillPaidUntilNewOnesCome) {
  give({{.id = "item", .goal = 1, .progress = 1}});
  // The mission is met but dated yesterday. Claiming must pay it before today's three are drawn,
  // or the reward would be lost with the old record.
  change_save().missions.day = period_id(Period::day, std::time(nullptr) - DAY);
  EXPECT_TRUE(claim_mission("item"));
  EXPECT_EQ(saved().missions.day, period_id(Period::day));
  EXPECT_EQ(saved().missions.daily.size(), 3u);
}

// The run was played before the missions of today were drawn.
TEST_F(Missions, OfTodayDontCountARunOfYesterday) {
  // Weekly and far from met, it shows that the run itself is counted: 3600 seconds give 60 of 99.
  const MissionRecord any_time{.id = "wsurvive", .goal = 99};
  give({{.id = "survive", .goal = 7}}, {any_time});
  change_save().missions.day = period_id(Period::day, std::time(nullptr) - DAY);
  store_run({.time = 3600});
  finish_save();
  load_save();
  settle_stored_run();
  // Sixty minutes would meet the daily goal of 7, but the outdated mission must not be announced.
  for (const Announcement& told : handover().announcements)
    EXPECT_FALSE(std::holds_alternative<MissionRecord>(told));
  EXPECT_EQ(saved().missions.weekly[0].progress, 60);
  renew_missions();
  for (const MissionRecord& mission : saved().missions.daily) EXPECT_EQ(mission.progress, 0);
}

TEST_F(Missions, OfLaterVersionsAreKeptAndNotCounted) {
  // An unknown id and an unknown type must pass through the file unchanged. "dance" has reached
  // its goal and still can't be claimed, while "kill" goes on counting beside them.
  give({{.id = "kill", .goal = 2},
        {.id = "dance", .goal = 1, .param = "slow", .progress = 1},
        {.id = "killType", .goal = 1, .param = "sound"}});
  finish_save();
  load_save();
  count_deed(Deed::creature_felled, {.types = {Type::water, Type::none}});
  const std::vector<MissionRecord>& daily = saved().missions.daily;
  EXPECT_EQ(daily[0].progress, 1);
  EXPECT_EQ(daily[1].param, "slow");
  EXPECT_EQ(daily[2].progress, 0);
  EXPECT_EQ(claimable_missions(), 0);
  EXPECT_FALSE(claim_mission("dance"));
}
