#pragma once

// The small pictures that attacks are made of: flames, leaves, blades, stars.

#include "engine/canvas.h"
#include "stage/effect_palette.h"
#include "stage/effect_shapes.h"

struct EffectSprite {
  EffectShape shape = EffectShape::none;
  Palette palette = {};
  int frame = 0;    // goes on for ever; shapes repeat theirs
  float angle = 0;  // rounded to one of 16
  float scale = 1;
  float alpha = 1;
  float flash = 0;  // 1: all white
};

// With its middle at `at`. A picture is painted when it is first seen.
void draw_effect(Canvas& canvas, Vec2 at, const EffectSprite& sprite);

// Out of the ground, on which it stands at `foot`: 0 for nothing of it, 1 for all.
void draw_grown(Canvas& canvas, Vec2 foot, const EffectSprite& sprite, float out);

// How a shape is turned that flies in a direction for some seconds: some point ahead, some spin.
float flying_angle(EffectShape shape, float direction, float age);
