#pragma once

// Rings, swipes and beams of attacks, drawn in the ground's pixels.

#include "content/enum_array.h"
#include "stage/effect_palette.h"
#include "stage/effect_shapes.h"
#include "stage/pixel_pen.h"

// Of dots, growing or shrinking.
struct Ring {
  Vec2 at;
  float from = 0, to = 0;  // radii
  Colour colour;
  float width = 3;
  float life = 0.3f, age = 0;
};

// The trail of a claw or a fist: thick in the middle, pointed at its ends.
struct Slash {
  Vec2 at;
  float angle = 0, radius = 0, full_angle = 0;
  Palette palette = {};
  bool whip = false;
  float life = 0.22f, age = 0;
  int chance = 0;  // random seed for its animation
};

using Tones = EnumArray<Tone, Colour, 5>;
Tones tones_of(Palette palette);
Tones tones_of(Colour middle);

struct Beam {
  Vec2 at;
  float angle = 0, length = 0, width = 0;
  Tones tones;
  EffectShape shape = EffectShape::none;  // rides on it
  Palette palette = {};                   // of what rides there
  float life = 0.2f, age = 0;
  int chance = 0;
};

float stepped_alpha(float left);  // fades out in three steps
void draw_ring(const PixelPen& pen, const Ring& ring);
// Between two radii around a place on the ground, in world pixels; a disc from 0.
void draw_band(const PixelPen& pen, Vec2 at, float inner, float outer, Colour colour);
// A ring that rolls outward: dark in front, white behind, with a glow that trails after it.
void draw_surge(const PixelPen& pen, Vec2 at, float radius, const Tones& tones, float alpha);
void draw_slash(const PixelPen& pen, const Slash& slash);
void draw_beam(const PixelPen& pen, const Beam& beam);
// A straight cut: `width` world pixels thick in its middle, pointed at its ends.
void draw_cut(const PixelPen& pen, Vec2 from, Vec2 to, float width, const Tones& tones);
