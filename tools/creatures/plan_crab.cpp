#include "creatures/plans.h"

namespace {

void claw(Figure& f, const Frame& body, float side, float size) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH], bl = look[BL];
  // One claw is a little larger, as claws are.
  size *= side > 0 ? 1.08f : .94f;
  Vec3 shoulder{side * bw * .82f, bl * .45f, 0};
  float rise = std::max(-.4f, pose.arms) * 5 + pose.swing() * side * .7f;
  Vec3 hand{side * (bw + size * .75f), bl * .9f + pose.reach * 4, bh * .25f + rise};
  Stuff arm = f.stuff(MAIN, side > 0 ? LIMB : LIMB_2);
  stroke(f.relief, body,
         std::vector<Knot>{{shoulder, size * .36f},
                           {mix(shoulder, hand, .6f) + Vec3{side, 0, 0}, size * .34f}},
         arm);
  Stuff pincer = f.stuff(role(look[CLAW]), side > 0 ? LIMB_3 : LIMB_4);
  // Two fingers: a notch cuts the claw from its tip, wider when the pose opens it.
  ball(f.relief, body, hand, {size * .86f, size * .80f, size * 1.12f}, pincer, {2, -.12f});
  Frame tip;  // square to the viewer, so that the notch stays in the claw's middle
  tip.at = body.place(hand), tip.snap = body.snap;
  card(f.relief, tip, {0, size * .7f, size * 1.42f}, {0, 0, -size * 1.25f},
       {size * (.48f + .2f * pose.mouth), 0, 0}, SPIKE, pincer.in(INK));
}

}  // namespace

// Broad and low with a face on the shell: crab, spider and scorpion.
void shape_crab(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH];
  Frame body = f.body_at({0, 0, look[LEG] + bh * .8f - pose.head_down * .5f});
  Stuff skin = f.skin(BODY);
  bool spider = look.shape == Shape::SPIDER;
  if (spider) {
    Stuff rear = f.skin(SHELL_GROUP);
    if (look[ABDOMEN]) rear.colour = role(look[ABDOMEN]);
    float size = 1 - .35f * look[TAPER], up = .55f + .8f * look[HUNCH];
    ball(f.relief, body, {0, -bl * 1.05f * size, bh * up}, Vec3{bw * 1.05f, bl, bh * 1.1f} * size,
         rear);
  }
  if (look.shape == Shape::SCORPION)
    ball(f.relief, body, {0, -bl * .95f, .3f}, {bw * .7f, bl * .6f, bh * .8f}, f.stuff(MAIN, BODY));
  Spot spot = ball(f.relief, body, {}, {bw, bl, bh}, skin, {2.25f});
  int pairs = spider ? 4 : 3;
  for (float side : {1.0f, -1.0f})
    for (int i = 0; i < pairs; ++i) {
      float t =
          pairs == 4 ? float(i) / 3 * 2 - 1 : float(i) / 2 * 1.5f - 1.1f;  // from behind to ahead
      Leg one;
      one.hip = {side * bw * .7f, t * bl * .55f, -bh * .1f};
      // The front legs reach ahead, the others to the side: a fan, not a comb.
      one.foot = {side * (bw + (spider ? 4.6f : 1.4f) - 2.6f * std::max(0.0f, t)),
                  t * bl * (spider ? 1.5f : 1.7f), 0};
      one.beat = (i % 2 == 0) == (side > 0) ? 0.0f : .5f;
      one.r = look[LEGW];
      one.knee = spider ? 2.6f : 1.2f;
      one.paw = false;
      Stuff leg = f.stuff(spider ? role_or(look[CLAW], MAIN) : MAIN, t > 0 ? BODY : FAR_LEGS);
      leg.darker = uint8_t(i % 2);  // parts it from its neighbours
      make_leg(f, body, one, leg);
    }
  if (!spider)
    for (float side : {1.0f, -1.0f}) claw(f, body, side, look[ARM]);
  face_body(f, body, {bw, bl, bh}, spot, BODY);
  f.trunk.upright = false;
  print_face(f, .36f, .02f, true);
}
