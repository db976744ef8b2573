/*
 * Draws the round button for the prompt that the HUD holds, with its icon, label and key hint.
 * `draw_action_button` reads the prompt without testing for it, so call it only when
 * `shows_action_button` is true.
 */
#include "run/hud/action_button.h"

#include "kit/colours.h"
#include "kit/input_device.h"
#include "run/hud/hud.h"
#include "run/hud/panel.h"
#include "run/hud/round.h"
#include "run/run.h"

namespace {

constexpr float RADIUS = 46;
constexpr Colour GLOW = GOLD;

// The label above the button.
void write_above(Canvas& canvas, Vec2 middle, std::string_view label) {
  constexpr float WIDTH = 220, HEIGHT = 24, DISTANCE = 34;
  canvas.line_in({.size = 18, .align = Align::centre, .outline = 2},
                 {middle.x - WIDTH / 2, middle.y - RADIUS - DISTANCE, WIDTH, HEIGHT}, label);
}

}  // namespace

bool shows_action_button(const Run& run) {
  return run.hud->prompt.has_value();
}

void draw_action_button(Canvas& canvas, const Run& run, Vec2 middle) {
  static const Picture face(paint_button(RADIUS, [](Vec2) { return false; }));
  const Prompt& prompt = *run.hud->prompt;
  float beat = 0.5f + 0.5f * std::sin(6 * run.hud->time);
  // `beat` swings between 0 and 1, so the glow's radius goes from 52 to 57 and its opacity from
  // 0.22 to 0.42. A refused prompt doesn't glow.
  if (!prompt.refused) canvas.disc(middle, RADIUS + 6 + 5 * beat, GLOW.alpha(0.22f + 0.2f * beat));
  draw_round(canvas, face, middle);
  constexpr float WIDTH = 72;  // of the ring, at the height of the text
  TextStyle style{.size = 26, .align = Align::centre};
  if (prompt.refused) style.colour = PALE_RED;
  // The limit is 108 units. A wider label moves above the button, and the icon grows from 32 to 48
  // units to fill the middle.
  const bool fits = text_width(style, prompt.label) < 1.5f * WIDTH;
  if (prompt.sign)
    draw_icon(canvas, *prompt.sign, middle - Vec2{0, fits ? 18.f : 4.f}, fits ? 32.f : 48.f);
  if (fits)
    canvas.line_in(style, {middle.x - WIDTH / 2, middle.y - (prompt.sign ? 4.f : 20.f), WIDTH, 40},
                   prompt.label);
  else
    write_above(canvas, middle, prompt.label);
  draw_key_hint(canvas, middle + Vec2{0, RADIUS + 2},
                input_device() == InputDevice::pad ? Action::confirm : Action::next);
}
