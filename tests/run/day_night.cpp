/*
 * Checks what the time of day does in a run: the lines that tell of dusk, night and dawn, the deed
 * of surviving a night, and how much more often creatures come at their hour. The tests move the
 * clock themselves and play only across the moment in question.
 */
#include "run/world/day_night.h"

#include "content/roles.h"
#include "run/notices.h"
#include "run/results/deeds.h"
#include "run/trial.h"

namespace {

struct DayNightTest : RunTest {
  void SetUp() override { begin(); }
  // The line at the top, when the clock comes to this second.
  std::string told_at(double second) {
    // For 180 the clock starts at 179.9 without lines. At 179.95 nothing may be said yet, and at
    // 180.05 the line is read, so one that comes early fails too.
    run->run_time = second - 0.1;
    run->notices->lines.clear();
    play(0.05f);
    EXPECT_EQ(said(*run), "") << second;
    play(0.1f);
    return std::string(said(*run));
  }
};

TEST_F(DayNightTest, TellsWhatBeginsAndHonoursWhoSawTheNightThrough) {
  EXPECT_EQ(told_at(1), "");
  EXPECT_EQ(told_at(180), "Atardece…");
  EXPECT_EQ(told_at(240), "Cae la noche.");
  EXPECT_EQ(times(*run, Deed::night_survived), 0);
  told_at(420);  // a medal may come first
  EXPECT_EQ(times(*run, Deed::night_survived), 1);
  play(1);
  EXPECT_EQ(said(*run), "Se acerca el amanecer.");
  EXPECT_EQ(told_at(480), "Amanece: es de día.");
}

TEST_F(DayNightTest, BringsCreaturesOfTheHour) {
  const Species &by_night = *find_species(roles().night.front()),
                &by_day = *find_species(roles().day.front());
  // Each border belongs to the new hour: at 16.9 creatures of the night still count 1, at 17
  // already 1.4.
  const struct {
    float hour, night, day;
  } cases[] = {{8, 1, 2},     {16.9f, 1, 2},   {17, 1.4f, 1},
               {20, 2.2f, 1}, {4.9f, 2.2f, 1}, {5, 1, 1.4f}};
  for (auto& c : cases) {
    set_hour(*run, c.hour);
    EXPECT_EQ(at_this_hour(*run, by_night), c.night) << c.hour;
    EXPECT_EQ(at_this_hour(*run, by_day), c.day) << c.hour;
  }
}

}  // namespace
