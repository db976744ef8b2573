/*
 * Runs the round buttons from one table that gives each its place, its condition, its action and
 * its drawing. Pressing, drawing and the question whether a place is covered all go through the
 * same is_shown, so a hidden button takes no presses.
 */
#include "run/hud/thumb.h"

#include "run/hud/action_button.h"
#include "run/hud/panel_opacity.h"
#include "run/hud/super_buttons.h"
#include "run/hud/team_button.h"
#include "run/powers/giant.h"
#include "run/run.h"

namespace {

struct Button {
  ThumbPlace place;
  // Plain functions without a state of their own: whatever a button needs has to be in the Run.
  bool (*is_shown)(const Run& run);
  void (*press)(Run& run);
  void (*draw)(Canvas& canvas, const Run& run, Vec2 middle);
};
constexpr Button BUTTONS[] = {
    {ThumbPlace::corner, shows_team_button, press_team_button, draw_team_button},
    {ThumbPlace::second, shows_super_button, use_super_move, draw_super_button},
    {ThumbPlace::third, shows_giant_button, become_giant, draw_giant_button},
    {ThumbPlace::inner, shows_action_button, act_on_prompt, draw_action_button},
};

// During a super move only the giant form's button is shown.
bool is_shown(const Run& run, const Button& button) {
  // The third place is the giant form's. It stays during a super move, except in the cinematic
  // phase, when it goes like the others. Without a super move only the button's own condition
  // counts.
  bool joins = button.place == ThumbPlace::third && phase(run) != Phase::cinematic;
  return (joins || !is_super_running(run)) && button.is_shown(run);
}

}  // namespace

bool press_thumb(Run& run, const HudLayout& layout, Vec2 at) {
  for (const Button& button : BUTTONS)
    if (layout.thumb[button.place].has(at) && is_shown(run, button)) {
      button.press(run);
      // The press is used up even if the action had no effect.
      return true;
    }
  return false;
}

void draw_thumb(Canvas& canvas, const Run& run, const HudLayout& layout) {
  for (const Button& button : BUTTONS) {
    if (!is_shown(run, button)) continue;
    const Rect& place = layout.thumb[button.place];
    // The fade is worked out for each place, and push and pop keep it from reaching the next
    // button.
    canvas.push();
    canvas.set_fade(panel_opacity(run, layout, place, Behind::players));
    button.draw(canvas, run, place.centre());
    canvas.pop();
  }
}

bool is_thumb_shown(const Run& run, ThumbPlace place) {
  for (const Button& button : BUTTONS)
    if (button.place == place && is_shown(run, button)) return true;
  return false;
}
