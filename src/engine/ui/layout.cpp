/*
 * Works out the place and size of the controls in a tree. measure() collects in extent_ what each
 * control wants and what it needs at least, children first. put() then fixes one axis of a control
 * and calls settle(), which divides the inner space and puts the children in turn, so one put()
 * lays out everything below. Hidden children take neither space nor a gap. A flow also carries its
 * line breaks from the width pass to the height pass, in line_.
 */
#include <span>

#include "engine/ui/ui.h"

// Layout takes four passes: preferred widths from the inside out, final widths from the outside in,
// then the same for the heights, which depend on the widths.

// The space of one control in a line.
struct Share {
  float wanted = 0, least = 0, grow = 0, size = 0;
};

namespace {

// Distributes the space and returns the rest.
float share_out(std::span<Share> all, float room) {
  float wanted = 0, can_yield = 0, shares = 0;
  for (Share& s : all) {
    s.size = s.wanted;
    wanted += s.wanted;
    can_yield += s.wanted - s.least;
    shares += s.grow;
  }
  if (wanted > room) {
    // Everyone gives up the same part of what they can spare. Wanted 100 and 60, least 40 and 60,
    // room 130: k is 0.5 and the sizes are 70 and 60. At k = 1 the line may still be longer than
    // the room.
    float k = can_yield > 0 ? std::min(1.f, (wanted - room) / can_yield) : 0;
    for (Share& s : all) s.size -= (s.wanted - s.least) * k;
    return 0;
  }
  if (shares <= 0) return room - wanted;
  // Controls that need more than their share keep their size; the others share the rest.
  for (const Share& s : all) {
    if (s.grow <= 0) room -= s.size;
  }
  // Each control taken out leaves less per share, which can push out another. Room 300, equal
  // shares, wanted 200, 60 and 20: the first keeps 200, then 60 exceeds 50, and the last gets 40.
  for (bool again = true; again;) {
    again = false;
    for (Share& s : all) {
      if (s.grow <= 0 || s.wanted <= room * s.grow / shares + 0.01f) continue;
      room -= s.wanted;
      shares -= s.grow;
      s.grow = 0;  // done
      again = true;
    }
  }
  for (Share& s : all) {
    if (s.grow > 0) s.size = room * s.grow / shares;
  }
  return 0;
}

}  // namespace

float Control::padding(int axis, bool at_end) const {
  float more = 0;
  if (safe_ && ui_) {
    const Insets& safe = ui_->view_.safe;
    more = axis ? (at_end ? safe.bottom : safe.top) : (at_end ? safe.right : safe.left);
  }
  return pad_[axis][at_end] + more;
}

Rect Control::inner() const {
  float x = padding(0, false), y = padding(1, false);
  return {at_[0] + x, at_[1] + y, size_[0] - x - padding(0, true), size_[1] - y - padding(1, true)};
}

void Control::measure(int axis) {
  Extent line, most;  // the sum for rows and columns, the maximum for stacks
  float rows = 0, row = 0;
  int seen = 0, last_line = 0;
  for (const auto& child : children_) {
    if (child->hidden_) continue;
    child->measure(axis);
    const Extent& e = child->extent_[axis];
    // For a flow, line_ comes from settle_flow(), so its heights are right only after the widths
    // have been put.
    int in_line = arrange_ == Arrange::flow ? child->line_ : seen / columns_;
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
  } else if (arrange_ == Arrange::table && axis == 0) {
    float gaps = float(columns_ - 1) * gap_[0];
    all = {gaps, gaps};
    for (const Share& column : table_columns()) {
      all.wanted += column.wanted;
      all.least += column.least;
    }
  } else if (arrange_ == Arrange::flow && axis == 0) {
    all.wanted = line.wanted;
  } else if (arrange_ >= Arrange::grid) {
    // Heights only, as the widths are handled above; the test relies on the order of the values in
    // Arrange.
    all = {rows + row, rows + row};
  }

  Extent own = content(axis);
  float around = padding(axis, false) + padding(axis, true);
  // Content and children share the space, so the greater counts, not the sum. least_ includes the
  // padding.
  extent_[axis] = {std::max(std::max(own.wanted, all.wanted) + around, least_[axis]),
                   std::max(std::max(own.least, all.least) + around, least_[axis])};
  if (axis == 0 && fixed_width_) extent_[0] = {least_[0], least_[0]};
}

void Control::put(int axis, float at, float size) {
  // Rounded to whole units for sharp text; both ends are rounded, so that neighbours stay adjacent.
  at_[axis] = std::round(at);
  // From 10.4 with size 10.4, the ends 10 and 21 give 11, and a neighbour from 20.8 starts at 21
  // too.
  size_[axis] = std::max(0.f, std::round(at + size) - at_[axis]);
  settle(axis);
}

