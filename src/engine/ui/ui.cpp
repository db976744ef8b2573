/*
 * Turns events into presses and pointer actions for a tree of controls and keeps its layout and
 * focus up to date. `take` sorts the events; keys go to a focused text field first, then as a
 * `Press` to `take_press`, which asks the controls, moves the focus or scrolls. The layout is
 * lazy: `front`, and with it `focus`, calls `lay_out`, which returns at once if nothing has
 * changed. Callbacks may remove controls, so those in use are held by shared pointers while they
 * run, and the rest are remembered weakly.
 */
#include "engine/ui/ui.h"

#include <SDL_gamecontroller.h>
#include <SDL_scancode.h>

#include <utility>

#include "engine/glyphs.h"
#include "engine/held_input.h"
#include "engine/ui/scroll.h"
#include "engine/window.h"

namespace {

constexpr float KEY_STEP = 140;  // units scrolled by a key when nothing more can be focused
constexpr float STICK_REST_THRESHOLD = 0.2f;
constexpr int MOUSE_FINGER = 1000;  // in place of a finger's id

// The game's function replaces the default keys entirely: if it returns `Press::none`,
// `usual_press` isn't asked.
Press meaning_of(const Event& event) {
  return ui_context().press ? ui_context().press(event) : usual_press(event);
}

// Searches depth first, a parent before its children. A list that fits completely has `furthest()`
// 0 and is passed over, but its children are still searched.
Scroll* first_list(Control& control) {
  if (control.is_hidden()) return nullptr;
  Scroll* list = control.as_scroll();
  if (list && list->axis() == 1 && list->furthest() > 0) return list;
  for (int i = 0; i < control.count(); ++i) {
    if (Scroll* found = first_list(control.child(i))) return found;
  }
  return nullptr;
}

// Goes from the last child to the first and looks inside a control before considering the control
// itself, so a pop-up within a pop-up wins over the outer one.
Control* last_pop_up(Control& control) {
  if (control.is_hidden()) return nullptr;
  for (int i = control.count() - 1; i >= 0; --i) {
    if (Control* found = last_pop_up(control.child(i))) return found;
  }
  return control.is_modal() ? &control : nullptr;
}

}  // namespace

UiContext& ui_context() {
  static UiContext context;
  return context;
}

// Only counts. Each `Ui` notices the new number in its next `lay_out`, so several calls before
// that cost a single update.
void refresh_menus() {
  ++ui_context().edition;
}

std::string translated(const std::string& text) {
  return ui_context().translate ? ui_context().translate(text) : text;
}

// A button of -1 marks a key without a counterpart on the gamepad. The kind of the event is
// compared too, because scancodes and button numbers overlap.
Press usual_press(const Event& event) {
  struct Meaning {
    int key, button;
    Press press;
  };
  static constexpr Meaning MEANINGS[] = {
      {SDL_SCANCODE_UP, SDL_CONTROLLER_BUTTON_DPAD_UP, Press::up},
      {SDL_SCANCODE_DOWN, SDL_CONTROLLER_BUTTON_DPAD_DOWN, Press::down},
      {SDL_SCANCODE_LEFT, SDL_CONTROLLER_BUTTON_DPAD_LEFT, Press::left},
      {SDL_SCANCODE_RIGHT, SDL_CONTROLLER_BUTTON_DPAD_RIGHT, Press::right},
      {SDL_SCANCODE_RETURN, SDL_CONTROLLER_BUTTON_A, Press::accept},
      {SDL_SCANCODE_KP_ENTER, -1, Press::accept},
      {SDL_SCANCODE_SPACE, -1, Press::accept},
      {SDL_SCANCODE_ESCAPE, SDL_CONTROLLER_BUTTON_B, Press::cancel},
      {SDL_SCANCODE_TAB, -1, Press::next},
  };
  for (const Meaning& m : MEANINGS) {
    if (event.kind == EventKind::key_down && event.key == m.key) return m.press;
    if (event.kind == EventKind::pad_down && event.button == m.button) return m.press;
  }
  return event.kind == EventKind::back ? Press::cancel : Press::none;
}

