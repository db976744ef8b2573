// The move slots, with levels and cooldowns.

#include <algorithm>

#include "engine/line_breaks.h"
#include "engine/ui/style.h"
#include "kit/actions.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/input_device.h"
#include "kit/language.h"
#include "run/cards/leaving.h"
#include "run/combat/look.h"
#include "run/hud/panel.h"
#include "run/hud/panel_opacity.h"
#include "run/hud/parts.h"
#include "run/moves/casts.h"
#include "run/player/moves.h"
#include "run/player/partner.h"
#include "run/player/stats.h"
#include "run/run.h"

namespace {

constexpr float SLOT_CORNER = 10;

// The share of the cooldown that has passed: 0 right after an attack, 1 when ready. With 0.5 left
// of 2 it is 0.75; a negative wait counts as none.
double readiness(const Run& run, const PlayerMove& move, float wait) {
  float all = cooldown_of(run, move);
  return std::clamp(1 - std::max(0.0, double(wait)) / double(all), 0.0, 1.0);
}

// The key or gamepad button for the slot.
void draw_key(Canvas& canvas, int slot, Vec2 at) {
  // The slot is added to slot1, so the slot actions must follow one another in the enum. With
  // touch neither branch draws anything.
  if (input_device() == InputDevice::pad)
    return canvas.picture(picture_of(Action(int(Action::slot1) + slot)),
                          {at.x - 4, at.y - 3, 24, 24});
  if (input_device() == InputDevice::keys)
    canvas.line_in({.size = 14, .colour = CAPTION_TEXT}, {at.x, at.y, 14, 16},
                   fill("%d", slot + 1));
}

void draw_levels(Canvas& canvas, const PlayerMove& move, const Rect& r) {
  // Equal shares of the width, each drawn 2 units short so that a gap separates the levels.
  float wide = r.w / TOP_LEVEL;
  for (int i = 0; i < TOP_LEVEL; ++i)
    canvas.box(canvas.snap({r.x + float(i) * wide, r.y, wide - 2, r.h}),
               i < move.level ? Colour(0xffd33d) : Colour(0xffffff, 0.2f));
}

// Light around the chosen one, weaker with each step outward.
void draw_glow(Canvas& canvas, const Rect& slot) {
  constexpr float STEP = 4, OPACITY = 0.5f;
  constexpr int STEP_COUNT = 4;
  // From the largest box, 16 units outside the slot, to the smallest at 4. The radius grows by the
  // same amount, which keeps the corners parallel.
  for (int i = STEP_COUNT; i > 0; --i)
    paint_box(canvas, slot.grown(STEP * float(i)),
              {.fill = PANEL_GOLD.alpha(OPACITY / float(STEP_COUNT)),
               .width = 4,
               .radius = SLOT_CORNER + STEP * float(i)});
}

// Framed if it is evolved or fused.
const Icon& icon_in_slot(const PlayerMove& move) {
  // Fusion is tested first, so a fused move shows the icon of its fusion even if it is evolved
  // too.
  if (move.fusion) return icon_of(*move.fusion, MoveIcon::plaque);
  return icon_of(move.id, move.evolved ? MoveIcon::plaque : MoveIcon::plain);
}

// The active slot is raised, and its icon hops with each attack.
void draw_slot(Canvas& canvas, const Run& run, const HudLayout& layout, int slot) {
  constexpr float MIN_OPACITY = 0.7f;  // of its ground: picture and words stay
  constexpr float RAISED_HEIGHT = 8, HOP_HEIGHT = 4, HOP_SECONDS = 0.1f;
  // A slot may fire several moves. The first gives it its name, icon, levels and cooldown, and the
  // badge below tells how many there are.
  std::span<PlayerMove* const> group = fired_by(run, slot);
  if (group.empty()) return;
  Rect r = layout.place_of_slot(slot);
  const PlayerMove& move = *group.front();
  bool active = slot == run.slots->active;
  double ready = readiness(run, move, active ? move.wait : wait_if_chosen(move));
  Colour colour = colour_of(row_of(move.id).type);
  // Raised before the opacity is determined, so that panel_opacity looks at the place where the
  // slot is really drawn.
  if (active) r.y -= RAISED_HEIGHT + hop(run.hud->slot);
  const float cover = panel_opacity(run, layout, r, Behind::anybody, MIN_OPACITY);
  canvas.push();
  // Fades only the glow and the panel. The pop below ends it before the icon and the words are
  // drawn, so they stay readable over the world.
  canvas.set_fade(cover);
  if (active) draw_glow(canvas, r);
  draw_panel(canvas, r, active ? PANEL_GOLD : colour, active ? 4 : 2, SLOT_CORNER);
  canvas.pop();
  // Until the icon has arrived the slot is a bare panel, without name, key or bars.
  if (is_on_its_way(run, icon_of(move))) return;

  // True in the first tenth of a second after the wait was set to the full cooldown: with a
  // cooldown of 2, while the wait is above 1.9.
  const bool strikes = active && move.wait > cooldown_of(run, move) - HOP_SECONDS;
  const Filled name = t_each(move.name);
  const MoveName words = name_in_slot(layout, r, name);
  // Centred between the top of the slot and the top of the name, so a taller name pushes the icon
  // up.
  draw_icon(canvas, icon_in_slot(move),
            {r.x + r.w / 2, (r.y + 4 + words.r.y) / 2 - (strikes ? HOP_HEIGHT : 0)}, 32);
  // Drawn after the icon and before the name: it dims the icon but not the letters. Multiplied by
  // `cover`, it fades along with the panel.
  if (!active) canvas.box(canvas.snap(r.grown(-2)), OUTLINE.alpha(0.35f * cover));  // it rests
  canvas.text_in({.size = words.letters,
                  .colour = active ? Colour() : SECOND_TEXT,
                  .align = Align::centre,
                  .outline = cover < 1 ? 2.f : 0.f},
                 words.r, name);
  draw_key(canvas, slot, {r.x + 7, r.y + 5});
  if (!layout.in_hand) draw_icon(canvas, icon_of(row_of(move.id).kind), {r.x + 14, r.y + 31}, 14);
  if (group.size() > 1) {
    Rect badge{r.right() - 30, r.y + 3, 27, 16};
    canvas.box(canvas.snap(badge), PINK);
    canvas.line_in({.size = 13, .colour = Colour(0x2a0f24), .align = Align::centre}, badge,
                   fill("x%d", group.size()));
  }
  // The width is 12 less, not 14, because the last level ends 2 units early; this leaves a margin
  // of 7 on both sides.
  draw_levels(canvas, move, {r.x + 7, r.bottom() - 14, r.w - 12, 3});
  draw_bar(canvas, {r.x + 5, r.bottom() - 10, r.w - 10, 7}, ready, colour);
}

}  // namespace

