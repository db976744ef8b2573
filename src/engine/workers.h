#pragma once

// The thread pool: work that need not be done in this frame goes to other cores, or, where there
// are none, into the gaps between frames.

#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>

struct Job {
  uint64_t number = 0;  // 0: nothing
};

// Work that has to wait for something returns false, and is called again later.
struct Work {
  template <class F>
  Work(F work) {
    if constexpr (std::is_same_v<std::invoke_result_t<F>, bool>)
      piece = std::move(work);
    else
      piece = [work = std::move(work)]() mutable { return work(), true; };
  }
  std::function<bool()> piece;
};

// Runs `work` on another thread. Nothing else may touch its data meanwhile. `done` runs afterwards
// on the main thread, in `update_workers`.
Job start_job(Work work, std::function<void()> done = {});
// The same with priority over all waiting jobs, for saves and music.
Job start_urgent_job(Work work, std::function<void()> done = {});

void wait_for(Job job);  // blocks until `work` has finished; `done` is still to come
void update_workers();
void finish_workers();  // finishes all jobs and their follow-ups: at the end, and in tests

// The default depends on the number of cores. With none, `update_workers` does the work in small
// slices.
void set_workers(int count);