// With an interface scale of 1.5 the menu gets 1, and a safe inset of 20 becomes 30, since the
// same distance takes more of the smaller units. Scales up to 1 stay as they are.
View menu_view(const View& window) {
  const float larger = std::max(1.f, window.interface_scale);
  View menu = window;
  menu.interface_scale /= larger;
  for (float* inset : {&menu.safe.left, &menu.safe.top, &menu.safe.right, &menu.safe.bottom})
    *inset *= larger;
  return menu;
}

Ui::Ui() : root_(std::make_shared<Control>()) {
  root_->join(this);
}

// The root is shared and may outlive this object through a pointer held elsewhere, so it is
// detached first.
Ui::~Ui() {
  if (writing_) stop_typing();
  root_->join(nullptr);
}

// ---- Layout

void Ui::lay_out() const {
  // A width of 0 in `view_` means that there was no layout yet. Then nothing can be outdated, and
  // the first front control doesn't count as a change.
  const View now = menu_view(view());
  const int edition = ui_context().edition + late_faces();
  const bool first = view_.pixel_w == 0, new_view = now != view_, new_edition = edition_ != edition;
  if (!new_view && !new_edition && !changed_) return;
  changed_ = false;
  if (first || new_edition || now.unit() != view_.unit())
    ++texts_;  // text widths depend on the device pixels
  if (!first && (new_view || new_edition)) outdated_ = true;
  // Still the position from the old layout, so this has to come before measuring. An earlier value
  // that is still waiting isn't overwritten.
  if (auto pressed = clicked_.lock(); pressed && new_edition && !pressed_y_)
    pressed_y_ = pressed->at_[1];
  edition_ = edition;
  view_ = now;
  ruler_.unit = now.unit();
  const Vec2 size = now.size();
  // Widths are measured and placed before heights, so they are known when the heights are
  // computed. The view and the ruler must be set before this loop.
  for (int axis : {0, 1}) {
    root_->measure(axis);
    root_->put(axis, 0, axis ? size.y : size.x);
  }
  Control* front = last_pop_up(*root_);
  if (!front) front = root_.get();
  // A pop-up that was removed leaves an expired reference, which differs from the new front, too.
  // So closing one starts the double-tap time just as opening one does.
  if (!first && front != front_.lock().get()) {
    changed_at_ = time_;
    ignore_held();
  }
  front_ = front->weak_from_this();
}

// With `pressed_key_` at 0, `take` drops the repetitions of a held key until a fresh key press. A
// held accept is entered as the last press, so that the next one soon after counts as the second
// of a pair.
void Ui::ignore_held() const {
  pad_steps_.start();
  pressed_key_ = 0;
  for (const Event& event : held_input())
    if (meaning_of(event) == Press::accept) last_press_ = Press::accept;
}

// The layout comes first because it is what notices a new front and sets `changed_at_`.
bool Ui::has_just_changed() const {
  lay_out();
  return time_ - changed_at_ < DOUBLE_TAP_SECONDS;
}

Rect Ui::safe_area() const {
  lay_out();
  return view_.safe_area();
}

Control& Ui::front() const {
  lay_out();
  auto front = front_.lock();
  return front ? *front : *root_;
}

// While `build` runs, `postpones_` is set. The list is emptied before the refills, so that
// whatever they add to it can't disturb the loop. Controls removed in the meantime are skipped.
void Ui::fill_once(const std::function<void()>& build) {
  postpones_ = true;
  build();
  postpones_ = false;
  for (const ControlRef& one : std::exchange(postponed_, {}))
    if (auto control = one.lock()) control->refill();
}

bool Ui::ignores_presses() const {
  const Control& layer = front();
  return time_ - layer.appeared_ < layer.presses_ignored_for_;
}

