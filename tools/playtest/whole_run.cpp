#include "playtest/whole_run.h"

#include "app/navigation.h"
#include "engine/picture.h"
#include "engine/workers.h"
#include "kit/kit.h"
#include "playtest/bot.h"
#include "playtest/options.h"
#include "run/results/record.h"
#include "run/run.h"
#include "run/run_screen.h"
#include "run/start.h"

namespace {

// The player can't be defeated in the judgment, and rarely wins it.
bool gives_up(const RunResult& result) {
  constexpr int MAX_JUDGMENT_SECONDS = 180;
  return result.judge && result.judge->time > MAX_JUDGMENT_SECONDS;
}

}  // namespace

RunResult play_run(const RunSetup& setup, uint64_t seed, const Options& options) {
  ScreenStack screens;
  open_run(screens, start_run(setup, seed));
  Bot bot(options.bot, false, seed);
  const float step = 1 / float(options.fps);
  RunResult result;
  for (long frame = 0; double(frame) * double(step) < options.time; ++frame) {
    auto* screen = dynamic_cast<const RunScreen*>(screens.top());
    if (!screen) break;
    const bool over = screen->run().record->summary.has_value();
    const bool is_new_second = frame % options.fps == 0;
    if (over || is_new_second) result = result_of(screen->run());
    if (over || gives_up(result)) break;
    for (const Event& event : bot.act(screen->run(), step)) screens.take(event);
    finish_workers();
    // Frees pictures that are no longer used. In every frame it would also free many that are,
    // because nothing draws them here.
    if (is_new_second) update_pictures();
    step_kit(step);
    screens.step(step);
  }
  screens.take(of_kind(EventKind::background));
  settle_stored_run();
  return result;
}
