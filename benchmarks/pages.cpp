/*
 * Times menu pages while they are in use. One shared function opens a page, steps and draws it for
 * a fixed number of frames, and calls an action at regular intervals; the captures below pair a
 * page with its action. The dex pages need a filled collection, which their setup provides before
 * the run.
 */
#include <benchmark/benchmark.h>

#include "content/species.h"
#include "engine/clock.h"
#include "engine/picture.h"
#include "engine/workers.h"
#include "kit/fonts.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "stage/backdrop.h"

namespace {

using Act = void (*)(Menu& menu, int time);

// A page appears, and is used for ten seconds. The least time of each frame counts, so that other
// programs don't.
void use(benchmark::State& state, PageId page, Act act) {
  // Frames 44, 89 and so on to 584 act, which makes 13 actions with `time` from 0 to 12.
  constexpr int FRAMES = 600, NEXT = 45;
  use_fonts_of("es");
  std::vector<double> least(FRAMES, 1e9);
  for (auto _ : state) {
    // Taken before the menu is built, so the first frame includes the creation of the page.
    double started = seconds_now();
    Menu menu({}, page, nullptr);
    Canvas canvas;
    for (int frame = 0; frame < FRAMES; ++frame) {
      if (frame % NEXT == NEXT - 1) act(menu, frame / NEXT);
      menu.step(1 / 60.f);
      canvas.begin(1280, 720, 1, {});
      menu.draw(canvas);
      canvas.counts();
      least[size_t(frame)] = std::min(least[size_t(frame)], seconds_now() - started);
      if (frame == 0) finish_pictures();
      update_workers();
      // Started again only here, so that finishing pictures and updating the workers count for no
      // frame.
      started = seconds_now();
    }
  }
  double sum = 0;
  for (int i = 1; i < FRAMES; ++i) sum += least[size_t(i)];
  state.counters["first_ms"] = least[0] * 1e3;
  state.counters["frame_us"] = sum / FRAMES * 1e6;
  state.counters["slowest_us"] = *std::max_element(least.begin() + 1, least.end()) * 1e6;
}

void walk_down(Menu& menu, int) {
  menu.ui().take_press(Press::down);
}
BENCHMARK_CAPTURE(use, modes, PageId::modes, walk_down)
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(use, challenges, PageId::challenges, walk_down)
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);

// ---- A collection of all 540 creatures

void collect(const benchmark::State&) {
  for (const Species& species : all_species()) add_owned(species.number);
}

void type_a_letter(Menu& menu, int time) {
  constexpr std::string_view TYPED = "a el fuego zar";
  // Focused before each letter, so that the text event reaches the search field.
  menu.ui().focus(menu.ui().root().find("search"));
  Event letter = of_kind(EventKind::text);
  // The remainder keeps the index inside the 14 characters, should there be more actions than
  // letters.
  letter.text[0] = TYPED[size_t(time) % TYPED.size()];
  menu.take(letter);
}
BENCHMARK_CAPTURE(use, search, PageId::dex, type_a_letter)
    ->Setup(collect)
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);

void turn_the_page(Menu& menu, int) {
  // Looked up at each press, so no pointer to the button is kept between frames.
  menu.ui().root().find("page+")->click();
}
BENCHMARK_CAPTURE(use, pages, PageId::dex, turn_the_page)
    ->Setup(collect)
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);

}  // namespace
