/*
 * Builds a body that is a single ball with a face on it, lying on the ground and lifted by hops.
 * Tail, side fins and back fin are fallbacks, left out when the row names a part that takes their
 * place. Whales get fins in the main colour and no back fin.
 */
#include "creatures/plans.h"

// Fish and whales. On land they lie on their belly and hop, the tail held up.
void shape_fish(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH];
  // A stride of 0 or more swings the tail once per stride, 16 degrees at .25; a negative one
  // leaves it to sway.
  float wag = degrees(16 * (pose.stride >= 0 ? std::sin(TAU * pose.stride) : pose.sway));
  Frame body = f.body_at({0, 0, bh + 3 * hop_of(f) - pose.head_down * .6f});
  Spot spot = ball(f.relief, body, {}, {bw, bl, bh}, f.skin(BODY), tapered(look, {2.05f}));
  bool whale = look.shape == Shape::WHALE;

  Role fins = whale ? MAIN : ACCENT;
  Stuff fin = f.stuff(fins, TAIL_GROUP);
  if (!look[TAIL]) {
    Frame rear = body.moved({0, -bl * .86f, whale ? .5f : 0}).turned(wag);
    stroke(f.relief, rear,
           std::vector<Knot>{{{0, 1, 0}, bh * .42f},
                             {{0, -bl * .3f, bh * .35f}, bh * .28f},
                             {{0, -bl * .42f, bh * .85f}, bh * .2f}},
           f.stuff(MAIN, BODY));
    float length = bl * (look.tail_fin == VEIL_FIN ? 1.05f : .72f) * pose.tail_length,
          width = bh * (look.tail_fin == FAN_FIN ? .95f : .85f);
    Outline outline = look.tail_fin == FORK_FIN  ? Outline(FORK)
                      : look.tail_fin == FAN_FIN ? Outline(FEATHER)
                                                 : Outline(WEB);
    // From behind it would point at the viewer and be lost on the back.
    float back = .5f - .6f * f.behind();
    // With behind() at 0 the tip ends half a length further back than the root, at 1 a tenth ahead
    // of it.
    card(f.relief, rear, {0, -bl * .42f, bh * .85f}, {0, -length * back, length}, {width, 0, 0},
         outline, fin);
  }
  if (!look[WING])
    for (float side : {1.0f, -1.0f}) {
      Frame root = body.moved({side * bw * .86f, bl * .15f, -bh * .25f});
      float beat = .25f + .35f * pose.wings;
      // The .25 in the beat cancels out: the tip is level with the root at wings 0 and .35 of bh
      // above it at 1.
      card(f.relief, root, {}, {side * bl * .42f, -bl * .34f, bh * beat - bh * .25f},
           {0, bl * .18f, bh * .22f}, PETAL, f.stuff(fins, f.is_far(side) ? WING_FAR : WING_GROUP));
    }
  if (!whale && !look[CREST] && !look[BACK])
    card(f.relief, body, {0, -bl * .05f, bh * .8f}, {0, -bl * .22f, bh * .72f}, {0, bl * .42f, 0},
         WEB, f.stuff(fins, BACK_GROUP));
  face_body(f, body, {bw, bl, bh}, spot, BODY);
  f.trunk.upright = false;
  print_face(f, whale ? .62f : .52f, whale ? .12f : -.04f, true);
}
