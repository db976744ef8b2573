/*
 * Draws a ring of limbs and then a bell or head over them, with the face last. The octopus flag
 * switches the number of limbs, their path and the body's height, while both kinds share one wave
 * angle that comes from the stride or, without one, from sway. Limbs are placed in body
 * coordinates, so they follow the body when it hops or bows its head.
 */
#include "creatures/plans.h"

// A bell with tentacles that floats, or an octopus that walks on them.
void shape_jelly(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH], leg = look[LEG];
  bool octopus = look.shape == Shape::OCTO;
  float hop = octopus ? 0 : 2.5f * hop_of(f);
  Frame body = f.body_at({0, 0, leg + bh * (octopus ? .8f : 1.0f) + hop - pose.head_down * .6f});
  int arms = octopus ? 7 : 6;
  float wave = pose.stride >= 0 ? TAU * pose.stride : pose.sway * 1.5f;
  for (int i = 0; i < arms; ++i) {
    float a = TAU * (float(i) + .5f) / float(arms), s = std::sin(a), c = std::cos(a);
    // The 2.1 radians between neighbours, about a third of a turn, keep them from moving in
    // unison.
    float step = std::sin(wave + float(i) * 2.1f);
    Stuff stuff = f.stuff(octopus ? MAIN : i % 2 ? SECOND : ACCENT, uint8_t(EXTRA + 1 + i % 3));
    if (octopus) {
      Vec3 root{bw * .6f * s, bw * .6f * c, -bh * .5f};
      float out = bw * 1.15f + 1.6f + (pose.stride >= 0 ? step * .8f : 0);
      // The body stands at leg + .8 bh, so this height leaves the foot 1 above the ground when the
      // head is not lowered. Clamping c at zero lets the front arms reach and lift while the rear
      // ones stay put.
      Vec3 foot{out * s, out * c + pose.reach * 2 * std::max(0.0f, c),
                -leg - bh * .8f + 1 + std::max(0.0f, pose.arms * 6 * c)};
      Vec3 tip = foot + Vec3{s * 1.6f, c * 1.6f, 1.6f + std::max(0.0f, step)};
      stroke(f.relief, body,
             std::vector<Knot>{{root, 2},
                               {mix(root, foot, .62f) + Vec3{0, 0, -.6f}, 1.8f},
                               {foot, 1.5f},
                               {tip, .8f}},
             stuff.of(c > 0 ? BODY : FAR_LEGS));
    } else {
      Vec3 root{bw * .6f * s, bw * .3f * c - 1, -bh * .75f};
      // The length swings between .74 and 1.06 of leg + .3 bh, and raising the arms shortens it.
      float long_one =
          (leg + bh * .3f) * (.9f + .16f * std::sin(float(i) * 2.4f + wave)) - pose.arms * 2;
      stroke(f.relief, body,
             std::vector<Knot>{{root, 1.5f},
                               {root + Vec3{step * .7f, 0, -long_one * .5f}, 1.3f},
                               {root + Vec3{-step, pose.reach * 3, -long_one}, .8f}},
             stuff);
    }
  }
  Stuff skin = f.skin(BODY);
  skin.coat = face_body_coat;
  Vec3 half{bw, bw * .92f, bh};
  if (!octopus)
    ball(f.relief, body, {0, 0, -bh * .28f}, {bw * 1.1f, bw * 1.0f, bh * .42f},
         f.stuff(SECOND, BODY), {2.4f});
  // This ball gives the spot for the face; the spot of the wider rim above is not kept.
  Spot spot = ball(f.relief, body, {}, half, skin, tapered(look, {2.05f, octopus ? -.14f : .05f}));
  face_body(f, body, half, spot, BODY);
  print_face(f, .42f, octopus ? .26f : .14f, true);
}
