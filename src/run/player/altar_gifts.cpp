/*
 * Counts how often altars have strengthened each status, up to a cap, and turns the count into a
 * bonus share: two levels give 0.2, and 0.3 is the most.
 */
#include "run/player/altar_gifts.h"

#include <algorithm>

#include "run/player/stats.h"
#include "run/run.h"

namespace {

constexpr int MAX_LEVELS = 3;
constexpr float SHARE_PER_LEVEL = 0.1f;

}  // namespace

bool can_strengthen(const Run& run, EnumSet<Status> statuses) {
  const AltarGifts& gifts = run.build->altar_gifts;
  for (Status status : statuses)
    if (gifts.levels[status] < MAX_LEVELS) return true;
  // Reached with statuses only if all of them are at the cap; slow_level counts for an empty set
  // alone.
  return statuses.empty() && gifts.slow_level < MAX_LEVELS;
}

void strengthen(Run& run, EnumSet<Status> statuses) {
  AltarGifts& gifts = run.build->altar_gifts;
  auto raise = [](int& level) { level = std::min(level + 1, MAX_LEVELS); };
  for (Status status : statuses) raise(gifts.levels[status]);
  if (statuses.empty()) raise(gifts.slow_level);
}

float altar_gift(const Run& run, Status status) {
  // `levels` has as many entries as the value of Status::none, so that value would be an index
  // past its end.
  return status == Status::none ? 0
                                : SHARE_PER_LEVEL * float(run.build->altar_gifts.levels[status]);
}

float altar_slowness(const Run& run) {
  return SHARE_PER_LEVEL * float(run.build->altar_gifts.slow_level);
}
