#pragma once

// Renders creatures in parallel on all cores.

#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

#include "creatures/relief.h"

// Calls `work(i, relief)` for every number below `count`.
template <class Work>
void on_all_cores(size_t count, Work work) {
  std::atomic<size_t> next = 0;
  auto take_turns = [&] {
    Relief relief;
    for (size_t i = next++; i < count; i = next++) work(i, relief);
  };
  std::vector<std::thread> others;
  for (unsigned i = 1; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
    others.emplace_back(take_turns);
  take_turns();
  for (std::thread& other : others) other.join();
}
