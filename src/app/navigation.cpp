#include "app/navigation.h"

#include "run/run_screen.h"
#include "run/start.h"

void open_run(ScreenStack& screens, std::unique_ptr<Run> run) {
  RunExits exits;
  // One run follows the other. The next seed comes from the last run, so that trial runs are the
  // same every time.
  exits.leave = [&screens](std::unique_ptr<Run> ended) {
    screens.close(*screens.top());
    open_run(screens, start_run(ended->fx_rng.bits()));
  };
  screens.open(std::make_unique<RunScreen>(std::move(run), std::move(exits)));
}
