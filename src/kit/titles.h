#pragma once

// What celebrates: large titles whose letters fall into place, rays of light behind them, and text
// that shrinks until it fits.

#include <string_view>

#include "engine/canvas.h"

float stepped_fade(float alpha);  // in four steps
// In smaller letters where it wouldn't fit.
TextStyle fitted_text(std::string_view text, float size, Colour colour, float width);
// In the middle, and as large as the player likes letters.
TextStyle centred_text(std::string_view text, float size, Colour colour, float width);
// Light to all sides, behind what is celebrated.
void draw_rays(Canvas& canvas, Vec2 middle, float far, float half_width, float turned,
               Colour colour);
// Large letters in the bands of the logo, which fall into their places one after another.
void draw_title(Canvas& canvas, TextStyle style, Vec2 at, std::string_view text, float age);
