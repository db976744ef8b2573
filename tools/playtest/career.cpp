/*
 * Plays the runs of a career in a loop and prints a row for each. Every round sets the clock, lets
 * the player choose a run, plays it and then spends the rewards, so each run starts from the save
 * that the rounds before it left behind. Novelties and the ledger gather facts along the way and
 * are printed after the last run, together with the lengths of the normal runs.
 */
#include "playtest/career.h"

#include <cstdio>

#include "content/species.h"
#include "playtest/calendar.h"
#include "playtest/novelties.h"
#include "playtest/options.h"
#include "playtest/spender.h"
#include "playtest/whole_run.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "progress/upgrades.h"

namespace {

constexpr int RUNS_A_DAY = 6;

void print(const std::vector<double>& minutes) {
  std::printf("\nminutes of normal runs:");
  for (double one : minutes) std::printf(" %.1f", one);
  std::puts("");
}

}  // namespace

void play_career(const Options& options) {
  Spender player(options.seed);
  Novelties novelties;
  std::vector<double> normal_minutes;
  // Without a valid date the career starts now. From a given date, the six runs of a day lie
  // between 12:00 and 17:00 UTC, so none slips into the next day.
  const std::time_t first_day = noon_of(options.date).value_or(std::time(nullptr));
  std::puts(
      "day run  mode    creature      upgrades  minutes level kills bosses  coins pulls | hours "
      "owned | then");
  for (int i = 0; i < options.career; ++i) {
    constexpr int DAY = 24 * 3600, HOUR = 3600;
    // Run 7 counted from 0 is the second one of the second day: one day and one hour after the
    // start.
    set_clock(first_day + i / RUNS_A_DAY * DAY + i % RUNS_A_DAY * HOUR);
    // Later runs are preceded by the spending at the end of the round before.
    if (i == 0) player.spend();
    const RunSetup setup = player.next_run();
    const Species& species = *find_species(setup.species);
    // Read before the run, as the spending afterwards may change them.
    const int upgrades = up_total(species.number);
    const int coins = saved().stats[Stat::total_coins];
    const RunResult run = play_run(setup, options.seed + uint64_t(i), options);
    // The difference of a running total, taken before `spend`, so it covers the run alone.
    const int earned = saved().stats[Stat::total_coins] - coins;
    player.ledger().book("runs: " + std::string(id_of(setup.mode)));
    const std::string then = player.spend();
    novelties.note();
    if (setup.mode == Mode::normal) normal_minutes.push_back(run.time / 60);
    std::printf("%3d %3d  %-7s %-13s %8d  %7.1f %5d %5d %6d %6d %5d | %5.1f %5d | %s\n",
                i / RUNS_A_DAY + 1, i + 1, std::string(id_of(setup.mode)).c_str(),
                species.name.c_str(), upgrades, run.time / 60, run.level, run.kills, run.bosses,
                earned, run.tickets + 10 * run.tickets10, saved().stats[Stat::total_time] / 3600.0,
                owned_count(), then.c_str());
    // Shows each row at once, even if the output goes to a file or a pipe.
    std::fflush(stdout);
  }
  print(normal_minutes);
  novelties.print();
  player.ledger().print();
}
