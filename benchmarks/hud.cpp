/*
 * Times the drawing and the updating of the HUD, and the uncovering of the minimap, each on a run
 * prepared as a crowded fight. The preparation is not timed. Drawing also reports triangles, draw
 * calls and allocations.
 */
#include <benchmark/benchmark.h>

#include "kit/fonts.h"
#include "playtest/allocations.h"
#include "run/enemies/spawner.h"
#include "run/frame.h"
#include "run/hud/hud.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/start.h"
#include "stage/world.h"

namespace {

// All that lies over the world, in the middle of a fight.
std::unique_ptr<Run> fight() {
  use_fonts_of("es");
  std::unique_ptr<Run> run = start_run({}, 1);
  run->build->items = {HeldItem::mendberry, HeldItem::brinkband, HeldItem::critmonocle};
  // The seven boosts get different levels, from 1 for the first to 7 for the last.
  for (int i = 0; i < 7; ++i) run->build->boosts[Boost(i)] = i + 1;
  for (int i = 0; i < ENEMY_CAP; ++i) spawn_one(*run, {.near = true});
  // One second of play, so that the fight is under way before anything is measured.
  for (int i = 0; i < 60; ++i) step_run(*run, 1 / 60.f);
  return run;
}

void draw_the_hud(benchmark::State& state) {
  std::unique_ptr<Run> run = fight();
  run->hud->redraws = true;  // or it would only repeat its panels
  Canvas canvas;
  auto draw = [&] {
    canvas.begin(1280, 720, 1, {});
    draw_hud(canvas, *run);
    canvas.counts();
  };
  // Ten frames come before the count is taken, so that memory needed only at first is left out.
  for (int i = 0; i < 10; ++i) draw();
  long before = allocations();
  for (auto _ : state) {
    draw();
  }
  state.counters["triangles"] = canvas.counts().triangles;
  state.counters["draw calls"] = canvas.counts().draw_calls;
  // kAvgIterations divides the total by the iterations, which gives allocations per frame.
  state.counters["allocations"] =
      benchmark::Counter(double(allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(draw_the_hud)->Unit(benchmark::kMicrosecond);

void update_the_hud(benchmark::State& state) {
  std::unique_ptr<Run> run = fight();
  for (auto _ : state) update_hud(*run, 1 / 60.f);
}
BENCHMARK(update_the_hud)->Unit(benchmark::kMicrosecond);

// From tile to tile.
void walk_on_the_minimap(benchmark::State& state) {
  std::unique_ptr<Run> run = fight();
  ExploredMap map;
  Vec2 at;
  // Map and position live on between calls, so each call arrives on a tile further on.
  for (auto _ : state) update_explored_map(map, run->world->ground, at += Vec2{TILE, TILE / 2});
}
BENCHMARK(walk_on_the_minimap)->Unit(benchmark::kMicrosecond);

}  // namespace
