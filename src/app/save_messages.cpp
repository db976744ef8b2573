/*
 * Shows messages about the save one at a time: while the box is visible a step counts its seconds
 * down, and while it is hidden a step asks for the next text.
 */
#include "app/save_messages.h"

#include <cstdio>

#include "kit/language.h"
#include "progress/save.h"

namespace {
constexpr float MESSAGE_SECONDS = 8;  // two long sentences are read slowly
}  // namespace

SaveMessages::SaveMessages() {
  Control& line = row(column(ui_.root()).keep_safe().pad(12));
  filler(line);
  box_ = &line.add().wrap().align(Align::centre).look(theme().frame).pad(24, 14).grow(3);
  box_->hide();
  filler(line);
}

void SaveMessages::step(float dt) {
  if (!box_->is_hidden()) {
    ui_.step(dt);
    if ((seconds_left_ -= dt) > 0) return;
    box_->hide();
  }
  // Also reached in the step that has just hidden a message, so a waiting one follows without a
  // gap.
  std::string_view text = take_save_message();
  if (text.empty()) return;
  std::fprintf(stderr, "%s\n", std::string(t(text)).c_str());
  box_->show().text(std::string(text)).rise();
  ui_.open();
  seconds_left_ = MESSAGE_SECONDS;
}

void SaveMessages::draw(Canvas& canvas) const {
  if (box_->is_hidden()) return;
  canvas.raise();
  ui_.draw(canvas);
}
