#include <benchmark/benchmark.h>

#include "engine/format.h"
#include "kit/actions.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "playtest/allocations.h"

// What screens ask for many times in every frame. What was shown before needs no new memory.

namespace {

// Draws the same again and again, a hundred times in each frame.
template <class Draw>
void draw_again(benchmark::State& state, Draw draw) {
  Canvas canvas;
  auto frame = [&] {
    canvas.begin(1280, 720, 1, Colour(0x16233a));
    for (int i = 0; i < 100; ++i) draw(canvas, i);
    canvas.counts();
  };
  for (int i = 0; i < 3; ++i) frame();
  for (auto _ : state) frame();
  long before = allocations();
  frame();
  state.counters["allocations"] = double(allocations() - before);
}

void draw_100_icons(benchmark::State& state) {
  draw_again(state, [](Canvas& canvas, int i) {
    draw_icon(canvas, icon(i % 2 ? "coin" : "move:fire-bolt"), {100, 100}, 32);
  });
}
BENCHMARK(draw_100_icons);

void draw_100_lines_of_text(benchmark::State& state) {
  apply_language();
  draw_again(state, [](Canvas& canvas, int i) {
    canvas.text({}, {100, 100}, fill(t("%d monedas y %d monedas de máquina"), i, 100 - i));
  });
}
BENCHMARK(draw_100_lines_of_text);

void translate(benchmark::State& state) {
  apply_language();
  for (auto _ : state) benchmark::DoNotOptimize(t("Movimiento siguiente"));
}
BENCHMARK(translate);

void find_a_button(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(button_of(Action::slot6));
}
BENCHMARK(find_a_button);

// With a new language, and when the game starts.
void read_a_language(benchmark::State& state) {
  for (auto _ : state) {
    set_language("es");
    set_language("en");
  }
}
BENCHMARK(read_a_language)->Unit(benchmark::kMillisecond);

}  // namespace
