#include "app/navigation.h"

#include "run/run_screen.h"
#include "run/start.h"
#include "run/world/land.h"
#include "stage/themes.h"

void open_run(ScreenStack& screens, std::unique_ptr<Run> run) {
  RunExits exits;
  // One run follows the other, in another land. The next seed comes from the last run, so that
  // trial runs are the same every time.
  exits.leave = [&screens](std::unique_ptr<Run> ended) {
    screens.close(*screens.top());
    Random& chance = ended->fx_rng;
    int land = ended->land->biome_idx + chance.between(1, biome_count - 1);
    open_run(screens, start_run(chance.bits(), land % biome_count));
  };
  screens.open(std::make_unique<RunScreen>(std::move(run), std::move(exits)));
}
