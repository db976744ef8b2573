/*
 * Times how fast the canvas takes in and packs whole frames of pictures, discs and texts. Each
 * benchmark prepares its things or strings before the timed loop, then repeats begin, the drawing
 * calls and counts, since counts is what packs the frame. The scattered things come from one
 * generator with a fixed seed, so that runs stay comparable. Two of the text benchmarks also
 * report a number of their own: allocations, or the longest single frame.
 */
#include "engine/canvas.h"

#include <benchmark/benchmark.h>

#include <charconv>

#include "engine/clock.h"
#include "engine/random.h"
#include "engine/text.h"
#include "playtest/allocations.h"

namespace {

constexpr int PICTURES = 5000, SHAPES = 1000;

struct Thing {
  Vec2 at;
  float angle, foot;
};

std::vector<Thing> things(int count) {
  Random random(1);
  std::vector<Thing> made;
  for (int i = 0; i < count; ++i) {
    Vec2 at{random.range(0, 1280), random.range(0, 720)};
    // The foot is the same as at.y, so that sorting by it puts things lower on the screen in front
    // of higher ones.
    made.push_back({at, random.range(0, TAU), at.y});
  }
  return made;
}

// A fight: everything turned, and each thing in front of what stands behind it.
void fight(benchmark::State& state) {
  Canvas canvas;
  Picture sheet(Pixels(128, 32));
  std::vector<Thing> pictures = things(PICTURES), shapes = things(SHAPES);
  for (auto _ : state) {
    canvas.begin(1280, 720, 1, {});
    for (const Thing& thing : pictures) {
      if (state.range(0)) canvas.place({0, 0, thing.foot});
      canvas.picture(sheet, thing.at, {16, 32}, 2.24f, thing.angle, {{32, 0, 32, 32}, {}});
    }
    // Set once for all discs, unlike the place of each picture above.
    canvas.place({1});
    for (const Thing& thing : shapes) canvas.disc(thing.at, 10, Colour(0xffd33d));
    canvas.counts();  // packs the frame
  }
}
BENCHMARK(fight)->ArgName("sorted")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void turned_pictures(benchmark::State& state) {
  Canvas canvas;
  Picture sheet(Pixels(128, 32));
  std::vector<Thing> pictures = things(PICTURES);
  Look look;
  look.part = {32, 0, 32, 32};
  for (auto _ : state) {
    canvas.begin(1280, 720, 1, {});
    for (const Thing& thing : pictures)
      canvas.picture(sheet, thing.at, {16, 32}, 2.24f, thing.angle, look);
    canvas.counts();
  }
}
BENCHMARK(turned_pictures)->Unit(benchmark::kMicrosecond);

void page_of_texts(benchmark::State& state) {
  set_faces({"fonts/PixelifySansFix.ttf"});
  Canvas canvas;
  TextStyle style;
  style.shadow = {2, 2};
  std::vector<std::string> texts;
  // Each text ends in another number, so no two strings of the page are equal.
  for (int i = 0; i < 400; ++i) texts.push_back("Derrotados: " + std::to_string(i));
  for (auto _ : state) {
    canvas.begin(1280, 720, 1, {});
    // Eight columns of 160 and fifty rows of 14: text 399 lands at 1120, 686, still on the view.
    for (int i = 0; i < 400; ++i)
      canvas.text(style, {float(i % 8 * 160), float(i / 8 * 14)}, texts[size_t(i)]);
    canvas.counts();
  }
}
BENCHMARK(page_of_texts)->Unit(benchmark::kMicrosecond);

// The damage that is written over a fight.
void floating_numbers(benchmark::State& state) {
  set_faces({"fonts/PixelifySansFix.ttf"});
  Canvas canvas;
  TextStyle style{.size = 22, .align = Align::centre, .outline = 2};
  std::vector<Thing> numbers = things(80);
  auto frame = [&] {
    canvas.begin(1280, 720, 1, {});
    for (const Thing& n : numbers) {
      char text[8];
      // An angle stays within TAU, so the number is at most 6283 and fits. to_chars writes no
      // closing zero, so the length comes from `end`.
      char* end = std::to_chars(text, text + sizeof text, int(n.angle * 1000)).ptr;
      canvas.text(style, n.at, {text, size_t(end - text)});
    }
    canvas.counts();
  };
  // Does the work of a first frame outside the timing. The frame counted after the loop thus shows
  // what a repeated one allocates.
  frame();
  for (auto _ : state) frame();
  long before = allocations();
  frame();
  state.counters["allocations"] = double(allocations() - before);
}
BENCHMARK(floating_numbers)->Unit(benchmark::kMicrosecond);

// A title that grows for half a second, written for the first time.
void growing_title(benchmark::State& state) {
  set_faces({"fonts/PixelifySansFix.ttf"});
  Canvas canvas;
  TextStyle style{.size = 55, .align = Align::centre, .outline = 3};
  double longest = 0;
  for (auto _ : state) {
    // About 30 steps from 0.1 to 1.6, which is half a second at 60 frames a second.
    for (float scale = 0.1f; scale < 1.6f; scale += 0.05f) {
      double started = seconds_now();
      canvas.begin(1280, 720, 1.5f, {});
      canvas.move({640, 200});
      canvas.scale(scale);
      canvas.text(style, {}, "¡Nueva evolución! 0123");
      canvas.counts();
      longest = std::max(longest, seconds_now() - started);
    }
  }
  state.counters["longest_frame_ms"] = longest * 1000;
}
// One iteration only, as in a second one the title would no longer be new.
BENCHMARK(growing_title)->Unit(benchmark::kMicrosecond)->Iterations(1);

}  // namespace
