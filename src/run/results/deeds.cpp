/*
 * Passes each deed to the run's own counters, the lasting ones and the medals, and announces
 * reached goals.
 */
#include "run/results/deeds.h"

#include "kit/goal_texts.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/medals.h"
#include "run/notices.h"
#include "run/results/record.h"
#include "run/run.h"

void happened(Run& run, Deed deed, const DeedDetails& details) {
  count_in_run(run, deed);
  // An unrecorded run still counts its deeds for itself, but not in the lasting counters.
  if (is_recorded(run)) count_deed(deed, details);
  for (const Medal* medal : earn_medals(deed, details)) {  // also in party mode
    toast(run, {.text = fill("%s %s", t("¡Medalla!"), t(medal->title)), .sound = Sfx::shinyGet});
  }
}

void announce_goal(Run& run) {
  std::deque<Announcement>& reached = handover().announcements;
  // Waits until no toast is left, so goals appear one at a time, in the order of the queue.
  if (reached.empty() || !run.notices->toasts.empty()) return;
  const GoalNotice notice = notice_of(reached.front());
  reached.pop_front();
  toast(run, {.text = notice.text, .sub = notice.sub, .tier = notice.tier});
}

void count_in_run(Run& run, Deed deed) {
  ++run.deeds->times[deed];
}

int times(const Run& run, Deed deed) {
  return run.deeds->times[deed];
}
