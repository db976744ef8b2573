// The goals of a ten-minute challenge and their progress.

#include "kit/challenge_texts.h"
#include "run/challenge.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/run.h"

namespace {

constexpr Vec2 PADDING{12, 6};
constexpr float NUMBER_WIDTH = 48, TEXT_WIDTH = GOALS_WIDTH - 2 * PADDING.x - NUMBER_WIDTH;
// The bar starts 2 below the text and is 9 high, which leaves 7 before the next goal.
constexpr float BAR_HEIGHT = 18;  // with the space around it

// The current value; the target is in the goal's text.
Filled reached(const Asked& asked, const ChallengeProgress& progress) {
  // Cutting off the fraction means that 59.9 shows as 59, so the target does not appear before it
  // is reached. A time of 125 seconds is written as 2:05.
  int now = int(progress.of(asked));
  return is_time(asked.goal) ? fill("%d:%02d", now / 60, now % 60) : fill("%d", now);
}

TextStyle style_of_text(const HudLayout& layout) {
  return {.size = layout.letters(15)};
}

// Such a text takes two lines; slightly smaller letters save the second one.
bool is_long(const HudLayout& layout, std::string_view text) {
  // A text up to 15 % wider than its column still counts as one line.
  constexpr float MAX_SHRINK_FACTOR = 1.15f;
  return width_on_hud(layout, style_of_text(layout), text) > MAX_SHRINK_FACTOR * TEXT_WIDTH;
}

float height_of_text(const HudLayout& layout, std::string_view text) {
  constexpr float LINE_HEIGHT = 18;
  if (!is_long(layout, text)) return LINE_HEIGHT;
  // The line height is measured at the real pixel size and then turned back into HUD units,
  // because letters need not scale evenly.
  return 2 * line_height({.size = style_of_text(layout).size * layout.scale}) / layout.scale;
}

void write_text(Canvas& canvas, const HudLayout& layout, const Rect& r, std::string_view text) {
  TextStyle style = style_of_text(layout);
  if (!is_long(layout, text)) return canvas.line_in(style, r, text);
  // Captures the style by reference, so each smaller size tried in the loop is measured anew. The
  // loop also ends at the smallest letter size, even if more than two lines remain.
  auto lines = [&] {
    return wrap_text({.size = style.size * layout.scale}, text, r.w * layout.scale).size();
  };
  while (lines() > 2 && style.size > MIN_LETTER_SIZE) --style.size;
  canvas.text_in(style, r, text);
}

// Returns its height.
float draw_goal(Canvas& canvas, const HudLayout& layout, const Asked& asked,
                const ChallengeProgress& progress, Vec2 at) {
  const bool done = progress.has(asked);
  const Colour colour = done ? HEALTHY : PANEL_GOLD;
  const Filled text = describe(asked);
  // Text and number share this height, so a number beside a text of two lines uses the full height
  // of both.
  const Rect r{at.x, at.y, TEXT_WIDTH + NUMBER_WIDTH, height_of_text(layout, text)};
  write_text(canvas, layout, {r.x, r.y, TEXT_WIDTH, r.h}, text);
  canvas.line_in({.size = 18, .colour = colour, .align = Align::right}, r,
                 done ? fill("✓") : reached(asked, progress));
  draw_bar(canvas, {r.x, r.bottom() + 2, r.w, 9}, progress.of(asked) / asked.target, colour);
  return r.h + BAR_HEIGHT;
}

}  // namespace

// Has to add up the same heights that draw_goal() returns, or panel and contents drift apart. Two
// short goals need 8 + 2 * (18 + 18) = 80. Without a challenge it is 0.
float height_of_goals(const Run& run, const HudLayout& layout) {
  const Challenge* challenge = challenge_of(run);
  if (!challenge) return 0;
  float height = PADDING.y + 2;
  for (const Asked& asked : challenge->asks())
    height += height_of_text(layout, describe(asked)) + BAR_HEIGHT;
  return height;
}

void draw_goals(Canvas& canvas, const Run& run, const HudLayout& layout) {
  const Challenge* challenge = challenge_of(run);
  if (!challenge) return;
  draw_panel(canvas, layout.goals, PANEL_GOLD, 2, 8);
  // `at` moves down by the height of each goal drawn, so long and short texts can be mixed.
  Vec2 at = layout.goals.at() + PADDING;
  for (const Asked& asked : challenge->asks())
    at.y += draw_goal(canvas, layout, asked, run.challenge->progress, at);
}
