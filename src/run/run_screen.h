#pragma once

// The screen on which a run is played.

#include <memory>

#include "engine/screen.h"
#include "run/run.h"

struct RunExits {
  std::function<void(Run&)> pause;    // opens the pause menu over it
  std::function<void(Run&)> summary;  // opens the summary at the end
  Exit leave;                         // after the summary
};

class RunScreen : public Screen {
 public:
  RunScreen(std::unique_ptr<Run> run, RunExits exits);
  const Run& run() const { return *run_; }

  bool take(const Event& event) override;
  void step(float dt) override;
  void draw(Canvas& canvas) const override;
  bool is_play() const override { return true; }
  bool keeps_awake() const override { return true; }

 private:
  std::unique_ptr<Run> run_;
  RunExits exits_;
  bool began_ = false;
  float check_t_ = 0;  // seconds until enemies without sprites are replaced again
};
