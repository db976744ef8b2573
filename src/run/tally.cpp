#include "run/tally.h"

#include "run/moves.h"
#include "run/run.h"

Dealt dealt_by(const Run& run, const PlayerMove& move) {
  Dealt sum;
  if (!move.parts[0]) return run.tally->moves[size_t(move.id.row())];
  for (const PlayerMove* part : move.parts) sum += dealt_by(run, *part);
  return sum;
}
