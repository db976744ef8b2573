#pragma once

// Whatever stands on a menu is a control: a box that has its place in another one, and maybe a
// look, a picture, a text, an action and controls of its own. A screen is written from top to
// bottom, as it is seen:
//
//   Control& page = column(ui.root(), 12).look(theme().frame).pad(14);
//   Control& head = row(page, 10);
//   label(head, "Ajustes", 33).colour(GOLD_TEXT);
//   label(head, {"Nivel %d", level});
//   filler(head);
//   button(head, "Cerrar", [this] { leave(); }).look(theme().danger_button).least(160, 48);
//   Scroll& rows = scroll(page);
//
// Places are reckoned all at once: when somebody asks for one, or before the next frame.

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/event.h"
#include "engine/ui/caption.h"
#include "engine/ui/style.h"

class Control;
class Scroll;
class Ui;
struct Share;

using Callback = std::function<void()>;
// Remembers a control beyond the call. It finds nothing once the control is gone.
using ControlRef = std::weak_ptr<Control>;

// A picture in memory, or one that is read from a file when it is first seen.
struct Image {
  const Picture* ready = nullptr;
  PictureId file = NO_PICTURE;
  Look look;

  Image() = default;
  Image(const Picture& picture, const Look& with = {}) : ready(&picture), look(with) {}
  Image(PictureId id, const Look& with = {}) : file(id), look(with) {}
  const Picture* get() const { return ready ? ready : file ? picture(file) : nullptr; }
};

// As large as fits into the rectangle, in the middle. It is enlarged by whole numbers only, so that
// its pixels stay equally large, unless it looks well at any size.
void paint_image(Canvas& canvas, const Image& image, const Rect& r);

enum class Arrange { stack, row, column, grid, table, flow };

// What keys and pad buttons mean on a menu.
enum class Press { none, up, down, left, right, accept, cancel, next };
constexpr bool is_direction(Press press) {
  return press >= Press::up && press <= Press::right;
}

class Control : public std::enable_shared_from_this<Control> {
 public:
  Control() = default;
  virtual ~Control();
  Control(const Control&) = delete;
  Control& operator=(const Control&) = delete;

  // ---- Its place. A control is as large as what is in it, and as wide as a column that it stands
  // in, or as high as a row.

  Control& least(float w, float h);  // never smaller than this
  Control& grow(float share = 1);    // gets a share of the room that the others in the line leave
  Control& at(float x, float y);     // keeps its size: 0 left or top, 0.5 middle, 1 right or bottom
  Control& spot(const Rect& r);      // exactly there, from the corner of its parent
  Control& sketch(float w, float h);  // the spots in it count as if it were so large
  Control& pad(float left, float top, float right, float bottom);  // around what is in it
  Control& pad(float x, float y) { return pad(x, y, x, y); }
  Control& pad(float all) { return pad(all, all); }
  Control& keep_safe();  // pads also by the phone's notch and round corners
  Control& show(bool shown = true);
  Control& hide() { return show(false); }  // then it takes no room

  // ---- Its looks.

  Control& look(const Style& style);
  Control& look(const ThemeStyle& style);  // changes with the theme
  Control& text(Caption caption);          // shown in the player's language
  Control& raw(bool raw = true);           // a name or a number: never translated
  Control& size(float units);              // of the letters, before the player's text size
  Control& colour(Colour colour);          // of the letters; else the look decides, or without one
                                           // that of what it stands on
  Control& align(Align align);
  Control& wrap();                 // fills lines of the width that is there, in letters small
                                   // enough for the longest word; else a long text shrinks,
                                   // then loses its end
  Control& outlined(float units);  // hard dark outline, for texts over the world
  Control& picture(const Image& image, float w, float h);  // before the text; keeps its shape
  Control& above();                                        // the picture stands above the text
  Control& fade(float alpha);                              // with all that is in it
  Control& rise(int turn = 0);  // comes up when the screen opens, 20 ms later with each turn

  // ---- What it does.

