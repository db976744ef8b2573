#include "app/navigation.h"

#include "run/ending.h"
#include "run/hud/pause.h"
#include "run/hud/summary.h"
#include "run/run_screen.h"
#include "run/start.h"
#include "run/world/land.h"
#include "stage/themes.h"

void open_run(ScreenStack& screens, std::unique_ptr<Run> run) {
  RunExits exits;
  auto close = [&screens](const Screen& from) { screens.close(from); };
  exits.pause = [=, &screens](Run& paused) {
    screens.open(std::make_unique<PauseScreen>(paused, PauseExits{close}));
  };
  exits.summary = [=, &screens](Run& ended) {
    screens.open(std::make_unique<SummaryScreen>(ended, [=, &ended](const Screen& from) {
      leave(ended);
      close(from);
    }));
  };
  // One run follows the other, in another land. The next seed comes from the last run, so that
  // trial runs are the same every time.
  exits.leave = [&screens](const Screen& from, std::unique_ptr<Run> ended) {
    screens.close(from);
    Random& chance = ended->fx_rng;
    int land = ended->land->biome_idx + chance.between(1, BIOME_COUNT - 1);
    open_run(screens, start_run(chance.bits(), land % BIOME_COUNT));
  };
  screens.open(std::make_unique<RunScreen>(std::move(run), std::move(exits)));
}
