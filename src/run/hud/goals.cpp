// What a ten-minute challenge asks for, and how far the player has come with it.

#include "kit/challenge_texts.h"
#include "run/challenge.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/run.h"

namespace {

Filled reached(const Asked& asked, const ChallengeProgress& progress) {
  int now = int(std::min(progress.of(asked), double(asked.target)));
  if (is_time(asked.goal))
    return fill("%d:%02d/%d:%02d", now / 60, now % 60, asked.target / 60, asked.target % 60);
  return asked.target > 1 ? fill("%d/%d", now, asked.target) : Filled();
}

}  // namespace

void draw_goals(Canvas& canvas, const Run& run, const HudLayout& layout) {
  const Challenge* challenge = challenge_of(run);
  if (!challenge) return;
  const ChallengeProgress& progress = run.challenge->progress;
  Rect line = layout.goals;
  line.h /= float(challenge->asks().size());
  for (const Asked& asked : challenge->asks()) {
    bool done = progress.has(asked);
    TextStyle style{.size = 16,
                    .colour = done ? Colour(0x8fe39b) : Colour(),
                    .align = Align::right,
                    .outline = 2};
    canvas.line_in(style, line,
                   fill("%s  %s", describe(asked), done ? fill("✓") : reached(asked, progress)));
    line.y += line.h;
  }
}
