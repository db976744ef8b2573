#pragma once

// The screen on which an earlier run is played.

#include <functional>

#include "engine/screen.h"
#include "older/run/scene.h"

namespace older {

class PlayScreen : public Screen {
 public:
  // `leave` brings back the menu.
  PlayScreen(const Revision& revision, int species, uint64_t seed, std::function<void()> leave);
  Scene& scene() { return scene_; }

  bool take(const Event& event) override;
  void step(float dt) override;
  void draw(Canvas& canvas) const override;
  bool is_play() const override { return true; }
  bool keeps_awake() const override { return true; }

 private:
  void heed_system(const Event& event);
  bool take_press(const Event& event);
  bool take_in_pause(const Event& event);
  bool take_in_play(const Event& event);
  void abandon();

  Scene scene_;
  std::function<void()> leave_;
};

}  // namespace older
