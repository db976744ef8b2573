/*
 * Draws the pickups over small shadows: experience as shining balls, the other kinds as icons on a
 * glowing disc.
 */
#include "kit/colours.h"
#include "kit/icons.h"
#include "older/run/draw.h"
#include "older/run/flat_shapes.h"
#include "older/run/scene.h"

namespace older {

namespace {

void draw_orb(Canvas& canvas, Vec2 at, float radius, Colour glow, Colour colour) {
  canvas.disc(at, 1.75f * radius, glow);
  canvas.disc(at, radius, colour);
  // The highlight sits up and to the left, scaled with the radius, so small and big orbs look
  // alike.
  canvas.disc(at - Vec2{0.27f, 0.31f} * radius, 0.35f * radius, Colour().alpha(0.9f));
}

void draw_sign(Canvas& canvas, Vec2 at, PickupKind kind) {
  struct Sign {
    const char* icon;
    Colour glow;
  };
  static const Sign signs[] = {{"coin", GOLD},  {"ticket", PINK}, {"berry", GREEN},
                               {"magnet", SKY}, {"bomb", BLAST},  {"star", PINK}};
  // The index counts from coin, so the rows must keep the order of PickupKind from there on, and a
  // further kind needs a row. The two kinds of experience are handled before and don't get here.
  const Sign& sign = signs[size_t(kind) - size_t(PickupKind::coin)];
  canvas.disc(at - Vec2{0, 4}, 15, sign.glow.alpha(0.22f));
  draw_icon(canvas, icon(sign.icon), at - Vec2{0, 4}, 24);
}

}  // namespace

void draw_pickups(Canvas& canvas, const Scene& scene) {
  scene.pickups.all.each([&](const Pickup& one) {
    draw_smooth_shadow(canvas, one.at, 6);
    // Floats 9 pixels above the shadow; draw_sign lifts its icon by 4 more.
    const Vec2 middle = one.at - Vec2{0, 9};
    if (one.kind == PickupKind::xp)
      draw_orb(canvas, middle, 4.5f, {0.16f, 0.56f, 0.82f, 0.35f}, SKY);
    else if (one.kind == PickupKind::xp_big)
      draw_orb(canvas, middle, 7, {0.75f, 0.54f, 0.06f, 0.35f}, Colour(0xffd95e));
    else
      draw_sign(canvas, middle, one.kind);
  });
}

}  // namespace older
