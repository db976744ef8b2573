/*
 * Keeps the tree of controls and their properties. Parents own their children through shared
 * pointers, while children point back to parent and Ui with plain pointers, which have to be
 * updated with every change to the tree. Setters that affect the layout call `changed`, which
 * merely marks it as outdated; it is computed when a position is queried or a frame needs it.
 * Those that alter how the text measures also reset `edition_`, or the old measurement would be
 * kept.
 */
#include "engine/ui/control.h"

#include <utility>

#include "engine/ui/ui.h"

Control::~Control() {
  // A child can outlive its parent if someone else holds it, and would be left with a dangling
  // pointer.
  for (const auto& child : children_) child->parent_ = nullptr;
}

void Control::adopt(std::shared_ptr<Control> child) {
  child->parent_ = this;
  child->join(ui_);
  children_.push_back(std::move(child));
  changed();
}

void Control::join(Ui* ui) {
  ui_ = ui;
  for (const auto& child : children_) child->join(ui);
}

// Removed controls may still be running their own action; the caller keeps them alive.
void Control::clear() {
  // The list is emptied before the loop, so this control already has no children while the old
  // ones are detached. The loop's temporary list keeps them alive until it ends.
  for (const auto& child : std::exchange(children_, {})) {
    child->parent_ = nullptr;
    child->join(nullptr);
  }
  changed();
}

void Control::remove() {
  // The parent's list may hold the last reference, so without this one the erasure could destroy
  // the control while the lines below still use it. The control must therefore be owned by a
  // shared pointer.
  auto self = shared_from_this();
  if (!parent_) return;
  auto& siblings = parent_->children_;
  siblings.erase(std::find(siblings.begin(), siblings.end(), self));
  parent_->changed();
  parent_ = nullptr;
  join(nullptr);
}

Control& Control::changed() {
  if (ui_) ui_->changed_ = true;
  return *this;
}

// ---- Properties

Control& Control::least(float w, float h) {
  least_[0] = w;
  least_[1] = h;
  return changed();
}

Control& Control::fixed_width() {
  fixed_width_ = true;
  return changed();
}

Control& Control::grow(float share) {
  grow_ = share;
  return changed();
}

Control& Control::anchor(float x, float y) {
  anchor_[0] = x;
  anchor_[1] = y;
  return changed();
}

Control& Control::spot(const Rect& r) {
  spot_ = r;
  return changed();
}

Control& Control::sketch(float w, float h) {
  sketch_[0] = w;
  sketch_[1] = h;
  return changed();
}

Control& Control::pad(float left, float top, float right, float bottom) {
  // The first index is the axis, the second the end: 0 for left or top, 1 for right or bottom.
  pad_[0][0] = left;
  pad_[0][1] = right;
  pad_[1][0] = top;
  pad_[1][1] = bottom;
  return changed();
}

Control& Control::keep_safe() {
  safe_ = true;
  return changed();
}

Control& Control::show(bool shown) {
  // The two flags are opposites, so unequal means that it is already in the requested state.
  // Returning here keeps repeated calls from restarting `appeared_`.
  if (hidden_ != shown) return *this;
  hidden_ = !shown;
  if (ui_) appeared_ = ui_->time_;
  if (shown && std::exchange(outdated_, false)) Ui::refill(*this);
  return changed();
}

Control& Control::look(const Style& style) {
  style_ = style;
  // A theme style takes precedence over `style_`, so it has to go for the new one to show.
  theme_style_ = nullptr;
  has_look_ = true;
  return *this;
}

Control& Control::look(const ThemeStyle& style) {
  // Only the address is kept, so the style must outlive its use here.
  theme_style_ = &style;
  has_look_ = true;
  return *this;
}

Control& Control::text(Caption caption) {
  // A plain caption ends any earlier function. With a function, the current result is written at
  // once, so that there is a text to measure.
  read_ = nullptr;
  if (caption.is_read()) {
    read_ = [caption] { return caption.now(); };
    caption = caption.now();
  }
  return write(std::move(caption));
}

Control& Control::write(Caption caption) {
  // An equal caption leaves layout and measurements untouched, so writing the same result
  // repeatedly is cheap.
  if (caption == caption_) return *this;
  caption_ = std::move(caption);
  edition_ = -1;
  return changed();
}

Control& Control::raw(bool raw) {
  raw_ = raw;
  edition_ = -1;
  return changed();
}

Control& Control::size(float units) {
  text_size_ = units;
  edition_ = -1;
  return changed();
}

Control& Control::colour(Colour colour) {
  colour_ = colour;
  return *this;
}

Control& Control::align(Align align) {
  align_ = align;
  return *this;
}

Control& Control::wrap() {
  wrap_ = true;
  edition_ = -1;
  return changed();
}

Control& Control::outlined(float units) {
  outlined_ = units;
  return *this;
}

Control& Control::picture(const Image& image, float w, float h) {
  image_ = image;
  // Compared before the new size is stored; another picture of the same size needs no new layout.
  if (image_size_[0] != w || image_size_[1] != h) changed();
  image_size_[0] = w;
  image_size_[1] = h;
  return *this;
}

Control& Control::above() {
  above_ = true;
  return changed();
}

