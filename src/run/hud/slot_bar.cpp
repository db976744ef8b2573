// The move slots, with levels and cooldowns.

#include <algorithm>

#include "engine/line_breaks.h"
#include "kit/actions.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "run/cards/leaving.h"
#include "run/combat/casts.h"
#include "run/combat/look.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/player/hands.h"
#include "run/player/moves.h"
#include "run/player/partner.h"
#include "run/player/stats.h"
#include "run/run.h"

namespace {

double readiness(const Run& run, const PlayerMove& move, float wait) {
  float all = cooldown_of(run, move);
  return std::clamp(1 - std::max(0.0, double(wait)) / double(all), 0.0, 1.0);
}

// The key or gamepad button for the slot.
void draw_key(Canvas& canvas, const Run& run, int slot, Vec2 at) {
  if (run.hands->last == Tool::pad)
    return canvas.picture(picture_of(Action(int(Action::slot1) + slot)),
                          {at.x - 4, at.y - 3, 24, 24});
  if (run.hands->last == Tool::keys)
    canvas.line_in({.size = 14, .colour = CAPTION_TEXT}, {at.x, at.y, 14, 16},
                   fill("%d", slot + 1));
}

void draw_levels(Canvas& canvas, const PlayerMove& move, const Rect& r) {
  float wide = r.w / TOP_LEVEL;
  for (int i = 0; i < TOP_LEVEL; ++i)
    canvas.box(canvas.snap({r.x + float(i) * wide, r.y, wide - 2, r.h}),
               i < move.lvl ? Colour(0xffd33d) : Colour(0xffffff, 0.2f));
}

// The active slot is raised, and its icon hops with each attack.
void draw_slot(Canvas& canvas, const Run& run, const HudLayout& layout, int slot) {
  constexpr float RAISED = 8, HALO = 6, STRIKES = 0.1f, HOP = 4;  // units; seconds
  std::span<PlayerMove* const> group = fired_by(run, slot);
  if (group.empty()) return;
  Rect r = layout.place_of_slot(slot);
  const PlayerMove& move = *group.front();
  bool active = slot == run.slots->active;
  double ready = readiness(run, move, active ? move.t : wait_if_chosen(move));
  Colour colour = colour_of(row_of(move.id).type);
  if (active) {
    r.y -= RAISED + hop(run.hud->slot);
    canvas.box(canvas.snap(r.grown(HALO)), PANEL_GOLD.alpha(0.35f));
  }
  Colour rim = active ? PANEL_GOLD : colour;
  draw_panel(canvas, r, rim, active ? 4 : 2, 10);
  if (is_on_its_way(run, icon_of(move))) return;

  const bool strikes = active && move.t > cooldown_of(run, move) - STRIKES;
  const Filled name = t_each(move.name);
  const MoveName words = name_in_slot(r, name, layout.scale);
  draw_icon(canvas, icon_of(move), {r.x + r.w / 2, words.r.y - 15 - (strikes ? HOP : 0)}, 32);
  if (!active) canvas.box(canvas.snap(r.grown(-2)), OUTLINE.alpha(0.35f));  // it rests
  canvas.text_in(
      {.size = words.letters, .colour = active ? Colour() : SECOND_TEXT, .align = Align::centre},
      words.r, name);
  draw_key(canvas, run, slot, {r.x + 7, r.y + 5});
  draw_icon(canvas, icon_of(row_of(move.id).kind), {r.x + 2, r.y + 29}, 14);
  if (group.size() > 1) {
    Rect badge{r.right() - 30, r.y + 3, 27, 16};
    canvas.box(canvas.snap(badge), PINK);
    canvas.line_in({.size = 13, .colour = Colour(0x2a0f24), .align = Align::centre}, badge,
                   fill("x%d", group.size()));
  }
  draw_levels(canvas, move, {r.x + 7, r.bottom() - 14, r.w - 12, 3});
  draw_bar(canvas, {r.x + 5, r.bottom() - 10, r.w - 10, 7}, ready, colour);
}

}  // namespace

MoveName name_in_slot(const Rect& slot, std::string_view name, float scale) {
  constexpr float LARGEST = 13, BARS = 14, USUAL = 32, HIGHEST = 40;  // units
  // Names in Japanese and Chinese are short, and their signs need more dots.
  constexpr float LARGEST_SIGNS = 16;
  const bool signs = is_written_without_spaces(name);
  constexpr float RIM = 5;
  MoveName all{{slot.x + RIM, 0, slot.w - 2 * RIM, 0}, LARGEST};
  for (float high : {signs ? HIGHEST : USUAL, HIGHEST})
    for (all.letters = signs ? LARGEST_SIGNS : LARGEST; all.letters >= SMALLEST_LETTERS;
         --all.letters) {
      const TextStyle style{.size = all.letters * scale};
      const std::vector<std::string_view> lines = wrap_text(style, name, all.r.w * scale);
      all.r.h = std::max(USUAL, float(lines.size()) * line_height(style) / scale);
      all.r.y = slot.bottom() - BARS - all.r.h;
      if (all.r.h <= high && !breaks_a_word(lines)) return all;
    }
  // Accepts a broken word rather than losing text.
  all.r = {all.r.x, slot.bottom() - BARS - HIGHEST, all.r.w, HIGHEST};
  all.letters = SMALLEST_LETTERS;
  return all;
}

void draw_slots(Canvas& canvas, const Run& run, const HudLayout& layout) {
  for (int i = 0; i < int(run.slots->all.size()); ++i) draw_slot(canvas, run, layout, i);
}

bool press_slots(Run& run, const HudLayout& layout, Vec2 at) {
  if (is_down(run)) return false;
  for (int i = 0; i < int(run.slots->all.size()); ++i)
    if (layout.place_of_slot(i).has(at)) {
      set_active(run, i);
      return true;
    }
  return false;
}
