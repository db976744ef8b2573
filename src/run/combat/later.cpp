/*
 * Runs delayed calls once their time is up, keeping the others in order.
 */
#include "run/combat/later.h"

#include "run/run.h"

void later(Run& run, float seconds, Act act) {
  run.later->waiting.push_back({seconds, act});
}

void update_later(Run& run, float dt) {
  std::vector<Later::Waiting>& waiting = run.later->waiting;
  size_t there = waiting.size(), kept = 0;  // calls added meanwhile wait for the next frame
  for (size_t i = 0; i < there; ++i) {
    waiting[i].left -= dt;
    if (waiting[i].left > 0) {
      std::swap(waiting[kept++], waiting[i]);
      continue;
    }
    // A copy, because the call may register another one, and the growing vector would move the
    // original away.
    Act act = waiting[i].act;
    act(run);
  }
  waiting.erase(waiting.begin() + std::ptrdiff_t(kept), waiting.begin() + std::ptrdiff_t(there));
}
