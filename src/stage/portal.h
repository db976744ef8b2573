#pragma once

// Draws the portal into a rift.

#include "stage/pixel_pen.h"

constexpr float PORTAL_OPENING_SECONDS = 0.8f;

// `t` seconds ago it began to open, and in `left` seconds it is gone.
void draw_portal_glow(const PixelPen& pen, Vec2 foot, float t, float left);  // on the ground
void draw_portal(const PixelPen& pen, Vec2 foot, float t, float left);