  Control& press(Callback action);  // makes it a button
  Control& off(bool off = true);    // can't be pressed, and pale with all that is written on it
  Control& on(bool on = true);      // stays down
  Control& on_focus(Callback action);
  // Asked for a direction, or for the next control, before the focus moves in the usual way: first
  // the focused control, then all that it stands in. True: that was all.
  Control& on_move(std::function<bool(Press)> answer);
  Control& on_point(Callback action);  // the mouse comes over it
  // A tooltip: for a mouse that waits on it, a focus that stays, and a finger that holds it down,
  // which then presses nothing. Where there is nothing to press, a tap is enough.
  Control& hint(Caption caption);
  Control& quiet();               // no sounds
  Control& no_focus();            // for fingers and the mouse only
  Control& key(std::string key);  // finds it again after its list was made anew: see `remake`
  // A pop-up: while it shows, nothing outside can be used. `back` is called to leave it.
  Control& modal(Callback back = {});
  // For pop-ups that open by themselves, and for the root: it takes no press in its first seconds,
  // because the player meant something else.
  Control& deaf(float seconds = 0.7f);

  // ---- Its controls.

  // `columns` for grids, which are all equally wide, and for tables, where each follows what is in
  // it. What grows in a table widens its column.
  Control& arrange(Arrange how, float gap_x, float gap_y, int columns = 1);
  Control& pack(float where);  // 0 to 1: where they stand when they leave room
  template <class T = Control, class... Args>
  T& add(Args&&... args) {
    auto made = std::make_shared<T>(std::forward<Args>(args)...);
    T& control = *made;
    adopt(std::move(made));
    return control;
  }
  // Makes all of them anew, unnoticed: lists stay where they were, and the focus and a press go on
  // in the control with the same key, or without one in the same place.
  Control& remake(const std::function<void(Control&)>& fill);
  // Fills it now, and remakes it when the language, the letters, the theme, the player's tool or
  // the window's shape change, or when `refill` is called.
  Control& filled_by(std::function<void(Control&)> fill);
  void refill();
  void clear();   // lets all of them go
  void remove();  // leaves its parent and is gone
  int count() const { return int(children_.size()); }
  Control& child(int i) const { return *children_[size_t(i)]; }
  Control* parent() const { return parent_; }
  Control* find(const std::string& key) const;  // the first with this key, however deep
  // Fills the control when it first comes into view, so that long lists open at once. Its place
  // must not depend on what is filled in.
  Control& when_seen(std::function<void(Control&)> fill);

  // ---- What can be asked.

  const std::string& text() const { return caption_.text(); }  // as written
  const std::string& key() const { return key_; }
  const Style& look() const { return theme_style_ ? *theme_style_ : style_; }
  bool is_hidden() const { return hidden_; }
  bool is_modal() const { return modal_; }
  bool is_off() const { return off_; }
  bool is_on() const { return on_; }
  bool shown() const;                       // it, and all that it stands in
  bool inside(const Control& other) const;  // also true for itself
  Rect rect() const;                        // on the screen, in units
  Rect touch_area() const;                  // larger where fingers would miss it
  Ui* ui() const { return ui_; }
  void click();  // as if it had been pressed

  // ---- What other kinds of control do in their own way.

  virtual bool takes_focus() const { return press_ && !no_focus_ && !off_; }
  virtual bool takes_pointer(Vec2) const { return bool(press_); }
  virtual bool drags(int) const { return false; }  // sideways (0) or upright (1): no list scrolls
  virtual bool is_field() const { return false; }  // text can be typed into it
  virtual bool uses_sideways() const { return false; }  // left and right change its value
  virtual Scroll* as_scroll() { return nullptr; }
  virtual bool clips() const { return false; }  // its controls show only inside
  virtual bool take_press(Press press) { return on_move_ && on_move_(press); }
  virtual bool take_key(const Event&) { return false; }
  virtual bool take_wheel(float) { return false; }
  virtual void done() {}  // the focus has left a field
  virtual void pointer_down(Vec2) {}
  virtual void pointer_move(Vec2) {}
  virtual void pointer_up(Vec2 at);
  virtual void step(float) {}  // every frame in which it is in view

 protected:
  friend class Ui;

  struct Extent {
    float wanted = 0, least = 0;
  };
  virtual Extent content(int axis);  // of text and picture; heights follow from the width
  virtual void measure(int axis);
  virtual void settle(int axis);  // gives its controls their places
  virtual void paint(Canvas& canvas, const ControlState& state) const;
  virtual void paint_above(Canvas&) const {}  // over its controls

