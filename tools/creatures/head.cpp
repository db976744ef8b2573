/*
 * Builds a head into a figure's relief, from the row of HEADS that the look picks. `make_head`
 * sets the skull's frame, half sizes and spot first, because the code for the snout reads them;
 * `make_snout` then records where the snout lies, and the helpers for jaws, bill and teeth take it
 * from there. Solid shapes go into the relief, while noses, nostrils, tusks and teeth are printed
 * as pixels. The face comes last. How far the head is turned away decides which of these details
 * are drawn and how long a snout is.
 */
#include "creatures/head.h"

#include <algorithm>

#include "common/oklch.h"
#include "creatures/face.h"
#include "creatures/outlines.h"

// `look.head` is an index into this list, so the order of the rows matters.
const std::vector<HeadKind> HEADS = {
    {"round", 1.06f, .92f, .5f, .14f},
    {"wedge", 1.06f, .86f, .52f, -.14f, 2, .12f, Snout::POINTED, {.84f, .42f, .42f, .46f, .42f}},
    {"long", .86f, .86f, .64f, -.34f, 2, 0, Snout::LONG, {.98f, .42f, .54f, .7f, .42f, 2.3f}},
    {"flat", 1.26f, .68f, .62f, -.1f, 2.3f},
    {"box", 1.06f, .92f, .56f, -.22f, 2.15f, 0, Snout::BLUNT, {.8f, .46f, .56f, .48f, .4f, 2.4f}},
    {"pear", 1.05f, .96f, .5f, -.14f, 2, .22f, Snout::BLUNT, {.76f, .44f, .46f, .4f, .34f}},
    {"hammer", 1.5f, .6f, .78f, 0, 2.5f},
    {"skull", 1, .94f, .5f, -.06f, 2, -.12f, Snout::BLUNT, {.76f, .44f, .46f, .4f, .34f}, true},
    {"jaw", 1, .82f, .5f, -.16f, 2.4f, 0, Snout::UNDERBITE, {.5f, .6f, .86f, .7f, .4f, 2.5f}},
    {"croc", .96f, .7f, .56f, -.62f, 2.3f, 0, Snout::JAWS, {1.35f, .18f, .62f, 1.1f, .52f, 2.5f}},
    {"viper", 1.18f, .74f, .66f, -.2f, 2.2f, 0, Snout::JAWS, {.9f, .26f, .66f, .5f, .6f, 2.5f}},
    {"beak", .96f, .94f, .58f, -.12f, 2, 0, Snout::BEAK},
    {"hook", .98f, .94f, .58f, -.12f, 2, 0, Snout::HOOK},
    {"bill", .94f, .92f, .58f, -.16f, 2, 0, Snout::BILL, {1.12f, .34f, .5f, .6f, .2f}},
};

