#pragma once

// Scrollable lists. They follow the finger, the wheel and the focus, and fade out at the edges
// where there is more.

#include "engine/ui/control.h"

class Scroll : public Control {
 public:
  explicit Scroll(int axis) : axis_(axis) {}

  float position() const { return position_; }
  float furthest() const { return std::max(0.f, length_ - size_[axis_]); }
  bool scroll_to(float position);  // false if it was there already
  void start_at(float position) { position_ = wanted_ = position; }  // before its first layout
  bool scroll_by(float units) { return scroll_to(position_ + units); }
  // Scrolls a child into view, without cutting the heading above the first focusable one.
  void reveal(const Control& control);
  Scroll& fade_into(Colour colour) {  // `colour` is the background behind the list
    fade_ = colour;
    behind_ = nullptr;
    return *this;
  }
  Scroll& fade_into(const ThemeStyle& behind) {
    behind_ = &behind;
    return *this;
  }
  int axis() const { return axis_; }
  bool scrolls_at(Vec2 at) const { return furthest() > 1 && rect().has(at); }

  Scroll* as_scroll() override { return this; }
  bool clips() const override { return true; }
  bool takes_pointer(Vec2 at) const override;
  // Only used for drags that begin on its scroll bar.
  bool drags(int) const override { return true; }
  void pointer_down(Vec2 at) override;
  void pointer_move(Vec2 at) override;
  void pointer_up(Vec2) override {}

 protected:
  void measure(int axis) override;
  void settle(int axis) override;
  void paint_above(Canvas& canvas) const override;

 private:
  Rect bar() const;
  Rect thumb() const;
  void keep_heading_whole(const Control& control);

  int axis_;                         // 0 sideways, 1 up and down
  float position_ = 0, length_ = 0;  // `length_` of the content
  float wanted_ = 0;                 // position once there is enough content for it again
  float grabbed_ = 0;                // position within the thumb
  Colour fade_{0, 0, 0, 0};
  const ThemeStyle* behind_ = nullptr;  // instead
};

// Children are in a column; `arrange` makes it a grid.
Scroll& scroll(Control& in, float gap = 8);
Scroll& scroll_sideways(Control& in, float gap = 8);
