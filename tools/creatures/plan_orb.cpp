/*
 * Draws one floating body chosen by the look's shape, then small companions for some shapes, and
 * the face last. The switch has to leave two results behind, half and spot, because face_body
 * needs both to fit the face to whatever was drawn. Bob and head_down move the shared body frame,
 * so the parts move together.
 */
#include "creatures/plans.h"

// Things that float and look at you: gem, star, lantern, gear, ringed planet, ball.
void shape_orb(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float r = look[BW], bh = look[BH];
  float bob = pose.swing();
  Frame body = f.body_at({0, 0, r + bob - pose.head_down * .6f});
  Stuff skin = f.skin(BODY);
  skin.coat = face_body_coat;
  Vec3 half{r, r * .92f, bh};
  Spot spot;
  switch (look.shape) {
    case Shape::GEMSTONE:
      skin.matter = ROCK;
      half = {r * .95f, r * .9f, bh * 1.35f};
      stone(f.relief, body, {}, half * 1.05f, GEM, skin);
      // The stone's own spot is not used; a smaller area, .72 r by .7 bh, is given to the face.
      spot = spot_around(f.relief, body, r * .72f, bh * .7f);
      break;
    case Shape::STAR: {
      // Flat as it is, it turns less than others.
      Frame flat = f.from_behind() ? body : body.turned(-.7f * degrees(f.facing));
      for (int i = 0; i < 5; ++i) {
        Frame ray = flat.tilted(degrees(72 * float(i) + pose.sway * 6));
        card(f.relief, ray, {0, 0, r * .2f}, {0, 0, r * 1.25f}, {r * .62f, 0, 0}, TRIANGLE,
             f.stuff(MAIN, BODY));
      }
      spot = ball(f.relief, body, {0, .6f, 0}, {r * .74f, r * .62f, r * .72f}, skin);
      break;
    }
    case Shape::LANTERN: {
      Stuff iron = f.stuff(HORN, SHELL_GROUP);
      iron.matter = METAL;
      spot = ball(f.relief, body, {}, {r * .86f, r * .8f, bh}, skin, {2.6f});
      ball(f.relief, body, {0, 0, bh * .95f}, {r * .92f, r * .5f, bh * .18f}, iron, {2.6f});
      ball(f.relief, body, {0, .5f, -bh * .95f}, {r * .8f, r * .5f, bh * .18f}, iron, {2.6f});
      if (!look[CREST])
        stroke(f.relief, body,
               std::vector<Knot>{{{-r * .4f, 0, bh * 1.2f}, .7f},
                                 {{0, 0, bh * 1.75f}, .7f},
                                 {{r * .4f, 0, bh * 1.2f}, .7f}},
               iron);
      break;
    }
    case Shape::GEAR:
      for (int i = 0; i < 8; ++i) {
        // Eight teeth stand 45 degrees apart and a full stride turns the gear by 45, so its end
        // matches its start and the cycle repeats without a jump.
        Frame tooth =
            body.tilted(degrees(45 * float(i) + (pose.stride >= 0 ? 45 * pose.stride : 0)));
        Stuff iron = f.stuff(MAIN, BODY);
        iron.matter = METAL;
        ball(f.relief, tooth, {0, -.4f, r * .92f}, {r * .2f, r * .3f, r * .26f}, iron, {3.2f});
      }
      skin.matter = METAL;
      spot = ball(f.relief, body, {}, {r * .88f, r * .66f, r * .88f}, skin);
      // The disc reaches .24 r + .50 r = .74 r forward, past the gear's .66 r, so it shows in
      // front.
      ball(f.relief, body, {0, r * .24f, 0}, {r * .64f, r * .50f, r * .64f}, f.stuff(SECOND, BODY));
      break;
    case Shape::RING: {
      spot = ball(f.relief, body, {}, {r * .86f, r * .82f, r * .84f}, skin);
      std::vector<Knot> loop;
      // Counting to 16 inclusive gives 17 knots, the last on top of the first, which closes the
      // ring. Its height dips by .26 r in front and rises by as much behind, so the loop passes
      // below the middle of the face.
      for (int i = 0; i <= 16; ++i) {
        float a = TAU * float(i) / 16;
        loop.push_back({{r * 1.65f * std::sin(a), r * 1.65f * std::cos(a),
                         r * (.30f * std::sin(a) - .26f * std::cos(a))},
                        1});
      }
      stroke(f.relief, body, loop, f.stuff(ACCENT, SHELL_GROUP));
      break;
    }
    default:
      spot = ball(f.relief, body, {}, {r, r * .94f, r * .96f}, skin);
      break;
  }
  // Small companions circle what has no limbs.
  if (look.arms == LEAF_ARMS && look.shape != Shape::RING && look.shape != Shape::STAR)
    for (float side : {1.0f, -1.0f}) {
      // The sign puts one companion above the middle and the other below it, and sway moves them
      // in opposite directions.
      float up = pose.arms * 4 + (side > 0 ? 1 : -1) * (.6f + pose.sway);
      Stuff bit = f.stuff(ACCENT, side > 0 ? LIMB : LIMB_2);
      bit.matter = ROCK;
      stone(f.relief, body, {side * (r + 2.6f), pose.reach * 5, up},
            Vec3{1, 1, 1.3f} * (look[ARM] * .42f), GEM, bit);
    }
  face_body(f, body, half, spot, BODY);
  print_face(f, .42f, .08f, true);
}
