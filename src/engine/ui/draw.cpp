/*
 * Runs one frame of the interface and paints it. step() advances the clock, takes input, lays out,
 * refills what is outdated, and then fills and steps the visible tree before it settles the focus.
 * Drawing lays out again and walks the same tree; draw_all() first notes the focused, held and
 * hovered controls, with which state() compares each control it is asked about. Animations here
 * store no progress of their own: it is the distance from a stored time to time_.
 */
#include <utility>

#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/window.h"

void Ui::open() {
  ignore_held();
  let_go();
  opened_ = changed_at_ = time_;
  reveals_ = true;
}

void Ui::step(float dt) {
  time_ += dt;
  take_press(pad_steps_.step(dt));
  glide(dt);
  lay_out();
  if (std::exchange(outdated_, false)) {
    refill(*root_);
    hold_pressed();
    reveals_ = true;
  }
  fill_and_step(*root_, root_->rect(), dt);
  unfilled_ = false;
  keep_focus();
  // The request to reveal is used up even if no focus is shown, because the exchange comes first.
  if (Control* now = focus(); std::exchange(reveals_, false) && shows_focus_ && now) reveal(*now);
  watch_field();
}

// After a change of the text size, what was pressed for it is still under the finger.
void Ui::hold_pressed() {
  // Taken and emptied at once, so each recorded press corrects the scroll at most once, even on an
  // early return.
  const std::optional<float> before = std::exchange(pressed_y_, {});
  auto pressed = clicked_.lock();
  if (!before || !pressed || !pressed->shown()) return;
  for (Control* c = pressed->parent(); c; c = c->parent())
    if (Scroll* list = c->as_scroll(); list && list->axis() == 1)
      return void(list->scroll_by(pressed->rect().y - *before));
}

// Hidden controls are refilled when they are shown again.
void Ui::refill(Control& control) {
  if (control.hidden_) {
    control.outdated_ = true;
    return;
  }
  if (control.refill_) return control.refill();
  // Indexes and an owning copy, because refilling a child may change children_.
  for (size_t i = 0; i < control.children_.size(); ++i) {
    auto child = control.children_[i];
    refill(*child);
  }
}

// Only what is in view.
void Ui::fill_and_step(Control& control, const Rect& view, float dt) const {
  if (control.hidden_ || !control.rect().meets(view)) return;
  // Emptied before the call, so a fill runs once and may set a new one for the next pass.
  if (auto fill = std::exchange(control.fill_, nullptr)) fill(control);
  if (auto read = control.read_) control.write(read());
  control.step(dt);
  for (size_t i = 0; i < control.children_.size(); ++i) {
    auto child = control.children_[i];  // may remove itself in its step
    fill_and_step(*child, control.clips() ? control.rect() : view, dt);
  }
}

void Ui::draw(Canvas& canvas) const {
  lay_out();
  const float scale = ruler_.unit / view().unit();
  const bool smaller = scale < 1;
  if (smaller) canvas.push_view({0, 0, canvas.size().x, canvas.size().y}, scale);
  draw_all(canvas);
  if (smaller) canvas.pop_view();
}

void Ui::draw_all(Canvas& canvas) const {
  const Rect all = root_->rect();
  // The zero dt fills the tree without letting time pass; step() clears the flag because it does
  // the same work.
  if (std::exchange(unfilled_, false)) fill_and_step(*root_, all, 0);
  focus_now_ = shows_focus_ ? focus() : nullptr;
  held_now_ = held_.lock().get();
  hovered_now_ = hovered_.lock().get();
  draw(canvas, *root_, all, opened_);
  if (auto main = clicked_.lock(); main && main->look().stars && main->shown()) {
    float flown = (time_ - main->let_go_) / 0.2f;
    // let_go_ can lie ahead of time_; flown is then negative and the stars wait.
    if (flown >= 0 && flown < 1) paint_stars(canvas, main->rect(), main->look().border, flown);
  }
  draw_hint(canvas);
}

Control* Ui::hinted() const {
  Control* of = hint_.of.lock().get();
  bool now = time_ >= hint_.from && time_ <= hint_.until;
  return of && now && of->shown() && of->inside(front()) ? of : nullptr;
}

