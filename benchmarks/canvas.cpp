#include "engine/canvas.h"

#include <benchmark/benchmark.h>

#include "engine/files.h"
#include "engine/random.h"
#include "engine/text.h"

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
      canvas.picture(sheet, thing.at, {16, 32}, 2.24f, thing.angle, {{32, 0, 32, 32}});
    }
    canvas.place({1});
    for (const Thing& thing : shapes) canvas.disc(thing.at, 10, Colour(0xffd33d));
    canvas.counts();  // packs the frame
  }
}
BENCHMARK(fight)->ArgName("sorted")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// benchmarks/love has the same.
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
  for (int i = 0; i < 400; ++i) texts.push_back("Derrotados: " + std::to_string(i));
  for (auto _ : state) {
    canvas.begin(1280, 720, 1, {});
    for (int i = 0; i < 400; ++i)
      canvas.text(style, {float(i % 8 * 160), float(i / 8 * 14)}, texts[size_t(i)]);
    canvas.counts();
  }
}
BENCHMARK(page_of_texts)->Unit(benchmark::kMicrosecond);

}  // namespace
