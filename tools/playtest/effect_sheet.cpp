/*
 * Lays out effect sprites in a grid over a piece of the world, all in motion. The world is set up
 * once and follows a fixed point, while the time that step() adds up drives both frames and
 * rotation in draw().
 */
#include "playtest/sheets.h"
#include "stage/effect_sprites.h"
#include "stage/scenery.h"

namespace {

// Every effect shape on a meadow: original, rotated, and enlarged or in two frames. The palettes
// alternate, each in both variants.
class EffectSheet : public Screen {
 public:
  EffectSheet() : world_(7) {
    world_.ground.set_biome(0, true);
    world_.fill(MIDDLE);
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override {
    world_.follow(MIDDLE, dt);
    time_ += dt;
  }

  void draw(Canvas& canvas) const override {
    // ZOOM enlarges everything below, so less of the world fits: a canvas 1280 wide shows 1024 of
    // its pixels.
    Vec2 size = canvas.size() / ZOOM;
    Rect view{MIDDLE.x - size.x / 2, MIDDLE.y - size.y / 2, size.x, size.y};
    canvas.push();
    canvas.scale(ZOOM);
    canvas.move(-view.at());
    draw_world(canvas, world_, view);
    canvas.place({1});
    // Shape 0 is left out, and the division rounds up: with 20 shapes, 27 / 9 = 3 rows hold the
    // other 19.
    constexpr int COLUMNS = 9, ROWS = (EFFECT_SHAPE_COUNT + COLUMNS - 2) / COLUMNS;
    for (int i = 0; i < EFFECT_SHAPE_COUNT - 1; ++i) {
      Vec2 cell{size.x / COLUMNS, size.y / ROWS};
      Vec2 at = view.at() + Vec2{cell.x * float(i % COLUMNS), cell.y * (float(i / COLUMNS) + 0.5f)};
      EffectSprite sprite{.shape = EffectShape(i + 1),
                          .palette = Palette(i % PALETTE_COUNT),
                          .frame = int(8 * time_)};
      const ShapeRow& row = row_of(sprite.shape);
      if (row.w > MAX_SMALL_WIDTH) {  // there is room for two frames of it
        draw_effect(canvas, at + Vec2{cell.x * 0.25f, 0}, sprite);
        // Half a cycle ahead, so that the two copies differ: 4 frames of 8.
        sprite.frame += row.frames / 2;
        draw_effect(canvas, at + Vec2{cell.x * 0.75f, 0}, sprite);
        continue;
      }
      draw_effect(canvas, at + Vec2{cell.x * 0.15f, 0}, sprite);
      sprite.angle = float(i + 1) * TAU / 16 + time_;
      draw_effect(canvas, at + Vec2{cell.x * 0.42f, 0}, sprite);
      // The angle set above stays, so the enlarged copy turns as well.
      sprite.scale = 2;
      draw_effect(canvas, at + Vec2{cell.x * 0.75f, 0}, sprite);
    }
    canvas.pop();
  }

 private:
  static constexpr Vec2 MIDDLE{700, 300};
  static constexpr float ZOOM = 1.25f;
  static constexpr int MAX_SMALL_WIDTH = 16;  // pixels
  World world_;
  float time_ = 0;
};

}  // namespace

std::unique_ptr<Screen> effect_sheet() {
  return std::make_unique<EffectSheet>();
}
