// The goals of a ten-minute challenge and their progress.

#include "kit/challenge_texts.h"
#include "run/challenge.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/run.h"

namespace {

// The current value; the target is in the goal's text.
Filled reached(const Asked& asked, const ChallengeProgress& progress) {
  int now = int(progress.of(asked));
  return is_time(asked.goal) ? fill("%d:%02d", now / 60, now % 60) : fill("%d", now);
}

void draw_goal(Canvas& canvas, const Asked& asked, const ChallengeProgress& progress, const Rect& r,
               float letters) {
  constexpr float NUMBER = 48;
  const bool done = progress.has(asked);
  const Colour colour = done ? HEALTHY : PANEL_GOLD;
  const Rect line{r.x, r.y, r.w, 18};
  canvas.line_in({.size = letters}, {line.x, line.y, line.w - NUMBER, line.h}, describe(asked));
  canvas.line_in({.size = 18, .colour = colour, .align = Align::right}, line,
                 done ? fill("✓") : reached(asked, progress));
  draw_bar(canvas, {r.x, line.bottom() + 2, r.w, 9}, progress.of(asked) / asked.target, colour);
}

}  // namespace

void draw_goals(Canvas& canvas, const Run& run, const HudLayout& layout) {
  constexpr float EDGE = 12, ABOVE = 6;
  const Challenge* challenge = challenge_of(run);
  if (!challenge) return;
  draw_panel(canvas, layout.goals, PANEL_GOLD, 2, 8);
  Rect row{layout.goals.x + EDGE, layout.goals.y + ABOVE, layout.goals.w - 2 * EDGE, GOAL_HEIGHT};
  for (const Asked& asked : challenge->asks()) {
    draw_goal(canvas, asked, run.challenge->progress, row, layout.letters(15));
    row.y += row.h;
  }
}
