// Draws capturing: the beaten creature, the flying and shaking sphere, and the dimmed surroundings.

#include "kit/colours.h"
#include "kit/language.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/events/capture.h"
#include "run/events/map_events.h"
#include "run/player/purse.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/veil.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

constexpr Colour DUSK{0x0a0f24};
// Used for the sphere's fall and for the creature's rise, so the two pass each other as it is
// drawn in.
constexpr float FALL_HEIGHT = 22;  // pixels from the air to the ground

void draw_sphere(Canvas& canvas, Vec2 at, float turned, float flash = 0) {
  static const PictureId SPHERE = picture_id("assets/world/ball.png");
  const Picture* sphere = picture(SPHERE);
  // Without its picture the sphere is left out for this frame, while shadows and dusk are still
  // drawn.
  if (!sphere) return;
  Look look;
  look.flash = flash;
  canvas.picture(*sphere, at, {float(sphere->w()) / 2, float(sphere->h()) / 2}, GROUND_SCALE / 4,
                 turned, look);
}

void draw_flight(Canvas& canvas, const Capture& c, float t, float duration) {
  constexpr float ARC_HEIGHT = 60, SPIN_SPEED = 14;  // pixels, radians a second
  // Halfway the sphere is 60 pixels above the straight line. At 14 radians a second it makes about
  // one turn in its 0.45 seconds. Hits and misses share this flight.
  float k = std::min(1.f, t / duration);
  Vec2 ground = mix(c.from, c.to, k);
  draw_shadow(canvas, ground + Vec2{0, 16}, 10);
  draw_sphere(canvas, ground - Vec2{0, ARC_HEIGHT * std::sin(PI * k)}, SPIN_SPEED * t);
}

// The creature turns into light and is drawn into the sphere.
void draw_taken_in(Canvas& canvas, const Run& run, const Capture& c, float share) {
  // A copy, so that shrinking it leaves the real body whole for an escape. At half the share it
  // has half its size and is 11 pixels higher.
  Creature body = c.body;
  body.flash = 1;
  stretch(body, {1 - share, 1 - share});
  body.at -= Vec2{0, FALL_HEIGHT * share};
  draw_standing(canvas, run, body);
}

// The sphere shakes three times, with pauses.
void draw_held(Canvas& canvas, const Run& run, const Capture& c) {
  constexpr float ROCKING_SECONDS = 0.25f, BOUNCE_HEIGHT = 16;
  // Negative before the sphere opens, so draw_capture calls this only after the flight.
  const float since = c.thrown_t - SPHERE_FLIGHT_SECONDS;
  const float taken = std::min(1.f, since / SPHERE_CAPTURE_SECONDS);
  // In front of the dusk, which has the same order without the 1, so sphere and creature stay
  // bright.
  canvas.place({ORDER_TINT, 1});
  if (taken < 1) draw_taken_in(canvas, run, c, taken);
  // A small hop, then the fall: halfway 11 - 16 puts the sphere 5 pixels above its target, and at
  // the end it lies 22 below.
  Vec2 at = c.to + Vec2{0, FALL_HEIGHT * taken - BOUNCE_HEIGHT * std::sin(PI * taken)};
  float turned = 0, shaking = c.thrown_t - SPHERE_LANDING_SECONDS;
  if (shaking > 0) {
    // Each shake of 0.35 seconds is one full swing of 0.25 and a rest of 0.1. The lengths are
    // shared with update_sphere, so sound and movement start together.
    float part = std::fmod(shaking, SPHERE_SHAKE_SECONDS);
    if (part < ROCKING_SECONDS) turned = 0.55f * std::sin(TAU * part / ROCKING_SECONDS);
  }
  draw_shadow(canvas, c.to + Vec2{0, FALL_HEIGHT + 12}, 14);
  if (turned != 0) draw_pixel_disc(canvas, at, 24, CORAL.alpha(0.3f));
  draw_sphere(canvas, at + Vec2{8 * turned, 0}, turned, std::max(0.f, 1 - since / 0.2f));
}