void Control::put_aligned(int axis, float at, float room) {
  if (spot_.w > 0) {
    // A spot is given in the units of the parent's sketch: with a sketch 400 wide and a room of
    // 600, x 100 and width 50 become 150 and 75.
    float k = parent_ && parent_->sketch_[axis] > 0 ? room / parent_->sketch_[axis] : 1;
    return put(axis, at + (axis ? spot_.y : spot_.x) * k, (axis ? spot_.h : spot_.w) * k);
  }
  if (anchor_[axis] == FILL) return put(axis, at, room);
  float size = std::min(extent_[axis].wanted, room);
  put(axis, at + (room - size) * anchor_[axis], size);
}

void Control::settle(int axis) {
  Rect r = inner();
  float at = axis ? r.y : r.x, room = axis ? r.h : r.w;
  if (arrange_ == (axis ? Arrange::column : Arrange::row)) return settle_line(axis, at, room);
  if (arrange_ == Arrange::grid || arrange_ == Arrange::table) return settle_grid(axis, at, room);
  if (arrange_ == Arrange::flow) return settle_flow(axis, at, room);
  for (const auto& child : children_) {
    if (!child->hidden_) child->put_aligned(axis, at, room);
  }
}

void Control::settle_line(int axis, float at, float room) {
  std::vector<Share> shares;
  for (const auto& child : children_) {
    if (child->hidden_) continue;
    const Extent& e = child->extent_[axis];
    shares.push_back({e.wanted, e.least, child->grow_});
  }
  // Without visible children, size() - 1 below would wrap around.
  if (shares.empty()) return;
  room -= gap_[axis] * float(shares.size() - 1);
  // share_out() leaves a rest only if nothing grows; a pack_ of 0.5 then centres the line.
  at += pack_ * share_out(shares, room);
  size_t i = 0;
  for (const auto& child : children_) {
    if (!child->hidden_) child->size_[axis] = shares[i++].size;
  }
  for (const auto& child : children_) {
    if (child->hidden_) continue;
    // Read before put() replaces it with the rounded size, so rounding errors do not add up along
    // the line.
    float size = child->size_[axis];
    child->put(axis, at, size);
    at += size + gap_[axis];
  }
}

// The widths of a table's columns, from their widest cells.
std::vector<Share> Control::table_columns() const {
  auto columns = std::vector<Share>(size_t(columns_));
  size_t i = 0;
  for (const auto& child : children_) {
    if (child->hidden_) continue;
    Share& column = columns[i++ % columns.size()];
    column.wanted = std::max(column.wanted, child->extent_[0].wanted);
    column.least = std::max(column.least, child->extent_[0].least);
    column.grow = std::max(column.grow, child->grow_);
  }
  return columns;
}

void Control::settle_grid(int axis, float at, float room) {
  std::vector<Share> columns;
  if (axis == 0) {
    room -= gap_[0] * float(columns_ - 1);
    if (arrange_ == Arrange::table) {
      columns = table_columns();
      at += pack_ * share_out(columns, room);
    } else {
      columns.assign(size_t(columns_), {.size = room / float(columns_)});
    }
  }
  for (size_t first = 0; first < children_.size();) {
    // Row by row, because all cells are as high as the highest.
    size_t end = first;
    float high = 0, x = at;
    // columns_ has to be at least 1, otherwise no child is passed and the outer loop does not end.
    for (int n = 0; end < children_.size() && n < columns_; ++end) {
      if (children_[end]->hidden_) continue;
      high = std::max(high, children_[end]->extent_[1].wanted);
      ++n;
    }
    for (size_t column = 0; first < end; ++first) {
      Control& child = *children_[first];
      if (child.hidden_) continue;
      if (axis) {
        child.put_aligned(1, at, high);
      } else {
        float wide = columns[column++].size;
        child.put_aligned(0, x, wide);
        x += wide + gap_[0];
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
      // The width pass breaks the lines, the height pass follows line_. A line takes its first
      // child however wide, so the loop moves on. Room 100, gap 10 and children 40 wide: two fit,
      // and the third would need 140.
      if (axis ? child.line_ != line : length > 0 && length + size > room) break;
      child.line_ = line;
      length += size + gap_[0];
      high = std::max(high, child.extent_[1].wanted);
    }
    // length ends with a gap too many, which is taken off.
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

// Moves everything below the control, hidden or not, but not the control itself; places stay whole
// only if `by` is whole.
void Control::shift_children(int axis, float by) {
  for (const auto& child : children_) {
    child->at_[axis] += by;
    child->shift_children(axis, by);
  }
}
