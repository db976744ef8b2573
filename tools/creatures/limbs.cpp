/*
 * Builds the trunk, legs, arms and necks of a figure by adding balls and strokes to its relief,
 * and places its heads. Proportions come from the look, movement from the pose. Several steps read
 * f.trunk, so its frame and half sizes must be set before a trunk is pressed, an arm or four legs
 * are made, or a head is carried. Feet are placed from f.root and hips from the body's frame, so
 * the trunk can lean while the feet keep their ground. The parameter behind grows as the view
 * turns along the back, and shrinks or shifts parts to suit.
 */
#include "creatures/plans.h"

uint8_t foot_colour(const Look& look, uint8_t otherwise) {
  // A hoof's colour goes before socks, and socks before the caller's colour. 0 means no hoof.
  if (look[HOOF]) return role(look[HOOF]);
  return look.has(SOCKS) ? uint8_t(ACCENT) : otherwise;
}

Vec3 foot_of(const Figure& f, const Leg& leg) {
  Vec3 foot = leg.foot;
  // A hovering creature draws its feet back and up and takes no steps. With LEG 4 a foot moves 2
  // back and 1.8 up at fall 0, and not at all at fall 1.
  if (f.look[HOVER] > 0) {
    float drawn_in = f.look[LEG] * (1 - f.pose.fall);
    return foot + Vec3{0, -.5f * drawn_in, .45f * drawn_in};
  }
  if (f.pose.stride < 0) return foot;
  constexpr float STEP_HEIGHT = .74f;  // of a step's length
  float t = TAU * (f.pose.stride + leg.beat), swing = swing_of(f.look);
  // While the cosine is positive the foot swings ahead through the air. While it is negative the
  // height is cut to 0 and the foot slides back along the ground. Legs whose beats differ by .5 do
  // the opposite of each other.
  return foot + Vec3{0, swing * std::sin(t), std::max(0.0f, STEP_HEIGHT * swing * std::cos(t))};
}

float hop_of(const Figure& f) {
  return f.look[HOVER] > 0 ? 0 : std::abs(f.pose.swing());
}

void make_leg(Figure& f, const Frame& body, const Leg& leg, Stuff stuff) {
  Vec3 foot = foot_of(f, leg);
  Vec3 hip = body.place(leg.hip), end = f.root.place(foot + Vec3{0, 0, leg.r * .8f});
  Frame plain;  // both ends are turned already
  plain.snap = body.snap;
  // The knee moves outward on the hip's own side if leg.knee is positive, inward if negative, and
  // up in both cases. A knee of 2 on a hip at x = -3 shifts the middle by -2 aside and 2 up.
  Vec3 middle = mix(hip, end, .5f) +
                f.root.way({leg.knee * (leg.hip.x < 0 ? -1.0f : 1.0f), 0, std::abs(leg.knee)});
  if (leg.knee != 0)
    stroke(f.relief, plain, std::vector<Knot>{{hip, leg.r}, {middle, leg.r}, {end, leg.r * .9f}},
           stuff);
  else
    stroke(f.relief, plain, std::vector<Knot>{{hip, leg.r * 1.05f}, {end, leg.r * .95f}}, stuff);
  if (!leg.paw) return;
  Stuff paw = stuff.in(foot_colour(f.look, stuff.colour));
  // The paw takes its frame from the root, not from the body, so a leaning trunk doesn't tilt it.
  Frame ground = f.snapped(f.root.moved(foot));
  ball(f.relief, ground, {0, leg.r * .25f, leg.r * .78f},
       {leg.r * 1.12f, leg.r * 1.3f, leg.r * .95f}, paw, {2.3f});
  if (f.look[CLAW])
    ball(f.relief, ground, {0, leg.r * 1.5f, leg.r * .45f}, {leg.r * .95f, .7f, .7f},
         stuff.in(role(f.look[CLAW])), {2.6f});
}

BallForm tapered(const Look& look, BallForm form) {
  // The limits keep a strong taper from distorting the ball: egg 0 with TAPER .5 gives -.18, but
  // TAPER 2 stops at -.4.
  form.egg = std::clamp(form.egg - .36f * look[TAPER], -.4f, .4f);
  return form;
}

void press_trunk(Figure& f, const Stuff& skin, BallForm form) {
  const Trunk& trunk = f.trunk;
  Vec3 half = trunk.half;
  float taper = (trunk.upright ? .45f : .55f) * f.look[TAPER], hunch = f.look[HUNCH];
  // Lengthwise it goes from rump to chest: ahead, or up where it stands upright.
  auto lump = [&](float along, float back, float size, float length) {
    Vec3 at = trunk.upright ? Vec3{0, -back * half.y, along * half.z}
                            : Vec3{0, along * half.y, back * half.z};
    Vec3 part = half * size;
    // Lying down, the height follows the size only in part, so a narrow rump stays fairly tall:
    // size .78 keeps .857 of the height. The length is then set on its own, whatever the size.
    if (!trunk.upright) part.z = half.z * (.35f + .65f * size);
    (trunk.upright ? part.z : part.y) = length * (trunk.upright ? half.z : half.y);
    ball(f.relief, trunk.frame, at, part, skin, form);
  };
  if (taper == 0) {
    lump(0, 0, 1, 1);
  } else {
    // Chest and rump overlap and together still span the trunk's length (.36 + .66 and -.34 - .68,
    // about 1 each way); the third lump fills the waist. A taper of .22 makes the chest 1.22 wide
    // and the rump .78; a negative one swaps them.
    lump(.36f, .5f * taper, 1 + taper, .66f);
    lump(-.34f, -.3f * taper, 1 - taper, .68f);
    lump(0, 0, .94f, .7f);
  }
  if (hunch > 0) lump(.12f, .8f * hunch, .75f + .2f * hunch, .64f);
}

