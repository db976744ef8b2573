#include "creatures/plans.h"

// Four legs, from fox to tortoise. Trunk, neck and the nearest legs are one mass.
void shape_quad(Figure& f) {
  const Look& look = f.look;
  float bw = look[BW], bl = look[BL], bh = look[BH], leg = look[LEG], r = look[LEGW], hd = look[HD];
  float behind = look_along_back(f);
  bw = mix(bw, std::max(bw * 1.12f, hd), behind);
  Frame body = f.body_at({0, 0, leg + bh * .85f});
  f.trunk = {body, {bw, bl, bh}};
  f.trunk.collar += .3f * behind;

  ball(f.relief, body, {}, {bw, bl, bh}, f.skin(BODY), {2.12f});
  for (float side : {1.0f, -1.0f})
    for (float end : {1.0f, -1.0f}) {
      Leg one;
      one.hip = {side * bw * .58f, end * bl * .62f, -bh * .25f};
      one.foot = {side * (bw * .67f + look[SPRAWL]), end * bl * .68f, 0};
      one.beat = side * end > 0 ? 0.0f : .5f;
      one.r = r;
      // A paw strikes where others use an arm.
      if (end > 0 && side > 0)
        one.foot = one.foot +
                   Vec3{0, 4 * f.pose.reach, std::max(0.0f, f.pose.arms) * 5 + f.pose.reach * 2.5f};
      Stuff stuff = f.stuff(0, BODY);
      bool hidden = f.is_far(side) || (f.away() < 30 && end < 0) || (f.away() > 150 && end > 0);
      if (hidden) stuff.group = FAR_LEGS, stuff.darker = 1;
      make_leg(f, body, one, stuff);
      if (end < 0)  // the haunch
        ball(f.relief, body, {side * bw * (.6f + .06f * behind), -bl * .5f, -bh * .2f},
             {bw * (.5f + .08f * behind), bl * .36f, bh * .7f}, stuff);
    }

  const Pose& pose = f.pose;
  hd *= 1 - .17f * behind;
  float neck = look[NECK] * (1 - .55f * behind), low = (look[LOW] + behind) * hd;
  Vec3 head{0, bl * .72f + hd * .30f + neck * .25f + pose.head_ahead,
            bh * .45f + hd * .58f + neck - low - pose.head_down};
  if (neck > 2) {
    Vec3 chest{0, bl * .55f, bh * .2f};
    stroke(f.relief, body,
           std::vector<Knot>{
               {chest, hd * .52f}, {mix(chest, head, .5f), hd * .46f}, {head, hd * .42f}},
           f.stuff(0, BODY));
    if (look[MANE]) {
      Vec3 off = Vec3{0, -.62f, .5f} * hd;
      stroke(f.relief, body,
             std::vector<Knot>{{head + off + Vec3{0, 0, hd * .3f}, 1.3f},
                               {mix(chest, head, .5f) + off, 1.7f},
                               {chest + off + Vec3{0, 0, -.5f}, 1.3f}},
             f.stuff(look[MANE], CREST_GROUP));
    }
  }
  make_head(f, body.moved(head), hd);
}
