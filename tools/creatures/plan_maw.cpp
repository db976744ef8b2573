/*
 * Builds a lower body, a red inside and a separate lid that lifts and tilts as the mouth opens.
 * Teeth, skull and face all follow the lid, through its frame or the spot its ball returns, so the
 * lid must be drawn before them. A chest uses squarer balls and gets metal bands and a lock as
 * well.
 */
#include "creatures/plans.h"

// A mouth on two legs: a snapping plant or a chest that bites.
void shape_maw(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH], leg = look[LEG];
  bool chest = look.shape == Shape::CHEST;
  // Even a closed mouth keeps a gap of .30, which lets the red inside and the teeth show.
  float open = .30f + .7f * pose.mouth;
  BallForm form{chest ? 3.2f : 2.2f, 0};
  Frame body = f.body_at({0, 0, leg + bh * .8f - pose.head_down * .5f});
  Vec3 half{bw, bw * .88f, bh};
  Stuff skin = f.skin(BODY);
  skin.coat = upright_coat;
  ball(f.relief, body, {0, 0, -bh * .3f}, {bw, bw * .88f, bh * .62f}, skin, form);
  ball(f.relief, body, {0, .4f, bh * .12f}, {bw * .86f, bw * .84f, bh * .5f},
       f.stuff(MAIN, MUZZLE).in(RED), form);
  // The opening sets both lift and tilt: .57 bh and -4.2 degrees when closed, .92 bh and -14
  // degrees when fully open.
  Frame lid =
      f.snapped(body.moved({0, -bw * .1f, bh * (.42f + .5f * open)}).bowed(degrees(-14 * open)));
  Stuff top = f.stuff(MAIN, HEAD);
  top.coat = head_coat;
  Spot spot = ball(f.relief, lid, {0, 0, bh * .1f}, {bw * 1.04f, bw * .92f, bh * .62f}, top, form);
  if (f.away() < FACE_SEEN) {
    // Teeth along both rims.
    int n = f.away() < TWO_EYED ? 4 : 3;
    float middle = f.away() < HEAD_ON ? 0 : f.away() < HALF_TURNED ? .2f : .35f;
    for (int i = 0; i < n; ++i) {
      // Subtracting half of n - 1 centres the row: four teeth sit at -1.5, -.5, .5 and 1.5 steps
      // from the middle. The middle shifts towards the side the creature faces.
      float x = float(spot.left) + float(spot.w) / 2 + f.toward() * middle * bw +
                (float(i) - float(n - 1) / 2) * bw * .46f;
      print(f, int(std::floor(x)), spot.top + spot.h, {"o", "o"}, false, MUZZLE);
    }
  }
  for (float side : {1.0f, -1.0f}) {
    Leg one;
    one.hip = {side * bw * .5f, 0, -bh * .6f};
    one.foot = {side * bw * .58f, .8f, 0};
    one.beat = side > 0 ? 0.0f : .5f;
    one.r = look[LEGW];
    make_leg(f, body, one, f.stuff(MAIN, BODY));
  }
  f.skull = plain_skull(lid, {bw, bw * .88f, bh * .62f}, spot, HEAD);
  f.trunk = {body, half, true};
  if (chest) {  // bands of metal and a lock
    Stuff iron = f.stuff(ACCENT, HEAD);
    iron.matter = METAL;
    for (float side : {1.0f, -1.0f}) {
      std::vector<Knot> band;
      // Angles run from the front over the top to the back: 10 degrees lies near the front rim, 90
      // at the highest point, .64 bh, and 190 behind. The bands are drawn in the lid's frame and
      // move with it, while the lock stays on the body.
      for (float a : {10.0f, 30.0f, 60.0f, 90.0f, 125.0f, 160.0f, 190.0f})
        band.push_back({{side * bw * .62f, bw * .62f * std::cos(degrees(a)),
                         bh * (.1f + .54f * std::sin(degrees(a)))},
                        .9f});
      stroke(f.relief, lid, band, iron);
    }
    ball(f.relief, body, {0, bw * .86f, -bh * .5f}, {1.6f, .8f, 1.5f}, iron.of(EXTRA), {3});
  }
  print_face(f, .46f, .0f, false);
}
