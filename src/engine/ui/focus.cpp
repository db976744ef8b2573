/*
 * Decides where the focus goes. move_focus() groups candidates into rows by their place on the
 * screen and chooses from these, while neighbour() compares the gaps between rectangles. A layer
 * remembers the key and centre of its last focused control in focus_; keep_focus() uses both to
 * find a substitute when that control can no longer have the focus, and first_focus() starts from
 * the centre. The searches through the tree skip a hidden control together with everything inside
 * it.
 */
#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"

namespace {

struct Spot {
  Control* control;
  Vec2 centre;
  float high;
};
using Row = std::vector<Spot>;

void collect_focusables(const Control& root, bool fields_too, std::vector<Control*>& found) {
  for (int i = 0; i < root.count(); ++i) {
    Control& child = root.child(i);
    if (child.is_hidden()) continue;
    if (child.takes_focus() && (fields_too || !child.is_field())) found.push_back(&child);
    collect_focusables(child, fields_too, found);
  }
}

// Groups controls into rows, sorted from top to bottom and left to right. Controls less than half
// their height lower belong to the same row.
std::vector<Row> rows_of(std::span<Control* const> among) {
  std::vector<Spot> spots;
  for (Control* c : among) {
    Rect r = c->rect();
    spots.push_back({c, r.centre(), r.h});
  }
  std::stable_sort(spots.begin(), spots.end(),
                   [](const Spot& a, const Spot& b) { return a.centre.y < b.centre.y; });
  std::vector<Row> rows;
  for (const Spot& s : spots) {
    bool joins = !rows.empty();
    if (joins) {
      const Spot& first = rows.back().front();
      // Compared with the first control of the row, so a staircase of controls does not run
      // together into one row. Two controls 40 high join up to 18 units apart; low ones join up to
      // 10.
      joins = s.centre.y - first.centre.y <= std::max(10.f, 0.45f * std::min(s.high, first.high));
    }
    if (!joins) rows.emplace_back();
    rows.back().push_back(s);
  }
  for (Row& row : rows) {
    std::stable_sort(row.begin(), row.end(),
                     [](const Spot& a, const Spot& b) { return a.centre.x < b.centre.x; });
  }
  return rows;
}

// From the end of a row to the nearest control beside it, preferring the same height.
const Spot* beside(const std::vector<Row>& rows, const Row& row, const Spot& from, float way) {
  const Spot* best = nullptr;
  float lowest = 0;
  for (const Row& other : rows) {
    if (&other == &row) continue;
    for (const Spot& s : other) {
      float side = (s.centre.x - from.centre.x) * way;
      if (side < 24) continue;
      // Height weighs most: 100 to the side at the same height scores 20 and beats 30 to the side
      // and 10 lower, which scores 36.
      float score = std::abs(s.centre.y - from.centre.y) * 3 + side * 0.2f;
      if (best && score >= lowest) continue;
      best = &s;
      lowest = score;
    }
  }
  return best;
}

// Text fields are left out, as focusables() skips them. Null if nothing can take the focus; on a
// tie the first in the tree wins.
Control* nearest_control(const Control& in, Vec2 at) {
  Control* best = nullptr;
  float shortest = 0;
  for (Control* c : focusables(in)) {
    float far = distance(c->rect().centre(), at);
    if (best && far >= shortest) continue;
    best = c;
    shortest = far;
  }
  return best;
}

// Unlike focusables(), this also finds text fields, so a field can regain the focus by its key. An
// empty key matches nothing.
Control* usable_with(const Control& in, const std::string& key) {
  for (int i = 0; i < in.count() && !key.empty(); ++i) {
    Control& child = in.child(i);
    if (child.is_hidden()) continue;
    if (child.key() == key && child.takes_focus()) return &child;
    if (Control* found = usable_with(child, key)) return found;
  }
  return nullptr;
}

}  // namespace

std::vector<Control*> focusables(const Control& root) {
  std::vector<Control*> found;
  if (root.shown()) collect_focusables(root, false, found);
  return found;
}

std::vector<Control*> row_around(const Control& control, const Control& in) {
  const Rect place = control.rect();
  std::vector<Control*> row = focusables(in);
  std::erase_if(row, [&](const Control* other) {
    return other->rect().bottom() <= place.y || other->rect().y >= place.bottom();
  });
  return row;
}

