/*
 * Times the updating and the drawing of map events in a run crowded with them. Both benchmarks
 * build the same run first and then repeat one part of a frame on it, without stepping the run as
 * a whole.
 */
#include <benchmark/benchmark.h>

#include "run/events/alpha.h"
#include "run/events/invasion.h"
#include "run/events/map_events.h"
#include "run/events/rescue.h"
#include "run/events/secrets.h"
#include "run/events/supplies.h"
#include "run/frame.h"
#include "run/marks.h"
#include "run/run.h"
#include "run/start.h"

namespace {

// More at once than ever happens.
std::unique_ptr<Run> busy_run() {
  std::unique_ptr<Run> run = start_run({}, 1);
  for (int i = 0; i < 8; ++i) bring_supplies(*run);
  for (int i = 0; i < 3; ++i) start_secret(*run);
  start_rescue(*run, Plea::defence);
  start_alpha(*run);
  start_invasion(*run, InvasionKind::mixed);
  for (int i = 0; i < 20; ++i) step_run(*run, 1 / 60.f);
  return run;
}

void update_all_events(benchmark::State& state) {
  std::unique_ptr<Run> run = busy_run();
  // The step is tiny so that the events hardly age while they are measured: 100,000 iterations
  // pass only one second.
  for (auto _ : state) update_map_events(*run, 1e-5f);
}
BENCHMARK(update_all_events)->Unit(benchmark::kMicrosecond);

void draw_all_events(benchmark::State& state) {
  std::unique_ptr<Run> run = busy_run();
  Canvas canvas;
  std::vector<Mark> marks;
  for (auto _ : state) {
    canvas.begin(1280, 720, 1, {});
    draw_map_events(canvas, *run);
    // Clearing keeps the vector's memory, so later frames needn't allocate it again.
    marks.clear();
    mark_map_events(*run, marks);
    canvas.counts();
  }
}
BENCHMARK(draw_all_events)->Unit(benchmark::kMicrosecond);

}  // namespace
