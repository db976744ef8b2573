/*
 * Draws creatures for the interface in a calm pose, whatever they are doing. The work is done on
 * copies, so the creature passed in is not changed. draw_portrait cuts a window around the face
 * out of the resting frame, while draw_standing fits the whole figure into a space.
 */
#include "stage/portrait.h"

#include <algorithm>
#include <cmath>

#include "stage/tiles.h"

namespace {

constexpr int TOWARD_US = 0;  // row of a picture

// The idle pose with its own breathing, whatever the creature is doing, so that portraits stay
// recognisable.
Creature at_rest(Creature creature) {
  creature.size = 1;
  creature.stretch = {1, 1};
  creature.clip = creature.base = creature.has(Clip::idle) ? Clip::idle : Clip::walk;
  const Sheet& sheet = creature.sheet(creature.clip);
  int all = 0;
  for (int i = 0; i < sheet.frames; ++i) all += sheet.ticks[size_t(i)];
  // `bob` serves as the clock, ten ticks to a unit. The remainder is below the sum of all ticks,
  // so the loop stops within the sheet: with frames of 4, 6 and 4 ticks, 11 leaves 1 in the third.
  int ticks = int(creature.bob * 10) % std::max(1, all);
  for (creature.frame = 0; ticks >= sheet.ticks[size_t(creature.frame)]; ++creature.frame)
    ticks -= sheet.ticks[size_t(creature.frame)];
  return creature;
}

}  // namespace

void draw_portrait(Canvas& canvas, const Creature& creature, const Rect& r, float scale,
                   Colour tint) {
  const CreatureFrame shown = frame_of(at_rest(creature), TOWARD_US);
  if (!shown.picture) return;
  // What the rectangle shows of the frame, in its pixels.
  Vec2 size = r.size() / scale;
  Vec2 face = shown.foot - Vec2{0, float(creature.species->face)};
  Rect window{face.x - std::round(size.x / 2), face.y - std::round(size.y / 2), size.x, size.y};
  // Clips the window to the frame, so that no neighbouring frame of the sheet shows. What is lost
  // at the left or top shifts the drawing instead: a window starting at -4 is drawn 4 pixels
  // further right.
  Rect seen{std::max(0.f, window.x), std::max(0.f, window.y), 0, 0};
  seen.w = std::min(window.right(), shown.part.w) - seen.x;
  seen.h = std::min(window.bottom(), shown.part.h) - seen.y;

  Look look;
  look.part = seen.moved(shown.part.at());
  look.tint = tint;
  look.flash = creature.flash;
  canvas.picture(*shown.picture, r.at() + (seen.at() - window.at()) * scale, {}, scale, 0, look);
}

void draw_standing(Canvas& canvas, const Creature& creature, Vec2 foot, Vec2 room, float scale) {
  Creature calm = at_rest(calm_copy(creature));
  Rect whole = extent(calm);
  // The calm copy stands at 0, 0, so `-whole.y` is its height above the foot. `scale` must be at
  // least 1 for the clamp.
  float most = std::min(room.x / whole.w, room.y / -whole.y) * GROUND_SCALE;
  draw_creature(canvas, calm, foot, std::clamp(std::floor(most), 1.f, scale));
}

Creature calm_copy(const Creature& creature) {
  // Starts from a new creature, so a field that should still show has to be copied here by hand.
  Creature calm = make_creature(*creature.species, 1, creature.shiny);
  calm.dye = creature.dye;
  calm.hat = creature.hat;
  calm.bob = creature.bob;
  return calm;
}

Control& portrait(Control& in, const Creature& creature, Vec2 size, float scale) {
  // Holds the creature by reference: it must outlive the control, and its changes show.
  auto show = [&creature, scale](Canvas& canvas, const Rect& r) {
    Creature calm = creature;
    calm.flash = 0;  // the run may be paused during a hit flash
    draw_portrait(canvas, calm, r, scale);
  };
  return drawn(in, show).least(size.x, size.y).anchor(0, 0.5f);
}
