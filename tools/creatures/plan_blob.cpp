#include "creatures/plans.h"

// A soft heap with a face: drop, cube, cloud, puddle or a spiky ball.
void shape_blob(Figure& f) {
  enum { DROP, BOX, CLOUD, PUDDLE, SPIKY };
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH];
  float hop = pose.stride >= 0 ? std::abs(std::sin(TAU * pose.stride)) : 0;
  if (look.shape == PUDDLE) bw *= 1.12f, bh *= .74f;
  float lift = look.shape == CLOUD ? 2.0f : 0;
  Frame body = f.body_at({0, 0, bh * .96f + lift + hop * 1.4f - pose.head_down * .4f});
  Stuff skin = f.skin(BODY);
  skin.coat = upright_coat;
  Vec3 half{bw, bw * .92f, bh * (1 + .06f * hop)};
  Spot spot;
  if (look.shape == BOX) {
    skin.matter = ROCK;
    stone(f.relief, body, {}, half * 1.06f, CUBE, skin);
    int w = int(half.x * 1.7f), h = int(half.z * 1.3f);
    Vec2 at = f.relief.project(body.at) + body.snap;
    // The face belongs on the front wall, which a half turn moves aside.
    int aside =
        int(std::lround(f.toward() * std::sin(degrees(std::min(f.away(), 90.0f))) * half.x * .12f));
    spot = {int(at.x) - w / 2 + aside, int(at.y) - h / 2 + int(bh * .28f), w, h};
  } else {
    BallForm form{look.shape == PUDDLE ? 2.2f : 2.05f, look.shape == DROP     ? .2f
                                                       : look.shape == PUDDLE ? .3f
                                                                              : 0};
    spot = ball(f.relief, body, {}, half, skin, form);
  }
  if (look.shape == DROP && !look[CREST])
    ball(f.relief, body, {0, -.5f, bh * .98f}, {bw * .26f, bw * .26f, bh * .26f}, skin.in(MAIN));
  if (look.shape == CLOUD)
    for (Vec3 puff : {Vec3{.82f, -.1f, -.3f}, Vec3{-.85f, -.1f, -.25f}, Vec3{.45f, -.2f, .55f},
                      Vec3{-.38f, -.2f, .62f}})
      ball(f.relief, body, {puff.x * bw, puff.y * bw, puff.z * bh}, Vec3{1, 1, .9f} * (bw * .46f),
           f.stuff(0, BODY));
  if (look.shape == PUDDLE)
    for (float side : {1.0f, -1.0f})
      ball(f.relief, body, {side * bw * .95f, bw * .2f, -bh * .72f},
           {bw * .34f, bw * .3f, bh * .28f}, f.stuff(0, BODY));
  if (look.shape == SPIKY)
    for (int i = 0; i < 9; i++) {
      float a = degrees(-120 + 30.0f * float(i));
      Frame spike = body.tilted(a).moved({0, -bw * .1f, bw * .82f});
      card(f.relief, spike, {}, {0, 0, bw * .5f}, {bw * .17f, 0, 0}, SPIKE, f.stuff(2, BACK_GROUP));
    }
  face_body(f, body, half, spot, BODY);
  print_face(f, .42f, .10f, true);
}
