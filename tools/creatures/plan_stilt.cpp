/*
 * Draws one ball that is both trunk and head, on two pairs of straight legs or three pairs of bent
 * ones. Straight legs go through make_leg; bent ones are strokes built here, with the knee above
 * the hip. The ball's spot on the screen is kept for placing the face at the end.
 */
#include "creatures/plans.h"

// A small body high up on long thin legs, straight ones or bent above it.
void shape_stilt(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], leg = look[LEG];
  bool bent = look.shape == Shape::BENT;
  Frame body = f.body_at({0, 0, leg * (bent ? .45f : 1) + bh * .8f - pose.head_down});
  Spot spot = ball(f.relief, body, {}, {bw, bl, bh}, f.skin(BODY), {2.1f});
  int pairs = bent ? 3 : 2;
  for (float side : {1.0f, -1.0f})
    for (int i = 0; i < pairs; ++i) {
      float end = float(i) / float(pairs - 1) * 2 - 1;  // from behind to ahead
      Leg one;
      one.hip = {side * bw * .6f, end * bl * .5f, bent ? 0 : -bh * .5f};
      one.foot = {side * (bw + leg * (bent ? .5f : .12f)), end * (bl * .7f + leg * .2f), 0};
      // Neighbours on one side, and the two legs of a pair, are half a cycle apart. With three
      // pairs, the outer two of one side step with the middle one of the other.
      one.beat = (i % 2 == 0) == (side > 0) ? 0.0f : .5f;
      one.r = look[LEGW];
      Stuff stuff = f.stuff(role(look[CLAW]), end > 0 ? LIMB : FAR_LEGS);
      if (f.is_far(side) || (pairs == 3 && i == 1)) stuff.darker = 1;
      if (!bent) {
        make_leg(f, body, one, stuff);
        continue;
      }
      // The knees stand above the back.
      Vec3 hip = body.place(one.hip), foot = f.root.place(foot_of(f, one));
      Vec3 knee = mix(hip, foot, .5f);
      // With leg 20 and bh 5, a body at rest has its hips at 13: the knee goes to max(13, 12.4) +
      // 8.4 = 21.4, above the back at 18.
      knee.z = std::max(hip.z, leg * .62f) + leg * .42f;
      // Hip and foot are placed already, so a stroke in the body's frame would move them twice.
      // Only the snap is still needed.
      Frame plain;  // all is turned already
      plain.snap = body.snap;
      stroke(f.relief, plain,
             std::vector<Knot>{{hip, one.r},
                               {mix(hip, knee, .8f), one.r},
                               {knee, one.r},
                               {mix(knee, foot, .3f), one.r},
                               {foot, one.r * .8f}},
             stuff);
    }
  face_body(f, body, {bw, bl, bh}, spot, BODY);
  f.trunk.upright = false;
  print_face(f, .44f, .04f, true);
}
