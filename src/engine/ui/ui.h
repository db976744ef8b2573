#pragma once

// A menu: a tree of controls with input handling for touch, mouse, keys and gamepads, focus,
// pop-ups and scrolling. It needs at least 1280 x 720 units, so it isn't enlarged beyond that by
// the player's interface scale.

#include <span>

#include "engine/screen.h"
#include "engine/ui/control.h"
#include "engine/ui/pad_steps.h"
#include "engine/ui/ruler.h"
#include "engine/window.h"

enum class UiSound { focus, press };

// What the game supplies to all menus. Without its functions controls are silent, untranslated and
// use default keys.
struct UiContext {
  std::function<std::string(const std::string&)> translate;
  std::function<void(UiSound)> sound;
  std::function<Press(const Event&)> press;
  float text_size = 1;  // the player's factor on all text sizes
  int edition = 0;      // counts the calls of `refresh_menus`
};
UiContext& ui_context();
// Updates all controls after a change of language, fonts, text size, theme, bindings or input
// device. Whatever sets one of these calls it.
void refresh_menus();
Press usual_press(const Event& event);
std::string translated(const std::string& text);

// All controls below `root` that keys and gamepads can reach, in the order of their creation.
// Text fields are left out, because the arrow keys couldn't leave them.
std::vector<Control*> focusables(const Control& root);
// Those that are level with `control`, and itself.
std::vector<Control*> row_around(const Control& control, const Control& in);

// Converts a view to menu units, which are never enlarged so far that menus don't fit.
View menu_view(const View& window);

class Ui {
 public:
  static constexpr float DOUBLE_TAP_SECONDS = 0.4f;  // also between two presses of a key or button

  Ui();
  ~Ui();
  Ui(const Ui&) = delete;
  Ui& operator=(const Ui&) = delete;
  Control& root() const { return *root_; }  // the root control, which fills the view

  bool take(const Event& event);  // true if a control handled it
  bool take_press(Press press);   // for presses from other sources, such as a stick
  void step(float dt);
  void draw(Canvas& canvas) const;  // fills first what has come into view since the last step
  void lay_out() const;             // updates the layout if anything has changed
  Rect safe_area() const;
  const Ruler& ruler() const { return ruler_; }  // measures its texts
  float time() const { return time_; }           // seconds for which it has been shown
  void open();  // called when the screen appears: starts its entry animations
  // True for a moment after a page, a pop-up or another screen has come or gone. A quick second
  // press was meant for what was there before.
  bool has_just_changed() const;
  bool ignores_presses() const;  // see `Control::ignore_presses`
  // For whatever else moves things under a finger that may tap twice, or moves the focus on.
  void ignore_double_tap(float seconds = DOUBLE_TAP_SECONDS) {
    changed_at_ = time_ + seconds - DOUBLE_TAP_SECONDS;
  }
  // Keys and sticks that are held already weren't meant for what has just opened. They count only
  // after they were let go, and a press that is still down may be the first of a double one.
  void ignore_held() const;
  // For `build` functions that also call `refill`: controls that are `filled_by` a function are
  // filled once, at the first `refill` or at the end.
  void fill_once(const std::function<void()>& build);

  Control& front() const;  // the topmost pop-up, or the root
  Control* focus() const;  // the focused control if it is in front and visible, or null
  void focus(Control* control);
  // Focuses the control with this key, or the nearest usable one. False if there is none.
  bool focus_key(const Control& in, const std::string& key);
  void reveal(const Control& control) const;         // scrolls it into view
  bool shows_focus() const { return shows_focus_; }  // true while keys or a gamepad are in use
  void show_focus(bool shown) { shows_focus_ = shown; }
  Control* hinted() const;                             // the control whose tooltip is shown
  bool command_held() const { return command_held_; }  // Ctrl or Command, for copying and pasting

  // Leaves the text field in use, as its Enter key does. The focus moves on to what lies below it.
  void end_typing();

  // Moves the focus as in a grid: along the row, wrapping at its ends, or to the nearest control in
  // the next row, keeping the column. False if nothing moved.
  bool move_focus(Press direction, std::span<Control* const> among);
  bool move_focus(Press direction) { return move_focus(direction, focusables(front())); }
  // For the `on_move` of a grid or a bar: left and right stay in the row of the focus and wrap at
  // its ends.
  bool move_in_row(Press direction, const Control& in);
  // The neighbouring control in a direction, including text fields; null at the edge. `next` goes
  // through all of them in the order of their creation.
  Control* neighbour(const Control& of, Press direction) const;

