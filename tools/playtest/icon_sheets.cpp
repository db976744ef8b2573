/*
 * Shows icons, moves and pad buttons on three screens for comparison by eye. Grounds draws a set
 * four times, small and large on a dark and a light half, and leaves the arrangement to lay_out()
 * of Icons and Pads. With a null canvas the same function only measures, so the height fits what
 * is drawn. Moves instead divides the canvas into a fixed grid.
 */
#include <SDL_gamecontroller.h>

#include "content/fusions.h"
#include "content/held_items.h"
#include "engine/window.h"
#include "kit/icons.h"
#include "kit/pad_pictures.h"
#include "playtest/sheets.h"

namespace {

constexpr Colour DARK{0x1c3e94}, LIGHT{0xf6c433};

// Draws pictures side by side, in their original size and three times as large, on dark and light
// backgrounds.
struct Grounds : SheetScreen {
  void draw(Canvas& canvas) const override {
    Vec2 size = canvas.size();
    float small = size.x * SMALL_SHARE, half = size.y / 2;
    for (int light : {0, 1}) {
      float top = half * float(light);
      canvas.box({0, top, size.x, half}, light ? LIGHT : DARK);
      lay_out(&canvas, {0, top}, small, 1);
      lay_out(&canvas, {small, top}, size.x - small, 3);
    }
  }
  float height() const override {
    // Only the enlarged set is measured, then doubled for the two halves. The small one has
    // slightly more room for its size: 0.26 of the width against 0.74 / 3, about 0.247.
    return 2 * lay_out(nullptr, {}, view().size().x * (1 - SMALL_SHARE), 3);
  }
  // Returns the total height.
  virtual float lay_out(Canvas* canvas, Vec2 corner, float width, int times) const = 0;

  static constexpr float SMALL_SHARE = 0.26f;  // of the width
};

std::vector<std::string> icon_names() {
  std::vector<std::string> names;
  auto add = [&](const char* form, std::string_view id) {
    names.push_back(form + std::string(id));
  };
  for (const char* form : {"type:", "ti_"})
    for (int i = 0; i < TYPE_COUNT; ++i) add(form, id_of(Type(i)));
  for (const Fusion& fusion : FUSIONS) add("move:", fusion.id);
  names.push_back("st:charm");
  for (const std::string& drawn : drawn_icons()) names.push_back(drawn);
  for (int i = 0; i < TYPE_COUNT; ++i) add("crestc:", id_of(Type(i)));
  return names;
}

struct Icons : Grounds {
  // Collected once, because each draw() goes through the list four times.
  std::vector<std::string> names = icon_names();

  float lay_out(Canvas* canvas, Vec2 corner, float width, int times) const override {
    float step = float(18 * times);
    Vec2 at = corner + Vec2{step, step} / 2;
    for (const std::string& name : names) {
      const Icon& shown = icon(name);
      float w = float(shown.picture.w() * times);
      // Icons differ in width, so the line breaks before the one that would cross the right edge.
      if (at.x + w > corner.x + width) at = {corner.x + step / 2, at.y + step};
      if (canvas)
        draw_icon(*canvas, shown, at + Vec2{w, float(16 * times)} / 2, shown.side * float(times));
      at.x += w + float(2 * times);
    }
    // The last row's top is at.y, so this adds the row and a margin: a single row at size 1 gives
    // 9 + 27 = 36 pixels.
    return at.y + step * 1.5f - corner.y;
  }
};

// The icon of every move as on cards, with its evolved version beside it.
struct Moves : SheetScreen {
  void draw(Canvas& canvas) const override {
    // Rounds up to give a partly filled last row its space: 100 moves need 111 / 12 = 9 rows.
    constexpr int COLUMNS = 12, ROWS = (MOVE_COUNT + COLUMNS - 1) / COLUMNS;
    Vec2 cell{canvas.size().x / COLUMNS, canvas.size().y / ROWS};
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, Colour(0x101c3a));
    for (int i = 0; i < MOVE_COUNT; ++i) {
      Vec2 at{cell.x * float(i % COLUMNS), cell.y * float(i / COLUMNS)};
      for (bool evolved : {false, true})
        draw_icon(canvas, icon_of(MoveId::at(i), evolved),
                  at + cell / 2 + Vec2{evolved ? 26.f : -26.f, 0}, 48);
    }
  }
};

struct Pads : Grounds {
  float lay_out(Canvas* canvas, Vec2 corner, float width, int times) const override {
    constexpr int BUTTONS = 18;
    float side = float(24 * times), step = side + 6;
    // At size 3 a step is 78 pixels, so a width of 500 holds 490 / 78 = 6 columns, and 18 buttons
    // take 3 rows. The width must hold at least one column, as the row count is divided by it.
    int columns = int((width - 10) / step), rows = (BUTTONS + columns - 1) / columns;
    // Without a canvas the loop ends at once, since the height follows from the rows alone. Each
    // layout starts below the rows of the one before.
    for (int layout = 0; canvas && layout < PAD_LAYOUT_COUNT; ++layout)
      for (int i = 0; i < BUTTONS; ++i) {
        int button = i + PAD_UP_AND_DOWN;
        Vec2 at = corner + Vec2{10, 10} +
                  Vec2{float(i % columns), float(i / columns + layout * rows)} * step;
        canvas->picture(pad_picture(button, PadLayout(layout)), {at.x, at.y, side, side});
      }
    return 20 + float(rows * PAD_LAYOUT_COUNT) * step;
  }
};

}  // namespace

std::unique_ptr<Screen> icon_sheet() {
  return std::make_unique<Icons>();
}
std::unique_ptr<Screen> move_sheet() {
  return std::make_unique<Moves>();
}
std::unique_ptr<Screen> pad_sheet() {
  return std::make_unique<Pads>();
}
