#include "menu/garland.h"

#include <cmath>

namespace {

constexpr float PIXEL = 2;

PictureId file(const char* name) {
  return picture_id("assets/ui/" + std::string(name) + ".png");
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
