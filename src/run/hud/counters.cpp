// The clock of the run, and counters for coins and other loot.

#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "progress/save.h"
#include "run/hud/panel.h"
#include "run/hud/panel_opacity.h"
#include "run/hud/parts.h"
#include "run/modes.h"
#include "run/player/purse.h"
#include "run/results/deeds.h"
#include "run/run.h"

namespace {

void draw_pause(Canvas& canvas, const Rect& r) {
  draw_panel(canvas, r, PANEL_LIGHT, 2, 12);
  // The offsets are left edges: with a width of 7 the bars span -10 to -3 and 3 to 10, which
  // centres the pair.
  for (float x : {-10.f, 3.f})
    canvas.box(canvas.snap({r.x + r.w / 2 + x, r.y + r.h / 2 - 11, 7, 22}), Colour());
}

}  // namespace

float clock_fade(const Run& run, const HudLayout& layout) {
  Rect panel = layout.clock;
  // The tested area reaches down to the end of the notes, because `draw_clock` fades them together
  // with the clock's panel.
  panel.h = layout.note.bottom() - panel.y;
  return panel_opacity(run, layout, panel, Behind::players_and_bosses);
}

// The time stays legible when its panel is transparent.
void draw_clock(Canvas& canvas, const Run& run, const HudLayout& layout) {
  static const Icon& seed = icon("ball");
  const Rect& r = layout.clock;
  canvas.push();
  canvas.set_fade(clock_fade(run, layout));
  draw_notes(canvas, run, layout);
  draw_panel(canvas, r, PANEL_GOLD, 3, 21);
  for (float x : {r.x + 26, r.right() - 26}) draw_icon(canvas, seed, {x, r.y + r.h / 2}, 32);
  canvas.pop();
  constexpr int WARNING_SECONDS = 30;  // at the end
  // Fractions are cut off before the subtraction. With a limit of 600 and a run time of 75.9, 525
  // seconds are left, shown as 08:45. A mode without a limit counts up instead.
  int limit = int(mode_of(run).seconds), seconds = int(run.run_time);
  // Stays at 0 if the run goes on past the limit, since a negative time would spoil the format.
  if (limit > 0) seconds = std::max(0, limit - seconds);
  TextStyle style{.size = 33, .align = Align::centre, .outline = 2};
  if (limit > 0 && seconds < WARNING_SECONDS) style.colour = IN_DANGER;
  canvas.line_in(style, {r.x + 46, r.y, r.w - 92, r.h},
                 fill("%02d:%02d", seconds / 60, seconds % 60));
}

void draw_counters(Canvas& canvas, const Run& run, const HudLayout& layout) {
  static const Icon &coin = icon("coin"), &ticket = icon("ticket"), &tens = icon("ticket10"),
                    &sphere = icon("ball");
  const Hud& hud = *run.hud;
  const Rect& r = layout.counters;
  draw_panel(canvas, r, PANEL_LIGHT);
  // Without spheres their counter is left out, which makes room for larger letters in this layout.
  const float letters = layout.in_hand && run.purse->spheres == 0 ? 22 : 18;
  canvas.line_in({.size = letters, .align = Align::centre}, {r.x + 12, r.y + 6, r.w - 24, 22},
                 fill(t("Derrotados: %d"), grouped(times(run, Deed::creature_felled))));

  // The icon is a reference to one of the statics above, so its address tells the loop which
  // counter a row is.
  struct Row {
    const Icon& icon;
    const Watched& number;
    int count;
    Colour colour;
    float wide;
  };
  const Purse& purse = *run.purse;
  const bool captures = purse.spheres > 0;
  const float wide = captures ? 48 : 62;
  // The widths are matched so that both cases fill about the same panel: 82 + 3 * 48 = 226 with
  // spheres, 100 + 2 * 62 = 224 without.
  const Row rows[] = {{coin, hud.coins, purse.coins, COINS, captures ? 82.f : 100.f},
                      {ticket, hud.tickets, purse.tickets, COINS, wide},
                      {tens, hud.tickets10, purse.tickets10, TICKETS, wide},
                      {sphere, hud.spheres, purse.spheres, SPHERES, wide}};
  Vec2 at{r.x + 10, r.y + 41};
  for (const Row& row : rows) {
    if (&row.icon == &sphere && !captures) continue;
    // Skipping happens before `at.x` moves on, so later counters close the gap. Coins stay even at
    // 0.
    if (layout.in_hand && row.count == 0 && &row.icon != &coin) continue;
    // Shared by icon and number, so that they hop together. It is negative because y grows
    // downwards.
    Vec2 up{0, -hop(row.number)};
    draw_icon(canvas, row.icon, at + Vec2{14, 0} + up, 32);
    canvas.line_in({.size = letters, .colour = row.colour},
                   {at.x + 32, at.y - 11 + up.y, row.wide - 34, 22}, grouped(row.count));
    at.x += row.wide;
  }
  draw_pause(canvas, layout.pause);
  if (saved().settings.fps_shown)
    canvas.line_in({.size = 20, .colour = Colour(0xffffff, 0.85f), .align = Align::right},
                   layout.frames, fill(t("%d FPS"), std::lround(hud.frames.rate())));
}
