#pragma once

// Gamepad buttons as they look on the pad in the player's hands, to show which one to press.

#include "engine/picture.h"

enum class PadLayout : uint8_t {
  letters,          // A below, B right, X left, Y above
  signs,            // cross, circle, square, triangle
  swapped_letters,  // B below, A right, Y left, X above
};
constexpr int PAD_LAYOUTS = 3;

// Beside the buttons' own numbers: the directional pad with two arms lit.
constexpr int PAD_SIDEWAYS = -1, PAD_UP_AND_DOWN = -2;

// 24 x 24 pixels; the same picture for the same button and layout. What has no face of its own is a
// dark button with a light dot.
const Picture& pad_picture(int button, PadLayout layout);
