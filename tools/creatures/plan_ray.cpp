#include "creatures/plans.h"

// Flat wings that beat slowly, seen more from above than the others.
void shape_ray(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], span = look[ARM];
  Frame body = f.body_at({0, 0, bh - pose.head_down * .5f});
  // A broad kite: the front edge swings back to a point, the hind edge to the tail.
  constexpr Vec2 SHEET[] = {{-1, 0},     {-.86f, .22f}, {-.55f, .6f}, {-.1f, .96f}, {.06f, 1},
                            {.14f, .9f}, {.2f, .66f},   {.5f, .36f},  {.86f, .12f}, {.9f, 0}};
  float beat = 1.2f + pose.wings * 3.2f + pose.swing() * 2;
  for (float side : {1.0f, -1.0f}) {
    CardForm form;
    form.keep_width = .8f, form.keep_length = .6f;
    Stuff sheet = f.skin(BODY), edge = f.stuff(SECOND, BODY);
    Vec3 root{side * bw * .2f, -bl * .1f, 0}, along{side * span, -bl * .2f, beat},
        across{0, -bl * 1.1f, 0};
    card(f.relief, body, root, along, across, SHEET, edge, form);
    card(f.relief, body, root + Vec3{0, .1f, .8f}, along * .82f, across * .82f, SHEET, sheet, form);
    // Lobes that steer water into the mouth.
    card(f.relief, body, {side * bw * .62f, bl * .62f, -.4f}, {side * bw * .2f, bl * .46f, 1},
         {bw * .24f, 0, 0}, PETAL, f.stuff(SECOND, EAR));
  }
  // The marks are on the wings: the face stays calm.
  Spot spot = ball(f.relief, body, {0, bl * .05f, 0}, {bw, bl * .84f, bh}, f.stuff(MAIN, BODY));
  if (!look[TAIL])
    stroke(f.relief, body,
           std::vector<Knot>{{{0, -bl * .8f, 0}, 1.1f},
                             {{pose.sway, -bl * 1.5f, .6f + 4 * pose.tail}, .8f},
                             {{-pose.sway * 2, -bl * 2.1f, 1.5f + 8 * pose.tail}, .6f}},
           f.stuff(MAIN, TAIL_GROUP));
  face_body(f, body, {bw, bl, bh}, spot, BODY);
  f.trunk.upright = false;
  print_face(f, .56f, .12f, true);
}
