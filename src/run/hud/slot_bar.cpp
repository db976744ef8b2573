// The moves of the creature, slot by slot: what fires, how far it has grown, when it is ready
// again.

#include "kit/actions.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "run/cards/leaving.h"
#include "run/combat/casts.h"
#include "run/combat/look.h"
#include "run/hands.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/moves.h"
#include "run/partner.h"
#include "run/run.h"
#include "run/stats.h"

namespace {

double readiness(const Run& run, const PlayerMove& move, float wait) {
  float all = cooldown_of(run, move);
  return std::clamp(1 - std::max(0.0, double(wait)) / double(all), 0.0, 1.0);
}

// What a player has to press for it.
void draw_key(Canvas& canvas, const Run& run, int slot, Vec2 at) {
  if (run.hands->last == Tool::pad)
    return canvas.picture(picture_of(Action(int(Action::slot1) + slot)),
                          {at.x - 4, at.y - 3, 24, 24});
  if (run.hands->last == Tool::keys)
    canvas.line_in({.size = 14, .colour = CAPTION_TEXT}, {at.x, at.y, 14, 16},
                   fill("%d", slot + 1));
}

void draw_levels(Canvas& canvas, const PlayerMove& move, const Rect& r) {
  float wide = r.w / top_level;
  for (int i = 0; i < top_level; ++i)
    canvas.box(canvas.snap({r.x + float(i) * wide, r.y, wide - 2, r.h}),
               i < move.lvl ? Colour(0xffd33d) : Colour(0xffffff, 0.2f));
}

// In one line, or in two that are broken at a space.
bool fits(const TextStyle& style, std::string_view name, float width) {
  auto fits_line = [&](std::string_view line) { return text_width(style, line) <= width; };
  if (fits_line(name)) return true;
  for (size_t at = name.find(' '); at != name.npos; at = name.find(' ', at + 1))
    if (fits_line(name.substr(0, at)) && fits_line(name.substr(at + 1))) return true;
  return false;
}

void write_move(Canvas& canvas, const Rect& r, std::string_view name, Colour colour) {
  TextStyle style{.size = 13, .colour = colour, .align = Align::centre};
  while (style.size > SMALLEST_LETTERS && !fits(style, name, r.w)) --style.size;
  canvas.text_in(style, r, name);
}

// The active one stands out, and its picture hops with each strike: only it fights.
void draw_slot(Canvas& canvas, const Run& run, int slot, Rect r) {
  constexpr float RAISED = 8, HALO = 6, STRIKES = 0.1f, HOP = 4;  // units; seconds
  std::span<PlayerMove* const> group = fired_by(run, slot);
  if (group.empty()) return;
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
  draw_icon(canvas, icon_of(move),
            {r.x + r.w / 2, r.y + (move.evolved ? 15.f : 19.f) - (strikes ? HOP : 0)}, 32);
  if (!active) canvas.box(canvas.snap(r.grown(-2)), OUTLINE.alpha(0.35f));  // it rests
  write_move(canvas, {r.x + 4, r.y + 32, r.w - 8, r.h - 45}, t_each(move.name),
             active ? Colour() : SECOND_TEXT);
  draw_key(canvas, run, slot, {r.x + 7, r.y + 5});
  draw_icon(canvas, icon_of(row_of(move.id).kind), {r.x + 2, r.y + 29}, 14);
  if (group.size() > 1) {
    Rect badge{r.right() - 30, r.y + 3, 27, 16};
    canvas.box(canvas.snap(badge), Colour(0xff8ad8));
    canvas.line_in({.size = 13, .colour = Colour(0x2a0f24), .align = Align::centre}, badge,
                   fill("x%d", group.size()));
  }
  draw_levels(canvas, move, {r.x + 7, r.bottom() - 14, r.w - 12, 3});
  draw_bar(canvas, {r.x + 5, r.bottom() - 10, r.w - 10, 7}, ready, colour);
}

}  // namespace

void draw_slots(Canvas& canvas, const Run& run, const HudLayout& layout) {
  for (int i = 0; i < int(run.slots->all.size()); ++i)
    draw_slot(canvas, run, i, layout.place_of_slot(i));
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
