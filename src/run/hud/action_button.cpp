#include "run/hud/action_button.h"

#include "kit/actions.h"
#include "run/hands.h"
#include "run/hud/hud.h"
#include "run/hud/panel.h"
#include "run/hud/round.h"
#include "run/run.h"

namespace {

constexpr float RADIUS = 46;
constexpr Colour GLOW{0xffd23f};

// What else does the same.
void draw_key(Canvas& canvas, const Run& run, Vec2 middle) {
  Rect key{middle.x - 13, middle.y - 13, 26, 26};
  if (run.hands->last == Tool::pad) canvas.picture(picture_of(Action::confirm), key);
  if (run.hands->last != Tool::keys) return;
  draw_panel(canvas, key, PANEL_GREY, 2, 6);
  canvas.line_in({.size = 18, .align = Align::centre}, key, key_name(Action::next));
}

}  // namespace

bool shows_action_button(const Run& run) {
  return run.hud->prompt.has_value();
}

void draw_action_button(Canvas& canvas, const Run& run, Vec2 middle) {
  static const Picture face(paint_button(RADIUS, [](Vec2) { return false; }));
  const Prompt& prompt = *run.hud->prompt;
  float beat = 0.5f + 0.5f * std::sin(6 * run.hud->time);
  if (!prompt.refused) canvas.disc(middle, RADIUS + 6 + 5 * beat, GLOW.alpha(0.22f + 0.2f * beat));
  draw_round(canvas, face, middle);
  Rect text{middle.x - 42, middle.y - 20, 84, 40};
  if (prompt.sign) {
    draw_icon(canvas, *prompt.sign, middle - Vec2{0, 18}, 32);
    text.y += 16;
  }
  canvas.line_in(
      {.size = 26, .colour = prompt.refused ? Colour(0xff8a8a) : Colour(), .align = Align::centre},
      text, prompt.label);
  draw_key(canvas, run, middle + Vec2{0, RADIUS + 2});
}
