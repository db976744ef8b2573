/*
 * Paints the round shapes of the interface pixel by pixel and draws them at their size. Each
 * painter gives paint_round a rule that turns an offset from the centre into a colour, and
 * enlarges the radius to leave room for the outer rim. draw_round multiplies the picture's pixels
 * by GRID to return to units, so it needs pictures painted on that same grid.
 */
#include "run/hud/round.h"

#include "kit/colours.h"

namespace {

constexpr Colour DARK = OUTLINE.alpha(0.55f);

}  // namespace

Pixels paint_ring(float radius) {
  return paint_round(radius + 4, [&](Vec2 at) {
    float off = std::abs(length(at) - radius);
    // With radius 70 the light band runs from 68 to 72, with dark ones from 66 to 68 and from 72
    // to 74.
    return off < 2 ? Colour() : off < 4 ? DARK : NOTHING;
  });
}

Pixels paint_disc(float radius) {
  return paint_round(radius + 2, [&](Vec2 at) {
    float far = length(at);
    if (far >= radius) return far < radius + 2 ? DARK : NOTHING;
    // Light comes from above.
    return length(at + Vec2{0, 4}) < radius - 2 ? Colour() : Colour(0xc8d6ee);
  });
}

Pixels paint_button(float radius, bool (*on_sign)(Vec2 at)) {
  constexpr Colour BODY{0x0d1c2e, 0.93f};
  return paint_round(radius + 4, [&](Vec2 at) {
    float far = length(at);
    if (far > radius + 2) return far < radius + 4 ? OUTLINE : NOTHING;
    // Tested before the sign, so a sign that is too large is cut off by the golden ring instead of
    // covering it.
    if (far > radius - 2) return GOLD;
    return on_sign(at) ? Colour() : BODY;
  });
}

void draw_round(Canvas& canvas, const Picture& painted, Vec2 centre, Colour tint) {
  Vec2 size{float(painted.w()) * GRID, float(painted.h()) * GRID};
  Look look;
  look.tint = tint;
  Rect place = canvas.snap({centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y});
  canvas.picture(painted, place, look);
}
