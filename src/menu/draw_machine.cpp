/*
 * Draws machines from separate pictures on a grid of whole device pixels: machine_scale() picks
 * the scale, push_machine() applies it, and draw_piece() and draw_turn() then work in the
 * machine's own pixels, drawing nothing while picture() returns null.
 */
#include "menu/draw_machine.h"

#include <algorithm>
#include <cmath>

PictureId machine_piece(std::string_view name) {
  PictureId id = picture_id("assets/machines/" + std::string(name) + ".png");
  want_picture(id);
  return id;
}

float machine_scale(const Canvas& canvas, Vec2 room, Vec2 size) {
  float pixel = canvas.pixel();
  // With device pixels of 0.5 units and room for a scale of 1.7, floor(3.4) = 3 gives 1.5. Too
  // little room still gives one device pixel.
  return std::max(1.f, std::floor(std::min(room.x / size.x, room.y / size.y) / pixel)) * pixel;
}

void push_machine(Canvas& canvas, Vec2 corner, float scale) {
  canvas.push();
  canvas.move(canvas.snap({corner.x, corner.y, 0, 0}).at());
  canvas.scale(scale);
}

void draw_piece(Canvas& canvas, PictureId piece, Vec2 at, const Look& look) {
  const Picture* p = picture(piece);
  if (!p) return;
  Vec2 size = look.part.w > 0 ? look.part.size() : Vec2{float(p->w()), float(p->h())};
  canvas.picture(*p, {std::round(at.x), std::round(at.y), size.x, size.y}, look);
}

void draw_turn(Canvas& canvas, PictureId piece, Vec2 middle, float width, int turn) {
  const Picture* p = picture(piece);
  if (!p) return;
  Look look;
  look.part = {width * float(turn), 0, width, float(p->h())};
  draw_piece(canvas, piece, middle - look.part.size() / 2, look);
}
