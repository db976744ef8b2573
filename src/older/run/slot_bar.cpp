// The moves at the lower right. A touch chooses the one that fires.

#include "engine/text.h"
#include "engine/ui/style.h"
#include "engine/window.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "older/run/hud.h"
#include "older/run/scene.h"
#include "older/run/write.h"
#include "run/moves/casts.h"
#include "run/player/input_state.h"
#include "run/player/moves.h"
#include "run/player/player.h"

namespace older {

namespace {

// Sides and gaps in screen units; drawing and touches both get their places from slot_place().
constexpr float SLOT_SIDE = 76, GAP = 8;

// Aligned to the right edge with a margin of 16. Three slots take 3 * 76 + 2 * 8 = 244, so on a
// screen 1280 wide they begin at 1020, 1104 and 1188.
Rect slot_place(int slot, int count, Vec2 screen) {
  const float all = SLOT_SIDE * float(count) + GAP * float(std::max(0, count - 1));
  return {screen.x - all - 16 + (SLOT_SIDE + GAP) * float(slot), screen.y - 90, SLOT_SIDE,
          SLOT_SIDE};
}

// Small enough for its place.
void write_fitted(Canvas& canvas, const Rect& r, std::string_view name) {
  constexpr float NAME_WIDTH = 72, MAX_SIZE = 11, MIN_SIZE = 7;
  // Shrinks in whole steps and stops at the minimum even if the name is still too wide there.
  float size = MAX_SIZE;
  while (size > MIN_SIZE && text_width({.size = size}, name) > NAME_WIDTH) --size;
  write_middle(canvas, r.at() + Vec2{2, 55}, NAME_WIDTH, name, size);
}

void draw_slot(Canvas& canvas, const Scene& scene, const PlayerMove& move, int slot,
               const Rect& r) {
  const Colour colour = colour_of(row_of(move.id).type);
  const bool active = slot == scene.run.slots->active;
  const float border = active ? 3 : 1;
  // Grown by the border's width, so the thicker border of the active slot extends outwards and
  // leaves its content in place.
  paint_box(canvas, r.grown(border),
            {.fill = {0.08f, 0.12f, 0.2f, 0.9f},
             .border = active ? GOLD_TEXT : colour.alpha(0.6f),
             .width = border,
             .radius = 6});
  draw_icon(canvas, icon_of(move.id), r.at() + Vec2{38, 29}, 32);
  if (move.evolved) draw_icon(canvas, icon("star"), r.at() + Vec2{64, 12}, 12);
  write(canvas, r.at() + Vec2{5, 15}, std::to_string(slot + 1), 13, Colour(0x8fa8cc));
  write_fitted(canvas, r, t(move.name));
  // The marks share 64 units whatever the top level is; 1.5 of each share stays empty as a gap.
  const float pip = 64.f / TOP_LEVEL;
  for (int i = 0; i < TOP_LEVEL; ++i)
    canvas.box({r.x + 6 + pip * float(i), r.y + 60, pip - 1.5f, 4},
               i < move.level ? GOLD_TEXT : Colour().alpha(0.2f));
  // The share of the cooldown that is over: with half of it left, the bar is 38 wide. The wait can
  // be longer than the present cooldown, which would make this negative, hence the clamp below.
  const float ready = 1 - std::max(0.f, move.wait) / cooldown_of(scene.run, move);
  canvas.box({r.x, r.y + 70, SLOT_SIDE * std::clamp(ready, 0.f, 1.f), 6}, colour.alpha(0.8f));
}

}  // namespace

// True means that the touch was used. Presses in the gaps, and all after the end, are left to the
// caller.
bool take_slot_bar(Scene& scene, const Event& event) {
  if (!is_press(event) || has_ended(scene.run)) return false;
  const int count = int(scene.run.slots->all.size());
  for (int i = 0; i < count; ++i) {
    // Uses the size of the view, while drawing uses that of the canvas; the two must agree for a
    // touch to meet the slot that is seen.
    if (!slot_place(i, count, view().size()).has(event.at)) continue;
    set_active(scene.run, i);
    return true;
  }
  return false;
}

void draw_slot_bar(Canvas& canvas, const Scene& scene) {
  const auto& slots = scene.run.slots->all;
  // Only the first move of a slot is shown, so no slot may be empty.
  for (int i = 0; i < int(slots.size()); ++i)
    draw_slot(canvas, scene, *slots[size_t(i)].front(), i,
              slot_place(i, int(slots.size()), canvas.size()));
}

}  // namespace older
