#pragma once

// Draws the sprites of attacks and projectiles: flames, leaves, blades, stars.

#include "engine/canvas.h"
#include "stage/effect_palette.h"
#include "stage/effect_shapes.h"

struct EffectSprite {
  EffectShape shape = EffectShape::none;
  Palette palette = {};
  int frame = 0;    // may count on for ever; the animation repeats
  float angle = 0;  // rounded to one of 16
  float scale = 1;
  float alpha = 1;
  float flash = 0;  // 1: all white
};

// Centred at `at`. Sprites are painted on first use.
void draw_effect(Canvas& canvas, Vec2 at, const EffectSprite& sprite);

// Draws a white outline around the sprite, like the player's, to mark it as friendly.
void draw_effect_rim(Canvas& canvas, Vec2 at, EffectSprite sprite);

// Growing out of the ground at `foot`: `out` is 0 for hidden, 1 for fully grown.
void draw_grown(Canvas& canvas, Vec2 foot, const EffectSprite& sprite, float out);

// The rotation of a flying shape: some point ahead, some spin.
float flying_angle(EffectShape shape, float direction, float age);
