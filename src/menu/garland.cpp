/*
 * Draws the plants around the menu's frames from small pictures. Most functions add a control
 * whose drawing function holds its picture ids, found once when the control is made; the draw_
 * functions paint straight onto a canvas for callers that draw themselves. draw_plant() handles
 * single plants that stand on a line, and draw_bramble() branches of any length. Both look up the
 * pictures at each drawing and draw nothing while one is missing.
 */
#include "menu/garland.h"

#include <cmath>

#include "kit/icons.h"
#include "menu/menu.h"

namespace {

constexpr float PIXEL = 2;

PictureId file(const std::string& name) {
  return picture_id("assets/ui/" + name + ".png");
}

// Draws a plant standing on `y`, with `share` of its width to the left of `x`.
void draw_plant(Canvas& canvas, PictureId id, float x, float share, float y) {
  const Picture* shown = picture(id);
  if (!shown) return;
  // The anchor is in pixels of the picture, not in units, and is rounded down to a whole one. With
  // share 0.5, a picture 31 pixels wide is held at pixel 15; 0 holds its left edge and 1 its right
  // edge.
  const Vec2 anchor{std::floor(share * float(shown->w())), float(shown->h())};
  canvas.picture(*shown, {std::round(x), std::round(y)}, anchor, PIXEL);
}

// A branch of any length: as many middles as fit between two ends.
struct Bramble {
  explicit Bramble(const std::string& name)
      : left(file(name + "_left")), middle(file(name)), right(file(name + "_right")) {}
  PictureId left, middle, right;
};

// From one side of the rectangle to the other, in the middle of its height.
void draw_bramble(Canvas& canvas, const Bramble& bramble, const Rect& r) {
  const Picture *left = picture(bramble.left), *middle = picture(bramble.middle),
                *right = picture(bramble.right);
  if (!left || !middle || !right) return;
  const float y = std::round(r.y + (r.h - float(middle->h()) * PIXEL) / 2);
  // From here on widths are in units, two for each pixel of a picture.
  const float ends = float(left->w() + right->w()) * PIXEL, each = float(middle->w()) * PIXEL;
  // Too short for both ends: better no branch than overlapping ends.
  if (r.w < ends) return;
  float x = r.x;
  // Draws the first `width` units of a part and moves x on by what was drawn. The cut is made at
  // whole pixels, so x stays on the pixel grid that starts at r.x.
  auto draw = [&](const Picture& part, float width) {
    Look look;
    look.part = {0, 0, std::floor(width / PIXEL), float(part.h())};
    canvas.picture(part, {x, y}, {}, PIXEL, 0, look);
    x += look.part.w * PIXEL;
  };
  draw(*left, float(left->w()) * PIXEL);
  // The last middle is cut to the room left. With 110 units of room and middles of 40, the pieces
  // are 40, 40 and 30. A rest below one pixel is left out, so the right end may stop just short of
  // the edge.
  for (float room = r.w - ends; room >= PIXEL; room -= each) draw(*middle, std::min(room, each));
  draw(*right, float(right->w()) * PIXEL);
}

}  // namespace

Control& vine(Control& in) {
  return drawn(in, [bramble = Bramble("vine")](Canvas& canvas,
                                               const Rect& r) { draw_bramble(canvas, bramble, r); })
      .grow();
}

void brambles_around(Control& in) {
  drawn(in, [twig = Bramble("twig")](Canvas& canvas, const Rect& r) {
    constexpr float HEIGHT = 40;  // half of it lies outside
    for (float y : {r.y, r.bottom()}) {
      const Rect edge{r.x, y - HEIGHT / 2, r.w, HEIGHT};
      draw_bramble(canvas, twig, edge);
      // draw_leaves() works from the upper edge of its rectangle. Moving it down by half the
      // height puts that edge on the card's own edge, for the upper as for the lower one.
      draw_leaves(canvas, edge.moved({0, HEIGHT / 2}));
    }
  });
}

Control& medallion(Control& in, const Menu& menu) {
  // The menu is held by reference and asked at each drawing, so the medallion gives way to a
  // message and returns without a refill. The menu must outlive the control.
  auto draw = [&menu, id = file("frame_medallion")](Canvas& canvas, const Rect& r) {
    if (!menu.shows_toast()) draw_plant(canvas, id, r.centre().x, 0.5f, r.bottom());
  };
  return drawn(in, draw).least(118 * PIXEL, 30 * PIXEL).anchor(0.5f, 1);
}

void draw_leaves(Canvas& canvas, const Rect& r) {
  // Found at the first call and then kept, because this function runs at each drawing and has no
  // control to hold the ids.
  static const PictureId LEFT = file("leaf_left"), RIGHT = file("leaf_right");
  const Picture *left = picture(LEFT), *right = picture(RIGHT);
  if (!left || !right) return;
  canvas.picture(*left, {r.x + 2, r.y + 2}, {10, 7}, PIXEL);
  canvas.picture(*right, {r.right() - 2, r.y + 2}, {4, 7}, PIXEL);
}

void draw_pointer(Canvas& canvas, const Rect& tab) {
  draw_icon(canvas, icon("set_pointer"), {tab.centre().x, tab.bottom() + 9}, 32);
}

void draw_medallion(Canvas& canvas, float left, float right) {
  constexpr float MIN_ROOM = 250, ABOVE_EDGE = 4;  // units
  static const PictureId MEDALLION = file("frame_medallion");
  // The control in medallion() is 118 * 2 = 236 units wide, so 250 leaves a little air at both
  // sides.
  if (right - left < MIN_ROOM) return;
  draw_plant(canvas, MEDALLION, (left + right) / 2, 0.5f, canvas.size().y - ABOVE_EDGE);
}

void tufts_of_screen(Control& in) {
  drawn(in, [left = file("frame_tuft_left"), right = file("frame_tuft_right")](Canvas& canvas,
                                                                               const Rect&) {
    // Uses the size of the canvas and not the control's rectangle, which is why that parameter has
    // no name. Shares 0 and 1 keep both tufts inside the screen.
    draw_plant(canvas, left, 0, 0, canvas.size().y);
    draw_plant(canvas, right, canvas.size().x, 1, canvas.size().y);
  });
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
    // The seed stands 14 units below the frame's edge, so the space under the frame must not be
    // clipped.
    draw_plant(canvas, seed, r.centre().x, 0.5f, r.bottom() + BELOW_EDGE);
  });
}
