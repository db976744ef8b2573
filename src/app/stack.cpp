/*
 * Keeps the open screens in order, the last one on top, and passes events, time and drawing on to
 * them. Screens may open and close others from inside their own take or step, so a closed one is
 * only moved to a second list and destroyed at the start of the next step. For the same reason the
 * loops over events and steps go by index and look at the size again each time.
 */
#include "app/stack.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/held_input.h"
#include "engine/window.h"
#include "kit/display.h"

namespace {

bool concerns_all(EventKind kind) {
  switch (kind) {
    case EventKind::touch_cancel:
    case EventKind::pad_added:
    case EventKind::pad_removed:
    case EventKind::resized:
    case EventKind::focus_lost:
    case EventKind::focus_gained:
    case EventKind::background:
    case EventKind::foreground:
    case EventKind::graphics_lost:
    case EventKind::quit:
    case EventKind::reloaded:
      return true;
    default:
      return false;
  }
}

}  // namespace

void ScreenStack::open(std::unique_ptr<Screen> screen) {
  // Told before the new one is added, while top() still means the old one.
  if (top()) top()->take(of_kind(EventKind::covered));
  screens_.push_back(std::move(screen));
  follow_top();
}

void ScreenStack::close(const Screen& screen) {
  auto from = std::find_if(screens_.begin(), screens_.end(),
                           [&](const auto& open) { return open.get() == &screen; });
  if (from == screens_.end()) return;
  std::move(from, screens_.end(), std::back_inserter(closed_));
  screens_.erase(from, screens_.end());
  if (top()) top()->take(of_kind(EventKind::focus_gained));
  follow_top();
}

void ScreenStack::close_all() {
  std::move(screens_.begin(), screens_.end(), std::back_inserter(closed_));
  screens_.clear();
}

void ScreenStack::follow_top() const {
  use_players_scale(top() && top()->is_play());
  keep_screen_on(top() && top()->keeps_awake());
}

bool ScreenStack::take(const Event& event) {
  note_held_input(event);
  if (!concerns_all(event.kind)) return top() && top()->take(event);
  bool taken = false;
  for (size_t i = screens_.size(); i-- > 0;)  // screens above may be removed meanwhile
    if (i < screens_.size()) taken = screens_[i]->take(event) || taken;
  return taken;
}

void ScreenStack::step(float dt) {
  closed_.clear();
  // A screen opened here is stepped in the same pass: if the only screen opens another, the size
  // grows from 1 to 2, and index 1 follows as the top.
  for (size_t i = 0; i < screens_.size(); ++i)  // any of them may open and close others
    i + 1 == screens_.size() ? screens_[i]->step(dt) : screens_[i]->step_below(dt);
}

void ScreenStack::draw(Canvas& canvas) const {
  for (const auto& screen : screens_) {
    canvas.raise();
    screen->draw(canvas);
  }
}
