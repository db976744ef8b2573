#pragma once

// A whole menu that can be used with fingers, mouse, keys and pads: one control has the focus, the
// front pop-up has the word, and lists follow the finger. It is made for at least 1280 x 720 units:
// where the player wants all else larger, it keeps its size.

#include <span>

#include "engine/screen.h"
#include "engine/ui/control.h"
#include "engine/ui/pad_steps.h"
#include "engine/ui/ruler.h"
#include "engine/window.h"

enum class UiSound { focus, press };

// Hooks for what the game lends to its controls. Without them they are silent, speak as written and
// listen to the usual keys.
struct UiHelp {
  std::function<std::string(const std::string&)> translate;
  std::function<void(UiSound)> sound;
  std::function<Press(const Event&)> press;
  // Hears of each text that is seen in smaller letters than it should have, in this share of their
  // size, or without all that belongs to it. For whoever translates.
  std::function<void(const std::string& text, float share, bool cut)> tight;
  float text_size = 1;  // the player's wish, times every letter's size
  // Count it up after a change of language, faces, text size or theme, and when the player takes
  // another tool, whose signs are shown.
  int edition = 0;
};
UiHelp& ui_help();
Press usual_press(const Event& event);
std::string translated(const std::string& text);

// Everything below `root` that keys and pads can reach, in the order in which it was written. Text
// fields of one line are left out: the focus could not leave them with the arrows.
std::vector<Control*> focusables(const Control& root);

// The same window in the units of menus, which never grow beyond the size that they are made for.
View menu_view(const View& window);

class Ui {
 public:
  Ui();
  ~Ui();
  Ui(const Ui&) = delete;
  Ui& operator=(const Ui&) = delete;
  Control& root() const { return *root_; }  // fills the view

  bool take(const Event& event);  // true: it was for a control
  bool take_press(Press press);   // also for what a stick means
  void step(float dt);
  void draw(Canvas& canvas) const;
  void lay_out() const;  // does nothing when nothing has changed
  Rect safe_area() const;
  const Ruler& ruler() const { return ruler_; }  // of its texts
  void open();                                   // the screen appears: what rises begins to
  // For pop-ups that open by themselves: each waits until no other one shows, and is deaf at first.
  void show_in_turn(Control& pop_up);

  Control& front() const;  // the last pop-up that shows, or the root
  Control* focus() const;  // in front and in view, or nothing
  void focus(Control* control);
  // To the control with this key, or to the nearest that can be used. False when there is none.
  bool focus_key(const Control& in, const std::string& key);
  void reveal(const Control& control) const;         // the lists that it stands in scroll to it
  bool shows_focus() const { return shows_focus_; }  // keys or a pad are in use, no finger
  void show_focus(bool shown) { shows_focus_ = shown; }
  Control* hinted() const;                             // whose hint is shown
  bool command_held() const { return command_held_; }  // the key for copying and pasting
  PadSteps& pad_steps() { return pad_steps_; }

  // Moves the focus as if the controls stood in a grid: along the row and round its ends, or to
  // the nearest in the next row of the column in which the player began. False when nothing moved.
  bool move_focus(Press direction, std::span<Control* const> among);
  bool move_focus(Press direction) { return move_focus(direction, focusables(front())); }
  // What stands there in a straight look from the control, also text fields; nothing at the edge.
  // `next` goes through all of them in the order in which they were written.
  Control* neighbour(const Control& of, Press direction) const;

 private:
  friend class Control;

  static Control::Focus remembered(Control& control);
  void show_waiting();
  bool is_deaf() const;
  void keep_focus();
  Control* first_focus() const;
  bool ask(Control& from, Press press);
  void watch_field();
  void report_writing(const Control& in);  // what is written there may be lost
  void watch_command_key(const Event& event);
  bool take_key(const Event& event);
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
  void visit(Control& control, const Rect& view, float dt) const;
  static void refill(Control& control);
  void draw_all(Canvas& canvas) const;
  void draw(Canvas& canvas, const Control& control, Rect view, float opened) const;
  void draw_hint(Canvas& canvas) const;
  ControlState state(const Control& control) const;

  std::shared_ptr<Control> root_;
  mutable bool changed_ = true;
  mutable bool unfilled_ = false;   // something waits to be seen
  mutable View view_{0, 0, 1, {}};  // that all is laid out for
  mutable Ruler ruler_;
  mutable int edition_ = ui_help().edition;
  mutable int texts_ = 0;          // counted up when all must be read and measured anew
  mutable bool outdated_ = false;  // so is what fills itself
  mutable ControlRef front_;
  std::vector<ControlRef> waiting_;                // pop-ups
  float time_ = 0, opened_ = -10, focused_ = -10;  // seconds, and since when
  bool shows_focus_ = true, command_held_ = false;
  bool writing_ = false;
  ControlRef field_;  // in which the player writes

  PadSteps pad_steps_;
  ControlRef column_of_;  // the control to which the remembered column belongs
  float column_ = 0;

  // One finger, or the mouse, at a time.
  int finger_ = -1;
  Vec2 pressed_at_, last_at_, mouse_;
  struct Hint {
    ControlRef of;
    HintBy by{};
    float from = 0, until = 0;
  } hint_;
  ControlRef held_, hovered_, clicked_;
  ControlRef lists_[2];  // under the finger: sideways, and up and down
  int dragged_ = -1;     // which of them follows it
  float owed_ = 0;       // the part of a unit that it has not moved yet
  float moved_ = 0;      // units since the last frame
  ControlRef gliding_;   // was let go in motion
  float speed_ = 0;      // units a second

  // Only while drawing.
  mutable const Control *focus_now_ = nullptr, *held_now_ = nullptr, *hovered_now_ = nullptr;
};
