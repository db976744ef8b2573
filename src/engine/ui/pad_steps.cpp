#include "engine/ui/pad_steps.h"

#include <SDL_gamecontroller.h>

#include "engine/ui/control.h"

namespace {

constexpr int STICK = -1;
// Hysteresis, so that a trembling stick doesn't cause several steps.
constexpr float PUSH_THRESHOLD = 0.6f, RELEASE_THRESHOLD = 0.35f;
constexpr float FIRST_REPEAT_SECONDS = 0.5f, REPEAT_INTERVAL = 0.24f;

}  // namespace

Press PadSteps::take(const Event& event, Press press) {
  size_t pad = size_t(event.pad) % sticks_.size();
  switch (event.kind) {
    case EventKind::pad_down:
      return is_direction(press) ? hold(press, event.pad, event.button) : press;
    case EventKind::pad_up:
      if (event.pad == pad_ && event.button == button_) let_go();
      return Press::none;
    case EventKind::pad_removed:
      sticks_[pad] = {};
      if (event.pad == pad_) let_go();
      return Press::none;
    case EventKind::pad_axis:
      if (event.button > SDL_CONTROLLER_AXIS_LEFTY) return Press::none;
      (event.button == SDL_CONTROLLER_AXIS_LEFTX ? sticks_[pad].x : sticks_[pad].y) = event.value;
      break;
    default:
      return Press::none;
  }
  bool holds = held_ != Press::none && event.pad == pad_ && button_ == STICK;
  Press now = direction(sticks_[pad], holds ? RELEASE_THRESHOLD : PUSH_THRESHOLD);
  if (now == (holds ? held_ : Press::none)) return Press::none;
  return hold(now, event.pad, STICK);
}

Press PadSteps::hold(Press press, int pad, int button) {
  held_ = press;
  pad_ = pad;
  button_ = button;
  wait_ = FIRST_REPEAT_SECONDS;
  return press;
}

Press PadSteps::direction(Vec2 at, float threshold) const {
  if (up_and_down_only) at.x = 0;
  if (std::max(std::abs(at.x), std::abs(at.y)) < threshold) return Press::none;
  if (std::abs(at.x) > std::abs(at.y)) return at.x > 0 ? Press::right : Press::left;
  return at.y > 0 ? Press::down : Press::up;
}

Press PadSteps::step(float dt) {
  if (held_ == Press::none || (wait_ -= dt) > 0) return Press::none;
  wait_ = REPEAT_INTERVAL;
  return held_;
}

void PadSteps::let_go() {
  held_ = Press::none;
}
