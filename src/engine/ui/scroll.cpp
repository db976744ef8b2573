/*
 * A list lays out its children at their full length and then shifts them back by its position.
 * `measure` notes the content's length, `settle` places the children and limits the position, and
 * later scrolling by wheel, focus or bar goes through `scroll_to`, which shifts them without a new
 * layout. What is painted above them shows where there is more.
 */
#include "engine/ui/scroll.h"

#include "engine/ui/ui.h"

namespace {

constexpr float BAR_WIDTH = 30;  // to touch
constexpr float VISIBLE_BAR_WIDTH = 12;
constexpr float FADE_SIZE = 30;
constexpr int FADE_STEPS = 5;

}  // namespace

void Scroll::measure(int axis) {
  Control::measure(axis);
  if (axis != axis_) return;
  // A list can be shorter than its content.
  Extent& e = extent_[axis];
  // Has to be read before `wanted` is replaced below.
  length_ = e.wanted;
  e.least = least_[axis];
  if (grow_ > 0 || axis == 0) e.wanted = e.least;
}

void Scroll::settle(int axis) {
  if (axis != axis_) return Control::settle(axis);
  float seen = size_[axis];
  // Pretends to be as long as the content while the children are placed. The real size must be
  // back before `furthest` is called, which depends on it.
  size_[axis] = std::max(seen, length_);
  Control::settle(axis);
  size_[axis] = seen;
  // `wanted_` itself stays. If it is 500 and the content shrinks so that 300 is the furthest, the
  // list shows 300, but returns to 500 when the content is back.
  position_ = std::clamp(wanted_, 0.f, furthest());
  shift_children(axis, -position_);
}

bool Scroll::scroll_to(float position) {
  Rect now = rect();  // also updates the layout after additions
  position = wanted_ = std::clamp(std::round(position), 0.f, furthest());
  // Without a layout nothing moves, but `wanted_` is kept for the next `settle`.
  if (now.w <= 0 || position == position_) return false;
  shift_children(axis_, position_ - position);
  position_ = position;
  return true;
}

void Scroll::reveal(const Control& control) {
  Rect r = control.rect(), seen = rect();
  float from = axis_ ? r.y - seen.y : r.x - seen.x;
  float to = from + (axis_ ? r.h : r.w);
  if (from < FADE_SIZE) {
    scroll_by(from - FADE_SIZE);
  } else if (to > size_[axis_] - FADE_SIZE) {
    // `from` is the limit, so that a control longer than the view shows its start. In a view of
    // 400, one from 50 to 550 scrolls by min(50, 180) = 50.
    scroll_by(std::min(from, to - size_[axis_] + FADE_SIZE));
  }
  if (axis_ && position_ > 0) keep_heading_whole(control);
}

// The heading above the first focusable controls is seen as a whole, if `control` then is, too, or
// not at all.
void Scroll::keep_heading_whole(const Control& control) {
  constexpr float HEADING_GAP = 18;  // above the first focusable control, where the fade covers it
  const Rect r = control.rect();
  float top = 1e9f;
  for (const Control* c : focusables(*this)) top = std::min(top, c->rect().y);
  // `start` is where the content begins on the screen, also when that is scrolled out of view.
  // `heading` is the position at which the heading is just gone.
  const float start = rect().y - position_, heading = top - start - HEADING_GAP;
  const bool is_first = r.y - top < 2;
  if (!is_first && position_ >= heading) return;
  // With a view of 400 and `heading` 100, a control that ends at 350 in the content fits below the
  // heading, so the list goes to 0. One from 360 to 410 doesn't, so it goes to min(100, 330) =
  // 100.
  if (r.bottom() - start <= size_[axis_] - (is_first ? 0 : FADE_SIZE / 2))
    scroll_to(0);
  else if (!is_first)
    scroll_to(std::min(heading, r.y - start - FADE_SIZE));
}

// ---- The bar

Rect Scroll::bar() const {
  Rect r = rect();
  return axis_ ? Rect{r.right() - BAR_WIDTH, r.y, BAR_WIDTH, r.h}
               : Rect{r.x, r.bottom() - BAR_WIDTH, r.w, BAR_WIDTH};
}

Rect Scroll::thumb() const {
  Rect r = bar();
  float all = axis_ ? r.h : r.w;
  // A bar of 400 for a content of 1600 gives a thumb of 100. Halfway through the list it begins at
  // 150.
  float size = std::max(40.f, std::round(all * all / std::max(all, length_)));
  float from = furthest() > 0 ? std::round((all - size) * position_ / furthest()) : 0;
  return axis_ ? Rect{r.x, r.y + from, r.w, size} : Rect{r.x + from, r.y, size, r.h};
}

bool Scroll::takes_pointer(Vec2 at) const {
  return furthest() > 1 && bar().has(at);
}

void Scroll::pointer_down(Vec2 at) {
  Rect t = thumb();
  // A press beside the thumb takes it by its middle, so it jumps to the pointer at once.
  grabbed_ = t.has(at) ? (axis_ ? at.y - t.y : at.x - t.x) : (axis_ ? t.h : t.w) / 2;
  pointer_move(at);
}

void Scroll::pointer_move(Vec2 at) {
  Rect r = bar(), t = thumb();
  float way = axis_ ? r.h - t.h : r.w - t.w;
  float to = (axis_ ? at.y - r.y : at.x - r.x) - grabbed_;
  // No way is left if the thumb fills the bar, and the division would fail.
  if (way > 0) scroll_to(to / way * furthest());
}

void Scroll::paint_above(Canvas& canvas) const {
  if (furthest() <= 1) return;
  Rect r = rect();
  float step = FADE_SIZE / FADE_STEPS;
  Colour behind = behind_ ? behind_->fill.alpha(1) : fade_;
  // Strips go from the edge inwards, with factors from 1 down to 0.2. A transparent colour, the
  // default, means no fade.
  for (int i = 0; i < FADE_STEPS && behind.a > 0; ++i) {
    Colour colour = behind.faded(1 - float(i) / FADE_STEPS);
    float in = float(i) * step;
    if (position_ > 0) {
      canvas.box(axis_ ? Rect{r.x, r.y + in, r.w, step} : Rect{r.x + in, r.y, step, r.h}, colour);
    }
    if (position_ < furthest()) {
      canvas.box(axis_ ? Rect{r.x, r.bottom() - in - step, r.w, step}
                       : Rect{r.right() - in - step, r.y, step, r.h},
                 colour);
    }
  }
  float thin = (BAR_WIDTH - VISIBLE_BAR_WIDTH) / 2;
  auto slim = [&](const Rect& b) {
    return axis_ ? Rect{b.x + thin, b.y, VISIBLE_BAR_WIDTH, b.h}
                 : Rect{b.x, b.y + thin, b.w, VISIBLE_BAR_WIDTH};
  };
  paint_box(canvas, slim(bar()), theme().scroll_track);
  paint_box(canvas, slim(thumb()), theme().scroll_thumb);
}

// As it grows, `measure` asks only for its least height and not for that of the content.
Scroll& scroll(Control& in, float gap) {
  Scroll& s = in.add<Scroll>(1);
  // Padding for the scroll bar and the focus ring.
  s.arrange(Arrange::column, gap, gap).pad(8, 8, BAR_WIDTH + 4, 8).grow();
  return s;
}

Scroll& scroll_sideways(Control& in, float gap) {
  Scroll& s = in.add<Scroll>(0);
  s.arrange(Arrange::row, gap, gap).pad(8, 8, 8, BAR_WIDTH);
  return s;
}