// ---- Focus

Control* Ui::focus() const {
  // A remembered control that is hidden or can't take the focus just now isn't forgotten: it has
  // the focus again once it is usable, unless the focus was given up or moved.
  Control& layer = front();
  Control* c = layer.focus_.control.lock().get();
  bool usable = c && c->takes_focus() && c->shown() && c->inside(layer);
  return usable && !layer.focus_.given_up ? c : nullptr;
}

void Ui::focus(Control* control) {
  if (control == focus()) return;
  // The following callbacks may remove it.
  auto keep = control ? control->shared_from_this() : nullptr;
  // Each pop-up and the screen behind it have their own focus.
  Control* layer = control ? control : &front();
  while (layer->parent() && !layer->is_modal()) layer = layer->parent();
  if (control) layer->focus_ = remembered(*control);
  // The control stays remembered; only the flag hides it from `focus()`.
  if (!control) layer->focus_.given_up = true;
  watch_field();
  // Ending the input of another field may have run code that moved the focus again. Then the sound
  // and the callback for this control would be wrong.
  if (!control || control != focus()) return;
  focused_ = time_;
  if (shows_focus_) plan_hint(control, HintBy::focus);
  if (!control->quiet_ && ui_context().sound) ui_context().sound(UiSound::focus);
  if (Callback action = control->on_focus_) action();
}

// Starts and ends text input with the focus, also when the field is removed.
void Ui::watch_field() {
  Control* now = focus();
  if (now && !now->is_field()) now = nullptr;
  auto before = field_.lock();
  if (writing_ && !now) stop_typing();
  if (now && now != before.get()) start_typing(now->rect());
  writing_ = now;
  if (now == before.get()) return;
  // Updated before `done` is called, so that code run from there already finds the new field.
  field_ = now ? now->weak_from_this() : ControlRef();
  if (before) before->done();
}

void Ui::end_typing() {
  // An on-screen keyboard has an Enter key, too, but its player doesn't need the focus.
  if (!shows_focus_ && touched_) return focus(nullptr);
  Control* field = focus();
  Control* below = field ? neighbour(*field, Press::down) : nullptr;
  // Set before the focus moves, because `focus` plans a tooltip only while the focus is shown.
  shows_focus_ = true;
  focus(below ? below : first_focus());
  if (Control* now = focus()) reveal(*now);
}

// The centre decides: a control that is partly cut off still counts as visible while its centre
// lies inside every clipping parent.
bool Ui::in_sight(const Control& control) {
  const Vec2 centre = control.rect().centre();
  for (const Control* c = control.parent(); c; c = c->parent())
    if (c->clips() && !c->rect().has(centre)) return false;
  return true;
}

// Goes from the inside out, since a list may itself lie in another list that is scrolled away.
void Ui::reveal(const Control& control) const {
  for (Control* c = control.parent(); c; c = c->parent()) {
    if (Scroll* list = c->as_scroll()) list->reveal(control);
  }
}

