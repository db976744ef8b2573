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
  for (const Move& move : moves) add(move.id.row() % 2 ? "evo:" : "move:", id_of(move.id));
  for (const Fusion& fusion : fusions) add("move:", fusion.id);
  for (const char* goods : {"mrk:lamp", "mrk:rope", "mrk:salt", "st:charm"}) add("", goods);
  for (std::string_view drawn : drawn_icons()) add("", drawn);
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
std::unique_ptr<Screen> pad_sheet() {
  return std::make_unique<Pads>();
}
