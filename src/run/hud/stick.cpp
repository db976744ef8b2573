/*
 * Turns the touch of one finger into an axis for steering, and draws the stick. begin_stick has to
 * run first, because the radius it sets is a divisor in push and its pictures are what is drawn.
 * watch_stick then lets a finger grab the free stick and follows that finger alone until
 * release_stick frees it. A fixed stick stays at its home in the lower left; otherwise the origin
 * is where the finger came down.
 */
#include "run/hud/stick.h"

#include "engine/window.h"
#include "progress/save.h"
#include "run/hud/round.h"
#include "run/run.h"

namespace {

constexpr float RADII[] = {70, 90, 120};  // of the setting
constexpr float MARGIN = 56, KNOB = 28;
constexpr float CATCH = 1.8f;  // radii around the fixed stick in which a thumb finds it

Vec2 home(const Stick& stick) {
  Insets safe = view().safe;
  // Keeps the ring MARGIN away from the safe area: with radius 90 the centre is 146 units from its
  // left and lower edges.
  float side = stick.radius + MARGIN;
  return {side + safe.left, view().size().y - side - safe.bottom};
}

void push(Stick& stick, Vec2 to) {
  Vec2 offset = to - stick.origin;
  // Beyond the ring only the direction counts. With radius 90, a thumb 45 to the right gives an
  // axis of 0.5, and one 135 to the right gives 1.
  if (length(offset) > stick.radius) offset = direction(offset) * stick.radius;
  stick.knob = stick.origin + offset;
  stick.axis = offset / stick.radius;
}

void grab(Stick& stick, const Event& event) {
  if (stick.fixed) {
    // With radius 90 the reach is 162 units. A touch farther away leaves the stick free for
    // another finger.
    if (distance(event.at, home(stick)) > CATCH * stick.radius) return;
    stick.origin = home(stick);
  } else {
    // The other half of the screen aims.
    if (saved().settings.manual_aim && event.at.x > view().size().x / 2) return;
    stick.origin = event.at;
  }
  stick.finger = event.finger;
  stick.found = true;
  // A fixed stick steers at once if it is touched off its centre; a movable one starts with a zero
  // axis, as its origin is the touch itself.
  push(stick, event.at);
}

}  // namespace

void begin_stick(Run& run) {
  Stick& stick = *run.stick;
  // The saved number is an index into RADII, so it is limited to the three that exist.
  stick.radius = RADII[std::clamp(saved().settings.stick, 0, 2)];
  stick.fixed = saved().settings.stick_fixed;
  stick.ring.replace(paint_ring(stick.radius));
  stick.disc.replace(paint_disc(KNOB));
}

void watch_stick(Run& run, const Event& event) {
  Stick& stick = *run.stick;
  if (event.kind == EventKind::touch_down && stick.finger < 0) return grab(stick, event);
  // Other fingers must neither move the stick nor let go of it.
  if (event.finger != stick.finger) return;
  if (event.kind == EventKind::touch_move) push(stick, event.at);
  if (event.kind == EventKind::touch_up || event.kind == EventKind::touch_cancel)
    release_stick(run);
}

void release_stick(Run& run) {
  run.stick->finger = -1;
  // Without this the last direction would remain after the thumb has left.
  run.stick->axis = {};
}

Rect place_under_thumb(const Run& run) {
  const Stick& stick = *run.stick;
  // A fixed stick keeps its place even when nobody holds it.
  if (stick.finger < 0 && !stick.fixed) return {};
  Vec2 middle = stick.finger < 0 ? home(stick) : stick.origin;
  return Rect{middle.x, middle.y, 0, 0}.grown(stick.radius);
}

void draw_stick(Canvas& canvas, const Run& run) {
  const Stick& stick = *run.stick;
  bool held = stick.finger >= 0;
  if (!held && !stick.fixed) return;
  draw_round(canvas, stick.ring, held ? stick.origin : home(stick),
             Colour().alpha(held ? 0.35f : 0.2f));
  draw_round(canvas, stick.disc, held ? stick.knob : home(stick),
             Colour().alpha(held ? 0.45f : 0.18f));
}

Vec2 place_of_stick(const Run& run) {
  Vec2 size = view().size();
  return run.stick->fixed ? home(*run.stick) : Vec2{0.2f * size.x, 0.72f * size.y};
}

void draw_stick_at(Canvas& canvas, const Run& run, Vec2 middle, Vec2 axis) {
  const Stick& stick = *run.stick;
  draw_round(canvas, stick.ring, middle, Colour().alpha(0.7f));
  draw_round(canvas, stick.disc, middle + axis * stick.radius * 0.8f, Colour().alpha(0.9f));
}
