/*
 * Places a picture in the world by its anchor, and draws nothing until it is loaded.
 */
#include "stage/world_picture.h"

float draw_world_picture(Canvas& canvas, PictureId id, Vec2 at, Colour tint, Vec2 point,
                         float scale) {
  const Picture* found = picture(id);
  if (!found) return 0;
  Look look;
  look.tint = tint;
  Vec2 size{float(found->w()), float(found->h())};
  // Whole pixels: half of a width of 5 gives 2.
  Vec2 pivot{std::floor(size.x * point.x), std::floor(size.y * point.y)};
  canvas.picture(*found, on_ground_pixel(at), pivot, scale, 0, look);
  return size.y * scale;
}
