#include "kit/goal_toasts.h"

#include "kit/goal_texts.h"

void GoalToasts::step(float dt) {
  if (shown_t_) {
    *shown_t_ += dt;
    if (*shown_t_ < TOAST_SECONDS) return;
    queue_.erase(queue_.begin());
    shown_t_.reset();
  }
  std::deque<Announcement>& reached = handover().announcements;
  if (queue_.empty() && !reached.empty()) {
    const GoalNotice notice = notice_of(reached.front());
    reached.pop_front();
    queue_.push_back({std::string(notice.text), std::string(notice.sub), notice.tier});
  }
  if (queue_.empty()) return;
  shown_t_ = dt;
  play(queue_.front().sound);
}

// Below what the player is using, if that is at the top, too.
void GoalToasts::paint(Canvas& canvas, const ControlState&) const {
  constexpr float BELOW_FOCUS = 14;
  if (!shown_t_) return;
  Rect place = inner();
  const Control* focus = ui()->focus();
  if (focus && focus->rect().meets(box_of_toast(queue_.front(), place)))
    place.y = focus->rect().bottom() + BELOW_FOCUS;
  draw_toast(canvas, queue_.front(), *shown_t_, place);
}
