// Goals follow every defeat, of which there may be hundreds a second.

#include <benchmark/benchmark.h>

#include "progress/achievements.h"
#include "progress/deeds.h"
#include "progress/full_save.h"

namespace {

void count_a_defeat(benchmark::State& state) {
  for (auto _ : state) count_deed(Deed::creature_felled, {.types = {Type::water, Type::ice}});
}
BENCHMARK(count_a_defeat);

void look_at_all_goals(benchmark::State& state) {
  own_everything(change_save());
  for (auto _ : state) check_achievements();
}
BENCHMARK(look_at_all_goals);

}  // namespace
