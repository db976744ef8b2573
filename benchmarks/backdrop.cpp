/*
 * Times the scrolling backdrop over a fixed series of frames, and separately the opening and
 * closing of a scene in it. Each iteration scrolls a new backdrop built from the same arguments,
 * so that a frame can be compared with its twin in other iterations.
 */
#include "stage/backdrop.h"

#include <benchmark/benchmark.h>

#include "engine/clock.h"

namespace {

// 65 seconds behind the main screen, through three biomes. The slowest frame is what stutters: the
// least time of each one counts, so that other programs don't.
void scroll_backdrop(benchmark::State& state) {
  constexpr int FRAMES = 65 * 60;
  std::vector<double> least(FRAMES, 1e9);
  double first = 1e9;
  for (auto _ : state) {
    double began = seconds_now();
    // Built after `began` is read, so the first picture's time includes the construction.
    Backdrop backdrop(1, state.range(0));
    Canvas canvas;
    for (int frame = 0; frame < FRAMES; ++frame) {
      double started = seconds_now();
      backdrop.step(1 / 60.f);
      canvas.begin(1280, 720, 1, {});
      backdrop.draw(canvas, true);
      canvas.counts();
      if (frame == 0) {
        first = std::min(first, seconds_now() - began);
        // Comes after the time is taken. The `continue` leaves least[0] at 1e9, so the sum and the
        // maximum below must start at 1.
        finish_pictures();
        continue;
      }
      least[size_t(frame)] = std::min(least[size_t(frame)], seconds_now() - started);
    }
  }
  double sum = 0;
  for (int i = 1; i < FRAMES; ++i) sum += least[size_t(i)];
  state.counters["first_ms"] = first * 1e3;
  state.counters["frame_us"] = sum / FRAMES * 1e6;
  state.counters["slowest_us"] = *std::max_element(least.begin() + 1, least.end()) * 1e6;
}
BENCHMARK(scroll_backdrop)
    ->ArgName("halloween")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);

void open_a_scene(benchmark::State& state) {
  Backdrop backdrop(1, false);
  for (auto _ : state) {
    backdrop.open_scene({872, 434});
    backdrop.close_scene();
  }
}
BENCHMARK(open_a_scene)->Unit(benchmark::kMillisecond);

}  // namespace
