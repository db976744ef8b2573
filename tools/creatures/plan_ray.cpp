#include "creatures/plans.h"

// Flat wings that beat slowly, seen more from above than the others.
void shape_ray(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], span = look[ARM];
  Frame body = f.body_at({0, 0, bh - pose.head_down * .5f});
  constexpr Vec2 SHEET[] = {{-1, -.1f},   {-.55f, .5f}, {-.1f, .98f}, {.1f, 1},
                            {.45f, .62f}, {1, .12f},    {1, -.1f}};
  float beat = pose.wings * 3.2f + (pose.stride >= 0 ? std::sin(TAU * pose.stride) * 2 : 0);
  for (float side : {1.0f, -1.0f}) {
    CardForm form;
    form.keep_width = .35f, form.keep_length = .6f;
    Stuff stuff = f.skin(BODY);
    stuff.coat = nullptr;
    card(f.relief, body, {side * bw * .4f, -bl * .08f, 0}, {side * span, -bl * .1f, beat},
         {0, -bl * .86f, 0}, SHEET, stuff, form);
  }
  Spot spot = ball(f.relief, body, {}, {bw, bl, bh}, f.skin(BODY));
  if (!look[TAIL])
    stroke(f.relief, body,
           std::vector<Knot>{{{0, -bl * .8f, 0}, 1.1f},
                             {{pose.sway, -bl * 1.5f, .6f + 4 * pose.tail}, .8f},
                             {{-pose.sway * 2, -bl * 2.1f, 1.5f + 8 * pose.tail}, .6f}},
           f.stuff(look[FINC], TAIL_GROUP));
  face_body(f, body, {bw, bl, bh}, spot, BODY);
  f.trunk.upright = false;
  print_face(f, .56f, .12f, true);
}
