// The program's entry point.

#include <cstdlib>
#include <memory>

#include "app/game.h"
#include "app/navigation.h"
#include "content/roles.h"
#include "engine/memory.h"
#include "engine/picture.h"
#include "engine/random.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/display.h"
#include "kit/kit.h"
#include "progress/save.h"
#include "progress/settlement.h"
#include "stage/backdrop.h"

namespace {
// Picture cache in bytes: phones kill apps that use too much memory.
constexpr size_t PHONE_PICTURE_BYTES = size_t(48) << 20;
constexpr int NO_SCREEN = 3;  // exit code for ./play: there is no display
}  // namespace

int main(int, char**) {
  use_huge_pages();
  if (!roles_fault().empty()) {
    // untranslated: the language is in the save, which can't be loaded without the species
    show_alert("A part of the game is missing or damaged. Please install it again.\n\n" +
               roles_fault());
    return EXIT_FAILURE;
  }
  load_save();
  settle_stored_run();
  // Paints the backdrop while the window opens, which takes longer.
  auto backdrop = std::make_unique<Backdrop>(fresh_seed(), saved().settings.halloween);
  Job painting =
      start_urgent_job([&backdrop, usual = view()] { return backdrop->paint_some(usual); });
  bool opened = open_window(window_options());
  wait_for(painting);
  if (!opened) {
    show_alert(window_fault());
    return NO_SCREEN;
  }
  if (on_phone()) set_picture_limit(PHONE_PICTURE_BYTES);
  open_kit();
  auto game = std::make_shared<Game>();
  open_menu(game->screens, take_first_page(), std::move(backdrop));
  run_frames([game]() mutable {
    if (game->frame()) {
      game->asleep() ? wait_for_event() : wait_for_display();
      return true;
    }
    game.reset();
    shut_down();
    return false;
  });
}
