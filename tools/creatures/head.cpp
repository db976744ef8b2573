#include "creatures/head.h"

#include <algorithm>

#include "common/oklch.h"
#include "creatures/face.h"
#include "creatures/outlines.h"

const std::vector<HeadKind> HEADS = {
    {"round", 1.06f, .92f, .50f, .14f, Snout::NONE},
    {"wedge", 1.06f, .86f, .52f, -.14f, Snout::POINTED, 2, .12f},
    {"long", .86f, .86f, .64f, -.34f, Snout::LONG},
    {"flat", 1.26f, .68f, .62f, -.10f, Snout::NONE, 2.3f},
    {"box", 1.06f, .92f, .56f, -.22f, Snout::BROAD, 2.15f},
    {"dome", .98f, 1.10f, .50f, .20f, Snout::NONE},
    {"pear", 1.05f, .96f, .50f, -.14f, Snout::SHORT, 2, .22f},
    {"hammer", 1.5f, .60f, .78f, 0, Snout::NONE, 2.5f},
    {"skull", 1.0f, .94f, .50f, -.06f, Snout::SHORT, 2, -.12f, HeadStuff::BARE_BONE},
    {"jaw", 1.0f, .82f, .50f, -.16f, Snout::UNDERBITE, 2.4f},
    {"croc", .96f, .70f, .56f, -.62f, Snout::JAWS, 2.3f},
    {"viper", 1.18f, .74f, .66f, -.20f, Snout::BLUNT, 2.2f},
    {"beak", .96f, .94f, .58f, -.12f, Snout::BEAK},
    {"hook", .98f, .94f, .58f, -.12f, Snout::HOOK},
    {"bill", .94f, .92f, .58f, -.16f, Snout::BILL},
    {"rock", 1.0f, .9f, .48f, .04f, Snout::NONE, 2, 0, HeadStuff::ROUGH_STONE},
    {"block", .98f, .88f, .48f, .04f, Snout::NONE, 2, 0, HeadStuff::HEWN_STONE},
};

