#include <benchmark/benchmark.h>

#include "engine/clock.h"
#include "stage/dawn_painter.h"
#include "stage/effect_sprites.h"
#include "stage/layers.h"
#include "stage/scenery.h"

namespace {

constexpr int FRAMES = 1500;

// 25 seconds at a walker's greatest speed, seen on 1280 x 720, with or without a new biome every
// five seconds. What stutters is the slowest frame: the same walk is taken often, and the least
// time of each frame counts, so that other programs don't. The first one is left out: it paints all
// at once.
void walk(benchmark::State& state) {
  std::vector<double> least(FRAMES, 1e9);
  for (auto _ : state) {
    World world(12);
    Canvas canvas;
    Camera camera;
    world.fill({});
    for (int frame = 0; frame < FRAMES; ++frame) {
      double started = seconds_now();
      camera.at += {8, 3};
      if (state.range(0) && frame % 300 == 150) world.ground.set_biome(world.ground.biome() + 1);
      world.follow(camera.at, 1 / 60.f);
      canvas.begin(1280, 720, 1, {});
      camera.look(canvas);
      draw_world(canvas, world, camera.view(canvas));
      canvas.pop();
      canvas.counts();
      least[size_t(frame)] = std::min(least[size_t(frame)], seconds_now() - started);
    }
  }
  double sum = 0;
  for (double time : least) sum += time;
  state.counters["frame_us"] = sum / FRAMES * 1e6;
  state.counters["slowest_us"] = *std::max_element(least.begin() + 1, least.end()) * 1e6;
}
BENCHMARK(walk)
    ->ArgName("new_biomes")
    ->Arg(0)
    ->Arg(1)
    ->Iterations(20)
    ->Unit(benchmark::kMillisecond);

// A crowd in a frame: on dry ground, in grass, and wading along the shores of a lake. In a dark
// biome each has a line around it.
void draw_300_creatures(benchmark::State& state) {
  constexpr Vec2 AT{2800, 4200};
  World world(12);
  world.ground.set_biome(int(state.range(0)), true);
  world.fill(AT);
  std::vector<Creature> crowd;
  Random random(1);
  while (crowd.size() < 300) {
    const Species* species = find_species(random.between(1, int(all_species().size())));
    if (!species || !species->painted) continue;
    Creature& one = crowd.emplace_back(make_creature(*species));
    one.at = AT + Vec2{random.range(-600, 600), random.range(-340, 340)};
  }
  Canvas canvas;
  auto draw = [&] {
    canvas.begin(1280, 720, 1, {});
    canvas.move(Vec2{640, 360} - AT);
    for (Creature& one : crowd) {
      stand_on(one, world.ground);
      canvas.place({0, LAYER_WORLD, one.at.y});
      draw_creature(canvas, one);
      draw_grass_before(canvas, world, one);
    }
    return canvas.counts();
  };
  draw();
  finish_pictures();
  for (auto _ : state) state.counters["triangles"] = draw().triangles;
}
BENCHMARK(draw_300_creatures)->ArgName("biome")->Arg(0)->Arg(18)->Unit(benchmark::kMicrosecond);

// Shots, blows and sparks of a busy fight, in all directions.
void draw_300_effects(benchmark::State& state) {
  Canvas canvas;
  int frame = 0;
  auto draw = [&] {
    canvas.begin(1280, 720, 1, {});
    for (int i = 0; i < 300; ++i)
      draw_effect(canvas, {float(i % 20) * 60, float(i / 20) * 45},
                  {.shape = EffectShape(1 + i % 60),
                   .palette = Palette(i % 5),
                   .frame = frame,
                   .angle = float(i + frame) * 0.4f});
    ++frame;
    return canvas.counts();
  };
  for (int i = 0; i < 200; ++i) draw();  // paints all that will be seen
  for (auto _ : state) draw();
}
BENCHMARK(draw_300_effects)->Unit(benchmark::kMicrosecond);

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

void fly_1000_shots(benchmark::State& state) {
  constexpr float STEP = 8;  // world pixels in a frame
  Ground ground(12);
  Random random(1);
  std::vector<Vec2> shots(1000);
  for (Vec2& at : shots) at = {3000 + random.range(-600, 600), 3000 + random.range(-360, 360)};
  for (auto _ : state)
    for (Vec2 at : shots) benchmark::DoNotOptimize(ground.wall_between(at, at + Vec2{STEP, 0}));
}
BENCHMARK(fly_1000_shots)->Unit(benchmark::kMicrosecond);

// When the pause opens, on a whole screen.
void paint_a_dawn(benchmark::State& state) {
  const DawnView view = view_of_dawn(427, 240);
  for (auto _ : state) {
    benchmark::DoNotOptimize(paint_dawn_sky(view));
    benchmark::DoNotOptimize(paint_dawn_sun(view));
    benchmark::DoNotOptimize(paint_dawn_clouds(view));
    benchmark::DoNotOptimize(paint_dawn_landscape(view));
  }
}
BENCHMARK(paint_a_dawn)->Unit(benchmark::kMillisecond);

}  // namespace
