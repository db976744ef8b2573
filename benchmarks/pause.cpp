/*
 * Times the pause screen in two ways: opening it anew on a waiting run, and stepping and drawing
 * one that stays open.
 */
#include "run/hud/pause.h"

#include <benchmark/benchmark.h>

#include "kit/fonts.h"
#include "run/run.h"
#include "run/start.h"

namespace {

// The screen is created each time, and must open without a delay.
void open_the_pause(benchmark::State& state) {
  use_fonts_of("es");
  std::unique_ptr<Run> run = start_run({}, 1);
  for (auto _ : state) {
    // Lives for one iteration, so its destruction is timed along with its construction and first
    // step.
    PauseScreen screen(*run, {});
    screen.step(1 / 60.f);
  }
}
BENCHMARK(open_the_pause)->Unit(benchmark::kMicrosecond);

void draw_the_pause(benchmark::State& state) {
  std::unique_ptr<Run> run = start_run({}, 1);
  PauseScreen screen(*run, {});
  Canvas canvas;
  for (auto _ : state) {
    canvas.begin(1280, 720, 1, {});
    screen.step(1 / 60.f);
    screen.draw(canvas);
    canvas.counts();
  }
}
BENCHMARK(draw_the_pause)->Unit(benchmark::kMicrosecond);

}  // namespace