Control& Control::fade(float alpha) {
  fade_ = alpha;
  return *this;
}

Control& Control::rise(int turn) {
  rise_ = turn;
  return *this;
}

Control& Control::press(Callback action) {
  press_ = std::move(action);
  return *this;
}

Control& Control::off(bool off) {
  off_ = off;
  return *this;
}

Control& Control::holds_focus(bool holds) {
  holds_focus_ = holds;
  return *this;
}

Control& Control::on(bool on) {
  on_ = on;
  return *this;
}

Control& Control::on_focus(Callback action) {
  on_focus_ = std::move(action);
  return *this;
}

Control& Control::on_move(std::function<bool(Press)> answer) {
  on_move_ = std::move(answer);
  return *this;
}

Control& Control::on_point(Callback action) {
  on_point_ = std::move(action);
  return *this;
}

Control& Control::hint(Caption caption) {
  hint_ = std::move(caption);
  return *this;
}

Control& Control::quiet() {
  quiet_ = true;
  return *this;
}

Control& Control::no_sideways_stick() {
  no_sideways_stick_ = true;
  return *this;
}

Control& Control::no_focus() {
  no_focus_ = true;
  return *this;
}

Control& Control::key(std::string key) {
  key_ = std::move(key);
  return *this;
}

Control& Control::modal(Callback back) {
  modal_ = true;
  back_ = std::move(back);
  return changed();
}

Control& Control::ignore_presses(float seconds) {
  presses_ignored_for_ = seconds;
  if (ui_) appeared_ = ui_->time_;
  return *this;
}

Control& Control::arrange(Arrange how, float gap_x, float gap_y, int columns) {
  arrange_ = how;
  gap_[0] = gap_x;
  gap_[1] = gap_y;
  columns_ = std::max(1, columns);
  return changed();
}

Control& Control::pack(float where) {
  pack_ = where;
  return changed();
}

Control& Control::when_seen(std::function<void(Control&)> fill) {
  fill_ = std::move(fill);
  if (ui_) ui_->unfilled_ = true;
  return *this;
}

Control& Control::filled_by(std::function<void(Control&)> fill) {
  refill_ = std::move(fill);
  // The queue holds a weak reference, so it doesn't keep a control alive that is removed before
  // its turn.
  if (ui_ && ui_->postpones_)
    ui_->postponed_.push_back(weak_from_this());
  else
    refill();
  return *this;
}

void Control::refill() {
  // Works on a copy, because the function may replace `refill_` while it runs.
  auto fill = refill_;
  if (!fill) return;
  if (!ui_) return void(remake(fill));
  // It is being filled now, so its place in the queue is dropped to avoid filling it twice.
  std::erase_if(ui_->postponed_, [&](const ControlRef& one) { return one.lock().get() == this; });
  // Nested controls are filled at once.
  const bool postpones = std::exchange(ui_->postpones_, false);
  remake(fill);
  if (ui_) ui_->postpones_ = postpones;
}

// ---- Queries

Control* Control::find(const std::string& key) const {
  // Searches depth first: a match inside an earlier child comes before a later sibling. An empty
  // key finds nothing, although controls without a key store one.
  for (const auto& child : children_) {
    if (!key.empty() && child->key_ == key) return child.get();
    if (Control* found = child->find(key)) return found;
  }
  return nullptr;
}

bool Control::shown() const {
  const Control* c = this;
  while (!c->hidden_ && c->parent_) c = c->parent_;
  // The climb ends at the first hidden control or at the top. A detached branch ends at its own
  // top instead of the root, so it doesn't count as shown.
  return !c->hidden_ && ui_ && c == &ui_->root();
}

bool Control::inside(const Control& other) const {
  for (const Control* c = this; c; c = c->parent_) {
    if (c == &other) return true;
  }
  return false;
}

Rect Control::rect() const {
  if (ui_) ui_->lay_out();
  return {at_[0], at_[1], size_[0], size_[1]};
}

Rect Control::touch_area() const {
  constexpr float MIN_TOUCH_SIZE = 48;  // units
  Rect r = rect();
  // A control of 30 by 60 gets (48 - 30) / 2 = 9 units on the left and right and none above or
  // below, which makes 48 by 60.
  float x = std::max(0.f, MIN_TOUCH_SIZE - r.w) / 2, y = std::max(0.f, MIN_TOUCH_SIZE - r.h) / 2;
  return {r.x - x, r.y - y, r.w + 2 * x, r.h + 2 * y};
}

void Control::click() {
  if (off_ || !press_) return;
  // The action may remove this control, or replace its action.
  auto keep = shared_from_this();
  Callback action = press_;
  if (ui_) {
    // Recorded before the action, which may take the control out of the Ui.
    let_go_ = ui_->time_;
    ui_->clicked_ = keep;
  }
  action();
  // `keep` still holds the control, so its members can be read even if the action removed it.
  if (!quiet_ && ui_context().sound) ui_context().sound(UiSound::press);
}

void Control::pointer_up(Vec2 at) {
  // Letting go outside the enlarged area does nothing, so a press can be withdrawn by sliding off.
  if (touch_area().has(at)) click();
}
