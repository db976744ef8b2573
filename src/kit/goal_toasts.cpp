/*
 * Plays a queue of toasts one at a time. step() ends the visible one after TOAST_SECONDS, then
 * refills an empty queue with a single toast, from left_over before the handover's announcements.
 * shown_t_ has a value only while queue_ has a first toast, so step() and paint() may read front()
 * without asking. What a closed report didn't get to show moves to left_over, which outlives it.
 */
#include "kit/goal_toasts.h"

#include <algorithm>
#include <deque>
#include <iterator>

#include "kit/goal_texts.h"

namespace {
std::deque<Toast> left_over;  // by a report that was closed too soon

Toast toast_of(const Announcement& goal) {
  const GoalNotice notice = notice_of(goal);
  return {std::string(notice.text), std::string(notice.sub), notice.tier};
}
}  // namespace

GoalToasts::~GoalToasts() {
  constexpr float SEEN_SECONDS = 1;
  if (!in_report_) return;
  // Without a value, shown_t_ compares as less, so nothing is erased before a toast has appeared.
  // One that was cut off after half a second is kept and shown again.
  if (shown_t_ > SEEN_SECONDS) queue_.erase(queue_.begin());
  std::ranges::move(queue_, std::back_inserter(left_over));
}

void GoalToasts::forget_left_over() {
  left_over.clear();
}

void GoalToasts::step(float dt) {
  if (shown_t_) {
    *shown_t_ += dt;
    if (goal_) queue_.front() = toast_of(*goal_);
    if (*shown_t_ < TOAST_SECONDS) return;
    queue_.erase(queue_.begin());
    shown_t_.reset();
    goal_.reset();
  }
  if (queue_.empty() && !left_over.empty()) {
    queue_.push_back(std::move(left_over.front()));
    left_over.pop_front();
  }
  std::deque<Announcement>& reached = handover().announcements;
  if (queue_.empty() && !reached.empty()) {
    goal_ = reached.front();
    reached.pop_front();
    queue_.push_back(toast_of(*goal_));
  }
  if (queue_.empty()) return;
  shown_t_ = dt;
  play(queue_.front().sound);
}

// Below what the player is using, if that is at the top, too, and leaves enough room.
void GoalToasts::paint(Canvas& canvas, const ControlState&) const {
  constexpr float BELOW_FOCUS = 14, MAX_WIDTH = 440;  // leaves the main page its buttons, mostly
  if (!shown_t_) return;
  const Toast& toast = queue_.front();
  const ToastLetters letters{ui_context().text_size, ui()->ruler()};
  Rect place = inner();
  if (const float aside = (place.w - MAX_WIDTH) / 2; aside > 0)
    place = {place.x + aside, place.y, MAX_WIDTH, place.h};
  const Rect box = box_of_toast(toast, place, letters);
  // A box of 70 in an area of 60 goes up by 10, so that its bottom still fits.
  const float up = std::max(0.f, box.h - place.h);
  place.y -= up;
  const Control* focus = ui()->focus();
  if (focus && focus->rect().meets(box.moved({0, -up}))) {
    const float below = focus->rect().bottom() + BELOW_FOCUS;
    // Without room below the control, the toast stays at the top and covers it.
    if (below + box.h <= inner().bottom()) place.y = below;
  }
  draw_toast(canvas, toast, *shown_t_, place, letters);
}