namespace {

// A beak of nearly the face's colour needs a line around it to be seen.
Stuff beak_stuff(const Figure& figure) {
  Oklch face = to_oklch(figure.look.colours[figure.look.has(MASK) ? 1 : 0]);
  Oklch own = to_oklch(figure.look.colours[3]);
  double turn = (face.h - own.h) * M_PI / 180;
  // The distance between the two colours apart from their lightness, by the law of cosines on
  // chroma and hue. Rounding can take equal colours slightly below zero, which the root wouldn't
  // bear.
  double hues = std::sqrt(
      std::max(0.0, face.c * face.c + own.c * own.c - 2 * face.c * own.c * std::cos(turn)));
  // A beak in a group of its own gets a border against the face when lines are drawn. With
  // lightness .8 and .7 and the same chroma and hue, the distance is .1, below .16, so it becomes
  // MUZZLE.
  Stuff beak = figure.stuff(
      HORN, std::hypot(face.l - own.l, hues) < .16 ? uint8_t(MUZZLE) : figure.skull.group);
  beak.matter = WET;
  return beak;
}

// Under a snout only the teeth of a mouth are seen.
void print_teeth(Figure& figure, const Frame& frame) {
  Vec3 at = figure.skull.snout, size = figure.skull.snout_half;
  Teeth teeth = MOUTHS[size_t(figure.look.mouth)].teeth;
  if (teeth == Teeth::NONE || figure.away() > FACE_SEEN) return;
  bool fangs = teeth == Teeth::FANGS;
  Vec2 p =
      figure.relief.project(frame.place(at + Vec3{0, size.y * .5f, -size.z * .62f})) + frame.snap;
  int half = std::max(1, int(std::lround(size.x * (figure.away() < TWO_EYED ? .62f : .4f))));
  int x = int(std::lround(p.x)), y = int(std::lround(p.y));
  // With a `half` of 2 the columns run from -3 to 2: fangs stand at -3 and 2, other teeth at -2, 0
  // and 2.
  for (int i = -half - 1; i <= half; ++i)
    if (fangs ? i == -half - 1 || i == half : (i + 100) % 2 == 0)
      print(figure, x + i, y, {"o", fangs ? "o" : "."}, false, figure.skull.group);
}

// The upper jaw; when the mouth opens, the lower one and the red between them show.
Spot press_jaws(Figure& figure, const Frame& frame, const Stuff& stuff, BallForm form) {
  Vec3 at = figure.skull.snout, size = figure.skull.snout_half;
  // The lower jaw drops by 2.2 times the opening and the red by once, so the red lies between the
  // two jaws. A closed mouth draws the upper one alone.
  if (float open = figure.pose.mouth; open > 0) {
    Vec3 half = figure.skull.half;
    ball(figure.relief, frame, at + Vec3{0, -.06f * half.y, -open * 2.2f}, size * .88f, stuff,
         form);
    ball(figure.relief, frame, at + Vec3{0, .05f * half.y, -open}, size * .8f, stuff.in(RED), form);
  }
  return ball(figure.relief, frame, at, size, stuff, form);
}

void print_nose(Figure& figure, const Spot& spot, int width) {
  if (figure.away() > FACE_SEEN) return;
  // Moves the nose from the middle towards the side the head looks to. On a spot 10 wide, seen
  // fully from the side, that is 3.4, rounded to 3 pixels.
  float ahead = std::sin(degrees(figure.away())) * figure.toward() * float(spot.w) * .34f;
  int x = spot.left + (spot.w - width) / 2 + int(std::lround(ahead));
  print(figure, x, spot.top + (spot.h > 4 ? 1 : 0), {std::string(size_t(width), 'k')}, false,
        figure.skull.group);
}

// Two from ahead, else the one at the snout's end.
void print_nostrils(Figure& figure, const Spot& spot, int y, bool close) {
  if (figure.away() > FACE_SEEN) return;
  bool ahead = figure.away() < HEAD_ON;
  // On a spot 9 wide the columns are 1 and 7, or 2 and 4 when close together. Turned heads keep
  // the distant pair, from which the loop picks one.
  int left = ahead && close ? spot.w / 2 - 2 : 1, right = ahead && close ? spot.w / 2 : spot.w - 2;
  for (int x : {left, right})
    if (ahead || (x == right) == (figure.toward() > 0))
      print(figure, spot.left + x, y, {"k"}, false, figure.skull.group);
}

// The lower jaw stands out, with a tusk on either side.
void make_underbite(Figure& figure, const Frame& frame, BallForm form) {
  Spot spot = ball(figure.relief, frame, figure.skull.snout - Vec3{0, 0, figure.pose.mouth * 1.5f},
                   figure.skull.snout_half, figure.stuff(MAIN, MUZZLE), form);
  if (figure.away() > TWO_EYED) return;
  int middle = spot.left + spot.w / 2 +
               int(std::lround(figure.away() < HEAD_ON ? 0 : figure.toward() * 1.5f));
  // On a jaw 10 wide the gap is 3, which puts the tusks at `middle` - 4 and `middle` + 3, with six
  // columns between them.
  int gap = int(std::lround(float(spot.w) * .28f));
  for (int x : {middle - gap - 1, middle + gap})
    print(figure, x, spot.top - 1, {"h", "h"}, false, MUZZLE);
}

void make_beak(Figure& figure, const Frame& frame, float reach, float hook) {
  Vec3 half = figure.skull.half;
  Stuff beak = beak_stuff(figure);
  float open = figure.pose.mouth, far = half.y * reach, near = half.y * .66f;
  // The lower half comes first and swings open: its root drops by the opening, its tip by twice as
  // much. The upper half stays where it is.
  stroke(figure.relief, frame,
         std::vector<Knot>{{{0, near, -half.z * .40f - open}, half.x * .22f},
                           {{0, near + far * .5f, -half.z * .50f - open * 2}, .7f}},
         beak);
  // `hook` is 0 or 1. At 1 the tip ends at .78 of the reach instead of .92 and hangs at .76 of the
  // half height instead of .36.
  stroke(figure.relief, frame,
         std::vector<Knot>{
             {{0, near, -half.z * .18f}, half.x * .34f},
             {{0, near + far * .5f, -half.z * (.24f + .05f * hook)}, half.x * .27f},
             {{0, near + far * (.92f - .14f * hook), -half.z * (.36f + .40f * hook)}, .6f}},
         beak);
}

void make_bill(Figure& figure, const Frame& frame) {
  Vec3 at = figure.skull.snout, size = figure.skull.snout_half;
  Stuff beak = beak_stuff(figure);
  // The lower half lies 1.2 deeper even when closed, so that its edge shows under the upper one.
  ball(figure.relief, frame, at + Vec3{0, -.3f, -1.2f - figure.pose.mouth * 1.6f}, size * .86f,
       beak);
  ball(figure.relief, frame, at, size, beak);
}

void make_snout(Figure& figure, const Frame& frame, const HeadKind& kind) {
  Skull& skull = figure.skull;
  Vec3 half = skull.half;
  // Heads without a snout and those with a beak keep these values; the other kinds replace them
  // below.
  skull.snout = {0, half.y * .8f, -half.z * .4f};
  skull.snout_half = {half.x * .5f, half.y * .3f, half.z * .3f};
  if (kind.snout == Snout::NONE) return;
  // What points at the viewer would hang down over the chin.
  float reach = figure.away() < HEAD_ON ? .62f : 1;
  if (kind.snout == Snout::BEAK || kind.snout == Snout::HOOK)
    return make_beak(figure, frame, reach, kind.snout == Snout::HOOK);

  auto [ahead, down, w, l, h, square] = kind.form;
  // Seen head-on, the length shrinks to .62 but the distance of the centre only to .81, so the
  // snout still stands out from the skull.
  skull.snout = {0, half.y * ahead * (reach + 1) / 2, -half.z * down};
  skull.snout_half = {half.x * w, half.y * l * reach, half.z * h};
  Stuff skin = figure.stuff(kind.snout == Snout::JAWS ? MAIN : SECOND, skull.group);
  // Bills return here and beaks above, so neither gets teeth.
  if (kind.snout == Snout::BILL) return make_bill(figure, frame);
  if (kind.snout == Snout::UNDERBITE) {
    make_underbite(figure, frame, {square});
  } else {
    Spot spot = press_jaws(figure, frame, skin, {square});
    if (kind.snout == Snout::BLUNT) print_nose(figure, spot, 2);
    if (kind.snout == Snout::LONG) print_nostrils(figure, spot, spot.top + spot.h / 2 - 1, false);
    if (kind.snout == Snout::JAWS) print_nostrils(figure, spot, spot.top + 1, true);
    if (kind.snout == Snout::POINTED) {
      // A small ball at the tip carries the nose, so the nose is placed by that ball's spot and
      // not by the whole snout's.
      Vec3 tip = skull.snout + Vec3{0, skull.snout_half.y * .80f, .1f};
      print_nose(figure, ball(figure.relief, frame, tip, skull.snout_half * .56f, skin),
                 figure.away() < HEAD_ON ? 2 : 1);
    }
  }
  print_teeth(figure, frame);
}

}  // namespace

