// The game as the player starts it.

#include <cstdio>

#include "app/stack.h"
#include "engine/clock.h"
#include "engine/gpu.h"
#include "engine/picture.h"
#include "engine/sound.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/display.h"
#include "kit/kit.h"
#include "playtest/controls.h"
#include "progress/save.h"

namespace {

constexpr int NO_SCREEN = 3;  // tells ./play that nobody can see the game here

struct Game {
  Gpu gpu;
  Canvas canvas;
  FrameClock clock;
  ScreenStack screens;
  bool asleep = false;

  // Everything that happens between two pictures. False when the game is over.
  bool frame() {
    for (const Event& event : window_events()) {
      if (event.kind == EventKind::quit) return false;
      if (event.kind == EventKind::background || event.kind == EventKind::foreground) {
        asleep = event.kind == EventKind::background;
        pause_sound(asleep);
        if (asleep) finish_save();  // the system may end the game without another word
      }
      screens.take(event);
    }
    update_workers();
    update_pictures();
    float dt = clock.tick();
    if (asleep) return true;
    step_kit(dt);
    screens.step(dt);
    write_save();
    canvas.begin(view().pixel_w, view().pixel_h, view().unit(), Colour(0x16233a));
    screens.draw(canvas);
    gpu.show(canvas);
    show_frame();
    return true;
  }
};

}  // namespace

int main(int, char**) {
  load_save();
  if (!open_window(wished_window())) {
    std::fprintf(stderr, "%s\n", window_fault().c_str());
    return NO_SCREEN;
  }
  Game game;
  game.gpu.open();
  open_kit();
  game.screens.push(controls_screen());
  while (game.frame()) {
  }
  finish_save();
  finish_workers();
  close_kit();
  game.gpu.close();
  close_window();
}
