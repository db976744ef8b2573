// Health bars of nearby bosses, with the time limit in rifts, dens and rooms.

#include <array>

#include "content/species.h"
#include "run/enemies/enemy.h"
#include "run/hud/panel.h"
#include "run/hud/panel_opacity.h"
#include "run/hud/parts.h"
#include "run/player/partner.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "stage/portrait.h"

namespace {

constexpr float APART = 12;
constexpr Colour INSIDE{0xb06bff}, OUTSIDE{0xff5a4a};

// The bar fills up during the boss's entrance. Face and name stay legible when it is transparent.
void draw_boss(Canvas& canvas, const Run& run, const Enemy& boss, const Rect& r, float opacity) {
  constexpr float FACE = 40, HIGH = 22, FILLS = 0.9f;  // units; seconds
  const Colour colour = is_inside(run) ? INSIDE : OUTSIDE;
  const double filled = std::clamp((run.run_time - boss.came_at) / double(FILLS), 0.0, 1.0);
  const Rect bar{r.x + FACE, r.bottom() - HIGH, r.w - FACE, HIGH};
  canvas.push();
  canvas.set_fade(opacity);
  draw_panel(canvas, {r.x, r.y, FACE, r.h}, colour, 2, 8);
  draw_bar(canvas, bar, filled * boss.health.share(), colour);
  canvas.pop();
  draw_portrait(canvas, boss.body, {r.x + 3, r.y + 3, FACE - 6, r.h - 6}, 2);
  canvas.line_in({.size = 18, .outline = 2}, {bar.x + 8, bar.y, bar.w - 8, HIGH},
                 boss.def.species->name);
}

void draw_time_left(Canvas& canvas, float left, const Rect& r) {
  constexpr float HURRY = 20;  // seconds
  if (std::isinf(left)) return;
  int seconds = int(std::ceil(left));
  canvas.line_in(
      {.size = 18, .colour = left > HURRY ? HURT : IN_DANGER, .align = Align::right, .outline = 2},
      {r.x, r.bottom() - 22, r.w - 8, 22}, fill("%02d:%02d", seconds / 60, seconds % 60));
}

}  // namespace

Rect place_of_boss_bar(const Run& run, const HudLayout& layout) {
  constexpr float WIDEST = 440, HIGH = 34;  // units
  const float above =
      is_down(run) ? 122
                   : 58;  // above the move slots, and above the countdown of a player that is down
  float wide = std::min(WIDEST, layout.size.x - 360);
  return {(layout.size.x - wide) / 2, layout.slot.y - above, wide, HIGH};
}

// Side by side, as many as there is room for.
void draw_boss_bar(Canvas& canvas, const Run& run, const HudLayout& layout) {
  constexpr float LEAST = 0.55f;
  std::array<const Enemy*, 3> bosses;
  size_t count = 0;
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.boss && count < bosses.size()) bosses[count++] = &enemy;
  });
  if (count == 0) return;
  const Rect all = place_of_boss_bar(run, layout);
  const float opacity = panel_opacity(run, layout, all, Behind::anybody, LEAST),
              next = (all.w + APART) / float(count);
  for (size_t i = 0; i < count; ++i)
    draw_boss(canvas, run, *bosses[i], {all.x + next * float(i), all.y, next - APART, all.h},
              opacity);
  if (is_inside(run)) draw_time_left(canvas, seconds_to_win(run), all);
}
