#pragma once

// Shows the goals that were reached since the last toast, one after the other, at the top of its
// area, or further up if they are higher.

#include <optional>
#include <vector>

#include "engine/ui/ui.h"
#include "kit/toast.h"
#include "progress/handover.h"

class GoalToasts : public Control {
 public:
  GoalToasts() = default;  // in the menu
  // In the report of a run, whose own toasts come first. The menu goes on with those that are left.
  explicit GoalToasts(std::vector<Toast> of_run) : queue_(std::move(of_run)), in_report_(true) {}
  ~GoalToasts() override;

  // Those that reports have left, once another save is in use.
  static void forget_left_over();

  bool is_empty() const { return queue_.empty(); }
  void step(float dt) override;

 protected:
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  std::vector<Toast> queue_;      // the first one is visible
  std::optional<float> shown_t_;  // seconds since it appeared with its sound
  bool in_report_ = false;
  // What the visible one tells, in a language that may still come.
  std::optional<Announcement> goal_;
};
