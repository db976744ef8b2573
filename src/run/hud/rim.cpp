// A quiet dark rim around the picture: it draws the eye to the middle, and reddens when the
// creature is in danger.

#include "progress/save.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/hud/round.h"
#include "run/player.h"
#include "run/run.h"

namespace {

constexpr Vec2 CORNER{460, 320};  // units that one of them covers
constexpr float DARKEST = 0.34f;
constexpr int STEPS = 6;

// The upper left one. Between two steps a row of single pixels.
const Picture& corner() {
  static const Picture painted([] {
    Pixels pixels(int(CORNER.x / GRID), int(CORNER.y / GRID));
    for (int y = 0; y < pixels.h; ++y)
      for (int x = 0; x < pixels.w; ++x) {
        Vec2 from_corner{float(x) / float(pixels.w), float(y) / float(pixels.h)};
        float depth = std::max(0.f, 1 - length(from_corner)) * STEPS;
        bool between = (x + y) % 2 && depth - std::floor(depth) > 0.88f;
        float step = std::floor(depth) + (between ? 1.f : 0.f);
        pixels.at(x, y) = packed(Colour().alpha(DARKEST * std::min(1.f, step / STEPS)));
      }
    return pixels;
  }());
  return painted;
}

}  // namespace

void draw_rim(Canvas& canvas, const Run& run, const HudLayout& layout) {
  bool alarm = run.player->health.share() <= DANGER && !run.player->dead;
  bool calm = saved().settings.shake_level() > 0;  // it doesn't flicker then
  float beat = calm ? 0.6f : std::round(2 + 2 * std::sin(TAU * 2 * run.hud->time)) / 4;
  Look look;
  look.tint = alarm ? mix(OUTLINE, Colour(0xd01830), beat) : OUTLINE;
  for (bool right : {false, true})
    for (bool below : {false, true}) {
      canvas.push();
      canvas.move({right ? layout.size.x : 0, below ? layout.size.y : 0});
      canvas.scale({right ? -1.f : 1.f, below ? -1.f : 1.f});
      canvas.picture(corner(), {0, 0, CORNER.x, CORNER.y}, look);
      canvas.pop();
    }
}
