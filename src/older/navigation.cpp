#include "older/navigation.h"

#include "engine/random.h"
#include "engine/window.h"
#include "older/menu/menu.h"
#include "older/run/play_screen.h"
#include "progress/collection.h"

namespace older {

PageId first_page() {
  return owned_count() == 0 ? PageId::test : PageId::main;
}

void open_menu(ScreenStack& screens, Session& session, PageId first) {
  MenuExits exits;
  exits.play = [&] {
    screens.close_all();
    open_run(screens, session, fresh_seed());
  };
  exits.restart = [&](PageId page) {
    screens.close_all();
    open_menu(screens, session, page);
  };
  exits.quit = leave_window;
  screens.open(std::make_unique<Menu>(session, std::move(exits), first));
}

void open_run(ScreenStack& screens, Session& session, uint64_t seed) {
  screens.open(
      std::make_unique<PlayScreen>(session.revision, session.played, seed, [&screens, &session] {
        screens.close_all();
        open_menu(screens, session, first_page());
      }));
}

}  // namespace older
