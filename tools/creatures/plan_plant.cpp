/*
 * Builds a walking plant from one main ball whose squareness and egg form depend on the look's
 * shape, with two legs and optional arms. Stump and mushroom then get extra balls on top. The main
 * ball's spot goes to face_body, and the face is printed last. The mushroom leaves early because
 * its face sits lower, under the cap.
 */
#include "creatures/plans.h"

// Rooted things that got up and walked: bulbs, pods, mushrooms, cacti and stumps.
void shape_plant(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH], leg = look[LEG];
  BallForm form;
  if (look.shape == Shape::STUMP || look.shape == Shape::CACTUS) form.square = 2.9f;
  if (look.shape == Shape::BULB) form.egg = .18f;
  if (look.shape == Shape::POD) form.egg = -.15f;
  Frame body = f.body_at({0, 0, leg + bh * .92f - pose.head_down * .5f});
  // A mushroom's stem takes SECOND, since MAIN is used for its cap; the legs and plain arms follow
  // the same choice.
  uint8_t colour = look.shape == Shape::SHROOM ? SECOND : MAIN;
  Stuff skin = f.skin(BODY);
  skin.coat = face_body_coat;
  skin.colour = colour;
  Spot spot = ball(f.relief, body, {}, {bw, bw * .9f, bh}, skin, tapered(look, form));
  for (float side : {1.0f, -1.0f}) {
    Leg one;
    one.hip = {side * bw * .45f, 0, -bh * .6f};
    one.foot = {side * bw * .52f, .4f, 0};
    one.beat = side > 0 ? 0.0f : .5f;
    one.r = look[LEGW];
    make_leg(f, body, one, f.stuff(MAIN, BODY).in(colour));
    float rise = pose.arms * 5 + (side > 0 ? 1.2f : .2f);
    Vec3 shoulder{side * bw * .88f, 0, look.shape == Shape::CACTUS ? bh * .05f : -bh * .05f};
    uint8_t group = side > 0 ? LIMB : LIMB_2;
    // The leg is already made at this point, so a plant without arms still walks.
    if (look.arms == NO_ARMS) continue;
    if (look.shape == Shape::CACTUS) {
      // ARM is a scale with 4 as its unit: at 4 the elbows stand 3.2 out and the tips rise 4.6 on
      // one side and 3.4 on the other, so the arms are uneven.
      float length = look[ARM] / 4, up = (side > 0 ? 4.6f : 3.4f) * length + pose.arms * 2;
      stroke(f.relief, body,
             std::vector<Knot>{{shoulder, 1.4f},
                               {shoulder + Vec3{side * 3.2f * length, pose.reach * 3, -.2f}, 1.5f},
                               {shoulder + Vec3{side * 3.6f * length, pose.reach * 4, up}, 1.4f}},
             f.stuff(MAIN, group));
    } else if (look.arms == LEAF_ARMS) {
      card(f.relief, body, shoulder, {side * look[ARM], 1 + pose.reach * 3, rise}, {0, 0, 2.1f},
           LEAF, f.stuff(ACCENT, group));
    } else {
      stroke(f.relief, body,
             std::vector<Knot>{
                 {shoulder, 1.3f},
                 {shoulder + Vec3{side * look[ARM] * .7f, 1 + pose.reach * 3, rise - 1}, 1.4f}},
             f.stuff(MAIN, group).in(colour));
    }
  }
  if (look.shape == Shape::STUMP) {  // the cut shows its rings
    ball(f.relief, body, {0, 0, bh * .86f}, {bw * .94f, bw * .84f, bh * .22f},
         f.stuff(SECOND, BODY));
    // The inner disc tops out at 1.11 bh and the outer one at 1.08 bh, so the MAIN core stands
    // just clear of the SECOND ring.
    ball(f.relief, body, {0, 0, bh * .95f}, {bw * .5f, bw * .44f, bh * .16f}, f.stuff(MAIN, BODY));
  }
  Vec3 top = {bw, bw * .9f, bh};
  face_body(f, body, top, spot, BODY);
  if (look.shape == Shape::SHROOM) {
    Frame cap = f.snapped(body.moved({0, -.6f, bh * .86f}).tilted(degrees(5)));
    float w = bw * 1.62f;
    Stuff stuff = f.stuff(MAIN, SHELL_GROUP);
    ball(f.relief, cap, {0, 0, -.2f}, {w * .95f, w * .66f, bh * .16f}, stuff.in(SECOND));
    ball(f.relief, cap, {0, 0, bh * .32f}, {w, w * .70f, bh * .44f}, stuff, {2, .3f});
    ball(f.relief, cap, {0, -.3f, bh * .74f}, {w * .44f, w * .4f, bh * .42f}, stuff, {2, .4f});
    // One large spot in front and small ones about it, never two that look like eyes.
    ball(f.relief, cap, {-w * .1f, w * .62f, bh * .42f}, {1.7f, .9f, 1.2f}, stuff.in(ACCENT));
    // Each position is a fraction of the cap: x and y scale with its width, y by a further .8, and
    // z with bh. A wider cap therefore spreads the spots but keeps their size.
    for (Vec3 at : {Vec3{.74f, .3f, .52f}, Vec3{.3f, .2f, .92f}, Vec3{-.8f, -.1f, .5f},
                    Vec3{.1f, -.6f, .6f}, Vec3{-.5f, -.5f, .7f}})
      ball(f.relief, cap, {at.x * w, at.y * w * .8f, at.z * bh}, {.95f, .9f, .7f},
           stuff.in(ACCENT));
    // This changes just the height of the skull, so it comes after face_body and before
    // print_face, which is handed f with the new value.
    f.skull.half.z = bh * 2.1f;
    print_face(f, .48f, .24f, true);
    return;
  }
  print_face(f, .44f, look.shape == Shape::BULB ? .0f : -.06f, true);
}
