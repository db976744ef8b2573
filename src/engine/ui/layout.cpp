#include "engine/ui/control.h"
#include "engine/window.h"

// Places are found in four rounds: how wide everything wants to be, from the inside out; how wide
// it becomes, from the outside in; then the same for the heights, which follow from the widths.

float Control::padding(int axis, bool far) const {
  float more = 0;
  if (safe_) {
    const Insets& safe = view().safe;
    more = axis ? (far ? safe.bottom : safe.top) : (far ? safe.right : safe.left);
  }
  return pad_[axis][far] + more;
}

Rect Control::inner() const {
  float x = padding(0, false), y = padding(1, false);
  return {at_[0] + x, at_[1] + y, size_[0] - x - padding(0, true), size_[1] - y - padding(1, true)};
}

void Control::measure(int axis) {
  Extent line, most;  // one after the other, and all on the same place
  float rows = 0, row = 0;
  int seen = 0, last_line = 0;
  for (const auto& child : children_) {
    if (child->hidden_) continue;
    child->measure(axis);
    const Extent& e = child->extent_[axis];
    int in_line = arrange_ == Arrange::grid ? seen / columns_ : child->line_;
    if (seen && in_line != last_line) {
      rows += row + gap_[1];
      row = 0;
    }
    row = std::max(row, e.wanted);
    last_line = in_line;
    float gap = seen++ ? gap_[axis] : 0;
    line.wanted += gap + e.wanted;
    line.least += gap + e.least;
    most.wanted = std::max(most.wanted, e.wanted);
    most.least = std::max(most.least, e.least);
  }
  Extent all = most;
  if (arrange_ == (axis ? Arrange::column : Arrange::row)) {
    all = line;
  } else if (arrange_ == Arrange::grid && axis == 0) {
    float n = float(columns_), gaps = (n - 1) * gap_[0];
    all = {most.wanted * n + gaps, most.least * n + gaps};
  } else if (arrange_ == Arrange::flow && axis == 0) {
    all.wanted = line.wanted;
  } else if (arrange_ == Arrange::grid || arrange_ == Arrange::flow) {
    all = {rows + row, rows + row};
  }

  Extent own = content(axis);
  float around = padding(axis, false) + padding(axis, true);
  extent_[axis] = {std::max(std::max(own.wanted, all.wanted) + around, least_[axis]),
                   std::max(std::max(own.least, all.least) + around, least_[axis])};
}

void Control::put(int axis, float at, float size) {
  // Whole units keep texts sharp; both ends are rounded, so that neighbours still meet.
  at_[axis] = std::round(at);
  size_[axis] = std::max(0.f, std::round(at + size) - at_[axis]);
  settle(axis);
}

void Control::put_aligned(int axis, float at, float room) {
  if (spot_.w > 0) {
    float k = parent_ && parent_->sketch_[axis] > 0 ? room / parent_->sketch_[axis] : 1;
    return put(axis, at + (axis ? spot_.y : spot_.x) * k, (axis ? spot_.h : spot_.w) * k);
  }
  if (anchor_[axis] < 0) return put(axis, at, room);
  float size = std::min(extent_[axis].wanted, room);
  put(axis, at + (room - size) * anchor_[axis], size);
}

void Control::settle(int axis) {
  Rect r = inner();
  float at = axis ? r.y : r.x, room = axis ? r.h : r.w;
  if (arrange_ == (axis ? Arrange::column : Arrange::row)) return settle_line(axis, at, room);
  if (arrange_ == Arrange::grid) return settle_grid(axis, at, room);
  if (arrange_ == Arrange::flow) return settle_flow(axis, at, room);
  for (const auto& child : children_) {
    if (!child->hidden_) child->put_aligned(axis, at, room);
  }
}

void Control::settle_line(int axis, float at, float room) {
  float wanted = 0, can_yield = 0, shares = 0, gaps = 0;
  for (const auto& child : children_) {
    if (child->hidden_) continue;
    const Extent& e = child->extent_[axis];
    child->size_[axis] = e.wanted;
    wanted += e.wanted;
    can_yield += e.wanted - e.least;
    shares += child->grow_;
    gaps += gap_[axis];
  }
  room -= std::max(0.f, gaps - gap_[axis]);

  if (wanted > room) {
    float k = can_yield > 0 ? std::min(1.f, (wanted - room) / can_yield) : 0;
    for (const auto& child : children_) {
      const Extent& e = child->extent_[axis];
      child->size_[axis] -= (e.wanted - e.least) * k;
    }
    at += pack_ * std::max(0.f, room - wanted);
  } else if (shares > 0) {
    // Who wants more than a share keeps what it wants; the others share the rest.
    float free = room;
    for (const auto& child : children_) {
      if (!child->hidden_ && child->grow_ <= 0) free -= child->size_[axis];
    }
    auto open = [&](const Control& c) { return !c.hidden_ && c.grow_ > 0 && c.size_[axis] >= 0; };
    for (bool again = true; again;) {
      again = false;
      for (const auto& child : children_) {
        if (!open(*child) || child->size_[axis] <= free * child->grow_ / shares + 0.01f) continue;
        free -= child->size_[axis];
        shares -= child->grow_;
        child->size_[axis] = -child->size_[axis];  // settled
        again = true;
      }
    }
    for (const auto& child : children_) {
      if (open(*child)) child->size_[axis] = free * child->grow_ / shares;
      child->size_[axis] = std::abs(child->size_[axis]);
    }
  } else {
    at += pack_ * (room - wanted);
  }

  for (const auto& child : children_) {
    if (child->hidden_) continue;
    float size = child->size_[axis];
    child->put(axis, at, size);
    at += size + gap_[axis];
  }
}

void Control::settle_grid(int axis, float at, float room) {
  float cell = (room + gap_[0]) / float(columns_);  // with the gap after it
  int i = 0;
  for (size_t first = 0; first < children_.size();) {
    // One row at a time, because all in it are as high as the highest.
    size_t end = first;
    float high = 0;
    for (int n = 0; end < children_.size() && n < columns_; ++end) {
      if (children_[end]->hidden_) continue;
      high = std::max(high, children_[end]->extent_[1].wanted);
      ++n;
    }
    for (; first < end; ++first) {
      Control& child = *children_[first];
      if (child.hidden_) continue;
      if (axis) {
        child.put_aligned(1, at, high);
      } else {
        child.put_aligned(0, at + float(i++ % columns_) * cell, cell - gap_[0]);
      }
    }
    if (axis) at += high + gap_[1];
  }
}

void Control::settle_flow(int axis, float at, float room) {
  int line = 0;
  float next = at;
  for (size_t first = 0; first < children_.size(); ++line) {
    size_t end = first;
    float length = 0, high = 0;
    for (; end < children_.size(); ++end) {
      Control& child = *children_[end];
      if (child.hidden_) continue;
      float size = child.extent_[0].wanted;
      if (axis ? child.line_ != line : length > 0 && length + size > room) break;
      child.line_ = line;
      length += size + gap_[0];
      high = std::max(high, child.extent_[1].wanted);
    }
    float x = at + pack_ * std::max(0.f, room - (length - gap_[0]));
    for (; first < end; ++first) {
      Control& child = *children_[first];
      if (child.hidden_) continue;
      if (axis) {
        child.put_aligned(1, next, high);
      } else {
        float size = std::min(room, child.extent_[0].wanted);
        child.put(0, x, size);
        x += size + gap_[0];
      }
    }
    next += high + gap_[1];
  }
}

void Control::shift_children(int axis, float by) {
  for (const auto& child : children_) {
    child->at_[axis] += by;
    child->shift_children(axis, by);
  }
}
