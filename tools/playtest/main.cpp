// Runs the game without a window and writes a report. Other programs call it, so the names of its
// options and of the report's fields must not change.

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "content/roles.h"
#include "kit/kit.h"
#include "playtest/bestiary.h"
#include "playtest/calendar.h"
#include "playtest/career.h"
#include "playtest/scenes.h"
#include "playtest/starters.h"
#include "playtest/text_tour.h"
#include "playtest/texts.h"
#include "playtest/trial.h"

namespace {

// Prints missing translations. Returns true if there are none.
bool look_at_texts(const std::string& language) {
  const TextGaps gaps = gaps_of_language(language);
  print(gaps);
  Machine machine;
  open_kit();
  print(tight_texts(language));
  return gaps.none();
}

}  // namespace

int main(int count, char** words) try {
  auto stop = [](const std::string& fault) { throw std::runtime_error(fault); };
  Options options = read_options(count, words);
  if (count == 1) stop(USAGE);
  if (!options.fault.empty()) stop(options.fault);
  if (options.bestiary) {
    std::fputs(bestiary().c_str(), stdout);
    return bestiary_shortfalls().empty() ? 0 : 1;
  }
  if (!roles_fault().empty()) stop(roles_fault());
  setenv("ALSOFT_DRIVERS", "none", 1);  // no sound device is needed
  if (!options.date.empty()) set_clock(*noon_of(options.date));
  FreshFolder folder(options.save, options.keep);
  if (!options.texts.empty()) return look_at_texts(options.texts) ? 0 : 1;
  if (options.career || options.starters) {
    Machine machine;
    open_kit();
    options.career ? play_career(options) : play_starters(options);
    folder.keep();
    return 0;
  }
  Trial trial(options, open_scene);
  trial.play();
  trial.leave();
  folder.keep();
  trial.tell();
} catch (const std::runtime_error& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return 1;
}
