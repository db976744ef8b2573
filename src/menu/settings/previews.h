#pragma once

// Live previews beside the settings: a phone that shows a fight, and a large gamepad, with
// creatures watching.

#include <optional>

#include "kit/actions.h"
#include "menu/settings/small_game.h"

// The base: the ground and the watching creatures.
class SettingPreview : public Control {
 public:
  void step(float dt) override;

 protected:
  explicit SettingPreview(int onlookers);
  void paint(Canvas& canvas, const ControlState& state) const override;
  virtual void paint_scene(Canvas& canvas, const Rect& r) const = 0;

  std::vector<Creature> onlookers_;
  float time_ = 0;
};

class PhonePreview : public SettingPreview {
 public:
  explicit PhonePreview(bool touch) : SettingPreview(3), game_(touch) {}
  SmallGame& game() { return game_; }
  void step(float dt) override;

 private:
  void paint_scene(Canvas& canvas, const Rect& r) const override;
  SmallGame game_;
};

class PadPreview : public SettingPreview {
 public:
  PadPreview() : SettingPreview(2) {}
  void point_at(Action action) { shown_ = action; }  // highlights the button of this action

 private:
  void paint_scene(Canvas& canvas, const Rect& r) const override;
  std::optional<Action> shown_;
};