 private:
  friend class Control;

  static Control::Focus remembered(Control& control);
  void keep_focus();
  static bool in_sight(const Control& control);  // not scrolled away
  Control* first_focus() const;
  bool ask(Control& from, Press press);
  void watch_field();
  void watch_command_key(const Event& event);
  bool take_key(const Event& event);
  bool read_on(const Control* from, Press press);
  bool scroll_on(Control& from, Press press);
  Control* hint_at(Vec2 at, bool finger) const;
  bool takes_pointer(Vec2 at, bool finger) const;
  bool take_wheel(float steps);
  bool pointer_down(Vec2 at, bool mouse);
  void pointer_move(Vec2 at);
  void pointer_up(Vec2 at);
  void let_go();
  bool scroll_smoothly(const ControlRef& list, float by);
  void glide(float dt);
  void hover(Vec2 at);
  enum class HintBy { mouse, focus, finger };
  void plan_hint(Control* of, HintBy by);
  bool release_hint(bool presses);
  void fill_and_step(Control& control, const Rect& view, float dt) const;
  bool stick_goes_sideways() const;
  static void refill(Control& control);
  void hold_pressed();
  void draw_all(Canvas& canvas) const;
  void draw(Canvas& canvas, const Control& control, Rect view, float opened) const;
  void draw_hint(Canvas& canvas) const;
  ControlState state(const Control& control) const;

  std::shared_ptr<Control> root_;
  mutable bool changed_ = true;
  mutable bool unfilled_ = false;   // some controls wait to be filled when seen
  mutable View view_{0, 0, 1, {}};  // the view of the current layout
  mutable Ruler ruler_;
  mutable int edition_ = ui_context().edition;
  mutable int texts_ = 0;          // version of the texts that were measured
  mutable bool outdated_ = false;  // self-filling controls are outdated too
  mutable ControlRef front_;
  bool postpones_ = false;             // in `fill_once`
  std::vector<ControlRef> postponed_;  // still to be filled
  // Seconds; the times of opening and of the last focus change.
  float time_ = 0, opened_ = -10, focused_ = -10;
  mutable float changed_at_ = -10;          // time when another page or pop-up came to the front
  mutable std::optional<float> pressed_y_;  // of the last pressed control, before all texts changed
  mutable Press last_press_ = Press::none;
  bool shows_focus_ = true, command_held_ = false;
  bool writing_ = false;
  bool reveals_ = false;  // the focus, as soon as everything has its size
  ControlRef field_;      // the text field in use

  mutable PadSteps pad_steps_;
  // The last one that was pressed since something opened. Others were held before, so their
  // repetitions don't count.
  mutable int pressed_key_ = 0;
  ControlRef column_of_;  // the control for which the column is remembered
  float column_ = 0;

  // Only one finger, or the mouse, is handled at a time.
  int finger_ = -1;
  bool touched_ = false;  // the last press was a finger's
  Vec2 pressed_at_, last_at_, mouse_;
  struct Hint {
    ControlRef of;
    HintBy by{};
    float from = 0, until = 0;
  } hint_;
  ControlRef held_, hovered_, clicked_;
  ControlRef lists_[2];  // scrollable lists under the finger: horizontal, vertical
  int dragged_ = -1;     // the one that is being dragged
  float owed_ = 0;       // fraction of a unit not scrolled yet
  float moved_ = 0;      // units since the last frame
  ControlRef gliding_;   // the list that keeps scrolling after a flick
  float speed_ = 0;      // units a second

  // What moves on to the new controls when some are rebuilt: see `remake`. Every member that refers
  // to a control on a page belongs here.
  std::vector<ControlRef*> kept_references() {
    return {&field_,   &column_of_, &hint_.of,  &held_,   &hovered_,
            &clicked_, &lists_[0],  &lists_[1], &gliding_};
  }

  // Only while drawing.
  mutable const Control *focus_now_ = nullptr, *held_now_ = nullptr, *hovered_now_ = nullptr;
};
