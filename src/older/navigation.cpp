/*
 * Switches between the menu and a run by closing all screens and opening the next one. The exits
 * handed to each screen keep references to the stack and the revision, so both must outlive the
 * screens.
 */
#include "older/navigation.h"

#include "engine/random.h"
#include "engine/window.h"
#include "older/last_played.h"
#include "older/menu/menu.h"
#include "older/run/play_screen.h"
#include "progress/collection.h"
#include "progress/save.h"

namespace older {

PageId first_page() {
  return owned_count() == 0 ? PageId::test : PageId::main;
}

void open_menu(ScreenStack& screens, const Revision& revision, PageId first) {
  MenuExits exits;
  exits.play = [&screens, &revision] {
    screens.close_all();
    open_run(screens, revision, fresh_seed());
  };
  exits.restart = [&screens, &revision](PageId page) {
    screens.close_all();
    open_menu(screens, revision, page);
  };
  exits.quit = leave_window;
  screens.open(std::make_unique<Menu>(revision, std::move(exits), first));
}

void open_run(ScreenStack& screens, const Revision& revision, uint64_t seed) {
  const int species = saved().selected;
  // Noted before the run opens, because the upgrades page works on this creature.
  set_last_played(species);
  screens.open(std::make_unique<PlayScreen>(revision, species, seed, [&screens, &revision] {
    screens.close_all();
    // The page is determined on the way back, so a creature gained meanwhile counts.
    open_menu(screens, revision, first_page());
  }));
}

}  // namespace older
