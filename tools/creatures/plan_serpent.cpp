/*
 * Draws legless creatures in one of two poses, chosen by the look's shape. Both lay the body on
 * the ground frame as strokes of knots, record the trunk, and end with make_head at the point
 * where the neck stroke stops. The coil is two stacked rings with a hood behind the head; the
 * crawl is one long sine wave.
 */
#include "creatures/plans.h"

namespace {

void coil(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float r = look[BW], thick = look[LEGW], hd = look[HD];
  Stuff skin = f.stuff(0, BODY);
  skin.coat = length_coat;
  Frame ground = f.body_at({0, 0, 0});
  auto round_of = [&](float radius, float z, float girth, uint8_t group) {
    std::vector<Knot> knots;
    for (int i = 0; i <= 10; i++) {
      // Eleven knots make ten steps of a full turn, so the last lies on the first and the ring
      // closes.
      float a = TAU * float(i) / 10 + .6f;
      knots.push_back({{radius * std::sin(a), radius * std::cos(a), z}, girth});
    }
    stroke(f.relief, ground, knots, skin.of(group));
  };
  round_of(r * .74f, thick * .9f, thick, BODY);
  round_of(r * .42f, thick * 2.3f, thick * .92f, LIMB);
  stroke(f.relief, ground,
         std::vector<Knot>{{{-r * .5f, -r * .6f, thick}, thick * .8f},
                           {{-r * 1.1f, -r * .8f, thick * .7f}, thick * .6f},
                           {{-r * 1.5f, -r * .4f, thick * 1.4f + 2 * pose.tail}, .6f}},
         skin.of(TAIL_GROUP));

  // The head looks over its hood, which spreads from the neck below.
  float top = thick * 2.4f + 4.5f + look[NECK] * .7f - pose.head_down;
  Vec3 head{0, 1.4f + pose.head_ahead, top + hd * .5f}, throat = head - Vec3{0, 1.7f, hd * 1.1f};
  stroke(
      f.relief, ground,
      std::vector<Knot>{{{0, -.6f, thick * 2}, thick}, {throat, thick * .9f}, {head, thick * .9f}},
      skin.of(LIMB_2));
  float spread = 1 + .25f * pose.wings + .2f * pose.mouth;
  Frame hood = ground.moved(head - Vec3{0, 2.2f, hd * 1.2f});
  Vec3 size{hd * 1.6f * spread, hd * .42f, hd * 1.2f};
  ball(f.relief, hood, {}, size, f.stuff(0, SHELL_GROUP), {2, -.22f});
  // The rear mark and the front lining are both pushed out from the hood's middle, so that they
  // come out nearer than the hood itself on the side that is seen.
  if (f.from_behind())
    ball(f.relief, hood, {0, -size.y * .9f, 0}, {size.x * .3f, .8f, size.z * .5f},
         f.stuff(2, SHELL_GROUP));
  else  // its lining, with the scales of the throat
    ball(f.relief, hood, {0, size.y * .4f, -.2f}, {size.x * .80f, size.y, size.z * .86f},
         f.stuff(1, SHELL_GROUP), {2, -.2f});
  f.trunk = {ground.moved({0, 0, thick * 2}), {r, r, thick * 2}};
  make_head(f, ground.moved(head), hd * .95f);
}

void crawl(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  f.relief.look_down(.60f);  // else a snake that turns away is a ball
  float length = look[BL], thick = look[LEGW], hd = look[HD];
  Frame ground = f.body_at({0, 0, 0});
  Stuff skin = f.stuff(0, BODY);
  skin.coat = length_coat;
  // One whole stride shifts the phase by a full turn, so the walk loops without a jump, and the
  // minus sign sends the waves towards the tail. A negative stride means no walk; then only the
  // sway moves them.
  float wave = pose.stride >= 0 ? -pose.stride * TAU : pose.sway * .5f;
  constexpr int KNOTS = 12;
  std::vector<Knot> knots;
  for (int i = 0; i <= KNOTS; i++) {
    float t = float(i) / KNOTS;  // from the neck to the tip of the tail
    // The factor min(1, 6t) holds the neck end still; the waves reach their full width at t = 1/6.
    float x = length * .36f * std::sin(t * 7.4f + .5f + wave) * std::min(1.0f, t * 6);
    // Only the last 15% lifts: the very tip by 3, or by 12 with `pose.tail` at 1.
    float tip = t > .85f ? (t - .85f) * 20 * (1 + 3 * pose.tail) : 0;
    float girth = thick * (1 - .75f * t * t * t);
    knots.push_back({{x, length * (.18f - 1.25f * t * pose.tail_length), girth + tip}, girth});
  }
  stroke(f.relief, ground, knots, skin);
  f.trunk = {ground.moved({0, -length * .15f, thick}), {thick * 1.1f, length * .8f, thick}};
  // The head rests before the waves, so that they show behind it.
  Vec3 head{0, length * .36f + pose.head_ahead,
            thick * .5f + hd * .72f + look[NECK] - pose.head_down};
  // Starting from the body's second knot keeps the neck joined to the wave wherever it has swung.
  stroke(f.relief, ground,
         std::vector<Knot>{
             {knots[1].at, thick}, {{0, length * .22f, thick * 1.5f}, thick}, {head, thick * .95f}},
         skin);
  make_head(f, ground.moved(head), hd);
}

}  // namespace

// Without legs: standing in a coil with a hood, or crawling in waves.
void shape_serpent(Figure& f) {
  enum { CRAWL, COIL };
  // Any shape other than 0 coils.
  f.look.shape == CRAWL ? crawl(f) : coil(f);
}
