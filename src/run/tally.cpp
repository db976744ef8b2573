/*
 * Keeps a snapshot of the whole tally for each second of play and derives the recent damage per
 * second of a move from it. The figure is the growth since the oldest snapshot still in the ring.
 */
#include "run/tally.h"

#include <algorithm>

#include "run/moves.h"
#include "run/run.h"

namespace {

Dealt dealt_by(const Tally& tally, const PlayerMove& move) {
  Dealt sum;
  if (!move.parts[0]) return tally.moves[size_t(move.id.row())];
  for (const PlayerMove* part : move.parts) sum += dealt_by(tally, *part);
  return sum;
}

}  // namespace

Dealt dealt_by(const Run& run, const PlayerMove& move) {
  return dealt_by(*run.tally, move);
}

// Time beyond the full second carries over to the next one.
void sample_dmg(Run& run, float dt) {
  RecentDamage& recent = *run.recent_damage;
  recent.since += dt;
  if (recent.since < 1) return;
  recent.since -= 1;
  recent.seconds[size_t(recent.noted++) % recent.seconds.size()] = *run.tally;
}

double dps(const Run& run, const PlayerMove& move) {
  const RecentDamage& recent = *run.recent_damage;
  double all = dealt_by(run, move).damage;
  // Before the first snapshot there is nothing to compare with, so the total stands in for the
  // rate.
  if (recent.noted == 0) return all;
  int kept = std::min(recent.noted, int(recent.seconds.size()));
  const Tally& oldest = recent.seconds[size_t(recent.noted - kept) % recent.seconds.size()];
  return (all - dealt_by(oldest, move).damage) / std::max(1, kept - 1);
}
