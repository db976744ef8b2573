#pragma once

// Smooth shapes on the ground, which is seen at an angle: circles become ellipses.

#include "engine/canvas.h"

// draw() around a place, `slant` times as high as it is wide.
template <class Draw>
void draw_lying(Canvas& canvas, Vec2 at, float slant, Draw draw) {
  canvas.push();
  canvas.move(at);
  canvas.scale({1, slant});
  draw();
  canvas.pop();
}

constexpr float SHADOW_SLANT = 0.42f;

// Of shots and other things that hover. Creatures have one of pixels: see stage/pixel_shapes.h.
inline void draw_smooth_shadow(Canvas& canvas, Vec2 at, float radius, float alpha = 0.3f) {
  draw_lying(canvas, at, SHADOW_SLANT, [&] { canvas.disc({}, radius, {0, 0, 0, alpha}); });
}
