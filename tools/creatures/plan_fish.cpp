#include "creatures/plans.h"

// Swims through the air: fish and whales.
void shape_fish(Figure& f) {
  enum { FISH, WHALE };
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH];
  float wag = degrees(16 * (pose.stride >= 0 ? std::sin(TAU * pose.stride) : pose.sway));
  Frame body = f.body_at({0, 0, bh - pose.head_down * .6f});
  Spot spot = ball(f.relief, body, {}, {bw, bl, bh}, f.skin(BODY), {2.05f});
  bool whale = look.shape == WHALE;

  int fins = look[FINC] ? look[FINC] : whale ? 0 : 2;
  Stuff fin = f.stuff(fins, TAIL_GROUP);
  if (!look[TAIL]) {
    Frame rear = body.moved({0, -bl * .86f, whale ? .5f : 0}).turned(wag);
    stroke(f.relief, rear,
           std::vector<Knot>{{{0, 1, 0}, bh * .42f}, {{0, -bl * .3f, bh * .15f}, bh * .24f}},
           f.stuff(0, BODY));
    float length = bl * (look.tail_fin == VEIL_FIN ? 1.05f : .72f) * pose.tail_length,
          width = bh * (look.tail_fin == FAN_FIN ? .95f : .85f);
    Outline outline = look.tail_fin == FORK_FIN  ? Outline(FORK)
                      : look.tail_fin == FAN_FIN ? Outline(FEATHER)
                                                 : Outline(WEB);
    // Whales beat their fluke up and down, fish theirs sideways.
    Vec3 across = whale ? Vec3{width, 0, 0} : Vec3{0, 0, width};
    card(f.relief, rear, {0, -bl * .22f, bh * .1f},
         {0, -length, whale ? length * .6f : length * .12f}, across, outline, fin);
  }
  if (!look[WING])
    for (float side : {1.0f, -1.0f}) {
      Frame root = body.moved({side * bw * .86f, bl * .15f, -bh * .25f});
      float beat = .25f + .35f * pose.wings;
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
