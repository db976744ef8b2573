#include <cmath>
#include <utility>

#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/window.h"

// Touch, mouse and wheel input of a menu.

namespace {

constexpr float DRAG_THRESHOLD = 12;  // units
constexpr float WHEEL_STEP = 60;
constexpr float MAX_FLICK_SPEED = 2500, MIN_FLICK_SPEED = 40;  // units a second
constexpr float FLICK_DECAY = 5;                               // exponential, per second

struct Hit {
  Control* control = nullptr;
  float far = 0;
};

// Hit test: the innermost, topmost control at this point for which `accepts` is true. For fingers
// also the nearest one close by, unless something else is directly under them.
template <class Accepts>
Hit control_under(Control& control, Vec2 at, bool finger, const Accepts& accepts) {
  const Rect r = control.rect();
  if (control.is_hidden() || (control.clips() && !r.has(at))) return {};
  Hit best;
  for (int i = control.count() - 1; i >= 0 && (!best.control || best.far > 0); --i) {
    Hit found = control_under(control.child(i), at, finger, accepts);
    if (found.control && (!best.control || found.far < best.far)) best = found;
  }
  if (best.control && best.far <= 0) return best;
  if (r.has(at) && accepts(control, at)) return {best.control ? best.control : &control, 0};
  if (best.control || !finger || !control.touch_area().has(at)) return best;
  Vec2 inside{std::clamp(at.x, r.x, std::max(r.x, r.right() - 1)),
              std::clamp(at.y, r.y, std::max(r.y, r.bottom() - 1))};
  return accepts(control, inside) ? Hit{&control, distance(at, inside)} : best;
}

Control* pressed_at(Control& layer, Vec2 at, bool finger) {
  return control_under(layer, at, finger, [](Control& c, Vec2 p) { return c.takes_pointer(p); })
      .control;
}

// The innermost list at this point that scrolls along this axis.
Scroll* list_at(Control& control, Vec2 at, int axis) {
  if (control.is_hidden() || (control.clips() && !control.rect().has(at))) return nullptr;
  for (int i = control.count() - 1; i >= 0; --i) {
    if (Scroll* found = list_at(control.child(i), at, axis)) return found;
  }
  Scroll* list = control.as_scroll();
  return list && list->axis() == axis && list->scrolls_at(at) ? list : nullptr;
}

}  // namespace

Control* Ui::hint_at(Vec2 at, bool finger) const {
  return control_under(front(), at, finger, [](Control& c, Vec2) { return c.has_hint(); }).control;
}

bool Ui::takes_pointer(Vec2 at, bool finger) const {
  return pressed_at(front(), at, finger) || hint_at(at, finger) || list_at(front(), at, 0) ||
         list_at(front(), at, 1);
}

bool Ui::take_wheel(float steps) {
  gliding_.reset();
  Control* under = pressed_at(front(), mouse_, false);
  auto keep = under ? under->shared_from_this() : nullptr;
  if (under && under->take_wheel(steps)) return true;
  Scroll* list = list_at(front(), mouse_, 1);
  if (!list) list = list_at(front(), mouse_, 0);
  return list && list->scroll_by(-steps * WHEEL_STEP);
}

bool Ui::pointer_down(Vec2 at, bool mouse) {
  constexpr float SAME_PLACE = 48;  // units between the taps of a double tap
  const bool is_second_tap = has_just_changed() && distance(at, pressed_at_) < SAME_PLACE;
  shows_focus_ = false;
  touched_ = !mouse;
  pressed_at_ = last_at_ = at;
  owed_ = speed_ = moved_ = 0;
  bool taken = takes_pointer(at, !mouse);
  plan_hint(mouse ? nullptr : hint_at(at, true), HintBy::finger);
  Control* control = ignores_presses() || is_second_tap ? nullptr : pressed_at(front(), at, !mouse);
  // A touch on a gliding list only stops it.
  auto gliding = std::exchange(gliding_, {}).lock();
  if (gliding && gliding->rect().has(at)) control = nullptr;
  auto keep = control ? control->shared_from_this() : nullptr;
  held_ = keep;
  bool may_scroll = false;
  for (int axis : {0, 1}) {
    // The mouse scrolls with its wheel, so its drags always belong to the control.
    bool own = control && (control->drags(axis) || (mouse && control->drags(1 - axis)));
    Scroll* list = own ? nullptr : list_at(front(), at, axis);
    lists_[axis] = list ? list->weak_from_this() : ControlRef();
    may_scroll = may_scroll || list;
  }
  if (Control* before = focus(); before && before != control && before->is_field()) {
    focus(nullptr);  // a touch outside a text field ends editing
  }
  if (control && control->shown() && !control->is_off() && !may_scroll) control->pointer_down(at);
  return taken;
}

