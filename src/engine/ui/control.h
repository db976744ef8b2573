#pragma once

// Controls, the widgets that menus are built from: boxes inside other boxes, optionally with a
// style, a picture, a text, an action and child controls. The code of a screen reads from top to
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
// The layout is computed when it is needed: when a position is queried, or before the next frame.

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
// A weak reference to a control.
using ControlRef = std::weak_ptr<Control>;

// A picture in memory, or from a file that is loaded on first use.
struct Image {
  const Picture* ready = nullptr;
  PictureId file = NO_PICTURE;
  Look look;

  Image() = default;
  Image(const Picture& picture, const Look& with = {}) : ready(&picture), look(with) {}
  Image(PictureId id, const Look& with = {}) : file(id), look(with) {}
  const Picture* get() const { return ready ? ready : file ? picture(file) : nullptr; }
};

// Centred, as large as fits into the rectangle. It is only enlarged by whole numbers, so that its
// pixels stay equally large, unless it is marked as `any_size`.
void paint_image(Canvas& canvas, const Image& image, const Rect& r);

constexpr float FILL = -1;  // in place of an alignment: all the room in this direction

enum class Arrange { stack, row, column, grid, table, flow };

// The meaning of keys and gamepad buttons on a menu.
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

  // ---- Layout. By default a control is as large as its content, and fills the width of a column
  // or the height of a row.

  Control& least(float w, float h);  // minimum size
  Control& fixed_width();            // only `least` and `grow` decide its width, not its content
  // In a row, a column or the column of a table: gets this share of the free space. Elsewhere it
  // does nothing.
  Control& grow(float share = 1);
  // Alignment in each direction: 0 left or top, 0.5 centre, 1 right or bottom, or FILL as by
  // default. Along a row, a column or a flow it does nothing, because the order decides there: see
  // `pack`.
  Control& anchor(float x, float y);
  Control& spot(const Rect& r);       // fixed position and size, relative to its parent, a stack
  Control& sketch(float w, float h);  // the `spot`s in it are scaled from this size
  Control& pad(float left, float top, float right, float bottom);  // padding
  Control& pad(float x, float y) { return pad(x, y, x, y); }
  Control& pad(float all) { return pad(all, all); }
  Control& keep_safe();  // adds padding for notches and rounded corners
  Control& show(bool shown = true);
  Control& hide() { return show(false); }  // hidden controls take no space

  // ---- Appearance.

  Control& look(const Style& style);
  Control& look(const ThemeStyle& style);  // changes with the theme
  Control& text(Caption caption);          // shown in the player's language
  Control& raw(bool raw = true);           // for names and numbers: not translated
  Control& size(float units);              // text size in units, before the player's text size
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
  Control& rise(int turn = 0);  // slides in when the screen opens, delayed by 20 ms for each `turn`

  // ---- Behaviour.

  Control& press(Callback action);  // makes it a button
  Control& off(bool off = true);    // disabled, with pale text
  Control& on(bool on = true);      // shown as pressed down
  Control& on_focus(Callback action);
  // Overrides what keys do here, above all focus movement: called before the default applies, first
  // on the focused control, then on its parents. Return true if it was handled. It gets directions
  // and `next`, and on the focused control `accept`, so ignore what you don't mean.
  Control& on_move(std::function<bool(Press)> answer);
  Control& on_point(Callback action);  // the mouse enters it
  // A tooltip, shown on hover, after a while with the focus, and by a long press, which then
  // doesn't count as a press. If the control has no action, a tap is enough.
  Control& hint(Caption caption);
  Control& quiet();     // no sounds
  Control& no_focus();  // only reachable by touch and mouse
  // While the focus is in it, a stick only moves up and down: a list whose sides lead elsewhere is
  // not left by a thumb that slips.
  Control& no_sideways_stick();
  // Can have the focus even while it is off: the button that was just pressed, so that the next
  // press doesn't buy what its neighbour sells.
  Control& holds_focus(bool holds = true);
  Control& key(std::string key);  // identifies it after a rebuild: see `remake`
  // Makes it modal: while it is shown, nothing outside can be used. `back` is called to leave it.
  Control& modal(Callback back = {});
  // Ignores presses in its first moments, for pop-ups that open by themselves and for the root: the
  // player meant something else.
  Control& ignore_presses(float seconds = 0.7f);

  // ---- Children.

  // `columns` is for grids, whose columns are equally wide, and for tables, whose columns follow
  // their content. A control that grows in a table widens its column.
  Control& arrange(Arrange how, float gap_x, float gap_y, int columns = 1);
  Control& pack(float where);  // 0 to 1: alignment of the children if there is free space
  template <class T = Control, class... Args>
  T& add(Args&&... args) {
    auto made = std::make_shared<T>(std::forward<Args>(args)...);
    T& control = *made;
    adopt(std::move(made));
    return control;
  }
  // Rebuilds all children. Scroll positions are kept, and focus and presses move to the control
  // with the same key, or without a key to the one at the same position.
  Control& remake(const std::function<void(Control&)>& fill);
  // Fills it now, and rebuilds it when the language, the fonts, the theme, the input device or the
  // shape of the window change, or when `refill` is called.
  Control& filled_by(std::function<void(Control&)> fill);
  void refill();
  void clear();   // removes all children
  void remove();  // removes it from its parent
  int count() const { return int(children_.size()); }
  Control& child(int i) const { return *children_[size_t(i)]; }
  Control* parent() const { return parent_; }
  Control* find(const std::string& key) const;  // the first descendant with this key
  // Fills it when it first comes into view, so that long lists open quickly. Its size must not
  // depend on the content.
  Control& when_seen(std::function<void(Control&)> fill);

  // ---- Queries.

  const std::string& text() const { return caption_.text(); }  // untranslated
  const std::string& key() const { return key_; }
  const Style& look() const { return theme_style_ ? *theme_style_ : style_; }
  bool is_hidden() const { return hidden_; }
  bool is_modal() const { return modal_; }
  bool is_off() const { return off_; }
  bool is_on() const { return on_; }
  bool shown() const;                       // whether it and all its parents are shown
  bool inside(const Control& other) const;  // also true for itself
  Rect rect() const;                        // on the screen, in units
  Rect touch_area() const;                  // enlarged if it is too small for fingers
  Ui* ui() const { return ui_; }
  void click();  // acts as if it were pressed

  // ---- For subclasses.

  virtual bool takes_focus() const { return !no_focus_ && (off_ ? holds_focus_ : bool(press_)); }
  virtual bool takes_pointer(Vec2) const { return bool(press_); }
  // Whether it handles drags along this axis, 0 or 1, instead of scrolling.
  virtual bool drags(int) const { return false; }
  virtual bool is_field() const { return false; }       // text can be typed into it
  virtual bool uses_sideways() const { return false; }  // left and right change its value
  virtual Scroll* as_scroll() { return nullptr; }
  virtual bool clips() const { return false; }  // clips its children
  virtual bool take_press(Press press) { return on_move_ && on_move_(press); }
  virtual bool take_key(const Event&) { return false; }
  virtual bool take_wheel(float) { return false; }
  virtual void done() {}  // the focus has left a field
  virtual void pointer_down(Vec2) {}
  virtual void pointer_move(Vec2) {}
  virtual void pointer_up(Vec2 at);
  virtual void step(float) {}  // every frame while it is visible

 protected:
  friend class Ui;

  struct Extent {
    float wanted = 0, least = 0;
  };
  virtual Extent content(int axis);  // size of text and picture; the width is computed first
  virtual void measure(int axis);
  virtual void settle(int axis);  // lays out its children
  virtual void paint(Canvas& canvas, const ControlState& state) const;
  virtual void paint_above(Canvas&) const {}  // drawn over its children

  Control& changed();  // marks the layout as outdated
  Rect inner() const;  // without the padding
  TextStyle text_style(float size) const;
  float letter_size() const;  // including the player's text size
  bool has_hint() const { return hint_.is_read() || !hint_.text().empty(); }
  void paint_content(Canvas& canvas, const ControlState& state) const;
  float lift(const ControlState& state) const;  // vertical offset of its text
  void shift_children(int axis, float by);

  float at_[2] = {0, 0}, size_[2] = {0, 0};
  Extent extent_[2];
  float least_[2] = {0, 0}, grow_ = 0;

 private:
  void adopt(std::shared_ptr<Control> child);
  void join(Ui* ui);  // with all its children; null to leave
  void put(int axis, float at, float size);
  void put_aligned(int axis, float at, float room);
  float padding(int axis, bool at_end) const;
  void settle_line(int axis, float at, float room);
  void settle_grid(int axis, float at, float room);
  std::vector<Share> table_columns() const;
  void settle_flow(int axis, float at, float room);
  Control& write(Caption caption);
  void read_text();
  void fit_text(float width);
  void report_tight() const;
  const Control& ground() const;  // the parent whose colours its text uses

  Control* parent_ = nullptr;
  Ui* ui_ = nullptr;
  std::vector<std::shared_ptr<Control>> children_;

  float anchor_[2] = {FILL, FILL};
  Rect spot_;
  float sketch_[2] = {0, 0};
  float pad_[2][2] = {{0, 0}, {0, 0}};
  bool safe_ = false, hidden_ = false, fixed_width_ = false;
  Arrange arrange_ = Arrange::stack;
  float gap_[2] = {0, 0}, pack_ = 0;
  int columns_ = 1, line_ = 0;  // `line_` is its line in a flow

  Style style_;
  const ThemeStyle* theme_style_ = nullptr;  // overrides `style_`
  bool has_look_ = false;
  Caption caption_{""}, hint_{""};
  std::function<Caption()> read_;  // computes the caption
  std::string key_;
  Colour colour_{0, 0, 0, 0};  // transparent for the style's colour
  float text_size_ = 22, outlined_ = 0;
  Align align_ = Align::left;
  bool raw_ = false, wrap_ = false, above_ = false;
  Image image_;
  float image_size_[2] = {0, 0};
  float fade_ = 1;
  int rise_ = -1;

  // The text as shown: translated, fitted and wrapped.
  std::string shown_;
  std::vector<std::string_view> lines_;
  float wanted_width_ = 0, fitted_width_ = -1, shown_size_ = 0;
  int edition_ = -1;  // version of the texts when it was translated

  Callback press_, on_focus_, on_point_, back_;
  std::function<bool(Press)> on_move_;
  std::function<void(Control&)> fill_, refill_;
  bool outdated_ = false;  // to be refilled when it is next shown
  bool off_ = false, on_ = false, quiet_ = false, no_focus_ = false, modal_ = false;
  bool no_sideways_stick_ = false, holds_focus_ = false;
  float let_go_ = -10;             // time of the last release
  float appeared_ = -10;           // time when it was last shown
  float presses_ignored_for_ = 0;  // seconds since it appeared

  // For pop-ups and the root: the focused control in it. If that is removed, its key and position
  // decide what gets the focus.
  struct Focus {
    ControlRef control;
    std::string key;
    std::optional<Vec2> at;
    bool given_up = true;  // no focus until the next press
  } focus_;
};