void make_arm(Figure& f, float side, float r) {
  const Look& look = f.look;
  float length = look[ARM];
  Stuff stuff = f.stuff(MAIN, side > 0 ? LIMB : LIMB_2);
  if (f.is_far(side)) stuff.darker = 1;
  const Frame& body = f.trunk.frame;
  float bw = f.trunk.half.x * (1 + .5f * look[TAPER]), bh = f.trunk.half.z;
  // Right and left don't hang alike: a body at rest leans on one side.
  float rise = f.pose.arms * (side > 0 ? 1.0f : .85f), reach = f.pose.reach;
  // The sign of the side makes the arms swing in turn.
  reach += .35f * f.pose.swing() * side;
  // Hanging arms point 62 degrees down; rise 1 lifts them to 68 degrees up. Only reaching ahead
  // lifts them further, reaching back doesn't lower them.
  float a = degrees(-62 + 130 * rise + 40 * std::max(0.0f, reach));
  // In profile the near arm hangs behind the belly and the far one before it, else both would hide
  // it.
  float swung = f.in_profile() ? (f.is_far(side) ? .34f : -.30f) * length : 0;
  Vec3 shoulder{side * bw * (f.in_profile() ? .7f : .86f), swung, bh * .42f};
  Vec3 way{side * std::cos(a) * (1 - .6f * std::abs(reach)), .25f + swung * .1f + reach * .95f,
           std::sin(a)};
  Vec3 hand = shoulder + direction(way) * length;
  Vec3 elbow = mix(shoulder, hand, .5f) + Vec3{side * .7f, -.6f, 0};
  stroke(f.relief, body,
         std::vector<Knot>{{shoulder, r * 1.05f}, {elbow, r * .85f}, {hand, r * .95f}}, stuff);
  uint8_t colour = stuff.colour;
  // TIP goes before CLAW; if both are 0 the hand keeps the arm's colour.
  if (int chosen = look[TIP] ? look[TIP] : look[CLAW]) colour = role(chosen);
  float palm = r * 1.3f * (1 + look[HAND]);
  Stuff skin = stuff.in(colour);
  ball(f.relief, body, hand, Vec3{1, 1, 1} * palm, skin);
  if (look[HAND] == 0) return;
  skin.group = uint8_t(EXTRA + 1 + (side > 0));  // a large hand shows its fingers
  for (float finger : {-.66f, 0.0f, .66f})
    ball(f.relief, body, hand + Vec3{finger * palm, .5f * palm, -.62f * palm},
         Vec3{.4f, .5f, .6f} * palm, skin);
}

void make_four_legs(Figure& f, float behind) {
  const Look& look = f.look;
  const Frame& body = f.trunk.frame;
  auto [bw, bl, bh] = f.trunk.half;
  float taper = .5f * look[TAPER], level = std::cos(degrees(look[LEAN]));
  // Seen along the back, feet that stand far apart would dangle below the rump.
  float stand = bl * (1 - .55f * behind);
  for (float side : {1.0f, -1.0f})
    for (float end : {1.0f, -1.0f}) {
      float size = 1 + end * taper;
      Leg one;
      one.hip = {side * bw * .58f * size, end * stand * .62f, -bh * .25f};
      // The foot stands in the root's frame, the hip in the leaning body's. The cosine of the lean
      // shortens the stance as the lean shortens the trunk's span over the ground.
      one.foot = {side * (bw * .67f * size + look[SPRAWL]), end * stand * .68f * level, 0};
      // Diagonal legs step together, the other pair half a cycle later.
      one.beat = side * end > 0 ? 0.0f : .5f;
      one.r = look[LEGW] * (1 + .5f * end * taper);
      // A paw strikes where others use an arm.
      if (end > 0 && side > 0)
        one.foot = one.foot +
                   Vec3{0, 4 * f.pose.reach, std::max(0.0f, f.pose.arms) * 5 + f.pose.reach * 2.5f};
      Stuff stuff = f.stuff(MAIN, BODY);
      bool hidden = f.is_far(side) || (f.away() < 30 && end < 0) || (f.away() > 150 && end > 0);
      if (hidden) stuff.group = FAR_LEGS, stuff.darker = 1;
      make_leg(f, body, one, stuff);
      if (end < 0)  // the haunch
        ball(f.relief, body, {side * bw * (.6f + .06f * behind) * size, -bl * .5f, -bh * .2f},
             Vec3{bw * (.5f + .08f * behind), bl * .36f, bh * .7f} * size, stuff);
    }
}

