#pragma once

// The summary at the end of a run: a headline over the place where it ended, then the report, with
// the way back to the menu.

#include "engine/screen.h"
#include "engine/ui/ui.h"
#include "run/ending.h"

struct Run;
struct RunSummary;
struct Creature;

class SummaryScreen : public Screen {
 public:
  SummaryScreen(Run& run, Exit home);

  bool take(const Event& event) override;
  void step(float dt) override;
  void draw(Canvas& canvas) const override { ui_.draw(canvas); }
  bool is_play() const override { return true; }
  const Ui& ui() const { return ui_; }

 private:
  void show_report();
  void draw_stage(Canvas& canvas, const Rect& r) const;

  Run& run_;  // keeps running in the background
  Exit home_;
  LastWords words_;
  Ui ui_;
  Control* report_;
  bool record_ = false;
  float time_ = 0;       // since it opened
  float reported_ = -1;  // when the report appeared
  float pressed_ = 0;    // when the last button was pressed
};

// The report of a run that the system ended, shown over the menu at the next start.
class ReportScreen : public Screen {
 public:
  ReportScreen(const RunSummary& summary, Exit home);

  bool take(const Event& event) override { return ui_.take(event); }
  void step(float dt) override { ui_.step(dt); }
  void draw(Canvas& canvas) const override { ui_.draw(canvas); }
  const Ui& ui() const { return ui_; }

 private:
  Ui ui_;
};

// Time, coins, moves and items, with the creature watching the sunrise; `onlookers` join it.
void fill_report(Control& in, const RunSummary& summary, const std::vector<Creature>& onlookers);