bool Ui::move_focus(Press direction, std::span<Control* const> among) {
  bool sideways = direction == Press::left || direction == Press::right;
  if (!sideways && direction != Press::up && direction != Press::down) return false;
  Control* from = focus();
  if (!from || from->is_field() || (sideways && from->uses_sideways())) return false;
  if (among.size() < 2) return false;

  std::vector<Row> rows = rows_of(among);
  size_t r = 0, i = 0;
  auto found = [&] {
    for (r = 0; r < rows.size(); ++r) {
      for (i = 0; i < rows[r].size(); ++i) {
        if (rows[r][i].control == from) return true;
      }
    }
    return false;
  };
  if (!found()) return false;
  const Row& row = rows[r];
  const Spot& start = row[i];
  // column_ is the x that moves up and down aim at. It survives a run of such moves, so from x 300
  // through a lone control at 100 the focus returns to 300; a focus that came another way starts
  // afresh.
  if (column_of_.lock().get() != from) column_ = start.centre.x;

  const Spot* target = nullptr;
  if (sideways) {
    bool right = direction == Press::right;
    if (i == (right ? row.size() - 1 : 0)) target = beside(rows, row, start, right ? 1 : -1);
    // Adding size - 1 is a step to the left that stays unsigned: in a row of 4, 0 goes to 3.
    if (!target) target = &row[(i + (right ? 1 : row.size() - 1)) % row.size()];
  } else {
    // Wraps to an invalid index above the first row.
    size_t next = direction == Press::down ? r + 1 : r - 1;
    if (next >= rows.size()) return false;
    target =
        &*std::min_element(rows[next].begin(), rows[next].end(), [&](const Spot& a, const Spot& b) {
          return std::abs(a.centre.x - column_) < std::abs(b.centre.x - column_);
        });
  }
  if (target->control == from) return false;
  if (sideways) column_ = target->centre.x;
  // Focusing may run code that removes the control, so it is kept alive until column_of_ is set.
  auto keep = target->control->shared_from_this();
  focus(keep.get());
  column_of_ = keep;
  return true;
}

bool Ui::move_in_row(Press direction, const Control& in) {
  if (direction != Press::left && direction != Press::right) return false;
  const Control* from = focus();
  if (!from || !from->inside(in)) return false;
  // The result does not matter: a sideways press inside `in` counts as taken even with nowhere to
  // go.
  move_focus(direction, row_around(*from, in));
  return true;
}

Control::Focus Ui::remembered(Control& control) {
  return {control.weak_from_this(), control.key(), control.rect().centre(), false};
}

// If the focused control is gone, hidden or disabled, silently moves the focus to the control with
// the same key, or to the nearest one.
void Ui::keep_focus() {
  Control& layer = front();
  Control::Focus& last = layer.focus_;
  // Noted while the control is still there, since its place cannot be asked for once it is gone.
  if (Control* now = focus()) last.at = now->rect().centre();
  if (focus() || last.given_up) return;
  Control* same = usable_with(layer, last.key);
  Control* found = same ? same : nearest_control(layer, *last.at);
  if (!found) return;
  auto keep = found->shared_from_this();
  last = remembered(*found);
  reveals_ = true;
  // A control with the same key stands for the old one, so its on_focus_ is not called again.
  if (Callback action = found->on_focus_; action && found != same) action();
}

Control* Ui::first_focus() const {
  const std::optional<Vec2>& last = front().focus_.at;
  if (last) return nearest_control(front(), *last);
  std::vector<Control*> all = focusables(front());
  return all.empty() ? nullptr : all.front();
}

bool Ui::focus_key(const Control& in, const std::string& key) {
  Control* found = usable_with(in, key);
  // A control that cannot take the focus itself still gives the place from which the nearest one
  // is chosen.
  if (!found && (found = in.find(key))) found = nearest_control(in, found->rect().centre());
  if (!found) return false;
  focus(found);
  if (Control* now = focus()) reveal(*now);
  return true;
}

Control* Ui::neighbour(const Control& of, Press direction) const {
  std::vector<Control*> all;
  collect_focusables(front(), true, all);
  if (direction == Press::next) {
    auto here = std::find(all.begin(), all.end(), &of);
    if (here == all.end()) return all.empty() ? nullptr : all.front();
    return ++here == all.end() ? all.front() : *here;
  }
  bool sideways = direction == Press::left || direction == Press::right;
  bool forth = direction == Press::right || direction == Press::down;
  Rect a = of.rect();
  Control* best = nullptr;
  float nearest = 1e9f;
  for (Control* c : all) {
    if (c == &of) continue;
    Rect b = c->rect();
    // The gaps ahead and aside; a negative one means the rectangles overlap on that axis.
    float ahead = sideways ? (forth ? b.x - a.right() : a.x - b.right())
                           : (forth ? b.y - a.bottom() : a.y - b.bottom());
    float aside = sideways ? std::max(b.y - a.bottom(), a.y - b.bottom())
                           : std::max(b.x - a.right(), a.x - b.right());
    // Accepts 4 units of overlap ahead, and nothing further aside than ahead. 50 ahead and 20
    // aside scores 90, so a control 80 straight ahead wins.
    if (ahead < -4 || aside > std::max(ahead, 0.f)) continue;
    float far = ahead + 2 * std::max(aside, 0.f);
    if (far >= nearest) continue;
    best = c;
    nearest = far;
  }
  return best;
}
