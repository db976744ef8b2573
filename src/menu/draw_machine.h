#pragma once

// How the menu's painted machines are drawn: from pieces, in pixels of their own, each a whole
// number of the device's wide.

#include <string_view>

#include "engine/canvas.h"

// From assets/machines. Asking for it once brings it before it is seen.
PictureId machine_piece(std::string_view name);

// Units for each pixel of a machine of that size, as large as fits into the room.
float machine_scale(const Canvas& canvas, Vec2 room, Vec2 size);

// What follows is drawn in the machine's pixels, from `corner` on the screen, until `canvas.pop()`.
void push_machine(Canvas& canvas, Vec2 corner, float scale);

void draw_piece(Canvas& canvas, PictureId piece, Vec2 at, const Look& look = {});
// One of the turns that lie side by side in a picture.
void draw_turn(Canvas& canvas, PictureId piece, Vec2 middle, float width, int turn);
