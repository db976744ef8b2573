#include "creatures/plans.h"

// A face between two wheels, or shells that have become wheels.
void shape_roller(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH], wheel = look[ARM], thick = look[LEGW];
  float turn = pose.stride >= 0 ? -TAU * pose.stride / 3 : 0;  // a third looks the same again
  Frame body = f.body_at({0, wheel * .3f, wheel * 1.08f - pose.head_down * .6f});
  Stuff skin = f.skin(BODY);
  skin.coat = face_body_coat;
  Spot spot = ball(f.relief, body, {}, {bw, bw * .95f, bh}, skin, {2.15f});
  for (float side : {1.0f, -1.0f}) {
    Frame hub = f.snapped(f.root.moved({side * (bw + thick * .5f), -wheel * .12f, wheel}));
    Stuff rim = f.stuff(role_or(look[CLAW], ACCENT), side > 0 ? LIMB : LIMB_2);
    if (f.is_far(side)) rim.darker = 1;
    ball(f.relief, hub, {}, {thick, wheel, wheel}, rim, {2.1f});
    // Spokes on the outer side show that it rolls.
    for (int i = 0; i < 3; ++i) {
      float a = TAU * float(i) / 3 + turn + side * .4f;
      Vec3 way{0, std::sin(a), std::cos(a)};
      Stuff spoke = rim.in(HORN);
      spoke.darker = rim.darker;
      stroke(f.relief, hub,
             std::vector<Knot>{{Vec3{side * thick, 0, 0}, .9f},
                               {way * (wheel * .66f) + Vec3{side * thick * .8f, 0, 0}, .8f}},
             spoke);
    }
  }
  face_body(f, body, {bw, bw * .95f, bh}, spot, BODY);
  print_face(f, .44f, .02f, true);
}
