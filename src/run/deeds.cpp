/*
 * Counts a deed in the run's own tally, records it further only if the run leaves traces, and
 * checks for medals either way.
 */
#include "run/deeds.h"

#include "kit/sounds.h"
#include "run/record.h"
#include "run/run.h"

void happened(Run& run, Deed deed, const DeedDetails& details) {
  ++run.deeds->times[size_t(deed)];
  if (leaves_traces(run)) count_deed(deed, details);
  if (!earn_medals(deed, details).empty()) play(Sfx::shinyGet);  // even in a party
}

int times(const Run& run, Deed deed) {
  return run.deeds->times[size_t(deed)];
}