  Control& changed();  // all places must be reckoned anew
  Rect inner() const;  // without the padding
  TextStyle text_style(float size) const;
  float letter_size() const;  // that the player wants
  bool has_hint() const { return hint_.is_read() || !hint_.text().empty(); }
  void paint_content(Canvas& canvas, const ControlState& state) const;
  float lift(const ControlState& state) const;  // of what is written on it
  void shift_children(int axis, float by);

  float at_[2] = {0, 0}, size_[2] = {0, 0};
  Extent extent_[2];
  float least_[2] = {0, 0}, grow_ = 0;

 private:
  void adopt(std::shared_ptr<Control> child);
  void join(Ui* ui);  // with all that is in it; nothing: leaves
  void put(int axis, float at, float size);
  void put_aligned(int axis, float at, float room);
  float padding(int axis, bool far) const;
  void settle_line(int axis, float at, float room);
  void settle_grid(int axis, float at, float room);
  std::vector<Share> table_columns() const;
  void settle_flow(int axis, float at, float room);
  Control& write(Caption caption);
  void read_text();
  void fit_text(float width);
  void report_tight() const;
  const Control& ground() const;  // whose colours its text takes

  Control* parent_ = nullptr;
  Ui* ui_ = nullptr;
  std::vector<std::shared_ptr<Control>> children_;

  float anchor_[2] = {-1, -1};  // -1: fills
  Rect spot_;
  float sketch_[2] = {0, 0};
  float pad_[2][2] = {{0, 0}, {0, 0}};
  bool safe_ = false, hidden_ = false;
  Arrange arrange_ = Arrange::stack;
  float gap_[2] = {0, 0}, pack_ = 0;
  int columns_ = 1, line_ = 0;  // `line_`: in which line of a flow it stands

  Style style_;
  const ThemeStyle* theme_style_ = nullptr;  // instead
  bool has_look_ = false;
  Caption caption_{""}, hint_{""};
  std::function<Caption()> read_;  // what the caption is now
  std::string key_;
  Colour colour_{0, 0, 0, 0};  // transparent: the look's
  float text_size_ = 22, outlined_ = 0;
  Align align_ = Align::left;
  bool raw_ = false, wrap_ = false, above_ = false;
  Image image_;
  float image_size_[2] = {0, 0};
  float fade_ = 1;
  int rise_ = -1;

  // The text as it stands there: in the player's language, in its size and lines.
  std::string shown_;
  std::vector<std::string_view> lines_;
  float wanted_width_ = 0, fitted_width_ = -1, shown_size_ = 0;
  int edition_ = -1;  // of the menu's texts, when it was read

  Callback press_, on_focus_, on_point_, back_;
  std::function<bool(Press)> on_move_;
  std::function<void(Control&)> fill_, refill_;
  bool outdated_ = false;  // to be refilled when it is shown again
  bool off_ = false, on_ = false, quiet_ = false, no_focus_ = false, modal_ = false;
  float let_go_ = -10;    // when it was last released
  float appeared_ = -10;  // when it was last hidden no more
  float deaf_ = 0;        // seconds from then on

  // Of a pop-up, or of the root: what has the focus in it. Should that go, then its key and its
  // place tell where the focus goes on.
  struct Focus {
    ControlRef control;
    std::string key;
    std::optional<Vec2> at;
    bool given_up = true;  // nothing has it until the next press
  } focus_;
};

// ---- How screens are written. Each makes a control in another one.

Control& column(Control& in, float gap = 0);
Control& row(Control& in, float gap = 0);
Control& grid(Control& in, int columns, float gap = 8);
Control& table(Control& in, int columns, float gap = 8);
Control& flow(Control& in, float gap = 8);  // a row that goes on in the next line
Control& stack(Control& in);                // all on the same place
Control& filler(Control& in);               // takes the room that is left
Control& gap(Control& in, float units);
Control& label(Control& in, Caption caption, float size = 22);
Control& picture(Control& in, const Image& image, float w, float h);
Control& cover(Control& in, const Image& image);  // fills its place; what is too much is cut off
Control& button(Control& in, Caption caption, Callback press);
Control& button(Control& in, const Image& icon, float size, Callback press);
// Drawn by the screen itself, every frame while it is in view. What has places of its own, such as
// a piece of land, goes between `canvas.push_view` and `pop_view`.
Control& drawn(Control& in, std::function<void(Canvas&, const Rect&)> draw);
// Over everything else, with the screen behind it darkened. It is hidden at first.
Control& pop_up(Control& root, Callback back, float darkness = 0.7f);