// Looks for the largest letters with which the name fits above the bars without breaking a word.
// It tries all sizes at the usual height before allowing the higher box, so smaller letters are
// preferred to a further line.
MoveName name_in_slot(const HudLayout& layout, const Rect& slot, std::string_view name) {
  // The space that draw_slot needs at the bottom for levels and cooldown; both must change
  // together.
  constexpr float BARS_HEIGHT = 14;  // units
  struct Sizes {
    float letters, usual, highest;  // for two lines, and for more
  };
  constexpr Sizes DESK{13, 32, 40}, HAND{20, 52, 52};
  // Names in Japanese and Chinese are short, and their signs need more dots.
  constexpr Sizes SIGNS{16, 40, 40};
  const Sizes& size = layout.in_hand ? HAND : is_written_without_spaces(name) ? SIGNS : DESK;
  constexpr float RIM = 5;
  MoveName all{{slot.x + RIM, 0, slot.w - 2 * RIM, 0}, size.letters};
  for (float high : {size.usual, size.highest})
    for (all.letters = size.letters; all.letters >= MIN_LETTER_SIZE; --all.letters) {
      // Text is measured at its scaled size, while the resulting height is divided by the scale to
      // return to units.
      const TextStyle style{.size = all.letters * layout.scale};
      const std::vector<std::string_view> lines = wrap_text(style, name, all.r.w * layout.scale);
      // Never lower than usual, so short names get boxes of the same height and their icons line
      // up.
      all.r.h = std::max(size.usual, float(lines.size()) * line_height(style) / layout.scale);
      all.r.y = slot.bottom() - BARS_HEIGHT - all.r.h;
      if (all.r.h <= high && !breaks_a_word(lines)) return all;
    }
  // Accepts a broken word rather than losing text.
  all.r = {all.r.x, slot.bottom() - BARS_HEIGHT - size.highest, all.r.w, size.highest};
  all.letters = MIN_LETTER_SIZE;
  return all;
}

void draw_slots(Canvas& canvas, const Run& run, const HudLayout& layout) {
  for (int i = 0; i < int(run.slots->all.size()); ++i) draw_slot(canvas, run, layout, i);
}

// Returns whether the press hit a slot and chose it. A player who is down cannot choose, and the
// press is left to others.
bool press_slots(Run& run, const HudLayout& layout, Vec2 at) {
  if (is_down(run)) return false;
  for (int i = 0; i < int(run.slots->all.size()); ++i)
    if (layout.place_of_slot(i).has(at)) {
      set_active(run, i);
      return true;
    }
  return false;
}
