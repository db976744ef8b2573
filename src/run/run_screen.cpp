#include "run/run_screen.h"

#include "engine/window.h"
#include "kit/display.h"
#include "run/draw.h"
#include "run/ending.h"
#include "run/frame.h"
#include "run/hands.h"
#include "run/input.h"
#include "run/start.h"

RunScreen::RunScreen(std::unique_ptr<Run> run) : run_(std::move(run)) {
  begin_hands(*run_);
  show_in_run(true);
  keep_screen_on(true);
}

RunScreen::~RunScreen() {
  show_in_run(false);
  keep_screen_on(false);
}

bool RunScreen::take(const Event& event) {
  return take_event(*run_, event);
}

void RunScreen::step(float dt) {
  // The next seed follows from the last one, so that trial runs are the same every time.
  if (run_->ending->left) {
    run_ = start_run(run_->fx_rng.bits());
    begin_hands(*run_);
  }
  step_run(*run_, dt);
}

void RunScreen::draw(Canvas& canvas) const {
  draw_run(canvas, *run_);
}
