/*
 * Assembles a flying creature around one body frame, raised by head size, leg length and the swing
 * of the pose so that it bobs as a whole. The look's shape picks what hangs below: two short
 * strokes for BAT, a striped abdomen for BEE, a tapering one otherwise. The head and f.trunk are
 * then placed from the same frame.
 */
#include "creatures/plans.h"

// A head with wings: bats, moths and bees.
void shape_flyer(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float hd = look[HD], bob = pose.swing();
  Frame body = f.body_at({0, 0, hd + look[LEG] + bob});
  Stuff rear = f.skin(BODY);
  rear.coat = length_coat;
  float bl = look[BL];
  if (look.shape == Shape::BAT) {
    for (float side : {1.0f, -1.0f})
      stroke(f.relief, body,
             std::vector<Knot>{{{side * hd * .3f, 0, -hd * .7f}, 1.1f},
                               {{side * hd * .36f, .6f, -hd * 1.15f}, 1}},
             f.stuff(role_or(look[HOOF], HORN), BODY));
  } else {
    Role colour = role_or(look[ABDOMEN], look.shape == Shape::BEE ? MAIN : SECOND);
    Stuff stuff = rear;
    stuff.colour = colour;
    if (look.shape == Shape::BEE) {
      // The hindmost ball comes first and is the smallest: .32 of bl at i = 3, growing to .62 at i
      // = 0. Odd i gives INK, so the stripes alternate.
      for (int i = 3; i >= 0; --i)
        ball(f.relief, body,
             {0, -hd * .5f - float(i) * bl * .22f, -hd * .55f - float(i) * bl * .16f},
             Vec3{1, .8f, 1} * (bl * (.62f - .1f * float(i))),
             f.stuff(MAIN, SHELL_GROUP).in(i % 2 ? INK : colour));
    } else {
      stroke(f.relief, body,
             std::vector<Knot>{{{0, -1, -hd * .6f}, bl * .42f},
                               {{0, -2, -hd * 1.25f}, bl * .3f},
                               {{0, -2.4f, -hd * 1.6f}, .7f}},
             stuff.of(SHELL_GROUP));
    }
  }
  make_head(f, body.moved({0, pose.head_ahead, -pose.head_down}), hd, face_body_coat);
  // Wings and collars sit below the face.
  f.trunk = {body.moved({0, -1, -hd * 1.05f}), {hd * .8f, hd * .7f, hd * 1.3f}, true, EXTRA};
}
