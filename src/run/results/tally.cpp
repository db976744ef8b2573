/*
 * Measures damage over time from the running totals in the tally. Blows are gathered per enemy by
 * note_blow until sample_damage closes the second, which stores the highest of them and a copy of
 * the whole tally in two rings. From these, dps compares totals across the window, and focused_dps
 * averages the best seconds.
 */
#include "run/results/tally.h"

#include <algorithm>
#include <functional>
#include <numeric>

#include "run/enemies/enemy.h"
#include "run/player/moves.h"
#include "run/run.h"

namespace {

Dealt dealt_by(const Tally& tally, const PlayerMove& move) {
  Dealt sum;
  // A fused move has no row of its own in the sum: its parts are added up, recursively, as a part
  // may be fused too.
  if (!move.parts[0]) return tally.moves[size_t(move.id.row())];
  for (const PlayerMove* part : move.parts) sum += dealt_by(tally, *part);
  return sum;
}

}  // namespace

Dealt dealt_by(const Run& run, const PlayerMove& move) {
  return dealt_by(*run.tally, move);
}

void note_blow(Run& run, const Enemy& enemy, double damage) {
  Handle<Enemy> who = run.enemies->alive.handle(enemy);
  for (RecentDamage::Taken& one : run.recent_damage->taken)
    if (one.who == who) return void(one.damage += damage);
  run.recent_damage->taken.push_back({who, damage});
}

void sample_damage(Run& run, float dt) {
  RecentDamage& recent = *run.recent_damage;
  recent.since += dt;
  if (recent.since < 1) return;
  // Keeps the remainder, so that seconds don't drift. One call takes one sample at most; a longer
  // step is caught up in the next calls.
  recent.since -= 1;
  double most = 0;
  for (const RecentDamage::Taken& one : recent.taken) most = std::max(most, one.damage);
  // Both rings share the counter, so this must come before the line that raises it.
  recent.focused[size_t(recent.recorded) % recent.focused.size()] = most;
  recent.taken.clear();
  recent.seconds[size_t(recent.recorded++) % recent.seconds.size()] = *run.tally;
}

double dps(const Run& run, const PlayerMove& move) {
  const RecentDamage& recent = *run.recent_damage;
  double all = dealt_by(run, move).damage;
  if (recent.recorded == 0) return all;
  int kept = std::min(recent.recorded, int(recent.seconds.size()));
  const Tally& oldest = recent.seconds[size_t(recent.recorded - kept) % recent.seconds.size()];
  // Snapshots lie a second apart, so 21 of them span 20 seconds. With a single one the divisor
  // stays 1.
  return (all - dealt_by(oldest, move).damage) / std::max(1, kept - 1);
}

double focused_dps(const Run& run) {
  constexpr int BEST_SECONDS = 6;
  // A copy, since sorting the ring itself would mix up its order. Seconds not yet recorded count
  // as 0: three seconds of 100 each give 50.
  auto seconds = run.recent_damage->focused;
  std::partial_sort(seconds.begin(), seconds.begin() + BEST_SECONDS, seconds.end(),
                    std::greater<>());
  return std::accumulate(seconds.begin(), seconds.begin() + BEST_SECONDS, 0.0) / BEST_SECONDS;
}
