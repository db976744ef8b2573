#include "engine/ui/control.h"

#include <utility>

#include "engine/ui/ui.h"

namespace {

constexpr float SMALLEST_LETTERS = 10;
constexpr float ICON_GAP = 10;  // between a picture and the text beside it

// Without its last letter, which may take several bytes.
std::string_view one_less(std::string_view text) {
  do {
    text.remove_suffix(1);
  } while (!text.empty() && (uint8_t(text.back()) & 0xc0) == 0x80 && (uint8_t(text.back()) & 0x80));
  return text;
}

}  // namespace

Control::~Control() {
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

// What is let go may be in the middle of its own action; its caller keeps it until that is done.
void Control::clear() {
  for (const auto& child : std::exchange(children_, {})) {
    child->parent_ = nullptr;
    child->join(nullptr);
  }
  changed();
}

void Control::remove() {
  if (!parent_) return;
  auto self = shared_from_this();
  auto& siblings = parent_->children_;
  siblings.erase(std::find(siblings.begin(), siblings.end(), self));
  parent_->changed();
  parent_ = nullptr;
  join(nullptr);
}

void Control::changed() {
  if (ui_) ui_->changed_ = true;
}

// ---- Wishes

Control& Control::least(float w, float h) {
  least_[0] = w;
  least_[1] = h;
  changed();
  return *this;
}

Control& Control::grow(float share) {
  grow_ = share;
  changed();
  return *this;
}

Control& Control::at(float x, float y) {
  anchor_[0] = x;
  anchor_[1] = y;
  changed();
  return *this;
}

Control& Control::spot(const Rect& r) {
  spot_ = r;
  changed();
  return *this;
}

Control& Control::pad(float left, float top, float right, float bottom) {
  pad_[0][0] = left;
  pad_[0][1] = right;
  pad_[1][0] = top;
  pad_[1][1] = bottom;
  changed();
  return *this;
}

Control& Control::keep_safe() {
  safe_ = true;
  changed();
  return *this;
}

Control& Control::hide(bool hidden) {
  if (hidden_ == hidden) return *this;
  hidden_ = hidden;
  if (ui_) appeared_ = ui_->time_;
  changed();
  return *this;
}

Control& Control::look(const Style& style) {
  style_ = style;
  return *this;
}

Control& Control::text(std::string text) {
  if (text == text_) return *this;
  text_ = std::move(text);
  edition_ = -1;
  changed();
  return *this;
}

Control& Control::raw(bool raw) {
  raw_ = raw;
  edition_ = -1;
  changed();
  return *this;
}

Control& Control::size(float units) {
  letters_ = units;
  edition_ = -1;
  changed();
  return *this;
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
  changed();
  return *this;
}

Control& Control::outlined(float units) {
  outlined_ = units;
  return *this;
}

Control& Control::picture(const Image& image, float w, float h) {
  image_ = image;
  if (image_size_[0] != w || image_size_[1] != h) changed();
  image_size_[0] = w;
  image_size_[1] = h;
  return *this;
}

Control& Control::above() {
  above_ = true;
  changed();
  return *this;
}

Control& Control::fade(float alpha) {
  fade_ = alpha;
  return *this;
}

Control& Control::rise(int turn) {
  rise_ = turn;
  return *this;
}

Control& Control::press(Action action) {
  press_ = std::move(action);
  return *this;
}

Control& Control::off(bool off) {
  off_ = off;
  return *this;
}

Control& Control::on(bool on) {
  on_ = on;
  return *this;
}

Control& Control::on_focus(Action action) {
  on_focus_ = std::move(action);
  return *this;
}

Control& Control::on_point(Action action) {
  on_point_ = std::move(action);
  return *this;
}

Control& Control::hint(std::string text) {
  hint_ = std::move(text);
  return *this;
}

Control& Control::quiet() {
  quiet_ = true;
  return *this;
}

Control& Control::no_focus() {
  no_focus_ = true;
  return *this;
}

Control& Control::modal(Action back) {
  modal_ = true;
  back_ = std::move(back);
  changed();
  return *this;
}

Control& Control::arrange(Arrange how, float gap_x, float gap_y, int columns) {
  arrange_ = how;
  gap_[0] = gap_x;
  gap_[1] = gap_y;
  columns_ = std::max(1, columns);
  changed();
  return *this;
}

Control& Control::pack(float where) {
  pack_ = where;
  changed();
  return *this;
}

Control& Control::when_seen(std::function<void(Control&)> fill) {
  fill_ = std::move(fill);
  return *this;
}

// ---- Questions

bool Control::shown() const {
  const Control* c = this;
  while (!c->hidden_ && c->parent_) c = c->parent_;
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

void Control::click() {
  if (off_ || !press_) return;
  // The action may take this control away, or give it another action.
  auto keep = shared_from_this();
  Action action = press_;
  if (ui_) let_go_ = ui_->time_;
  action();
  if (!quiet_ && ui_help().sound) ui_help().sound(UiSound::press);
}

void Control::pointer_up(Vec2 at) {
  if (rect().has(at)) click();
}

// ---- Text

float Control::letter_size() const {
  return std::round(letters_ * ui_help().text_size);
}

TextStyle Control::letters(float size) const {
  TextStyle style;
  style.size = size;
  style.colour = off_ ? style_.off_text : colour_.a > 0 ? colour_ : style_.text;
  style.align = align_;
  if (outlined_ > 0) {
    style.outline = outlined_;
  } else if (!off_) {
    style.shadow = {2, 2};
    style.shadow_colour = style_.text_shadow;
  }
  return style;
}

// Translates when the language has changed, and finds the size and the lines for this width.
void Control::fit_text(float width) {
  const UiHelp& help = ui_help();
  if (edition_ != help.edition) {
    edition_ = help.edition;
    shown_ = raw_ ? text_ : translated(text_);
    shown_width_ = -1;
  }
  if (width == shown_width_) return;
  shown_width_ = width;
  shown_size_ = letter_size();
  lines_.clear();
  if (shown_.empty()) return;
  if (wrap_) {
    lines_ = wrap_text(letters(shown_size_), shown_, width);
    return;
  }
  std::string_view line = shown_;
  float wide = text_width(letters(shown_size_), line);
  while (wide > width + 0.5f && shown_size_ > SMALLEST_LETTERS) {
    --shown_size_;
    wide = text_width(letters(shown_size_), line);
  }
  while (wide > width + 0.5f && !line.empty()) {
    line = one_less(line);
    wide = text_width(letters(shown_size_), line);
  }
  lines_.push_back(line);
}

Control::Extent Control::content(int axis) {
  float image = image_size_[axis];
  bool has_text = !text_.empty();
  bool in_line = image_size_[0] > 0 && has_text && above_ == (axis == 1);
  float between = in_line ? (above_ ? 4 : ICON_GAP) : 0;
  Extent e;
  if (has_text && axis == 0) {
    fit_text(1e6f);
    if (!wrap_) {
      e.wanted = std::ceil(text_width(letters(shown_size_), shown_));
      e.least = e.wanted * std::min(1.f, SMALLEST_LETTERS / shown_size_);
    }
  } else if (has_text) {
    float beside = image_size_[0] > 0 && !above_ ? image_size_[0] + ICON_GAP : 0;
    fit_text(inner().w - beside);
    e.wanted = float(std::max<size_t>(1, lines_.size())) * line_height(letters(shown_size_));
    e.least = e.wanted;
  }
  if (in_line) return {image + between + e.wanted, image + between + e.least};
  return {std::max(image, e.wanted), std::max(image, e.least)};
}

// ---- Drawing

void Control::paint(Canvas& canvas, const Mood& mood) const {
  if (style_.fill.a > 0 || style_.border.a > 0 || mood.focused) {
    paint_box(canvas, rect(), style_, mood);
  }
  paint_content(canvas, mood);
}

void Control::paint_content(Canvas& canvas, const Mood& mood) const {
  if (text_.empty() && image_size_[0] <= 0) return;
  Rect r = inner();
  // What is written on a button stands in the middle of its body, above the foot.
  r.y += mood.sunk - (mood.pressed || off_ ? 0 : std::round(style_.foot / 2));

  TextStyle style = letters(shown_size_);
  float high = text_.empty() ? 0 : float(lines_.size()) * line_height(style);
  if (image_size_[0] > 0) {
    float w = image_size_[0], h = image_size_[1];
    Rect to{r.x, r.y + (r.h - h) / 2, w, h};
    if (above_ || text_.empty()) {
      to.x = r.x + (r.w - w) / 2;
      if (!text_.empty()) to.y = r.y + std::max(0.f, (r.h - h - 4 - high) / 2);
      r = {r.x, to.bottom() + 4, r.w, high};
    } else {
      float wide = lines_.empty() ? 0 : text_width(style, lines_[0]);
      float free = align_ == Align::left ? 0 : r.w - w - ICON_GAP - wide;
      if (align_ == Align::centre) free /= 2;
      to.x += std::max(0.f, free);
      r = {to.right() + ICON_GAP, r.y, r.right() - to.right() - ICON_GAP, r.h};
      style.align = Align::left;
    }
    if (const Picture* p = image_.get()) {
      Vec2 from =
          image_.look.part.w > 0 ? image_.look.part.size() : Vec2{float(p->w()), float(p->h())};
      float k = std::min(to.w / from.x, to.h / from.y);
      // Pixels stay equally large: only whole enlargements.
      if (k > 1) k = std::floor(k);
      Vec2 size = from * k;
      Look look = image_.look;
      if (off_) look.tint.a *= 0.5f;
      canvas.picture(*p, {to.centre().x - size.x / 2, to.centre().y - size.y / 2, size.x, size.y},
                     look);
    }
  }
  float x = style.align == Align::left     ? r.x
            : style.align == Align::centre ? r.x + r.w / 2
                                           : r.right();
  float y = r.y + (r.h - high) / 2;
  for (std::string_view line : lines_) {
    canvas.text(style, {x, y}, line);
    y += line_height(style);
  }
}

// ---- How screens are written

Control& column(Control& in, float gap) {
  return in.add().arrange(Arrange::column, 0, gap);
}

Control& row(Control& in, float gap) {
  return in.add().arrange(Arrange::row, gap, 0);
}

Control& grid(Control& in, int columns, float gap) {
  return in.add().arrange(Arrange::grid, gap, gap, columns);
}

Control& flow(Control& in, float gap) {
  return in.add().arrange(Arrange::flow, gap, gap);
}

Control& stack(Control& in) {
  return in.add();
}

Control& filler(Control& in) {
  return in.add().grow();
}

Control& gap(Control& in, float units) {
  return in.add().least(units, units);
}

Control& label(Control& in, std::string text, float size) {
  return in.add().text(std::move(text)).size(size);
}

Control& picture(Control& in, const Image& image, float w, float h) {
  return in.add().picture(image, w, h);
}

Control& cover(Control& in, const Image& image) {
  return drawn(in, [image](Canvas& canvas, const Rect& r) {
    const Picture* p = image.get();
    if (!p || r.w <= 0 || r.h <= 0) return;
    Look look = image.look;
    Rect all = look.part.w > 0 ? look.part : Rect{0, 0, float(p->w()), float(p->h())};
    float k = std::max(r.w / all.w, r.h / all.h);
    Vec2 seen = r.size() / k, middle = all.centre();
    look.part = {middle.x - seen.x / 2, middle.y - seen.y / 2, seen.x, seen.y};
    canvas.picture(*p, r, look);
  });
}

Control& button(Control& in, std::string text, Action press) {
  return in.add()
      .look(dress().button)
      .text(std::move(text))
      .align(Align::centre)
      .pad(14, 8)
      .least(0, 52)
      .press(std::move(press));
}

Control& button(Control& in, const Image& icon, float size, Action press) {
  return in.add()
      .look(dress().button)
      .picture(icon, size, size)
      .pad(8, 6)
      .least(52, 44)
      .press(std::move(press));
}

Control& drawn(Control& in, std::function<void(Canvas&, const Rect&)> draw) {
  struct Drawn : Control {
    std::function<void(Canvas&, const Rect&)> draw;
    explicit Drawn(std::function<void(Canvas&, const Rect&)> d) : draw(std::move(d)) {}
    void paint(Canvas& canvas, const Mood& mood) const override {
      Control::paint(canvas, mood);
      draw(canvas, inner());
    }
  };
  return in.add<Drawn>(std::move(draw));
}

Control& pop_up(Control& root, Action back, float darkness) {
  Style veil;
  veil.fill = Colour(0, 0, 0, darkness);
  return root.add().look(veil).modal(std::move(back)).hide();
}
