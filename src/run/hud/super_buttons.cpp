/*
 * Tells whether the buttons of the two powers are shown, and draws them. Each drawing function
 * asks for the state of its power, lets draw_face paint the round part with either the glow and
 * key hint or the time left, and then puts its own sign on top. Nothing here changes the run; the
 * pulse follows the clock of the HUD.
 */
#include "run/hud/super_buttons.h"

#include "engine/format.h"
#include "kit/colours.h"
#include "run/hud/hud.h"
#include "run/hud/panel.h"
#include "run/hud/round.h"
#include "run/powers/giant.h"
#include "run/run.h"

namespace {

constexpr float RADIUS = 46;
constexpr Colour RECHARGING{0.5f, 0.52f, 0.58f};

void draw_face(Canvas& canvas, const Run& run, Vec2 middle, const PowerState& state, Colour colour,
               Action action) {
  // Painted once and shared by both buttons, so it must not depend on the arguments. The colour of
  // the power comes in as a tint below. The ring lies between 44 and 48 from the middle, with a
  // dark edge out to 50.
  static const Picture face(paint_round(RADIUS + 6, [](Vec2 at) {
    float far = length(at);
    if (far > RADIUS + 2) return far < RADIUS + 4 ? Colour(0x0b1424) : NOTHING;
    return far > RADIUS - 2 ? Colour() : Colour(0x2a3142, 0.93f);
  }));
  // Swings between 0 and 1 about once a second, which moves the edge of the glow between 52 and
  // 58.
  float beat = 0.5f + 0.5f * std::sin(6 * run.hud->time);
  if (state.ready) canvas.disc(middle, RADIUS + 6 + 6 * beat, colour.alpha(0.25f + 0.25f * beat));
  draw_round(canvas, face, middle, state.ready ? lighter(colour, 0.15f) : RECHARGING);
  if (!state.ready) {
    // Rounded up, so that the last fraction of a second still reads 0:01; 61.2 reads 1:02.
    int seconds = int(std::ceil(state.wait));
    canvas.line_in({.size = 20, .align = Align::centre, .outline = 2},
                   {middle.x - 50, middle.y + 12, 100, 24},
                   fill("%d:%02d", seconds / 60, seconds % 60));
    return;
  }
  draw_key_hint(canvas, middle + Vec2{0, RADIUS + 2}, action);
}

}  // namespace

bool shows_super_button(const Run& run) {
  return super_state(run).shown;
}

bool shows_giant_button(const Run& run) {
  return giant_state(run).shown;
}

void draw_super_button(Canvas& canvas, const Run& run, Vec2 middle) {
  PowerState state = super_state(run);
  // Read without a test, so the run must have a super move when this is called.
  Type type = run.super_move->type;
  draw_face(canvas, run, middle, state, colour_of(type), Action::super_move);
  // Rounding turns the wave into a hop of either 0 or 2. While recharging, the icon sits 8 higher
  // to leave room for the time.
  float hops = state.ready ? 2 * std::round(0.5f + 0.5f * std::sin(6 * run.hud->time)) : 8;
  draw_icon(canvas, crystal_of(type), middle - Vec2{0, 2 + hops}, 72,
            state.ready ? Colour() : RECHARGING);
}

void draw_giant_button(Canvas& canvas, const Run& run, Vec2 middle) {
  PowerState state = giant_state(run);
  draw_face(canvas, run, middle, state, CRIMSON, Action::giant_form);
  // While recharging, the text box ends 8 below the middle, just above the time, which starts at
  // 12.
  canvas.line_in({.size = 32,
                  .colour = state.ready ? Colour() : RECHARGING,
                  .align = Align::centre,
                  .outline = 2},
                 {middle.x - 44, middle.y - (state.ready ? 22.f : 32.f), 88, 40}, "MAX");
}
