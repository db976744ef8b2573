// What the player must not feel: a save in the middle of a fight, and the start of the game.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/files.h"
#include "progress/full_save.h"
#include "progress/save_code.h"
#include "progress/save_text.h"

namespace {

// Makes a save about as large as it may get: everything owned, and 500 achievements under keys
// that differ by their number, so that none replaces another.
void fill(Save& save) {
  own_everything(save);
  for (int i = 0; i < 500; ++i) save.achievements["achievement_" + std::to_string(i)] = 1767225600;
}

void text_of_a_full_save(benchmark::State& state) {
  Save save;
  fill(save);
  size_t size = 0;
  // The size is kept for the counter below, which shows how much text the time was spent on.
  for (auto _ : state) size = text_of(save).size();
  state.counters["KB"] = double(size) / 1024;
}
BENCHMARK(text_of_a_full_save)->Unit(benchmark::kMillisecond);

void start_with_a_full_save(benchmark::State& state) {
  std::string folder = std::filesystem::temp_directory_path() / "brambleroam_bench/";
  std::filesystem::create_directories(folder);
  // Set before the save is changed and finished, so that the files go to the temporary folder,
  // which is removed at the end.
  set_user_folder(folder);
  fill(change_save());
  // The save must be written before the loop, or load_save would have nothing to read.
  finish_save();
  for (auto _ : state) load_save();
  std::filesystem::remove_all(folder);
}
BENCHMARK(start_with_a_full_save)->Unit(benchmark::kMillisecond);

void write_to_the_disk(benchmark::State& state) {
  std::string folder = std::filesystem::temp_directory_path() / "brambleroam_bench/";
  std::filesystem::create_directories(folder);
  set_user_folder(folder);
  fill(change_save());
  for (auto _ : state) {
    change_save();
    finish_save();
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(write_to_the_disk)->Unit(benchmark::kMillisecond);

void code_of_a_full_save(benchmark::State& state) {
  Save save;
  fill(save);
  // Made once outside the loop, so that only the coding is timed.
  std::string text = text_of(save);
  size_t size = 0;
  for (auto _ : state) size = to_code(text).size();
  state.counters["KB"] = double(size) / 1024;
}
BENCHMARK(code_of_a_full_save)->Unit(benchmark::kMillisecond);

}  // namespace
