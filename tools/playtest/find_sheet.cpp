/*
 * Draws chests, altars, springs and traps in pairs, unused and used, on a plain green ground, with
 * a den near the lower right corner. The constructor collects the props once in drawing order;
 * draw() places copies of them by their index, so the stored ones stay as they are.
 */
#include <vector>

#include "playtest/sheets.h"
#include "progress/save.h"
#include "run/powers/giant_look.h"
#include "stage/prop_pictures.h"

namespace {

// Everything that can be found on the map: untouched, in use, and used up.
struct FindSheet : Screen {
  FindSheet() {
    for (Chest chest : {Chest::plain, Chest::big, Chest::paid, Chest::trap, Chest::obvious_trap})
      add({.kind = PropKind::chest, .chest = chest, .charge = 2}, chest == Chest::big ? 22 : 16);
    for (int i = 0; i < POWER_COUNT; ++i) add({.kind = PropKind::altar, .power = Power(i)}, 18);
    add({.kind = PropKind::spring}, 40);
    for (int i = 0; i < TRAP_COUNT; ++i) add({.kind = PropKind::trap, .trap = Trap(i)}, 16);
    add({.kind = PropKind::altar, .legend = true, .charge = 3}, 100);
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override { time += dt; }

  void draw(Canvas& canvas) const override {
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, Colour(0x44813d));
    constexpr int COLUMNS = 11;
    Vec2 cell = canvas.size() / COLUMNS;
    for (size_t i = 0; i < props.size(); ++i)
      for (bool used : {false, true}) {
        Prop prop = props[i];
        prop.used = used;
        // The used copy stands a fifth of the height lower, but beside the legend altar, which is
        // much larger.
        Vec2 step = prop.legend ? Vec2{cell.x * 2.2f, 0} : Vec2{0, canvas.size().y * 0.2f};
        // Index 13 falls into column 2 of row 1: 2.5 cells from the left, at 0.7 of the height.
        prop.at = {cell.x * (float(i % COLUMNS) + 0.5f),
                   canvas.size().y * (0.2f + 0.5f * float(i / COLUMNS))};
        if (used) prop.at += step;
        // Adding the index to the time keeps the props from moving in step.
        draw_find(canvas, prop, time + float(i), int(i) % 6, saved().settings.halloween);
      }
    PixelPen pen(canvas, {0, 0, canvas.size().x, canvas.size().y});
    Vec2 den{canvas.size().x * 0.9f, canvas.size().y * 0.9f};
    draw_den(pen, den, time);
    draw_den_light(pen, den, time);
  }

  void add(Prop prop, float radius) {
    prop.radius = radius;
    props.push_back(prop);
  }

  std::vector<Prop> props;
  float time = 0;
};

}  // namespace

std::unique_ptr<Screen> find_sheet() {
  return std::make_unique<FindSheet>();
}