void make_head(Figure& figure, Frame frame, float size, Coat coat) {
  const Look& look = figure.look;
  const HeadKind& kind = HEADS[size_t(look.head)];
  // Heads keep their size while bodies are squashed.
  frame = figure.snapped(frame.unstretched().bowed(degrees(figure.pose.head_bow)));
  Vec3 half{size * kind.w, size * .94f, size * kind.h};
  Stuff skin = figure.stuff(MAIN, figure.skull.group);
  skin.coat = coat;
  if (kind.bare_bone) skin.colour = HORN;

  // These must be set before `make_snout` and `print_face` are called: the snout is measured in
  // shares of `half`.
  Skull& skull = figure.skull;
  skull.frame = frame, skull.half = half;
  skull.spot = ball(figure.relief, frame, {}, half, skin, {kind.square, kind.egg});
  make_snout(figure, frame, kind);
  if (kind.snout == Snout::POINTED) {
    // Tufts on the cheeks make a pointed face broad below.
    Stuff tuft = figure.stuff(look.has(CHEEKS) ? SECOND : MAIN, skull.group);
    for (float side : {-1.0f, 1.0f})
      card(figure.relief, frame.tilted(degrees(side * 112)), {0, 0, half.x * .72f},
           {0, 0, size * .52f}, {size * .24f, 0, 0}, SPIKE, tuft);
  }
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
    // One more knot turns the end up again: from .775 of the half height below the centre to .5,
    // before `raise` is added.
    if (ahead) trunk.push_back({{aside * 1.3f, half.y * 1.6f, -half.z * .5f + raise}, r * .16f});
    stroke(figure.relief, frame, trunk, figure.stuff(MAIN, MUZZLE));
  }
  if (look[TRUNK])  // the eyes look past it
    print_face(figure, kind.apart + .16f, kind.down - .2f, false);
  else
    print_face(figure, kind.apart, kind.down, kind.snout == Snout::NONE);
}
