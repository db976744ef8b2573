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

// Work that has to wait for something returns false, and is called again.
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

// `work` runs elsewhere and touches nothing that anyone else uses meanwhile; `done` then runs in
// `update_workers`, that is between two frames.
Job run_aside(Work work, std::function<void()> done = {});
// Before all that waits, however much that is: for saves and music.
Job run_soon(Work work, std::function<void()> done = {});

void wait_for(Job job);  // its turn comes next; `work` is over then, `done` is not
void update_workers();
void finish_workers();  // all work and all that follows from it: at the end, and in tests

// At the start as many as the machine has cores to spare, but two where they can be had. With none,
// `update_workers` works for a small share of the time.
void set_workers(int count);
