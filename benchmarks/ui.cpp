/*
 * Measures a grid of many cards in three ways: filling a new Ui with it, drawing one frame of it,
 * and laying it out again after one label has changed.
 */
#include <benchmark/benchmark.h>

#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"

namespace {

// A collection of 540 cards, of which some thirty are seen.
void fill(Ui& ui) {
  Control& page = column(ui.root(), 8).look(theme().frame).pad(16);
  label(page, "540");
  Scroll& list = scroll(page);
  list.arrange(Arrange::grid, 8, 8, 6);
  for (int i = 0; i < 540; ++i) {
    button(list, "", [] {}).least(0, 120).when_seen([i](Control& card) {
      label(column(card), std::to_string(i));
    });
  }
  ui.step(0);
}

void open_long_list(benchmark::State& state) {
  for (auto _ : state) {
    Ui ui;
    fill(ui);
  }
}
BENCHMARK(open_long_list);

void draw_long_list(benchmark::State& state) {
  Ui ui;
  fill(ui);
  Canvas canvas;
  for (auto _ : state) {
    canvas.begin(1280, 720, 1, {});
    ui.step(0.016f);
    ui.draw(canvas);
    canvas.counts();
  }
}
BENCHMARK(draw_long_list);

// One text changes, so the whole layout is computed again.
void change_a_text(benchmark::State& state) {
  Ui ui;
  fill(ui);
  // The label that fill puts on the page before the list. If something were added in front of it
  // there, that would be changed here instead.
  Control& number = ui.root().child(0).child(0);
  int i = 0;
  for (auto _ : state) {
    number.text(std::to_string(++i));
    ui.lay_out();
  }
}
BENCHMARK(change_a_text);

}  // namespace
