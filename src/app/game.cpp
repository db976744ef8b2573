/*
 * Runs a frame in three parts: step takes the events and moves everything on, draw puts the
 * picture together in the canvas, and show hands it to the GPU and the window. While the game is
 * asleep the step ends early and nothing is drawn, but events are still taken, because one of them
 * has to wake it. A quit event ends the step at once, and frame returns false.
 */
#include "app/game.h"

#include "engine/picture.h"
#include "engine/sound.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/kit.h"
#include "kit/language.h"
#include "progress/save.h"

namespace {
constexpr Colour CLEAR_COLOUR{0x16233a};
}

bool Game::frame() {
  if (!step()) return false;
  if (asleep_) return true;
  draw();
  show();
  return true;
}

bool Game::step() {
  for (const Event& event : window_events())
    if (!take(event)) return false;
  update_workers();
  update_pictures();
  // Ticks before the check for sleep, so that a sleeping step uses up its time too.
  float dt = clock_.tick();
  if (asleep_) return true;
  step_kit(dt);
  screens.step(dt);
  save_messages_.step(dt);
  write_save();
  if (take_save_reload()) {
    apply_settings();
    screens.take(of_kind(EventKind::reloaded));
  }
  return true;
}

void Game::draw() {
  canvas_.begin(view().pixel_w, view().pixel_h, view().unit(), CLEAR_COLOUR);
  screens.draw(canvas_);
  save_messages_.draw(canvas_);
}

void Game::show() {
  gpu_.show(canvas_);
  show_frame();
}

bool Game::take(const Event& event) {
  if (event.kind == EventKind::graphics_lost) gpu_.forget();
  // The screens hear of it first: going back leaves the window only if none of them took the
  // event.
  bool taken = screens.take(event);
  switch (event.kind) {
    case EventKind::back:
      if (!taken) leave_window();
      return true;
    case EventKind::background:
      asleep_ = true;
      pause_sound(true);
      finish_save();  // the system may end the game without warning
      return true;
    case EventKind::foreground:
      asleep_ = false;
      pause_sound(false);
      return true;
    default:
      return event.kind != EventKind::quit;
  }
}

void shut_down() {
  if (std::string_view fault = close_save(); !fault.empty()) {
    show_alert(std::string(t(fault)));
    close_save();  // tries again, because there may be space by now
  }
  finish_workers();
  close_kit();
  close_window();
}
