#include <SDL_scancode.h>
#include <benchmark/benchmark.h>

#include "engine/event.h"
#include "engine/picture.h"
#include "engine/workers.h"
#include "kit/fonts.h"
#include "run/run.h"
#include "run/run_screen.h"
#include "run/start.h"

namespace {

constexpr float FRAME = 1 / 60.f;

// A frame of the first minutes, as a phone has it most of the time: all of the run and its screen.
void frame_of_a_walk(benchmark::State& state) {
  use_fonts_of("es");
  RunScreen screen(start_run({}, 7), {});
  Canvas canvas;
  constexpr SDL_Scancode WAYS[] = {SDL_SCANCODE_D, SDL_SCANCODE_S, SDL_SCANCODE_A, SDL_SCANCODE_W};
  auto press = [&](EventKind kind, SDL_Scancode key) {
    Event event = of_kind(kind);
    event.key = key;
    screen.take(event);
  };
  int frames = 0;
  auto frame = [&] {
    constexpr int STRAIGHT = 90;  // frames until the next turn
    if (frames % STRAIGHT == 0) {
      press(EventKind::key_up, WAYS[frames / STRAIGHT % 4]);
      press(EventKind::key_down, SDL_SCANCODE_1);  // takes a card, or it would all stand still
      press(EventKind::key_up, SDL_SCANCODE_1);
      press(EventKind::key_down, WAYS[(frames / STRAIGHT + 1) % 4]);
    }
    ++frames;
    update_workers();
    update_pictures();
    screen.step(FRAME);
    canvas.begin(1280, 720, 1, {});
    screen.draw(canvas);
    canvas.counts();
  };
  for (int i = 0; i < 200; ++i) {
    finish_pictures();  // the run waits for its creature
    frame();
  }
  for (auto _ : state) frame();
  state.counters["triangles"] = canvas.counts().triangles;
}
BENCHMARK(frame_of_a_walk)->Unit(benchmark::kMicrosecond)->Iterations(1500);

}  // namespace