// Can be focused for its tooltip, but not pressed.
struct Explained : Control {
  bool takes_focus() const override { return has_hint(); }
};

// ---- Functions that create controls inside a parent.

Control& column(Control& in, float gap = 0);
Control& row(Control& in, float gap = 0);
Control& grid(Control& in, int columns, float gap = 8);
Control& table(Control& in, int columns, float gap = 8);
Control& flow(Control& in, float gap = 8);  // a row that wraps
Control& stack(Control& in);                // all children on top of each other
Control& filler(Control& in);               // takes the free space
Control& gap(Control& in, float units);
Control& label(Control& in, Caption caption, float size = 22);
Control& picture(Control& in, const Image& image, float w, float h);
Control& cover(Control& in, const Image& image);  // fills its area, cropped
Control& button(Control& in, Caption caption, Callback press);
Control& button(Control& in, const Image& icon, float size, Callback press);
// Custom drawing, called every frame while it is visible. Content with its own z-order, such as
// terrain, belongs between `canvas.push_view` and `pop_view`.
Control& drawn(Control& in, std::function<void(Canvas&, const Rect&)> draw);
// A modal pop-up over everything else, with the screen behind it darkened. It is hidden at first.
Control& pop_up(Control& root, Callback back, float darkness = 0.7f);
