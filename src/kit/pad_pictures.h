#pragma once

// Gamepad button prompts, in the layout of the player's pad.

#include "engine/picture.h"
#include "progress/settings.h"

enum class PadLayout : uint8_t {
  letters,          // A below, B right, X left, Y above
  signs,            // cross, circle, square, triangle
  swapped_letters,  // B below, A right, Y left, X above
};

// In addition to SDL's button numbers: the D-pad with two arms lit.
constexpr int PAD_SIDEWAYS = -1, PAD_UP_AND_DOWN = -2;

// 24 x 24 pixels, cached. Buttons without a picture of their own get a dark button with a light
// dot.
const Picture& pad_picture(int button, PadLayout layout);
