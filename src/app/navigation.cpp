/*
 * Builds the screens and gives each the functions by which it leads on: a menu starts a run, a run
 * opens its pause or its summary, and leaving it brings the menu back. These functions hold the
 * stack by reference, so it must outlive the screens. A screen that is closed by its own function
 * stays alive until the stack's next step, so the function can run to its end.
 */
#include "app/navigation.h"

#include "engine/device.h"
#include "engine/random.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/patch_notes.h"
#include "progress/save.h"
#include "run/draw.h"
#include "run/ending.h"
#include "run/hud/pause.h"
#include "run/hud/summary.h"
#include "run/run_screen.h"
#include "run/start.h"
#include "stage/backdrop.h"

namespace {

// Shared by the menu's play function and the painting job, so a run that is still being painted
// survives if the menu goes away first.
struct NextRun {
  std::unique_ptr<Run> run;
  bool painted = false;
};

// The first picture of the ground is painted on another thread, while the menu keeps running.
void prepare_run(const std::shared_ptr<NextRun>& next, const RunSetup& setup) {
  next->run = start_run(setup, fresh_seed());
  start_urgent_job([next] { paint_ahead(*next->run); }, [next] { next->painted = true; });
}

// Drops a run in progress, which must not write into another save.
std::function<void(PageId)> restart(ScreenStack& screens) {
  return [&screens](PageId page) {
    screens.close_all();
    // With an empty collection the wanted page gives way to the personality test.
    open_menu(screens, owned_count() > 0 ? page : take_first_page());
  };
}

void open_settings(ScreenStack& screens) {
  MenuExits exits;
  exits.close = [&screens](const Screen& from) { screens.close(from); };
  exits.restart = restart(screens);
  screens.open(std::make_unique<Menu>(std::move(exits), PageId::settings, nullptr));
}

}  // namespace

PageId take_first_page() {
  if (owned_count() == 0) return PageId::personality_test;
  return take_new_patch_notes() ? PageId::news : PageId::main;
}

void open_menu(ScreenStack& screens, PageId first, std::unique_ptr<Backdrop> backdrop) {
  if (!backdrop) backdrop = std::make_unique<Backdrop>(fresh_seed(), saved().settings.halloween);
  MenuExits exits;
  // Has to be called again until it returns true. The first call starts the run and its painting;
  // later ones return false until the painting is done, and their setup is ignored, because the
  // run exists already.
  exits.play = [&screens, next = std::make_shared<NextRun>()](const RunSetup& setup) {
    if (!next->run) prepare_run(next, setup);
    if (!next->painted) return false;
    std::unique_ptr<Run> run = std::move(next->run);
    screens.close_all();
    open_run(screens, std::move(run));
    return true;
  };
  exits.quit = leave_window;
  exits.restart = restart(screens);
  screens.open(std::make_unique<Menu>(std::move(exits), first, std::move(backdrop)));
  // The report of a run that the system ended.
  if (std::optional<RunSummary> last = std::exchange(handover().last_run, {}); last)
    screens.open(std::make_unique<ReportScreen>(*last, [&screens](const Screen& from) {
      ask_to_keep_files();
      screens.close(from);
    }));
}

void open_run(ScreenStack& screens, std::unique_ptr<Run> run) {
  RunExits exits;
  auto close = [&screens](const Screen& from) { screens.close(from); };
  auto settings = [&screens] { open_settings(screens); };
  exits.pause = [=, &screens](Run& paused) {
    screens.open(std::make_unique<PauseScreen>(paused, PauseExits{close, settings}));
  };
  exits.summary = [=, &screens](Run& ended) {
    screens.open(std::make_unique<SummaryScreen>(ended, [=, &ended](const Screen& from) {
      leave(ended);
      close(from);
    }));
  };
  exits.leave = [&screens](const Screen& from) {
    screens.close(from);
    open_menu(screens, take_first_page());
    ask_to_keep_files();
  };
  screens.open(std::make_unique<RunScreen>(std::move(run), std::move(exits)));
}
