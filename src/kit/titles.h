#pragma once

// Large animated titles, rays of light behind them, and text that shrinks until it fits.

#include <string_view>

#include "engine/canvas.h"

float stepped_fade(float alpha);  // in four steps
// Shrinks the text to fit the width.
TextStyle fitted_text(std::string_view text, float size, Colour colour, float width);
// The same, centred and in the player's text size.
TextStyle centred_text(std::string_view text, float size, Colour colour, float width);
// Rays of light in all directions, behind a title or a prize.
void draw_rays(Canvas& canvas, Vec2 middle, float far, float half_width, float turned,
               Colour colour);
// Large letters coloured like the logo, which drop into place one after another.
void draw_title(Canvas& canvas, TextStyle style, Vec2 at, std::string_view text, float age);
