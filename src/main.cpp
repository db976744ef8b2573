// The game as the player starts it.

#include <cstdio>

#include "app/game.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/display.h"
#include "kit/kit.h"
#include "progress/save.h"
#include "run/run_screen.h"
#include "run/start.h"

namespace {
constexpr int NO_SCREEN = 3;  // tells ./play that nobody can see the game here
}

int main(int, char**) {
  load_save();
  if (!open_window(wished_window())) {
    std::fprintf(stderr, "%s\n", window_fault().c_str());
    return NO_SCREEN;
  }
  open_kit();
  {
    Game game;
    game.screens.push(std::make_unique<RunScreen>(start_run(fresh_seed())));
    while (game.frame())
      if (game.asleep()) wait_for_event();
  }
  finish_save();
  finish_workers();
  close_kit();
  close_window();
}
