#pragma once

// Draws the slot machine and the capsule machine from their pieces, with pixels of whole device
// pixels.

#include <string_view>

#include "engine/canvas.h"

// A picture from assets/machines. Calling it early preloads the picture.
PictureId machine_piece(std::string_view name);

// The largest scale at which a machine of this size fits into the room, in units per pixel.
float machine_scale(const Canvas& canvas, Vec2 room, Vec2 size);

// Makes the canvas use the machine's pixels, with the origin at `corner`, until `canvas.pop()`.
void push_machine(Canvas& canvas, Vec2 corner, float scale);

void draw_piece(Canvas& canvas, PictureId piece, Vec2 at, const Look& look = {});
// Draws one frame of a sheet of rotations.
void draw_turn(Canvas& canvas, PictureId piece, Vec2 middle, float width, int turn);
