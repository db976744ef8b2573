/*
 * Paints a shield in three layers, back to front: a faint filling, a coloured rim and bright
 * highlights. Nothing is kept between calls: all motion comes from `time`, and one alpha from
 * draw_bubble dims the layers together.
 */
#include "run/player/shield.h"

namespace {

// Of full brightness, the hue from 0 to 1.
Colour tone(float hue, float saturation, float alpha) {
  // The channels share one curve, shifted. Hue 0.5 gives hue * 6 = 3: for red, part is 8 - 6 = 2,
  // so it drops to 1 - saturation; green and blue get 0 and 4 and stay at 1, which makes cyan.
  auto level = [&](float shift) {
    float part = std::fmod(shift + hue * 6, 6.f);
    return 1 - saturation * std::clamp(std::min(part, 4 - part), 0.f, 1.f);
  };
  return {level(5), level(3), level(1), alpha};
}

void draw_inside(Canvas& canvas, Vec2 centre, float radius, float alpha) {
  // Seven discs, from the full radius down to 0.45 of it, overlap, so the faint alpha adds up
  // towards the centre.
  for (int i = 0; i <= 6; ++i) {
    float k = float(i) / 6;
    canvas.disc(centre, radius * (1 - 0.55f * k), {0.3f + 0.25f * k, 0.62f + 0.2f * k, 1, alpha});
  }
}

void draw_shield_rim(Canvas& canvas, Vec2 centre, float radius, float time, float alpha) {
  constexpr int PARTS = 36;
  for (int i = 0; i < PARTS; ++i) {
    float from = TAU * float(i) / PARTS + 0.6f * time;
    // Whole multiples of the angle let the colours meet where the last part joins the first. The
    // extra 0.02 on each arc covers the seams.
    Colour colour = tone(0.56f + 0.11f * std::sin(2 * from + 1.5f * time), 0.55f,
                         alpha * (0.72f + 0.125f * std::sin(3 * from - 2 * time)));
    canvas.arc(centre, radius, from, from + TAU / PARTS + 0.02f, 3.2f, colour);
  }
  canvas.ring(centre, radius - 3.5f, 2, {0.7f, 0.9f, 1, 0.22f * alpha});
  canvas.ring(centre, radius + 2.5f, 2, {0.4f, 0.7f, 1, 0.18f * alpha});
}

void draw_glints(Canvas& canvas, Vec2 centre, float radius, float time, float alpha) {
  auto arc = [&](float share, float from, float to, float width, Colour colour) {
    canvas.arc(centre, share * radius, from * PI, to * PI, width, colour);
  };
  arc(0.78f, 1.08f, 1.42f, 4, {1, 1, 1, 0.85f * alpha});
  arc(0.78f, 1.5f, 1.58f, 4, {1, 1, 1, 0.7f * alpha});
  arc(0.8f, 0.12f, 0.3f, 3, {0.8f, 0.95f, 1, 0.45f * alpha});
  canvas.disc(centre - Vec2{0.52f, 0.58f} * radius, std::max(2.f, 0.07f * radius),
              {1, 1, 1, 0.9f * alpha});
  for (int i = 0; i < 3; ++i) {
    float twinkle = 0.5f + 0.5f * std::sin(5 * time + 2 * float(i)), half = 2 + 2.5f * twinkle;
    Vec2 at = centre + from_angle(1.3f * time + TAU * float(i) / 3) * radius;
    Colour colour{1, 1, 1, 0.9f * twinkle * alpha};
    canvas.line(at - Vec2{half, 0}, at + Vec2{half, 0}, 1.5f, colour);
    canvas.line(at - Vec2{0, half}, at + Vec2{0, half}, 1.5f, colour);
  }
}

}  // namespace

void draw_bubble(Canvas& canvas, Vec2 centre, float radius, float time, float left) {
  float pulse = 0.5f + 0.5f * std::sin(3 * time);
  // Below 0.3 the alpha swings between 0.55 and 1, so the bubble doesn't vanish while it blinks.
  float alpha = left < 0.3f ? 0.55f + 0.45f * std::abs(std::sin(9 * time)) : 1;
  radius *= 1 + 0.015f * pulse;
  draw_inside(canvas, centre, radius, alpha * (0.035f + 0.02f * pulse));
  draw_shield_rim(canvas, centre, radius, time, alpha);
  draw_glints(canvas, centre, radius, time, alpha);
}
