/*
 * Makes a creature whose body is also its head: one main ball, with extras chosen by shape, such
 * as the puffs of a cloud or the spikes of a spiky one. The ball's half sizes and the spot it
 * returns go on to face_body, and the face is printed last.
 */
#include "creatures/plans.h"

// A soft heap with a face: drop, cloud, puddle or a spiky ball.
void shape_blob(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH];
  float hop = hop_of(f);
  // Done before the frame and sizes are worked out, so that the height above ground and the side
  // lumps change along.
  if (look.shape == Shape::PUDDLE) bw *= 1.12f, bh *= .74f;
  float lift = look.shape == Shape::CLOUD ? 2.0f : 0;
  // There is no neck to bend, so head_down sinks the whole body by .4 of its value.
  Frame body = f.body_at({0, 0, bh * .96f + lift + hop * 1.4f - pose.head_down * .4f});
  Stuff skin = f.skin(BODY);
  skin.coat = face_body_coat;
  Vec3 half{bw, bw * .92f, bh * (1 + .06f * hop)};
  BallForm form{2.05f};
  if (look.shape == Shape::DROP) form.egg = .2f;
  if (look.shape == Shape::PUDDLE) form = {2.2f, .3f};
  Spot spot = ball(f.relief, body, {}, half, skin, tapered(look, form));
  if (look.shape == Shape::DROP) {
    ball(f.relief, body, {0, 0, -bh * .78f}, {bw * 1.12f, bw * 1.0f, bh * .24f},
         f.stuff(SECOND, BODY));
    if (!look[CREST])
      stroke(f.relief, body,
             std::vector<Knot>{{{0, -.5f, bh * .72f}, bw * .42f},
                               {{bw * .12f, -.5f, bh * 1.15f}, bw * .24f},
                               {{bw * .5f, -.5f, bh * 1.3f}, .7f}},
             f.stuff(MAIN, BODY));
  }
  if (look.shape == Shape::CLOUD)
    for (Vec3 puff : {Vec3{.95f, -.2f, -.35f}, Vec3{-1, -.2f, -.3f}, Vec3{.6f, -.3f, .5f},
                      Vec3{-.55f, -.3f, .6f}, Vec3{.05f, -.4f, .85f}, Vec3{0, -.8f, .1f}})
      ball(f.relief, body, {puff.x * bw, puff.y * bw, puff.z * bh}, Vec3{1, 1, .9f} * (bw * .46f),
           f.stuff(MAIN, BODY));
  if (look.shape == Shape::PUDDLE)
    for (float side : {1.0f, -1.0f})
      ball(f.relief, body, {side * bw * .95f, bw * .2f, -bh * .72f},
           {bw * .34f, bw * .3f, bh * .28f}, f.stuff(MAIN, BODY));
  if (look.shape == Shape::SPIKY)
    for (Vec3 way : {Vec3{0, -.1f, 1}, Vec3{.6f, 0, .8f}, Vec3{-.6f, 0, .8f}, Vec3{1, 0, .25f},
                     Vec3{-1, 0, .25f}, Vec3{.45f, -.75f, .5f}, Vec3{-.45f, -.75f, .5f},
                     Vec3{.8f, -.6f, -.1f}, Vec3{-.8f, -.6f, -.1f}, Vec3{0, -1, .1f},
                     Vec3{0, -.7f, .75f}, Vec3{.9f, .1f, -.35f}, Vec3{-.9f, .1f, -.35f}}) {
      way = direction(way);
      // Crossing with an almost pure y axis keeps the width close to the x-z plane, so the spikes
      // show their flat side from the front; the upright one gets a width that runs sideways.
      Vec3 across = direction(cross(way, {0, 1, .01f})) * (bw * .2f);
      card(f.relief, body, {way.x * bw * .86f, way.y * bw * .8f, way.z * bh * .86f},
           way * (bw * .55f), across, SPIKE, f.stuff(ACCENT, BACK_GROUP));
    }
  face_body(f, body, half, spot, BODY);
  print_face(f, .42f, .10f, true);
}
