/*
 * Lays out the portraits of up to 140 creatures in a grid, each large on a blue box and small
 * beside it, and keeps them moving through step().
 */
#include <deque>

#include "playtest/sheets.h"
#include "stage/portrait.h"

namespace {

// The portrait of every creature, as in panels and on maps.
struct PortraitSheet : Screen {
  // The sheet holds 14 x 10 creatures and leaves out the rest; a higher `from` shows later ones.
  explicit PortraitSheet(int from) {
    for (const Species& species : all_species())
      if (species.number >= from && all.size() < COLUMNS * ROWS)
        all.push_back(make_creature(species));
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override {
    for (Creature& creature : all) step_creature(creature, dt);
  }

  void draw(Canvas& canvas) const override {
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, Colour(0x0d1c2e));
    for (size_t i = 0; i < all.size(); ++i) {
      // Cells are 90 x 70 with a margin of 8: number 15, counted from 0, is in column 1 and row 1,
      // at 98, 78.
      Vec2 at{float(i % COLUMNS) * 90 + 8, float(i / COLUMNS) * 70 + 8};
      canvas.box({at.x, at.y, 60, 60}, Colour(0x2a56c4));
      draw_portrait(canvas, all[i], {at.x, at.y, 60, 60}, 2);
      draw_portrait(canvas, all[i], {at.x + 62, at.y, 20, 20}, 1);
    }
  }

  static constexpr size_t COLUMNS = 14, ROWS = 10;
  std::deque<Creature> all;
};

}  // namespace

std::unique_ptr<Screen> portrait_sheet(int from) {
  return std::make_unique<PortraitSheet>(from);
}
