#include "creatures/plans.h"

// Flat wings that beat slowly, seen more from above than the others.
void shape_ray(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], span = look[ARM];
  Frame body = f.body_at({0, 0, bh - pose.head_down * .5f});
  // The front edge swings back to a point, the hind edge is hollow.
  constexpr Vec2 SHEET[] = {{-.9f, -.1f}, {-.82f, .2f}, {-.45f, .6f}, {.2f, 1}, {.32f, .95f},
                            {.28f, .6f},  {.5f, .3f},   {1, .1f},     {1, -.1f}};
  float beat = 1.5f + pose.wings * 3.2f + pose.swing() * 2;
  for (float side : {1.0f, -1.0f}) {
    CardForm form;
    form.keep_width = .35f, form.keep_length = .6f;
    Stuff sheet = f.skin(BODY), edge = f.stuff(1, BODY);
    Vec3 root{side * bw * .3f, -bl * .05f, 0}, along{side * span, -bl * .2f, beat},
        across{0, -bl * .95f, 0};
    card(f.relief, body, root, along, across, SHEET, edge, form);
    card(f.relief, body, root + Vec3{0, .3f, .8f}, along * .8f, across * .8f, SHEET, sheet, form);
  }
  // The marks are on the wings: the face stays calm.
  Spot spot = ball(f.relief, body, {}, {bw, bl, bh}, f.stuff(0, BODY));
  if (!look[TAIL])
    stroke(f.relief, body,
           std::vector<Knot>{{{0, -bl * .8f, 0}, 1.1f},
                             {{pose.sway, -bl * 1.5f, .6f + 4 * pose.tail}, .8f},
                             {{-pose.sway * 2, -bl * 2.1f, 1.5f + 8 * pose.tail}, .6f}},
           f.stuff(0, TAIL_GROUP));
  face_body(f, body, {bw, bl, bh}, spot, BODY);
  f.trunk.upright = false;
  print_face(f, .56f, .12f, true);
}
