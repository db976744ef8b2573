#include "kit/twice_pressed.h"

#include <utility>

#include "engine/ui/ui.h"

namespace {

// Another press acts only between these seconds after the last one. Quick taps, however many, and
// late ones ask again.
constexpr float CONFIRM_DELAY = 0.7f, QUESTION_SECONDS = 5;

}  // namespace

TwicePressed::TwicePressed(const Caption& caption, const Caption& question, Callback action) {
  text([=, this] { return asks() ? question : caption; });
  press([this, action = std::move(action)] {
    const float now = ui()->time();
    if (!asks() || now - asked_at_ < CONFIRM_DELAY) {
      asked_at_ = now;
    } else {
      asked_at_ = NEVER;
      action();
    }
  });
  align(Align::centre).pad(14, 6);
}

bool TwicePressed::asks() const {
  return ui() && ui()->time() - asked_at_ < QUESTION_SECONDS;
}

// Whoever closes a pop-up that has hidden the question may press once too often.
void TwicePressed::step(float) {
  if (!inside(ui()->front())) asked_at_ = NEVER;
}