void Ui::pointer_move(Vec2 at) {
  Vec2 by = at - last_at_, way = at - pressed_at_;
  last_at_ = at;
  auto held = held_.lock();
  // The first movement decides what is being dragged.
  int longer = std::abs(way.y) >= std::abs(way.x);
  for (int axis : {longer, 1 - longer}) {
    if (dragged_ >= 0 || std::abs(axis ? way.y : way.x) < DRAG_THRESHOLD) continue;
    if (held && held->drags(axis)) {
      lists_[0].reset();
      lists_[1].reset();
    } else if (!lists_[axis].expired()) {
      dragged_ = axis;
      hint_ = {};
      held_.reset();  // releases the button without pressing it
    }
  }
  if (dragged_ >= 0) {
    float back = dragged_ ? -by.y : -by.x;
    moved_ += back;
    scroll_smoothly(lists_[dragged_], back);
  } else if (held && lists_[0].expired() && lists_[1].expired()) {
    held->pointer_move(at);
  }
}

void Ui::pointer_up(Vec2 at) {
  auto held = held_.lock();
  if (dragged_ >= 0 && std::abs(speed_) > MIN_FLICK_SPEED) gliding_ = lists_[dragged_];
  let_go();
  // Not if a pop-up has opened over it.
  bool presses = held && !held->is_off() && held->shown() && held->inside(front());
  if (release_hint(presses) || !presses) return;
  bool writes_already = held->is_field() && held.get() == focus();
  if (held->takes_focus() && held->touch_area().has(at)) focus(held.get());
  if (writes_already) start_typing(held->rect());  // reopens the on-screen keyboard
  held->pointer_up(at);
}

void Ui::let_go() {
  finger_ = -1;
  held_.reset();
  dragged_ = -1;
}

// Scrolls by whole units and keeps the fraction. False at the end of the list.
bool Ui::scroll_smoothly(const ControlRef& ref, float by) {
  auto list = ref.lock();
  owed_ += by;
  float whole = std::trunc(owed_);
  owed_ -= whole;
  return list && (whole == 0 || list->as_scroll()->scroll_by(whole));
}

// Keeps scrolling after a flick, slowing down.
void Ui::glide(float dt) {
  if (dt <= 0) return;
  if (dragged_ >= 0) {
    speed_ =
        mix(speed_, std::clamp(std::exchange(moved_, 0.f) / dt, -MAX_FLICK_SPEED, MAX_FLICK_SPEED),
            0.5f);
  } else if (!gliding_.expired()) {
    bool goes_on = std::abs(speed_) > MIN_FLICK_SPEED && scroll_smoothly(gliding_, speed_ * dt);
    speed_ *= std::exp(-FLICK_DECAY * dt);
    if (!goes_on) gliding_.reset();
  }
}

void Ui::plan_hint(Control* of, HintBy by) {
  constexpr float HINT_DELAY = 0.5f;
  if (of && !of->has_hint()) of = nullptr;
  hint_ = {of ? of->weak_from_this() : ControlRef(), by, time_ + HINT_DELAY, 1e9f};
}

// A long press shows the tooltip and doesn't count as a press. A tap on a control without an action
// shows it at once. It stays for a while.
bool Ui::release_hint(bool presses) {
  constexpr float HINT_SECONDS = 3;
  if (hint_.by != HintBy::finger || hint_.of.expired()) return false;
  bool waited = time_ >= hint_.from;
  if (presses && !waited) {
    hint_ = {};
    return false;
  }
  hint_.from = std::min(hint_.from, time_);
  hint_.until = time_ + HINT_SECONDS;
  return true;
}

void Ui::hover(Vec2 at) {
  mouse_ = at;
  Control* hint = hint_at(at, false);
  bool by_mouse = hint_.by == HintBy::mouse;
  if (hint ? !by_mouse || hint != hint_.of.lock().get() : by_mouse) plan_hint(hint, HintBy::mouse);
  Control* control = pressed_at(front(), at, false);
  if (control == hovered_.lock().get()) return;
  hovered_ = control ? control->weak_from_this() : ControlRef();
  if (!control) return;
  auto keep = control->shared_from_this();
  if (Callback action = control->on_point_) action();
}
