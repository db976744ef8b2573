/*
 * Times the particles at their fullest: once the drawing of a still crowd, once the stepping while
 * new bursts keep coming. The first fills everything before the loop and draws the same state
 * again and again; the second adds and steps within each iteration.
 */
#include <benchmark/benchmark.h>

#include "playtest/allocations.h"
#include "stage/camera.h"
#include "stage/particles.h"

namespace {

// The most that a fight may show at once: 450 pixels, 100 pictures, 40 rings, and over all the
// screen ten swipes all around and ten beams.
void draw_most_particles(benchmark::State& state) {
  Particles particles;
  Random random(1);
  // Half the view at the camera's scale of 1.65: 388 x 1.65 is about 640, and 218 x 1.65 about
  // 360.
  auto anywhere = [&] { return Vec2{random.range(-388, 388), random.range(-218, 218)}; };
  for (int i = 0; i < 5000; ++i) {
    particles.pixel(anywhere(), Colour(0xffe14d), {.size = float(1 + i % 2)});
    particles.sprite(EffectShape(1 + i % 10), Palette(i % 5), anywhere());
    particles.ring(anywhere(), 20, 20 + float(i % 150), Colour(0xffe14d));
  }
  for (int i = 0; i < 10; ++i) {
    particles.slash(anywhere(), float(i), 150, TAU, look_of("ghost-grasp"));
    particles.beam(anywhere(), float(i), 400, 30, look_of("fire-bolt"));
  }
  particles.step(0.01f);
  Canvas canvas;
  Camera camera{{}, 1.65f};
  auto draw = [&] {
    canvas.begin(1280, 720, 1, {});
    camera.look(canvas);
    particles.draw(canvas, camera.view(canvas));
    canvas.pop();
    return canvas.counts();
  };
  // One frame before the count, so that its first allocations are left out.
  draw();
  long before = allocations();
  for (auto _ : state) state.counters["triangles"] = draw().triangles;
  state.counters["allocations"] = double(allocations() - before);
}
BENCHMARK(draw_most_particles)->Unit(benchmark::kMicrosecond);

void step_most_particles(benchmark::State& state) {
  Particles particles;
  for (auto _ : state) {
    // Asks for 60 bursts in every frame, on particles that are kept from one iteration to the
    // next.
    for (int i = 0; i < 60; ++i) particles.burst({}, Colour(0xffe14d), 8);
    particles.step(1 / 60.f);
  }
}
BENCHMARK(step_most_particles)->Unit(benchmark::kMicrosecond);

}  // namespace
