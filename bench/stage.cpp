#include <benchmark/benchmark.h>

#include <ctime>

#include "stage/scenery.h"

namespace {

constexpr float FRAME = 1 / 60.f;

// One frame of the land on a view of 1280 x 720, at a walker's greatest speed. The slowest one
// counts: that is where it would stutter.
void walk(benchmark::State& state) {
  World world(12);
  Canvas canvas;
  Camera camera;
  world.fill({});
  double slowest = 0;
  int64_t frame = 0;
  auto play = [&] {
    camera.at += {8, 3};
    if (state.range(0) && frame % 300 == 0) world.ground.set_biome(world.ground.biome() + 1);
    ++frame;
    world.follow(camera.at, FRAME);
    canvas.begin(1280, 720, 1, {});
    camera.look(canvas);
    draw_world(canvas, world, camera.view(canvas));
    canvas.pop();
  };
  for (int i = 0; i < 300; ++i) play();
  for (auto _ : state) {
    std::clock_t started = std::clock();  // not disturbed by other programs
    play();
    slowest = std::max(slowest, double(std::clock() - started) * 1e6 / CLOCKS_PER_SEC);
  }
  state.counters["slowest_us"] = slowest;
}
BENCHMARK(walk)->ArgName("lands_change")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// All that a fight may ask of the ground in a frame.
void collide_100_bodies(benchmark::State& state) {
  World world(12);
  world.fill({3000, 3000});
  Random random(1);
  for (auto _ : state)
    for (int i = 0; i < 100; ++i) {
      Vec2 at{3000 + random.range(-600, 600), 3000 + random.range(-360, 360)};
      benchmark::DoNotOptimize(world.collide(at, 14));
    }
}
BENCHMARK(collide_100_bodies)->Unit(benchmark::kMicrosecond);

}  // namespace
