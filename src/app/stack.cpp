#include "app/stack.h"

void ScreenStack::take(const Event& event) {
  for (size_t i = screens_.size(); i-- > 0;)
    if (screens_[i]->take(event)) return;
}

void ScreenStack::step(float dt) {
  if (Screen* screen = top()) screen->step(dt);
}

void ScreenStack::draw(Canvas& canvas) const {
  for (const auto& screen : screens_) screen->draw(canvas);
}
