/*
 * Draws a floating body whose lower edge moves with one wave angle, then the dome, optional arms
 * and the face. WISP gets a single trailing stroke; other shapes get a ring of eight cards with a
 * ball over their upper ends. The spot returned by the dome's ball goes to face_body, so the dome
 * must come before the face.
 */
#include "creatures/plans.h"

// Floats: a dome that ends in rags or in one wisp.
void shape_ghost(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH];
  bool wisp = look.shape == Shape::WISP;
  Frame body = f.body_at({0, 0, bh * 1.35f - pose.head_down});
  Stuff skin = f.skin(BODY);
  skin.coat = face_body_coat;
  Stuff hem = f.stuff(role(look[TIP]), BODY);
  // A stride of zero or more takes the wave through a full turn as it goes from 0 to 1; when it is
  // negative, sway moves the hem instead.
  float wave = pose.stride >= 0 ? TAU * pose.stride : pose.sway * 2;
  if (wisp) {
    float x = std::sin(wave) * 1.4f;
    stroke(f.relief, body,
           std::vector<Knot>{{{0, 0, -bh * .3f}, bw * .8f},
                             {{x * .4f, -1, -bh * .95f}, bw * .46f},
                             {{-bw * .7f - x, -2, -bh * 1.3f}, bw * .28f},
                             {{-bw * 1.2f - x, -3, -bh}, .7f}},
           hem);
  } else {
    for (int i = 0; i < 8; ++i) {
      // The half step puts the rags at 22.5, 67.5 degrees and so on, so none points straight
      // ahead. Their length varies between .86 and 1.14, each out of step with the next.
      float a = TAU * (float(i) + .5f) / 8, droop = 1 + .14f * std::sin(wave + float(i) * 1.9f);
      Frame rag = body.turned(a).moved({0, bw * .58f, -bh * .35f});
      card(f.relief, rag, {}, {0, bw * .22f, -bh * .98f * droop}, {bw * .36f, 0, 0}, SPIKE, hem);
    }
    ball(f.relief, body, {0, 0, -bh * .35f}, {bw * .98f, bw * .84f, bh * .55f}, f.stuff(MAIN, BODY),
         {2.3f});
  }
  Spot spot = ball(f.relief, body, {}, {bw, bw * .88f, bh}, skin,
                   tapered(look, {2.1f, wisp ? -.1f : .06f}));
  if (look.arms != NO_ARMS)
    for (float side : {1.0f, -1.0f}) {
      // At rest only nubs: an arm across the body would cut it up.
      float out = .55f + .45f * std::min(1.0f, std::abs(pose.arms) + std::abs(pose.reach));
      Vec3 shoulder{side * bw * .82f, -.4f, -bh * .12f};
      Vec3 hand = shoulder + Vec3{side * look[ARM] * out, pose.reach * 4.5f,
                                  -1 + pose.arms * 5 + (side > 0 ? .8f : 0)};
      bool near = side * f.facing < 0 && f.away() > HEAD_ON && !f.from_behind();
      // The near arm shares the body's group while it hangs low; once arms or reach gets to .3 it
      // takes a limb group.
      uint8_t group = near && pose.arms < .3f && pose.reach < .3f ? BODY : side > 0 ? LIMB : LIMB_2;
      stroke(f.relief, body, std::vector<Knot>{{shoulder, 1.6f}, {hand, 1.3f}},
             f.stuff(role(look[TIP]), group));
    }
  face_body(f, body, {bw, bw * .88f, bh}, spot, BODY);
  print_face(f, .44f, .05f, true);
}
