/*
 * Times lookups and calculations on the content tables, and the reading of the creature files. The
 * lookups step a counter through the rows or types and wrap it with a remainder, so that the
 * result is a mean over the table and not the cost of one lucky row. Results go to DoNotOptimize,
 * or the compiler could drop the calls whose values are not used.
 */
#include <benchmark/benchmark.h>

#include "content/abilities.h"
#include "content/fusions.h"
#include "content/growth.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/files.h"

// What a run asks of the tables many times in every frame.

namespace {

void match_types(benchmark::State& state) {
  int i = 0;
  for (auto _ : state) {
    // The first type changes with each call, the second after a full round: i = TYPE_COUNT + 2
    // gives types 2 and 1. All ordered pairs come up in TYPE_COUNT squared calls.
    benchmark::DoNotOptimize(match(Type(i % TYPE_COUNT), Type(i / TYPE_COUNT % TYPE_COUNT)));
    ++i;
  }
}
BENCHMARK(match_types);

void read_a_move(benchmark::State& state) {
  int i = 0;
  for (auto _ : state) {
    const Move& move = row_of(MoveId::at(i++ % MOVE_COUNT));
    float sum = 0;
    // Added up so that each of these numbers is really read, with a single value to keep.
    for (Num number : {Num::dmg, Num::cd, Num::speed, Num::radius, Num::size, Num::count, Num::burn,
                       Num::poison, Num::slow, Num::status_chance, Num::homing})
      sum += move.numbers[number];
    benchmark::DoNotOptimize(sum);
  }
}
BENCHMARK(read_a_move);

void find_the_push(benchmark::State& state) {
  int i = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(knock_of(MoveId::at(i++ % MOVE_COUNT), 4, true, 80));
  }
}
BENCHMARK(find_the_push);

void grow_a_move(benchmark::State& state) {
  int i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(numbers_at(MoveId::at(i++ % MOVE_COUNT), TOP_LEVEL));
}
BENCHMARK(grow_a_move);

void weigh_the_weather(benchmark::State& state) {
  int i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(weather_factor(Weather::fog, Type(i++ % TYPE_COUNT), 0.5f));
}
BENCHMARK(weigh_the_weather);

// Only when a pair is fused, or a list is drawn.
void find_a_fusion(benchmark::State& state) {
  int i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(find_fusion(FUSIONS[size_t(i++ % FUSION_COUNT)].b, "fire-nova"));
}
BENCHMARK(find_a_fusion);

// Once, at every start of the game, before anything is seen.
void read_the_creatures(benchmark::State& state) {
  // Read before the loop, so that only the parsing is timed and not the disk. A file that can't be
  // read becomes an empty text.
  std::string vorladex = read_game_file("data/vorladex.json").value_or("");
  std::string sprite_meta = read_game_file("data/sprite_meta.json").value_or("");
  std::string roles = read_game_file("data/roles.json").value_or("");
  for (auto _ : state) {
    SpeciesFiles files = read_species(vorladex, sprite_meta);
    // The roles are read against the species found just before, so this order is fixed.
    benchmark::DoNotOptimize(read_roles(roles, files.species));
  }
}
BENCHMARK(read_the_creatures)->Unit(benchmark::kMillisecond);

}  // namespace