bool Ui::take_press(Press press) {
  if (press == Press::none) return false;
  // Swallowed, not passed on: true keeps the press from reaching whatever handles unused ones.
  if (!is_direction(press) && ignores_presses()) return true;
  const bool is_second = std::exchange(last_press_, press) == press;
  // If a pop-up came to the front at 10.0 s, a second accept in a row at 10.3 s is dropped,
  // because 0.3 is below 0.4. At 10.5 s it counts.
  if (press == Press::accept && is_second && has_just_changed()) return true;
  if (press == Press::cancel) {
    // A copy, as the call may remove the layer that owns it. Without such a function the press is
    // reported as unhandled.
    Callback back = front().back_;
    if (back) back();
    return bool(back);
  }
  // True if the focus was hidden until now, as after a touch. Then the first press only scrolls
  // back to a focus that is out of sight.
  const bool returns = !std::exchange(shows_focus_, true);
  gliding_.reset();
  keep_focus();
  Control* from = focus();
  auto keep = from ? from->shared_from_this() : nullptr;
  // A finger or the wheel may have scrolled the focus away. Nothing is pressed that can't be seen.
  if (from && (returns || press == Press::accept) && !in_sight(*from)) {
    reveal(*from);
    return true;
  }
  if (press == Press::accept && from) {
    // The control can use the press itself; otherwise it is an ordinary click.
    if (!from->take_press(press)) from->click();
    reveals_ = true;  // it may have moved what is above it
    return true;
  }
  if (press != Press::accept && ask(from ? *from : front(), press)) {
    if (Control* now = focus(); now && now != from) reveal(*now);
    return true;
  }
  if (read_on(from, press)) return true;
  if (!from) {
    // Also reached by accept when nothing is focused: it only sets the focus and presses nothing.
    focus(first_focus());
  } else if (!move_focus(press)) {
    // `move_focus` knows no text fields, so `next`, and any direction out of a field, may go on to
    // a neighbour, which can be one. Other controls scroll instead.
    bool leaves = press == Press::next || from->is_field();
    Control* to = leaves ? neighbour(*from, press) : nullptr;
    if (!to) return scroll_on(*from, press);
    focus(to);
  }
  Control* now = focus();
  if (now) reveal(*now);
  return now || scroll_on(front(), press);
}

// Asks the control and its parents, up to the pop-up or the root.
bool Ui::ask(Control& from, Press press) {
  auto asked = from.shared_from_this();
  // The front is noted before anyone is asked, since a handler may change it. The weak reference
  // also copes with a front that is removed meanwhile.
  for (ControlRef front = this->front().weak_from_this(); asked;) {
    if (asked->take_press(press)) return true;
    if (asked == front.lock() || !asked->parent()) return false;
    asked = asked->parent()->shared_from_this();
  }
  return false;
}

// A list without controls is read with up and down. Only from its beginning, up leads out of it.
bool Ui::read_on(const Control* from, Press press) {
  // Down is taken only without a focus; otherwise it moves the focus first and scrolls through
  // `scroll_on` at the end.
  if (press != Press::up && (from || press != Press::down)) return false;
  Scroll* list = first_list(front());
  if (!list || !focusables(*list).empty()) return false;
  // Without a focus the press is used up whatever `scroll_by` returns.
  return list->scroll_by(press == Press::down ? KEY_STEP : -KEY_STEP) || !from;
}

// Scrolls the list around the focus when nothing more in it can be focused, or else the first
// visible list.
bool Ui::scroll_on(Control& from, Press press) {
  if (!is_direction(press)) return false;
  // The comparison gives the axis: 1 for up and down, 0 for left and right. A sideways press has
  // no other list to fall back on below.
  int axis = press == Press::up || press == Press::down;
  float by = press == Press::down || press == Press::right ? KEY_STEP : -KEY_STEP;
  for (Control* c = &from; c; c = c->parent()) {
    Scroll* list = c->as_scroll();
    if (list && list->axis() == axis && list->furthest() > 0) return list->scroll_by(by);
  }
  Scroll* first = axis ? first_list(front()) : nullptr;
  return first && first->scroll_by(by);
}

// ---- Events

