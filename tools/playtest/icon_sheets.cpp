#include <SDL_gamecontroller.h>

#include "content/fusions.h"
#include "content/held_items.h"
#include "kit/icons.h"
#include "kit/pad_pictures.h"
#include "playtest/sheets.h"

namespace {

constexpr Colour DARK{0x1c3e94}, LIGHT{0xf6c433};

// Lays pictures side by side, once as small as in the game and once three times as large, each on a
// dark and on a light ground.
struct Grounds : Screen {
  bool take(const Event&) override { return false; }
  void step(float) override {}
  void draw(Canvas& canvas) const override {
    Vec2 size = canvas.size();
    float small = size.x * 0.26f, half = size.y / 2;
    for (int light : {0, 1}) {
      canvas.box({0, half * float(light), size.x, half}, light ? LIGHT : DARK);
      fill(canvas, {0, half * float(light), small, half}, 1);
      fill(canvas, {small, half * float(light), size.x - small, half}, 3);
    }
  }
  virtual void fill(Canvas& canvas, const Rect& r, int times) const = 0;
};

std::vector<std::string> icon_names() {
  std::vector<std::string> names;
  auto add = [&](const char* form, std::string_view id) {
    names.push_back(form + std::string(id));
  };
  for (const char* form : {"type:", "ti_"})
    for (int i = 0; i < type_count; ++i) add(form, id_of(Type(i)));
  for (const Fusion& fusion : fusions) add("move:", fusion.id);
  names.push_back("st:charm");
  for (const std::string& drawn : drawn_icons()) names.push_back(drawn);
  for (int i = 0; i < type_count; ++i) add("crestc:", id_of(Type(i)));
  return names;
}

struct Icons : Grounds {
  std::vector<std::string> names = icon_names();

  void fill(Canvas& canvas, const Rect& r, int times) const override {
    float step = float(18 * times);
    Vec2 at = r.at() + Vec2{step, step} / 2;
    for (const std::string& name : names) {
      const Icon& shown = icon(name);
      float w = shown.side * float(times);
      if (at.x + w > r.right()) at = {r.x + step / 2, at.y + step};
      draw_icon(canvas, shown, at + Vec2{w, float(16 * times)} / 2, w);
      at.x += w + float(2 * times);
    }
  }
};

// Every move as cards show it, and beside it as it is once evolved.
struct Moves : Screen {
  bool take(const Event&) override { return false; }
  void step(float) override {}
  void draw(Canvas& canvas) const override {
    constexpr int COLUMNS = 12, ROWS = (move_count + COLUMNS - 1) / COLUMNS;
    Vec2 cell{canvas.size().x / COLUMNS, canvas.size().y / ROWS};
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, Colour(0x101c3a));
    for (int i = 0; i < move_count; ++i) {
      Vec2 at{cell.x * float(i % COLUMNS), cell.y * float(i / COLUMNS)};
      for (bool evolved : {false, true})
        draw_icon(canvas, icon_of(MoveId::at(i), evolved),
                  at + cell / 2 + Vec2{evolved ? 26.f : -26.f, 0}, 48);
    }
  }
};

struct Pads : Grounds {
  void fill(Canvas& canvas, const Rect& r, int times) const override {
    float side = float(24 * times), step = side + 6;
    for (int layout = 0; layout < pad_layouts; ++layout)
      for (int i = 0; i < 18; ++i) {
        int button = i + PAD_UP_AND_DOWN;
        int columns = int((r.w - 10) / step), rows = (18 + columns - 1) / columns;
        Vec2 at = r.at() + Vec2{10, 10} +
                  Vec2{float(i % columns), float(i / columns + layout * rows)} * step;
        canvas.picture(pad_picture(button, PadLayout(layout)), {at.x, at.y, side, side});
      }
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