void draw_dusk(Canvas& canvas, const Run& run, const Capture& c) {
  constexpr float LIT_RADIUS = 90, GRADIENT_WIDTH = 420, OPACITY = 0.72f, FADE_SECONDS = 0.35f;
  const float opacity =
      OPACITY * std::min(1.f, (c.thrown_t - SPHERE_FLIGHT_SECONDS) / FADE_SECONDS);
  canvas.place({ORDER_TINT});
  draw_veil(canvas, in_sight(run).grown(40), [&](Vec2 at) {
    // Clear within 90 pixels of the sphere and darkest from 510 on. The whole veil fades in over
    // 0.35 seconds.
    return DUSK.alpha(
        opacity * smooth(std::clamp((distance(at, c.to) - LIT_RADIUS) / GRADIENT_WIDTH, 0.f, 1.f)));
  });
}

void draw_lying(Canvas& canvas, const Run& run, const Capture& c) {
  canvas.place({ORDER_WORLD, LAYER_WORLD, c.body.at.y});
  // The radius swings between 41 and 47 pixels.
  draw_pixel_ring(canvas, c.body.at - Vec2{0, 18}, 44 + 3 * std::sin(4 * c.age), GOLD.alpha(0.6f));
  draw_standing(canvas, run, c.body);
}

void draw_fleeing(Canvas& canvas, const Run& run, Creature body, float left) {
  constexpr float FADE_SECONDS = 0.6f;
  // Of its 0.9 seconds it is fully visible for the first 0.3 and then fades; with 0.3 left it is
  // half transparent.
  body.tint.a = std::min(1.f, left / FADE_SECONDS);
  canvas.place({ORDER_WORLD, LAYER_WORLD, body.at.y});
  draw_standing(canvas, run, body);
}

}  // namespace

void draw_capture(Canvas& canvas, const Run& run) {
  const Capture& c = *run.map_events->capture;
  for (const Ally& one : c.friends) draw_ally(canvas, run, one);
  // The creature stays lying on the ground until the sphere reaches it.
  const bool flies = c.state == Capture::in_sphere && c.thrown_t < SPHERE_FLIGHT_SECONDS;
  if (c.state == Capture::lying || flies) draw_lying(canvas, run, c);
  if (c.state == Capture::fleeing) draw_fleeing(canvas, run, c.body, c.left);
  canvas.place({ORDER_SKY});
  if (flies) draw_flight(canvas, c, c.thrown_t, SPHERE_FLIGHT_SECONDS);
  // A new throw 0.4 seconds after a miss replaces its start and end, so the miss is no longer
  // drawn once a sphere has hit. The clock starts at 99, which shows no miss before the first.
  if (c.state != Capture::in_sphere && c.missed_t < SPHERE_FLIGHT_SECONDS)
    draw_flight(canvas, c, c.missed_t, SPHERE_FLIGHT_SECONDS);
  if (c.state != Capture::in_sphere || flies) return;
  draw_dusk(canvas, run, c);
  draw_held(canvas, run, c);
}

void mark_capture(const Run& run, std::vector<Mark>& marks) {
  const Capture& c = *run.map_events->capture;
  if (c.state != Capture::lying) return;
  // The limit comes before the missing sphere, as buying one wouldn't help then.
  const char* text = !can_capture(run)     ? "Ya tienes un aliado"
                     : !run.purse->spheres ? "Sin Esfera Vorla"
                                           : "Lanza la Esfera Vorla";
  // With the limit reached but no captured ally left, the text about having an ally would be
  // untrue, so the seconds stand alone.
  const bool all_fell = !can_capture(run) && !has_captured(run);
  const float left = std::ceil(c.left);
  marks.push_back({.at = c.body.at,
                   .reach = Mark::edge,
                   .colour = GOLD,
                   .who = c.body,
                   .text = all_fell ? fill(t("%d s"), left) : fill(t("%s  %ds"), t(text), left),
                   .keeps_text = true,
                   .arrow = c.body.body_height + 24,
                   .pulses = true});
}