bool Ui::take(const Event& heard) {
  Event event = heard;
  // From window units to menu units: if `unit()` is 3 for the window and 2 for the menu, x = 200
  // becomes 300.
  event.at = event.at * (view().unit() / menu_view(view()).unit());
  // Behind a pop-up only releases are handled, or a key that was held when it opened would stay
  // down.
  bool covered = &front() != root_.get();
  bool mouse = event.kind == EventKind::mouse_down || event.kind == EventKind::mouse_move ||
               event.kind == EventKind::mouse_up;
  int finger = mouse ? MOUSE_FINGER : event.finger;
  switch (event.kind) {
    case EventKind::key_up:
      watch_command_key(event);
      return false;
    case EventKind::pad_up:
      pad_steps_.take(event, Press::none);
      return false;
    case EventKind::key_down:
      watch_command_key(event);
      if (!event.repeat) pressed_key_ = event.key;
      // A key that was held before the front changed repeats without having been recorded here, so
      // it is dropped.
      if (event.key != pressed_key_) return covered;
      [[fallthrough]];
    case EventKind::text:
    case EventKind::composing:
      if (take_key(event)) return true;
      [[fallthrough]];
    case EventKind::pad_down:
    case EventKind::back: {
      Press press = meaning_of(event);
      if (event.kind == EventKind::pad_down) press = pad_steps_.take(event, press);
      // Held directions repeat, but a held accept or cancel acts once, or it would run through
      // several menus.
      bool again = event.repeat && (press == Press::accept || press == Press::cancel);
      return (!again && take_press(press)) || covered;
    }
    case EventKind::pad_axis:
      if (ignores_presses()) ignore_held();
      pad_steps_.up_and_down_only = !stick_goes_sideways();
      [[fallthrough]];
    case EventKind::pad_removed:
      // Behind a pop-up stick movement is kept from others, except for the small values of a stick
      // at rest.
      return take_press(pad_steps_.take(event, Press::none)) ||
             (covered && std::abs(event.value) > STICK_REST_THRESHOLD);
    case EventKind::touch_down:
    case EventKind::mouse_down:
      if (mouse && event.button != 1) return covered;
      // A second finger does nothing, but is reported as handled if it hits a control, so that it
      // doesn't act on what lies behind.
      if (finger_ >= 0 && finger_ != finger) return covered || takes_pointer(event.at, !mouse);
      if (pointer_down(event.at, mouse)) finger_ = finger;
      return finger_ >= 0 || covered;
    case EventKind::touch_move:
    case EventKind::mouse_move:
      if (mouse) hover(event.at);
      if (finger != finger_) return covered;
      pointer_move(event.at);
      return true;
    case EventKind::touch_up:
    case EventKind::mouse_up:
      if (finger != finger_ || (mouse && event.button != 1)) return false;
      pointer_up(event.at);
      return true;
    case EventKind::wheel:
      return take_wheel(event.by.y != 0 ? event.by.y : event.by.x) || covered;
    case EventKind::covered:
      changed_at_ = time_;  // time stands still here until the other screen is closed
      [[fallthrough]];
    case EventKind::touch_cancel:
    case EventKind::focus_lost:
    case EventKind::background:
      if (auto field = field_.lock()) field->done();
      command_held_ = false;
      pressed_at_ = {-INFINITY, -INFINITY};  // so that the next tap isn't taken for a second one
      pad_steps_.let_go();
      let_go();
      return false;
    case EventKind::focus_gained:
      ignore_held();
      return false;
    default:
      return false;
  }
}

// One parent of the focus that forbids it is enough. Without a focus sideways movement is allowed.
bool Ui::stick_goes_sideways() const {
  for (const Control* c = focus(); c; c = c->parent())
    if (c->no_sideways_stick_) return false;
  return true;
}

void Ui::watch_command_key(const Event& event) {
  for (int key : {SDL_SCANCODE_LCTRL, SDL_SCANCODE_RCTRL, SDL_SCANCODE_LGUI, SDL_SCANCODE_RGUI}) {
    if (event.key == key) command_held_ = event.kind == EventKind::key_down;
  }
}

// Keys go to the focused text field first.
bool Ui::take_key(const Event& event) {
  Control* field = focus();
  if (!field || !field->is_field()) return false;
  // Escape ends typing here and never becomes a cancel, so it doesn't close the menu as well. If
  // the key stays down, its repetitions are ignored in `take`.
  if (event.kind == EventKind::key_down && event.key == SDL_SCANCODE_ESCAPE && !event.repeat) {
    end_typing();
    return true;
  }
  auto keep = field->shared_from_this();
  return field->take_key(event);
}
