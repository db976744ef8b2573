#include <benchmark/benchmark.h>

#include "engine/clock.h"
#include "engine/picture.h"
#include "engine/workers.h"
#include "kit/letters.h"
#include "menu/menu.h"
#include "stage/backdrop.h"

namespace {

// A page appears, and is looked at for ten seconds while the focus runs down its list. The least
// time of each frame counts, so that other programs don't.
void look_at(benchmark::State& state, PageId page) {
  constexpr int FRAMES = 600, NEXT = 45;
  use_letters_of("es");
  std::vector<double> least(FRAMES, 1e9);
  for (auto _ : state) {
    double started = seconds_now();
    Menu menu({}, page, nullptr);
    Canvas canvas;
    for (int frame = 0; frame < FRAMES; ++frame) {
      if (frame % NEXT == NEXT - 1) menu.ui().take_press(Press::down);
      menu.step(1 / 60.f);
      canvas.begin(1280, 720, 1, {});
      menu.draw(canvas);
      canvas.counts();
      least[size_t(frame)] = std::min(least[size_t(frame)], seconds_now() - started);
      if (frame == 0) finish_pictures();
      update_workers();
      started = seconds_now();
    }
  }
  double sum = 0;
  for (int i = 1; i < FRAMES; ++i) sum += least[size_t(i)];
  state.counters["first_ms"] = least[0] * 1e3;
  state.counters["frame_us"] = sum / FRAMES * 1e6;
  state.counters["slowest_us"] = *std::max_element(least.begin() + 1, least.end()) * 1e6;
}
BENCHMARK_CAPTURE(look_at, modes, PageId::modes)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(look_at, challenges, PageId::chal)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