namespace {

// A beak of nearly the face's colour needs a line around it to be seen.
Stuff beak_stuff(const Figure& figure) {
  int colour = figure.look[BEAKC] ? figure.look[BEAKC] : 3;
  Oklch face = to_oklch(figure.look.colours[figure.look.has(MASK) ? 1 : 0]);
  Oklch own = to_oklch(figure.look.colours[size_t(colour)]);
  double turn = (face.h - own.h) * M_PI / 180;
  double hues = std::sqrt(
      std::max(0.0, face.c * face.c + own.c * own.c - 2 * face.c * own.c * std::cos(turn)));
  Stuff beak = figure.stuff(
      colour, std::hypot(face.l - own.l, hues) < .16 ? uint8_t(MUZZLE) : figure.skull.group);
  beak.matter = WET;
  return beak;
}

// Under a snout only the teeth of a mouth are seen.
void print_teeth(Figure& figure, const Frame& frame, Vec3 at, Vec3 size) {
  Teeth teeth = MOUTHS[size_t(figure.look.mouth)].teeth;
  if (teeth == Teeth::NONE || figure.away() > FACE_SEEN) return;
  bool fangs = teeth == Teeth::FANGS;
  Vec2 p =
      figure.relief.project(frame.place(at + Vec3{0, size.y * .5f, -size.z * .62f})) + frame.snap;
  int half = std::max(1, int(std::lround(size.x * (figure.away() < TWO_EYED ? .62f : .4f))));
  int x = int(std::lround(p.x)), y = int(std::lround(p.y));
  for (int i = -half - 1; i <= half; i++)
    if (fangs ? i == -half - 1 || i == half : (i + 100) % 2 == 0)
      print(figure, x + i, y, {"o", fangs ? "o" : "."}, false, figure.skull.group);
}

void make_snout(Figure& figure, const Frame& frame, Vec3 half, const HeadKind& kind) {
  Relief& relief = figure.relief;
  float open = figure.pose.mouth;
  // What points at the viewer would hang down over the chin.
  float reach = figure.away() < HEAD_ON ? .62f : 1;
  Stuff skin = figure.stuff(1, figure.skull.group);
  Vec3 at{0, half.y * .8f, -half.z * .4f}, size{half.x * .5f, half.y * .3f, half.z * .3f};

  auto place = [&](float ahead, float down, float w, float l, float h) {
    at = {0, half.y * ahead * (reach + 1) / 2, -half.z * down};
    size = {half.x * w, half.y * l * reach, half.z * h};
  };
  auto jaws = [&](const Stuff& stuff, BallForm form) {
    if (open > 0) {
      ball(relief, frame, at + Vec3{0, -.06f * half.y, -open * 2.2f}, size * .88f, stuff, form);
      ball(relief, frame, at + Vec3{0, .05f * half.y, -open}, size * .8f, stuff.in(RED), form);
    }
    return ball(relief, frame, at, size, stuff, form);
  };
  auto nose = [&](const Spot& spot, int width) {
    if (figure.away() > FACE_SEEN) return;
    float ahead = std::sin(degrees(figure.away())) * figure.toward() * float(spot.w) * .34f;
    int x = spot.left + (spot.w - width) / 2 + int(std::lround(ahead));
    print(figure, x, spot.top + (spot.h > 4 ? 1 : 0), {std::string(size_t(width), 'k')}, false,
          figure.skull.group);
  };

  switch (kind.snout) {
    case Snout::POINTED: {
      place(.84f, .42f, .42f, .46f, .42f);
      jaws(skin, {});
      Spot tip = ball(relief, frame, at + Vec3{0, size.y * .80f, .1f}, size * .56f, skin);
      nose(tip, figure.away() < HEAD_ON ? 2 : 1);
      break;
    }
    case Snout::LONG: {
      place(.98f, .42f, .54f, .70f, .42f);
      Spot spot = jaws(skin, {2.3f});
      if (figure.away() > FACE_SEEN) break;
      int y = spot.top + spot.h / 2 - 1,
          x = figure.toward() > 0 ? spot.left + spot.w - 2 : spot.left + 1;
      if (figure.away() < HEAD_ON)
        print(figure, spot.left + 1, y, {"k"}, false, figure.skull.group),
            x = spot.left + spot.w - 2;
      print(figure, x, y, {"k"}, false, figure.skull.group);
      break;
    }
    case Snout::BLUNT:
    case Snout::JAWS: {
      if (kind.snout == Snout::BLUNT)
        place(.9f, .26f, .66f, .5f, .6f);
      else
        place(1.35f, .18f, .62f, 1.1f, .52f);
      skin.colour = MAIN;
      Spot spot = jaws(skin, {2.5f});
      if (figure.away() > FACE_SEEN) break;
      int end = figure.away() < HEAD_ON ? spot.w / 2 : figure.toward() > 0 ? spot.w - 2 : 1;
      print(figure, spot.left + end, spot.top + 1, {"k"}, false, figure.skull.group);
      if (figure.away() < HEAD_ON)
        print(figure, spot.left + end - 2, spot.top + 1, {"k"}, false, figure.skull.group);
      break;
    }
    case Snout::BROAD:
      place(.80f, .46f, .56f, .48f, .40f);
      nose(jaws(skin, {2.4f}), 2);
      break;
    case Snout::SHORT:
      place(.76f, .44f, .46f, .40f, .34f);
      nose(jaws(skin, {}), 2);
      break;
    case Snout::UNDERBITE: {
      place(.50f, .60f, .86f, .70f, .40f);
      Spot spot =
          ball(relief, frame, at - Vec3{0, 0, open * 1.5f}, size, figure.stuff(0, MUZZLE), {2.5f});
      if (figure.away() > TWO_EYED) break;
      int middle = spot.left + spot.w / 2 +
                   int(std::lround(figure.away() < HEAD_ON ? 0 : figure.toward() * 1.5f));
      int gap = int(std::lround(float(spot.w) * .28f));
      for (int x : {middle - gap - 1, middle + gap})
        print(figure, x, spot.top - 1, {"h", "h"}, false, MUZZLE);
      break;
    }
    case Snout::BEAK:
    case Snout::HOOK: {
      Stuff beak = beak_stuff(figure);
      float hook = kind.snout == Snout::HOOK ? 1.0f : 0, far = half.y * reach;
      float near = half.y * .66f;
      stroke(relief, frame,
             std::vector<Knot>{{{0, near, -half.z * .40f - open}, half.x * .22f},
                               {{0, near + far * .5f, -half.z * .50f - open * 2}, .7f}},
             beak);
      stroke(relief, frame,
             std::vector<Knot>{
                 {{0, near, -half.z * .18f}, half.x * .34f},
                 {{0, near + far * .5f, -half.z * (.24f + .05f * hook)}, half.x * .27f},
                 {{0, near + far * (.92f - .14f * hook), -half.z * (.36f + .40f * hook)}, .6f}},
             beak);
      break;
    }
    case Snout::BILL: {
      Stuff beak = beak_stuff(figure);
      place(1.12f, .34f, .50f, .60f, .20f);
      ball(relief, frame, at + Vec3{0, -.3f, -1.2f - open * 1.6f}, size * .86f, beak);
      ball(relief, frame, at, size, beak);
      break;
    }
    case Snout::NONE:
      break;
  }
  figure.skull.snout = at, figure.skull.snout_half = size;
  bool beak = kind.snout == Snout::BEAK || kind.snout == Snout::HOOK || kind.snout == Snout::BILL;
  if (kind.snout != Snout::NONE && !beak) print_teeth(figure, frame, at, size);
}

}  // namespace

