#pragma once

// The pause menu: a summary of the run so far, and the options that players want in the middle of a
// run. When it opens by itself, for a call or a lost gamepad, it ignores presses at first.

#include "engine/screen.h"
#include "engine/ui/ui.h"

struct Run;

struct PauseExits {
  Exit resume;
  Callback settings = {};  // without it there is no button for them
};

class PauseScreen : public Screen {
 public:
  PauseScreen(Run& run, PauseExits exits);

  bool take(const Event& event) override;
  void step(float dt) override { ui_.step(dt); }
  void draw(Canvas& canvas) const override { ui_.draw(canvas); }
  bool is_play() const override { return true; }
  const Ui& ui() const { return ui_; }

 private:
  void build_summary();
  void build_options();
  void fill_tabs(Control& bar);
  void fill_hints(Control& in) const;
  void set_tab(int tab);
  bool take_summary(Press press);
  void resume();
  void abandon();

  Run& run_;
  PauseExits exits_;
  Ui ui_;
  int tab_ = 0;
  Control *summary_ = nullptr, *options_ = nullptr, *rows_ = nullptr;
  class Tabs* pages_ = nullptr;
};
