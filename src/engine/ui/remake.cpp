/*
 * Before the old children are cleared, `remake` notes where the referenced controls and the lists
 * are, as a key or a path of indices. After `fill` has made new children, it looks up the same
 * places and points the references and scroll positions at what is there now.
 */
#include <utility>
#include <vector>

#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"

// Rebuilds the children of a control while keeping focus, presses and scroll positions.

namespace {

// The path to a control within a box: its key, or else the indices of its parents.
struct Way {
  std::string key;
  std::vector<int> steps;
};

Way way_to(const Control& control, const Control& box) {
  Way way{control.key(), {}};
  // `control` must be within `box`, or the walk runs past the root. The third child of the first
  // child gives {0, 2}.
  for (const Control* c = &control; c != &box; c = c->parent()) {
    int number = 0;
    while (&c->parent()->child(number) != c) ++number;
    way.steps.insert(way.steps.begin(), number);
  }
  return way;
}

Control* control_at(const Way& way, Control& box) {
  if (!way.key.empty()) return box.find(way.key);
  Control* c = &box;
  for (int number : way.steps) {
    if (number >= c->count()) return nullptr;
    c = &c->child(number);
  }
  // A control with a key isn't the one that was noted by its indices, as that had none.
  return c->key().empty() ? c : nullptr;
}

void each_list(Control& in, const std::function<void(Scroll&)>& act) {
  for (int i = 0; i < in.count(); ++i) {
    if (Scroll* list = in.child(i).as_scroll()) act(*list);
    each_list(in.child(i), act);
  }
}

}  // namespace

Control& Control::remake(const std::function<void(Control&)>& fill) {
  struct Kept {
    ControlRef* ref;
    Way way;
    float let_go;
    bool is_list, is_field;
  };
  std::vector<Kept> kept;
  auto keep = [&](ControlRef& ref) {
    auto control = ref.lock();
    if (!control || control.get() == this || !control->inside(*this)) return;
    kept.push_back({&ref, way_to(*control, *this), control->let_go_, bool(control->as_scroll()),
                    control->is_field()});
  };
  if (ui_)
    for (ControlRef* ref : ui_->kept_references()) keep(*ref);
  // These references belong to this control and its parents, which outlive `clear`, so pointers to
  // them stay valid.
  for (Control* c = this; c; c = c->parent_) keep(c->focus_.control);
  struct Position {
    Way way;
    float at;
  };
  std::vector<Position> positions;
  each_list(*this, [&](Scroll& list) {
    positions.push_back({way_to(list, *this), list.position()});
  });
  clear();
  fill(*this);
  changed();

  for (const Kept& k : kept) {
    Control* control = control_at(k.way, *this);
    // Another kind of control at the same place doesn't inherit the reference, such as a button
    // where a text field was.
    if (!control || bool(control->as_scroll()) != k.is_list || control->is_field() != k.is_field)
      continue;
    *k.ref = control->weak_from_this();
    control->let_go_ = k.let_go;
  }
  for (const Position& p : positions) {
    Control* control = control_at(p.way, *this);
    // Not clamped yet, as the new list has no layout; `settle` does that.
    if (Scroll* list = control ? control->as_scroll() : nullptr) list->start_at(p.at);
  }
  return *this;
}
