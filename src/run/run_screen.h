#pragma once

// The screen on which runs are played.

#include <memory>

#include "engine/screen.h"
#include "run/run.h"

class RunScreen : public Screen {
 public:
  explicit RunScreen(std::unique_ptr<Run> run);
  ~RunScreen() override;
  const Run& run() const { return *run_; }

  bool take(const Event& event) override;
  void step(float dt) override;
  void draw(Canvas& canvas) const override;

 private:
  std::unique_ptr<Run> run_;
};
