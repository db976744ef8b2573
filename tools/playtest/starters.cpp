/*
 * Plays a batch of simulated first runs per species and prints the median time and level, then the
 * time of each run. Every batch counts its seeds up from options.seed, so all species meet the
 * same series of seeds.
 */
#include "playtest/starters.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "content/roles.h"
#include "content/species.h"
#include "playtest/options.h"
#include "playtest/whole_run.h"
#include "progress/save.h"

namespace {

struct FirstRuns {
  std::vector<double> minutes;  // in ascending order
  std::vector<int> levels;
};

FirstRuns play_first_runs(int species, const Options& options) {
  FirstRuns runs;
  for (int i = 0; i < options.starters; ++i) {
    // Starts each run with a fresh save, because rewards would help the next one.
    if (std::string_view fault = reset_save(); !fault.empty())
      throw std::runtime_error(std::string(fault));
    RunSetup setup;
    setup.species = species;
    const RunResult run = play_run(setup, options.seed + uint64_t(i), options);
    runs.minutes.push_back(run.time / 60);
    runs.levels.push_back(run.level);
  }
  // Sorts both lists on their own, so one index no longer stands for one run: the median time and
  // level may come from different runs.
  std::ranges::sort(runs.minutes);
  std::ranges::sort(runs.levels);
  return runs;
}

}  // namespace

void play_starters(const Options& options) {
  std::puts("species        minutes level | each run");
  const std::vector<int> asked = {options.species};
  for (int species : options.species ? asked : roles().starters) {
    const FirstRuns runs = play_first_runs(species, options);
    // With an even count this is the upper of the two middle values: 4 runs give index 2.
    const size_t middle = runs.minutes.size() / 2;
    std::printf("%3d %-10s %7.1f %5d |", species, find_species(species)->name.c_str(),
                runs.minutes[middle], runs.levels[middle]);
    for (double minutes : runs.minutes) std::printf(" %.1f", minutes);
    std::puts("");
    std::fflush(stdout);
  }
}
