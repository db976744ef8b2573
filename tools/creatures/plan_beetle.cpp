/*
 * Builds a low six-legged creature on one body frame, raised by the leg length and part of the
 * trunk's height. Trunk, seam, hips and head are placed from that frame, the feet from the ground.
 * The trunk is stored in the figure first, because press_trunk is given no sizes.
 */
#include "creatures/plans.h"

// Six legs under wing cases, the head in front.
void shape_beetle(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], hd = look[HD];
  Frame body = f.body_at({0, 0, look[LEG] + bh * .7f});
  f.trunk = {body.moved({0, -bl * .12f, 0}), {bw, bl, bh}};
  press_trunk(f, f.skin(BODY), {2.1f});
  // The seam of the wing cases.
  for (int i = 0; i < 2; ++i) {
    std::vector<Knot> seam;
    // 90 degrees is the top of the trunk, smaller angles lie ahead; -.12 follows the trunk's own
    // shift.
    for (float a : {70.0f, 95.0f, 120.0f, 145.0f, 165.0f})
      seam.push_back(
          {{0, bl * (std::cos(degrees(a)) - .12f), bh * std::sin(degrees(a)) * 1.02f}, .55f});
    Stuff line = f.stuff(MAIN, BODY);
    line.darker = 2;
    stroke(f.relief, body, seam, line);
  }
  for (float side : {1.0f, -1.0f})
    for (int i = -1; i <= 1; ++i) {
      Leg one;
      one.hip = {side * bw * .7f, float(i) * bl * .42f + bl * .1f, -bh * .35f};
      one.foot = {side * (bw + .9f), float(i) * bl * .8f - bl * .06f, 0};
      // The middle leg of one side steps with the outer two of the other, so three feet share a
      // beat.
      one.beat = (i == 0) == (side > 0) ? 0.0f : .5f;
      one.r = look[LEGW];
      one.knee = .8f;
      one.paw = false;
      Stuff leg = f.stuff(role_or(look[CLAW], HORN), FAR_LEGS);
      leg.darker = uint8_t(i == 0);  // parts it from its neighbours
      make_leg(f, body, one, leg);
    }
  make_head(f,
            body.moved({0, bl * .82f + hd * .22f + pose.head_ahead,
                        -bh * .12f + hd * .22f - pose.head_down}),
            hd);
}