void Ui::draw_hint(Canvas& canvas) const {
  const Control* of = hinted();
  if (!of) return;
  constexpr float MAX_TEXT_WIDTH = 420, SCREEN_MARGIN = 8;
  const Rect safe = view_.safe_area();
  std::string text = of->hint_.now().translated();
  TextStyle style;
  style.size = std::round(22 * ui_context().text_size);
  style.paragraph = true;
  float w = std::min(MAX_TEXT_WIDTH, ruler_.width(style, text)) + 28;
  float h = float(ruler_.wrap(style, text, MAX_TEXT_WIDTH).size()) * ruler_.line_height(style) + 16;
  // Tooltips are below the mouse or the control, but above a finger, or on the other side if there
  // is no room.
  Rect about = hint_.by == HintBy::mouse ? Rect{mouse_.x, mouse_.y, 0, 16} : of->rect();
  float above = about.y - h - 12, below = about.bottom() + 12;
  bool up =
      hint_.by == HintBy::finger ? above >= safe.y : below + h > safe.bottom() - SCREEN_MARGIN;
  // std::clamp needs ordered limits, so right never falls below left, even for a hint wider than
  // the safe area.
  float left = safe.x + SCREEN_MARGIN, right = std::max(left, safe.right() - w - SCREEN_MARGIN);
  Rect r{std::clamp(about.centre().x - w / 2, left, right), up ? above : below, w, h};
  paint_box(canvas, r, theme().list);
  canvas.text_in(style, {r.x + 14, r.y + 8, w - 28 + 1, h - 16}, text);
}

ControlState Ui::state(const Control& control) const {
  ControlState state;
  if (!control.press_ && !control.takes_focus()) return state;
  state.off = control.off_;
  state.hovered = &control == hovered_now_;
  state.pressed = control.on_ || (&control == held_now_ && control.touch_area().has(last_at_));
  // Buttons go down at once, and come up in 80 ms with a small overshoot.
  float since = time_ - control.let_go_;
  if (since < 0) state.pressed = true;
  if (state.pressed) {
    state.sunk = 3;
  } else if (since < 0.14f) {
    // At 0.08 s the control is at -2, at 0.11 s at -1, and from 0.14 s at 0.
    state.sunk =
        std::round(since < 0.08f ? mix(3, -2, since / 0.08f) : mix(-2, 0, (since - 0.08f) / 0.06f));
  }
  if (&control == focus_now_) {
    float t = time_ - focused_;
    state.focused = true;
    state.far = std::round(std::max(0.f, 4 - t * 50));
    // Rounding before the division gives five levels, 0 to 1 in quarters, and one pulse a second.
    state.pulse = std::round(2 - 2 * std::cos(t * TAU)) / 4;
  }
  return state;
}

void Ui::draw(Canvas& canvas, const Control& control, Rect view, float opened) const {
  if (control.hidden_ || !control.rect().grown(16).meets(view)) return;
  float up = 0, fade = control.fade_;
  opened = std::max(opened, control.appeared_);
  if (control.rise_ >= 0) {
    // Each step of rise_ waits another 0.02 s. With rise_ 5 the entrance starts 0.1 s after
    // `opened`; halfway through its 0.14 s, the control is 6 units low and at half of its fade.
    float t = (time_ - opened - 0.02f * float(control.rise_)) / 0.14f;
    if (t < 0) return;
    up = 2 * std::ceil(std::max(0.f, 6 - 6 * t));
    fade *= std::min(1.f, std::ceil(t * 4) / 4);
  }

  ControlState m = state(control);
  canvas.push();
  canvas.set_fade(fade);
  canvas.move({0, up});
  canvas.push();  // restores the canvas state after each control
  control.paint(canvas, m);
  canvas.pop();
  if (!control.children_.empty()) {
    bool clips = control.clips();
    if (clips) {
      canvas.push_clip(control.rect());
      view = control.rect();
    }
    canvas.move({0, m.sunk - control.lift(m)});
    for (const auto& child : control.children_) draw(canvas, *child, view, opened);
    if (clips) canvas.pop_clip();
  }
  control.paint_above(canvas);
  canvas.pop();
}
