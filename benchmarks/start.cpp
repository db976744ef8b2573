// How long a player waits for the game: from its start as a program to its first picture, in a
// window where there is a screen, else in memory.

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>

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

}  // namespace