void make_head(Figure& figure, Frame frame, float size, Coat coat) {
  const Look& look = figure.look;
  const HeadKind& kind = HEADS[size_t(look.head)];
  // Heads keep their size while bodies are squashed.
  frame = figure.snapped(frame.unstretched().bowed(degrees(figure.pose.head_bow)));
  Vec3 half{size * kind.w, size * .94f, size * kind.h};
  Stuff skin = figure.stuff(0, figure.skull.group);
  skin.coat = coat;
  if (kind.stuff == HeadStuff::BARE_BONE) skin.colour = HORN;

  Skull& skull = figure.skull;
  skull.frame = frame, skull.half = half;
  if (kind.stuff == HeadStuff::ROUGH_STONE || kind.stuff == HeadStuff::HEWN_STONE) {
    skin.matter = ROCK;
    stone(figure.relief, frame, {}, half * 1.06f,
          kind.stuff == HeadStuff::HEWN_STONE ? CUBE : BOULDER, skin);
    skull.spot = spot_around(figure.relief, frame, half.x * .9f, half.z * .9f);
  } else {
    skull.spot = ball(figure.relief, frame, {}, half, skin, {kind.square, kind.egg});
  }
  make_snout(figure, frame, half, kind);
  if (kind.snout == Snout::POINTED) {
    // Tufts on the cheeks make a pointed face broad below.
    Stuff tuft = figure.stuff(look.has(CHEEKS) ? 1 : 0, skull.group);
    for (float side : {-1.0f, 1.0f})
      card(figure.relief, frame.tilted(degrees(side * 112)), {0, 0, half.x * .72f},
           {0, 0, size * .52f}, {size * .24f, 0, 0}, SPIKE, tuft);
  }
  if (look.has(RUFF))
    for (float side : {-1.0f, 1.0f})
      for (float a : {104.0f, 140.0f})
        card(figure.relief, frame.tilted(degrees(side * a)), {0, .2f * half.y, half.z * .7f},
             {0, 0, size * .55f}, {size * .26f, 0, 0}, SPIKE, figure.stuff(1, figure.skull.group));
  if (look[TRUNK]) {
    float raise = figure.pose.mouth * 5 + figure.pose.arms * 3;
    // Towards the viewer it would hide the face: there it is short and curls aside.
    bool ahead = figure.away() < HEAD_ON;
    float l = ahead ? .5f : 1, r = size * (ahead ? .78f : 1), aside = ahead ? half.x * .5f : 0;
    std::vector<Knot> trunk = {
        {{0, half.y * .8f, -half.z * .1f}, r * .32f},
        {{0, half.y * 1.35f, -half.z * (.1f + .5f * l) + raise * .3f}, r * .27f},
        {{aside * .4f, half.y * 1.45f, -half.z * (.1f + 1.15f * l) + raise}, r * .22f},
        {{aside, half.y * (1.45f + .4f * l), -half.z * (.1f + 1.35f * l) + raise * 1.5f},
         r * .18f}};
    if (ahead) trunk.push_back({{aside * 1.3f, half.y * 1.6f, -half.z * .5f + raise}, r * .16f});
    stroke(figure.relief, frame, trunk, figure.stuff(0, MUZZLE));
  }
  if (look[TRUNK])  // the eyes look past it
    print_face(figure, kind.apart + .16f, kind.down - .2f, false);
  else
    print_face(figure, kind.apart, kind.down, kind.snout == Snout::NONE);
}
