#include "engine/ui/stick.h"

#include <SDL_gamecontroller.h>

#include "engine/ui/control.h"

namespace {

// It must be pushed further than it is then held, so that it never trembles between two steps.
constexpr float PUSHED = 0.6f, STILL_HELD = 0.35f;
constexpr float FIRST_WAIT = 0.5f, NEXT_WAIT = 0.24f;

}  // namespace

Press StickSteps::take(const Event& event) {
  size_t pad = size_t(event.pad) % sticks_.size();
  if (event.kind == EventKind::pad_removed)
    sticks_[pad] = {};
  else if (event.kind == EventKind::pad_axis && event.button == SDL_CONTROLLER_AXIS_LEFTX)
    sticks_[pad].x = event.value;
  else if (event.kind == EventKind::pad_axis && event.button == SDL_CONTROLLER_AXIS_LEFTY)
    sticks_[pad].y = event.value;
  else
    return Press::none;

  bool holds = held_ != Press::none && event.pad == pad_;
  Press now = direction(sticks_[pad], holds ? STILL_HELD : PUSHED);
  bool another_pad_rests = now == Press::none && event.pad != pad_;
  if (now == held_ || another_pad_rests) return Press::none;
  held_ = now;
  pad_ = event.pad;
  wait_ = FIRST_WAIT;
  return now;
}

Press StickSteps::direction(Vec2 at, float threshold) const {
  if (up_and_down_only) at.x = 0;
  if (std::max(std::abs(at.x), std::abs(at.y)) < threshold) return Press::none;
  if (std::abs(at.x) > std::abs(at.y)) return at.x > 0 ? Press::right : Press::left;
  return at.y > 0 ? Press::down : Press::up;
}

Press StickSteps::step(float dt) {
  if (held_ == Press::none || (wait_ -= dt) > 0) return Press::none;
  wait_ = NEXT_WAIT;
  return held_;
}

void StickSteps::let_go() {
  held_ = Press::none;
}
