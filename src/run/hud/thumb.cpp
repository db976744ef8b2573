#include "run/hud/thumb.h"

#include "run/hud/action_button.h"
#include "run/hud/team_button.h"

namespace {

struct Button {
  ThumbPlace place;
  bool (*is_shown)(const Run& run);
  void (*press)(Run& run);
  void (*draw)(Canvas& canvas, const Run& run, Vec2 middle);
};
constexpr Button BUTTONS[] = {
    {ThumbPlace::corner, shows_team_button, press_team_button, draw_team_button},
    {ThumbPlace::inner, shows_action_button, act_on_prompt, draw_action_button},
};

}  // namespace

bool press_thumb(Run& run, const HudLayout& layout, Vec2 at) {
  for (const Button& button : BUTTONS)
    if (layout.thumb[size_t(button.place)].has(at) && button.is_shown(run)) {
      button.press(run);
      return true;
    }
  return false;
}

void draw_thumb(Canvas& canvas, const Run& run, const HudLayout& layout) {
  for (const Button& button : BUTTONS)
    if (button.is_shown(run)) button.draw(canvas, run, layout.thumb[size_t(button.place)].centre());
}

bool is_thumb_shown(const Run& run, ThumbPlace place) {
  for (const Button& button : BUTTONS)
    if (button.place == place && button.is_shown(run)) return true;
  return false;
}
