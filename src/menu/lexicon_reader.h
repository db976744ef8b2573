#pragma once

// The animated reader in the corner of the lexicon: a small creature with a candle. It turns a page
// whenever another entry is selected.

#include "engine/ui/control.h"
#include "stage/creature.h"

class LexiconReader : public Control {
 public:
  LexiconReader();
  void turn_page() { page_t_ = 0; }
  void step(float dt) override;

 private:
  void paint(Canvas& canvas, const ControlState& state) const override;
  void draw_page(Canvas& canvas, Vec2 book) const;

  Creature creature_;
  PictureId book_, pile_;
  float time_ = 0, page_t_ = 10;  // seconds since it began to turn the page
};