namespace {

// How many pixels a head has to rise until half of it shows over the trunk.
float hidden_by_back(const Figure& f, Vec3 head, float hd) {
  auto height = [&](Vec3 way) { return -f.relief.project(way).y; };
  const Frame& body = f.trunk.frame;
  Vec3 half = f.trunk.half;
  // The root of the summed squares of the three projected half axes is half the height of an
  // ellipsoid's outline: 3, 4 and 0 give 5.
  float trunk =
      length({height(body.side * half.x), height(body.ahead * half.y), height(body.up * half.z)});
  // A head centre at 5 before a trunk of 8 has to rise by 3. It never rises by more than hd, and a
  // head that shows already stays where it is.
  return std::clamp(trunk - height(body.place(head) - body.at), 0.0f, hd);
}

}  // namespace

void carry_head(Figure& f, const Frame& body, Vec3 half, float behind) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float hd = look[HD] * (1 - .06f * behind), jut = look[JUT];
  float neck = look[NECK] * (1 - .3f * behind), low = (look[LOW] + .3f * behind) * hd;
  // JUT 0 tilts the neck 14 degrees from upright, JUT 1 tilts it 76, nearly level.
  float way = degrees(14 + 62 * jut);  // up, or ahead if it juts
  Vec3 nape{0, half.y * .72f + hd * (.30f + .3f * jut), half.z * .45f + hd * (.58f - .3f * jut)};
  Vec3 head = nape + Vec3{0, neck * std::sin(way) + pose.head_ahead,
                          neck * std::cos(way) - low - pose.head_down};
  // The z parts of the body's axes express straight up in the body's own frame, so the head rises
  // upright on a leaning trunk too.
  head = head + Vec3{0, body.ahead.z, body.up.z} * (behind * hidden_by_back(f, head, hd));
  Vec3 chest{0, half.y * .55f, half.z * .2f};

  // Of several heads each has a neck of its own and looks a little to its side. In profile one
  // reaches ahead and one back, else they would hide each other.
  auto grow_head = [&](float aside, float reach = 0, uint8_t group = BODY) {
    Vec3 tip = head + Vec3{0, reach, -.6f * std::abs(reach)}, middle = mix(chest, tip, .5f);
    Frame shoulders = body.turned(degrees(aside));
    // A neck of 2 or less is not drawn, and its mane goes with it.
    if (neck > 2) {
      stroke(f.relief, shoulders,
             std::vector<Knot>{{chest, hd * .52f}, {middle, hd * .46f}, {tip, hd * .42f}},
             f.stuff(MAIN, group));
      if (look[MANE]) {
        Vec3 off = Vec3{0, -.62f, .5f} * hd;
        stroke(f.relief, shoulders,
               std::vector<Knot>{{tip + off + Vec3{0, 0, hd * .3f}, 1.3f},
                                 {middle + off, 1.7f},
                                 {chest + off + Vec3{0, 0, -.5f}, 1.3f}},
               f.stuff(role(look[MANE]), CREST_GROUP));
      }
    }
    // However the back slopes, the head looks ahead.
    Frame skull = body.turned(degrees(aside * .3f)).bowed(degrees(-look[LEAN]));
    // The head sits at the end of its turned neck but turns only .3 as far: at 58 degrees aside it
    // looks 17.4 aside.
    skull.at = shoulders.place(tip);
    make_head(f, skull, hd);
  };
  if (!look[THREE_HEADS]) return grow_head(0);
  constexpr float HEAD_ANGLES[] = {-58, 58};  // degrees
  // 0 up to 30 degrees and from 150 on, 1 in full profile at 90. There a neck of 10 sends one head
  // 7 ahead and the other 5 back.
  float sideways = std::max(0.0f, 2 * std::sin(degrees(f.away())) - 1);
  const float reaches[] = {.7f * neck * sideways, -.5f * neck * sideways};
  // The side heads are dressed at once, before the next head is made. The middle one comes last
  // and, like a lone head, is not dressed here.
  for (int i = 0; i < 2; ++i) {
    f.skull.group = uint8_t(SECOND_HEAD + i);
    grow_head(HEAD_ANGLES[i], reaches[i], i ? LIMB_4 : LIMB_3);
    dress_head(f);
  }
  f.skull.group = HEAD;
  grow_head(0);
}

float look_along_back(Figure& f) {
  constexpr float SLANT_FROM_SIDE = .42f, SLANT_FROM_BEHIND = .56f;
  float behind = f.behind();
  // This slants the relief's view, so it belongs before carry_head, which measures heights by the
  // relief's projection.
  if (behind > 0) f.relief.look_down(mix(SLANT_FROM_SIDE, SLANT_FROM_BEHIND, behind));
  return behind;
}

void face_body(Figure& f, const Frame& frame, Vec3 half, const Spot& spot, uint8_t group) {
  // Skull and trunk share one frame and size, so steps that read either of them work on the same
  // body.
  f.skull = plain_skull(frame, half, spot, group);
  f.trunk = {frame, half, true};
}
