// Health bars of nearby bosses, with the time limit in rifts, dens and rooms.

#include <array>

#include "content/species.h"
#include "run/enemies/draw_enemies.h"
#include "run/enemies/enemy.h"
#include "run/hud/panel.h"
#include "run/hud/panel_opacity.h"
#include "run/hud/parts.h"
#include "run/player/partner.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "stage/portrait.h"

namespace {

constexpr float GAP = 12;
// The bar fills up during the boss's entrance. Only the frame becomes transparent.
void draw_boss(Canvas& canvas, const Run& run, const Enemy& boss, const Rect& r, float opacity) {
  constexpr float FACE_WIDTH = 40, BAR_HEIGHT = 22, FILL_SECONDS = 0.9f;
  const Colour colour = colour_of_boss_bar(run);
  // Multiplied by the share of health below, so damage during the entrance shows at once: after
  // 0.45 seconds, a boss with 80% health has a bar filled to 40%.
  const double filled = std::clamp((run.run_time - boss.came_at) / double(FILL_SECONDS), 0.0, 1.0);
  const Rect bar{r.x + FACE_WIDTH, r.bottom() - BAR_HEIGHT, r.w - FACE_WIDTH, BAR_HEIGHT};
  // The fade ends with the `pop`, so whatever must stay opaque has to be drawn after it.
  canvas.push();
  canvas.set_fade(opacity);
  draw_panel(canvas, {r.x, r.y, FACE_WIDTH, r.h}, colour, 2, 8);
  draw_bar(canvas, bar, 0, colour);
  canvas.pop();
  fill_bar(canvas, bar, filled * boss.health.share(), colour);
  draw_portrait(canvas, boss.body, {r.x + 3, r.y + 3, FACE_WIDTH - 6, r.h - 6}, 2);
  canvas.line_in({.size = 18, .outline = 2}, {bar.x + 8, bar.y, bar.w - 8, BAR_HEIGHT},
                 boss.def.species->name);
}

void draw_time_left(Canvas& canvas, float left, const Rect& r) {
  constexpr float WARNING_SECONDS = 20;
  // Infinity means that there is no limit. It has to leave here, as converting it to an int is
  // undefined.
  if (std::isinf(left)) return;
  // Rounded up, so 0.4 seconds still show as 00:01 and 00:00 appears only once the time is over.
  int seconds = int(std::ceil(left));
  canvas.line_in({.size = 18,
                  .colour = left > WARNING_SECONDS ? HURT : IN_DANGER,
                  .align = Align::right,
                  .outline = 2},
                 {r.x, r.bottom() - 22, r.w - 8, 22},
                 fill("%02d:%02d", seconds / 60, seconds % 60));
}

}  // namespace

Rect place_of_boss_bar(const Run& run, const HudLayout& layout) {
  constexpr float MAX_WIDTH = 440, HEIGHT = 34;  // units
  const float above =
      is_down(run) ? 122
                   : 58;  // above the move slots, and above the countdown of a player that is down
  // Leaves at least 180 units free on both sides. Below a layout width of 800 the bar shrinks: at
  // 700 it is 340 wide.
  float wide = std::min(MAX_WIDTH, layout.size.x - 360);
  return {(layout.size.x - wide) / 2, layout.slot.y - above, wide, HEIGHT};
}

// Side by side, as many as there is room for.
void draw_boss_bar(Canvas& canvas, const Run& run, const HudLayout& layout) {
  constexpr float MIN_OPACITY = 0.55f;
  // Holds the first three bosses in the order of the pool; further ones get no bar. Entries from
  // `count` on are uninitialised and mustn't be read.
  std::array<const Enemy*, 3> bosses;
  size_t count = 0;
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.boss && count < bosses.size()) bosses[count++] = &enemy;
  });
  if (count == 0) return;
  const Rect all = place_of_boss_bar(run, layout);
  // One opacity is found for the whole strip, so the bars fade together. Adding a gap before
  // dividing makes up for the one after the last bar: 440 units for two bosses give steps of 226
  // and bars of 214.
  const float opacity = panel_opacity(run, layout, all, Behind::anybody, MIN_OPACITY),
              next = (all.w + GAP) / float(count);
  for (size_t i = 0; i < count; ++i)
    draw_boss(canvas, run, *bosses[i], {all.x + next * float(i), all.y, next - GAP, all.h},
              opacity);
  // Drawn once, at the right end of the strip and over the last bar. Without a boss the function
  // has already returned, so no time is shown.
  if (is_inside(run)) draw_time_left(canvas, seconds_to_win(run), all);
}
