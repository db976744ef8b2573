#include "menu/garland.h"

#include <cmath>

namespace {

constexpr float PIXEL = 2;

PictureId file(const char* name) {
  return picture_id("assets/ui/" + std::string(name) + ".png");
}

// Draws a plant standing on `y`, with `share` of its width to the left of `x`.
void draw_plant(Canvas& canvas, PictureId id, float x, float share, float y) {
  const Picture* shown = picture(id);
  if (!shown) return;
  const Vec2 anchor{std::floor(share * float(shown->w())), float(shown->h())};
  canvas.picture(*shown, {std::round(x), std::round(y)}, anchor, PIXEL);
}

}  // namespace

Control& vine(Control& in) {
  struct Parts {
    PictureId left = file("vine_left"), middle = file("vine"), right = file("vine_right");
  };
  return drawn(in,
               [parts = Parts()](Canvas& canvas, const Rect& r) {
                 const Picture *left = picture(parts.left), *middle = picture(parts.middle),
                               *right = picture(parts.right);
                 if (!left || !middle || !right) return;
                 const float y = std::round(r.y + (r.h - float(middle->h()) * PIXEL) / 2);
                 const float ends = float(left->w() + right->w()) * PIXEL,
                             each = float(middle->w()) * PIXEL;
                 if (r.w < ends) return;
                 float x = r.x;
                 auto draw = [&](const Picture& part, float width) {
                   Look look;
                   look.part = {0, 0, std::floor(width / PIXEL), float(part.h())};
                   canvas.picture(part, {x, y}, {}, PIXEL, 0, look);
                   x += look.part.w * PIXEL;
                 };
                 draw(*left, float(left->w()) * PIXEL);
                 for (float room = r.w - ends; room >= PIXEL; room -= each)
                   draw(*middle, std::min(room, each));
                 draw(*right, float(right->w()) * PIXEL);
               })
      .grow();
}

Control& medallion(Control& in) {
  return picture(in, {file("frame_medallion")}, 118 * PIXEL, 30 * PIXEL).at(0.5f, 1);
}

void draw_leaves(Canvas& canvas, const Rect& r) {
  static const PictureId LEFT = file("leaf_left"), RIGHT = file("leaf_right");
  const Picture *left = picture(LEFT), *right = picture(RIGHT);
  if (!left || !right) return;
  canvas.picture(*left, {r.x + 2, r.y + 2}, {10, 7}, PIXEL);
  canvas.picture(*right, {r.right() - 2, r.y + 2}, {4, 7}, PIXEL);
}

void tufts(Control& in) {
  constexpr float MARGIN = 4;  // units from the edges
  drawn(in, [left = file("frame_tuft_left"), right = file("frame_tuft_right")](Canvas& canvas,
                                                                               const Rect& r) {
    draw_plant(canvas, left, r.x + MARGIN, 0, r.bottom() - MARGIN);
    draw_plant(canvas, right, r.right() - MARGIN, 1, r.bottom() - MARGIN);
  });
}

void sprouts(Control& in) {
  constexpr float BELOW_EDGE = 14;  // units
  tufts(in);
  drawn(in, [seed = file("frame_seed")](Canvas& canvas, const Rect& r) {
    draw_plant(canvas, seed, r.centre().x, 0.5f, r.bottom() + BELOW_EDGE);
  });
}
