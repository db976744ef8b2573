// The vignette: dark corners. At low health, and only then, they and all four edges are red.

#include "progress/save.h"
#include "run/events/map_events.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/hud/round.h"
#include "run/judgment/judgment.h"
#include "run/player/player.h"
#include "run/run.h"

namespace {

// Width and height that the picture covers on screen; at GRID 2 it is painted 230 by 160 pixels
// large.
constexpr Vec2 CORNER_SIZE{460, 320};  // units
constexpr float MAX_OPACITY = 0.34f;
constexpr int STEP_COUNT = 6;
constexpr Colour BLOOD{0xd01830}, EMBERS{0xa03c10};  // the latter in the judgment

// The upper left corner, with dithered steps.
const Picture& corner() {
  // Painted once, on the first call; the four corners of later frames share this static picture.
  static const Picture painted([] {
    Pixels pixels(int(CORNER_SIZE.x / GRID), int(CORNER_SIZE.y / GRID));
    for (int y = 0; y < pixels.h; ++y)
      for (int x = 0; x < pixels.w; ++x) {
        Vec2 from_corner{float(x) / float(pixels.w), float(y) / float(pixels.h)};
        // Both axes run from 0 to 1, so the shade ends on an ellipse. Halfway out along the top
        // edge the depth is 0.5 * 6 = 3, which gives half of MAX_OPACITY, 0.17.
        float depth = std::max(0.f, 1 - length(from_corner)) * STEP_COUNT;
        // Just before the next darker step, every other pixel takes it already, like a
        // chequerboard: at depth 2.9 odd pixels get step 3 and even ones step 2.
        bool between = (x + y) % 2 && depth - std::floor(depth) > 0.88f;
        float step = std::floor(depth) + (between ? 1.f : 0.f);
        pixels.at(x, y) = packed(Colour().alpha(MAX_OPACITY * std::min(1.f, step / STEP_COUNT)));
      }
    return pixels;
  }());
  return painted;
}

// From the edge inward in flat steps.
void draw_alarm(Canvas& canvas, Vec2 size, float strength) {
  constexpr float STEP = 14;  // units
  constexpr int ALARM_STEPS = 5;
  for (int i = 0; i < ALARM_STEPS; ++i) {
    // Five nested frames reach 70 units inward, and their share of the strength falls from 1 to
    // 0.8, 0.6, 0.4 and 0.2.
    float in = STEP * float(i), part = 1 - float(i) / ALARM_STEPS;
    Colour red = BLOOD.alpha(0.75f * strength * part);
    Rect r{in, in, size.x - 2 * in, size.y - 2 * in};
    canvas.box({r.x, r.y, r.w, STEP}, red);
    canvas.box({r.x, r.bottom() - STEP, r.w, STEP}, red);
    // The side strips leave out the ends that the upper and lower ones cover; translucent red
    // painted twice would show as darker squares.
    canvas.box({r.x, r.y + STEP, STEP, r.h - 2 * STEP}, red);
    canvas.box({r.right() - STEP, r.y + STEP, STEP, r.h - 2 * STEP}, red);
  }
}

}  // namespace

void draw_rim(Canvas& canvas, const Run& run, const HudLayout& layout) {
  bool alarm = run.player->health.share() <= DANGER_SHARE && !has_ended(run);
  bool calm = saved().settings.shake_level() > 0;  // no flickering with reduced shaking
  // Rounding before the division leaves five levels, 0, 0.25, 0.5, 0.75 and 1, so the pulse moves
  // in visible steps.
  float beat = calm ? 0.6f : std::round(2 + 2 * std::sin(TAU * 2 * run.hud->time)) / 4;
  Look look;
  const Colour usual = run.map_events->judgment->stage == Judgment::fighting ? EMBERS : OUTLINE;
  look.tint = alarm ? mix(usual, BLOOD, beat) : usual;
  for (bool right : {false, true})
    for (bool below : {false, true}) {
      canvas.push();
      canvas.move({right ? layout.size.x : 0, below ? layout.size.y : 0});
      // A negative scale mirrors the picture around the corner that the origin was moved to, so
      // one painting fits all four.
      canvas.scale({right ? -1.f : 1.f, below ? -1.f : 1.f});
      canvas.picture(corner(), {0, 0, CORNER_SIZE.x, CORNER_SIZE.y}, look);
      canvas.pop();
    }
  if (alarm) draw_alarm(canvas, layout.size, 0.35f + 0.3f * beat);
}
