#include "app/stack.h"

namespace {

bool concerns_all(EventKind kind) {
  switch (kind) {
    case EventKind::touch_cancel:
    case EventKind::resized:
    case EventKind::focus_lost:
    case EventKind::focus_gained:
    case EventKind::background:
    case EventKind::foreground:
    case EventKind::graphics_lost:
    case EventKind::quit:
      return true;
    default:
      return false;
  }
}

}  // namespace

void ScreenStack::push(std::unique_ptr<Screen> screen) {
  if (Screen* covered = top()) {
    Event let_go;
    let_go.kind = EventKind::focus_lost;
    covered->take(let_go);
  }
  screens_.push_back(std::move(screen));
}

void ScreenStack::pop() {
  gone_.push_back(std::move(screens_.back()));
  screens_.pop_back();
}

bool ScreenStack::take(const Event& event) {
  if (!concerns_all(event.kind)) return top() && top()->take(event);
  bool taken = false;
  for (size_t i = screens_.size(); i-- > 0;)  // the upper ones may go away meanwhile
    if (i < screens_.size()) taken = screens_[i]->take(event) || taken;
  return taken;
}

void ScreenStack::step(float dt) {
  gone_.clear();
  if (Screen* screen = top()) screen->step(dt);
}

void ScreenStack::draw(Canvas& canvas) const {
  for (const auto& screen : screens_) screen->draw(canvas);
}
