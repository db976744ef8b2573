/*
 * Turns gamepad events into menu steps. `take` returns the step that an event causes and notes it
 * as held; `step`, called with the elapsed time, returns it again whenever a repeat is due. All
 * gamepads share one held direction, so a newer push replaces an older one.
 */
#include "engine/ui/pad_steps.h"

#include <SDL_gamecontroller.h>

#include <utility>

#include "engine/held_input.h"
#include "engine/ui/control.h"

namespace {

constexpr int STICK = -1;
// Hysteresis, so that a trembling stick doesn't cause several steps.
constexpr float PUSH_THRESHOLD = 0.6f, RELEASE_THRESHOLD = 0.35f;
constexpr float FIRST_REPEAT_SECONDS = 0.5f, REPEAT_INTERVAL = 0.24f;

bool is_at_rest(Vec2 stick) {
  return std::max(std::abs(stick.x), std::abs(stick.y)) < RELEASE_THRESHOLD;
}

}  // namespace

void PadSteps::start() {
  let_go();
  sticks_ = {};
  for (const Event& event : held_input())
    if (event.kind == EventKind::pad_axis) move(event);
  // `move` only recorded the positions, so a stick that is still pushed causes no step until
  // `push` has seen it at rest.
  for (Stick& stick : sticks_) stick.must_rest = !is_at_rest(stick.at);
}

Press PadSteps::take(const Event& event, Press press) {
  switch (event.kind) {
    case EventKind::pad_down:
      return is_direction(press) ? hold(press, event.pad, event.button) : press;
    case EventKind::pad_up:
      // Releasing an older button doesn't stop the repeats of a newer one.
      if (event.pad == pad_ && event.button == button_) let_go();
      return Press::none;
    case EventKind::pad_removed:
      stick_of(event) = {};
      if (event.pad == pad_) let_go();
      return Press::none;
    case EventKind::pad_axis:
      if (event.button > SDL_CONTROLLER_AXIS_LEFTY) return Press::none;
      move(event);
      return push(event);
    default:
      return Press::none;
  }
}

void PadSteps::move(const Event& event) {
  Vec2& at = stick_of(event).at;
  if (event.button == SDL_CONTROLLER_AXIS_LEFTX) at.x = event.value;
  if (event.button == SDL_CONTROLLER_AXIS_LEFTY) at.y = event.value;
}

Press PadSteps::push(const Event& event) {
  Stick& stick = stick_of(event);
  if (is_at_rest(stick.at)) stick.must_rest = false;
  if (stick.must_rest) return Press::none;
  const bool holds = stick.pushed != Press::none;
  // From rest, 0.5 is no push. After a push to 0.7 it still counts as one, until the stick falls
  // below 0.35.
  const Press now = direction(stick.at, holds ? RELEASE_THRESHOLD : PUSH_THRESHOLD);
  // An unchanged direction gives nothing here, as its repeats come from `step`.
  if (now == std::exchange(stick.pushed, now)) return Press::none;
  if (now != Press::none) return hold(now, event.pad, STICK);
  if (event.pad == pad_ && button_ == STICK) let_go();
  return Press::none;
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
  // Set anew instead of added to, so a slow frame causes one step and not a burst.
  wait_ = REPEAT_INTERVAL;
  return held_;
}

void PadSteps::let_go() {
  held_ = Press::none;
}
