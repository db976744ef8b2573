/*
 * Turns one finger's touches into an axis of length 0 to 1. A touch goes through watch_stick to
 * grab, which sets the origin, and each later move of that finger goes to push, until
 * release_stick lets go. The settings decide between a fixed stick in the lower left corner and
 * one that appears where the thumb lands. They are read on each use, so a change takes effect at
 * once.
 */
#include "run/stick.h"

#include "engine/window.h"
#include "progress/save.h"
#include "run/hud/round.h"
#include "run/run.h"

namespace {

constexpr std::array<float, STICK_SIZES> RADII{70, 90, 120};
constexpr float MARGIN = 56, KNOB_RADIUS = 28;
constexpr float GRAB_DISTANCE = 1.8f;  // in radii: from there a touch grabs the fixed stick

// Clamped because the result is used as an index into the radii and rings.
int chosen_size() {
  return std::clamp(saved().settings.stick, 0, STICK_SIZES - 1);
}
float radius() {
  return RADII[size_t(chosen_size())];
}
bool is_fixed() {
  return saved().settings.stick_fixed;
}

// With a radius of 90 and a view 800 high without insets, the side is 146 and the middle lies at
// (146, 654).
Vec2 home() {
  Insets safe = view().safe;
  float side = radius() + MARGIN;
  return {side + safe.left, view().size().y - side - safe.bottom};
}

// Past the rim the knob stays on it and keeps its direction. At radius 90, a finger 45 to the
// right gives an axis of 0.5, and one 180 to the right gives 1.
void push(Stick& stick, Vec2 to) {
  Vec2 offset = to - stick.origin;
  if (length(offset) > radius()) offset = direction(offset) * radius();
  stick.knob = stick.origin + offset;
  stick.axis = offset / radius();
}

void grab(Stick& stick, const Event& event) {
  if (is_fixed()) {
    if (distance(event.at, home()) > GRAB_DISTANCE * radius()) return;
    stick.origin = home();
  } else {
    // The other half of the screen is for aiming.
    if (saved().settings.manual_aim && event.at.x > view().size().x / 2) return;
    // The origin is the touch itself, so the axis starts at zero. A fixed stick touched off its
    // middle is pushed at once.
    stick.origin = event.at;
  }
  stick.finger = event.finger;
  stick.used = true;
  push(stick, event.at);
}

}  // namespace

void begin_stick(Run& run) {
  Stick& stick = *run.stick;
  // Paints all sizes in advance, so that a new size in the settings needs no repainting.
  for (size_t i = 0; i < RADII.size(); ++i) stick.rings[i].replace(paint_ring(RADII[i]));
  stick.disc.replace(paint_disc(KNOB_RADIUS));
}

void watch_stick(Run& run, const Event& event) {
  Stick& stick = *run.stick;
  if (event.kind == EventKind::touch_down && stick.finger < 0) return grab(stick, event);
  // While one finger holds the stick, others are ignored, including their release.
  if (event.finger != stick.finger) return;
  if (event.kind == EventKind::touch_move) push(stick, event.at);
  if (event.kind == EventKind::touch_up || event.kind == EventKind::touch_cancel)
    release_stick(run);
}

// Origin and knob keep their last values; whoever reads them checks the finger first.
void release_stick(Run& run) {
  run.stick->finger = -1;
  run.stick->axis = {};
}

Rect place_under_thumb(const Run& run) {
  const Stick& stick = *run.stick;
  if (stick.finger < 0 && !is_fixed()) return {};
  Vec2 middle = stick.finger < 0 ? home() : stick.origin;
  return Rect{middle.x, middle.y, 0, 0}.grown(radius());
}

void draw_stick(Canvas& canvas, const Run& run) {
  const Stick& stick = *run.stick;
  bool held = stick.finger >= 0;
  if (!held && !is_fixed()) return;
  draw_round(canvas, stick.rings[size_t(chosen_size())], held ? stick.origin : home(),
             Colour().alpha(held ? 0.35f : 0.2f));
  draw_round(canvas, stick.disc, held ? stick.knob : home(), Colour().alpha(held ? 0.45f : 0.18f));
}

Vec2 place_of_stick() {
  Vec2 size = view().size();
  return is_fixed() ? home() : Vec2{0.2f * size.x, 0.72f * size.y};
}

void draw_stick_at(Canvas& canvas, const Run& run, Vec2 middle, Vec2 axis) {
  const Stick& stick = *run.stick;
  draw_round(canvas, stick.rings[size_t(chosen_size())], middle, Colour().alpha(0.7f));
  // At full push the knob's middle stays within the ring, at 0.8 of the radius: 72 of 90.
  draw_round(canvas, stick.disc, middle + axis * radius() * 0.8f, Colour().alpha(0.9f));
}
