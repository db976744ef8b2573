// What a player waits for: the game's first picture after its start as a program, in a window where
// there is a screen, else in memory; and then each frame, from the menu into runs and back.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <string>
#include <vector>

namespace {

void start_to_first_picture(benchmark::State& state) {
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
  for (auto _ : state) {
    auto started = std::chrono::steady_clock::now();
    std::FILE* game = popen("exec '" FIRST_PICTURE "' 2>/dev/null", "r");
    bool shown = game && std::fgetc(game) != EOF;
    std::chrono::duration<double> took = std::chrono::steady_clock::now() - started;
    state.SetIterationTime(took.count());
    if (game) pclose(game);
    if (!shown) return state.SkipWithError("The game showed nothing.");
  }
}
// After a build the first start reads everything from the disk, so it is left out.
BENCHMARK(start_to_first_picture)
    ->MinWarmUpTime(0.1)
    ->Unit(benchmark::kMillisecond)
    ->UseManualTime();

// The slowest frame is what stutters. Its label tells where it was: see run_frames.cpp. The first
// frame is left out, because nothing moves before it.
void frames_into_runs(benchmark::State& state) {
  constexpr double LIMIT = 8;  // milliseconds
  std::vector<double> all;
  double slowest = 0, painted = 0;
  for (auto _ : state) {
    std::FILE* game = popen(state.range(0) ? RUN_FRAMES " --seen" : RUN_FRAMES, "r");
    char line[200];
    for (int read = 0; game && std::fgets(line, sizeof line, game); ++read) {
      double own = 0, paint = 0;
      if (read < 2 || std::sscanf(line, "%*d %*s %*f | %lf %*f %*f %*f %lf", &own, &paint) != 2)
        continue;
      all.push_back(own);
      painted = std::max(painted, paint);
      if (own > slowest) slowest = own, state.SetLabel(std::string(line, std::strcspn(line, "|")));
    }
    if (!game || pclose(game) || all.empty()) return state.SkipWithError("The game ended early.");
  }
  std::sort(all.begin(), all.end());
  state.counters["frames"] = double(all.size());
  state.counters["median_ms"] = all[all.size() / 2];
  state.counters["slowest_ms"] = slowest;
  state.counters["above_8_ms"] =
      double(all.end() - std::upper_bound(all.begin(), all.end(), LIMIT));
  state.counters["slowest_painting_ms"] = painted;
}
BENCHMARK(frames_into_runs)
    ->ArgName("seen")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(1)
    ->Unit(benchmark::kSecond);

}  // namespace
