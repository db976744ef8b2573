#include "kit/twice_pressed.h"

#include <utility>

#include "engine/ui/ui.h"

namespace {

// A second press that comes sooner is a double tap; one that comes later asks again.
constexpr float CONFIRM_DELAY = 0.7f, QUESTION_SECONDS = 5;  // seconds

}  // namespace

TwicePressed::TwicePressed(const char* caption, const char* question, Callback action) {
  text([=, this] { return asks() ? question : caption; });
  press([this, action = std::move(action)] {
    const float now = ui()->time();
    if (!asks()) {
      asked_at_ = now;
    } else if (now - asked_at_ >= CONFIRM_DELAY) {
      asked_at_ = -1e9f;
      action();
    }
  });
  align(Align::centre).pad(14, 6);
}

bool TwicePressed::asks() const {
  return ui() && ui()->time() - asked_at_ < QUESTION_SECONDS;
}
