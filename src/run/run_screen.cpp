#include "run/run_screen.h"

#include "run/countdown.h"
#include "run/draw.h"
#include "run/ending.h"
#include "run/enemies/enemy.h"
#include "run/frame.h"
#include "run/input.h"
#include "run/player/input_state.h"
#include "run/player/player.h"
#include "run/start.h"

namespace {
// Replaces enemies whose sprites can't be downloaded any more.
void replace_unavailable(Run& run) {
  run.enemies->alive.each([&](Enemy& enemy) {
    if (const Species* other = stand_in(*enemy.body.species, run.fx_rng))
      become(enemy.body, *other);
  });
}
}  // namespace

RunScreen::RunScreen(std::unique_ptr<Run> run, RunExits exits)
    : run_(std::move(run)), exits_(std::move(exits)) {
  begin_input(*run_);
}

bool RunScreen::take(const Event& event) {
  return take_event(*run_, event);
}

void RunScreen::step(float dt) {
  if (run_->ending->closed) return exits_.leave(*this);
  if (!began_) {
    // Waits for the player's sprites: in a browser they may still be downloading, or be
    // unavailable.
    const Creature& body = run_->player->body;
    if (stand_in(*body.species, run_->fx_rng)) return exits_.leave(*this);
    began_ = is_loaded(body);
    if (!began_) return;
  }
  constexpr float CHECK_INTERVAL = 1;  // seconds
  if (timer_fires(check_t_, CHECK_INTERVAL, dt)) replace_unavailable(*run_);
  step_run(*run_, dt);
  if (phase(*run_) == Phase::paused) exits_.pause(*run_);
  if (is_summary_due(*run_)) exits_.summary(*run_);
}

void RunScreen::draw(Canvas& canvas) const {
  draw_run(canvas, *run_);
}
