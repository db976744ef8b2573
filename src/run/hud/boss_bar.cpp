// How much the boss of a rift, a den or a room can still take, and how long it may be fought.

#include "content/species.h"
#include "run/enemies/enemy.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/run.h"
#include "run/visits/visit.h"

Rect place_of_boss_bar(const HudLayout& layout) {
  constexpr float WIDEST = 440, HIGH = 44;  // units, with the name above
  float wide = std::min(WIDEST, layout.size.x - 360);
  return {(layout.size.x - wide) / 2, layout.slot.y - 66, wide, HIGH};
}

void draw_boss_bar(Canvas& canvas, const Run& run, const HudLayout& layout) {
  constexpr float HIGH = 18, NAME = 24, HURRY = 20;  // units; seconds
  const Enemy* boss = boss_inside(run);
  if (!boss) return;
  const Rect place = place_of_boss_bar(layout);
  Rect bar{place.x, place.bottom() - HIGH, place.w, HIGH};
  draw_bar(canvas, bar, boss->health.share(), Colour(0xb06bff));
  Rect line{place.x, place.y, place.w, NAME};
  canvas.line_in({.size = 18, .colour = Colour(0xe2d0ff), .outline = 2}, line,
                 boss->def.species->name);
  float left = seconds_to_win(run);
  if (std::isinf(left)) return;
  int seconds = int(std::ceil(left));
  canvas.line_in(
      {.size = 18, .colour = left > HURRY ? HURT : IN_DANGER, .align = Align::right, .outline = 2},
      line, fill("%02d:%02d", seconds / 60, seconds % 60));
}
