#include "creatures/face.h"

#include <algorithm>

#include "common/oklch.h"
#include "creatures/coat.h"
#include "creatures/outlines.h"
#include "creatures/parts.h"

const std::vector<HeadKind> HEADS = {
    {"round", 1.06f, .92f, .50f, .14f, Snout::NONE},
    {"wedge", 1.06f, .86f, .52f, -.14f, Snout::POINTED, 2, .12f},
    {"long", .86f, .86f, .64f, -.34f, Snout::LONG},
    {"flat", 1.26f, .68f, .62f, -.10f, Snout::NONE, 2.3f},
    {"box", 1.06f, .92f, .56f, -.22f, Snout::BROAD, 2.15f},
    {"dome", .98f, 1.10f, .50f, .20f, Snout::NONE},
    {"pear", 1.05f, .96f, .50f, -.14f, Snout::SHORT, 2, .22f},
    {"hammer", 1.5f, .60f, .78f, 0, Snout::NONE, 2.5f},
    {"skull", 1.0f, .94f, .50f, -.06f, Snout::SHORT, 2, -.12f},
    {"jaw", 1.0f, .82f, .50f, -.16f, Snout::UNDERBITE, 2.4f},
    {"beak", .96f, .94f, .58f, -.12f, Snout::BEAK},
    {"hook", .98f, .94f, .58f, -.12f, Snout::HOOK},
    {"bill", .94f, .92f, .58f, -.16f, Snout::BILL},
    {"rock", 1.0f, .9f, .48f, .04f, Snout::NONE},
    {"block", .98f, .88f, .48f, .04f, Snout::NONE},
};

const std::vector<EyeKind> EYES = {
    {"pip", {"kk", "kk", "kk"}, 0},
    {"big", {"kkk", "kkk", "kk."}, 0},
    {"dot", {"k", "k"}},
    {"round", {"ooo", "kko", "kko"}},
    {"gem", {"kkk", "kkk", "kck", "ccl"}, 0},
    {"white", {"oo", "ko", "ko"}},
    {"fierce", {"k..", "okk", "oko"}},
    {"keen", {"kkk", "kco"}},
    {"stern", {"kk.", "kok"}},
    {"sly", {"kkk", "ock"}},
    {"sleepy", {"kkk", "oko"}},
    {"glow", {"ll", "lc", "cc"}},
    {"slit", {"ckc", "lkc", "ckc"}},
    {"socket", {"kkk", "klk", "kkk"}},
    {"one", {".kkk.", "koook", "kockk", "kokkk", ".ooo."}, -1, true},
    {"many", {"k.k", "...", "kk.", "kk."}, 2},
};

const std::vector<MouthKind> MOUTHS = {
    {"none", {}},
    {"smile", {"k..k", ".kk."}},
    {"tiny", {"kk"}},
    {"cat", {"k.kk.k", ".k..k."}},
    {"flat", {"kkkk"}},
    {"wide", {"k....k", ".kkkk."}},
    {"fang", {"kkkk", "o..o"}},
    {"o", {"kk", "rr"}},
    {"grin", {"kooook", ".kkkk."}},
    {"zig", {"k.kk.k", ".k..k."}},
    {"teeth", {"kkkkkk", "okooko"}},
};

namespace {

using Rows = std::vector<std::string>;

// Eyes of the pose come before the species' own.
const Rows PAIN = {"..k", "kk.", "..k"}, CLOSED = {"kk"}, GONE = {"k.k", ".k.", "k.k"};
const Rows OPEN_MOUTH = {"kkkk", "krrk", ".kk."}, OPEN_SMALL = {"kk", "rr", "kk"};

void ink(Figure& figure, int x, int y, char letter, uint8_t on) {
  struct Letter {
    char name;
    uint8_t colour;
    Tone tone;
  };
  constexpr Letter LETTERS[] = {{'k', INK, BASE},  {'o', WHITE, BASE}, {'c', EYE, BASE},
                                {'l', EYE, LIGHT}, {'d', EYE, DEEP},   {'r', RED, BASE},
                                {'p', PINK, BASE}, {'h', HORN, BASE},  {'s', MAIN, LIGHT}};
  for (const Letter& l : LETTERS)
    if (l.name == letter) figure.inked.push_back({x, y, l.colour, l.tone, on});
}

Rows narrower(Rows rows) {
  for (std::string& row : rows)
    if (row.size() > 1) row.pop_back();
  return rows;
}

// Ink is lost on dark skin: there it becomes white.
Rows pale(Rows rows) {
  for (std::string& row : rows)
    for (char& c : row) c = c == 'k' ? 'o' : c == 'o' ? 'k' : c;
  return rows;
}

// A mouth on dark skin is only a lighter line.
Rows faint(Rows rows) {
  for (std::string& row : rows)
    for (char& c : row) c = c == 'k' ? 's' : c == 'o' ? '.' : c;
  return rows;
}

// How light the skin at a pixel is.
double skin_light(const Figure& figure, int x, int y) {
  x += Relief::FOOT_X, y += Relief::FOOT_Y;
  if (x < 0 || y < 0 || x >= Relief::SIDE || y >= Relief::SIDE) return 1;
  int colour = figure.relief.at(x, y).colour - MAIN;
  return colour < 0 || colour > 3 ? 1 : to_oklch(figure.look.colours[size_t(colour)]).l;
}
constexpr double DARK = .45;

// The brow's inner end comes down.
Rows frowning(Rows rows) {
  if (rows.size() > 1 && rows[0].size() > 1) rows[0][0] = '.';
  return rows;
}

}  // namespace

void print(Figure& figure, int x, int y, const Rows& rows, bool flip, uint8_t on) {
  for (size_t row = 0; row < rows.size(); row++)
    for (size_t i = 0; i < rows[row].size(); i++)
      ink(figure, x + int(flip ? rows[row].size() - 1 - i : i), y + int(row), rows[row][i], on);
}

namespace {

// Where the parts of a face go on a skull: the middle that turning has moved, in pixels.
struct FacePlace {
  float cx, cy, hw, hh;  // of the skull on the screen
  float middle;          // the face's own, to the side that it looks to
  float half_gap;        // between the eyes' middles
};

FacePlace place_face(const Figure& figure, float apart) {
  const Spot& spot = figure.skull.spot;
  float away = figure.away(), hw = float(spot.w) / 2, hh = float(spot.h) / 2;
  float cx = float(spot.left) + hw, cy = float(spot.top) + hh;
  if (away < 18) return {cx, cy, hw, hh, 0, apart * hw};
  if (away < 56) return {cx, cy, hw, hh, .33f * hw, apart * .80f * hw};
  if (away < 80) return {cx, cy, hw, hh, .44f * hw, apart * .62f * hw};
  return {cx, cy, hw, hh, .36f * hw, 0};
}

struct Eye {
  Rows rows;
  int glint;
};

Eye eye_of(const Figure& figure) {
  const EyeKind& kind = EYES[size_t(figure.look.eye)];
  switch (figure.pose.eyes) {
    case SHUT:
      return {CLOSED, -1};
    case PAINED:
      return {PAIN, -1};
    case FAINTED:
      return {GONE, -1};
    case ANGRY:
      return {kind.lone ? kind.rows : frowning(kind.rows), kind.glint > 0 ? kind.glint : -1};
    default:
      break;
  }
  Eye eye{kind.rows, kind.glint};
  // Tall eyes would fill a flat head.
  int most = std::max(2, int(std::lround(float(figure.skull.spot.h) * .40f)));
  while (!kind.lone && int(eye.rows.size()) > most && kind.glint == 0)
    eye.rows.erase(eye.rows.begin() + 1);
  // A named colour shows in plain eyes too, at their lower rim.
  if (figure.look.bright_eyes && kind.glint == 0)
    for (char& c : eye.rows.back()) c = c == 'k' ? 'c' : c;
  return eye;
}

void print_eye(Figure& figure, int x, int y, const Eye& eye, bool flip) {
  uint8_t on = figure.skull.group;
  int width = int(eye.rows[0].size()), height = int(eye.rows.size());
  bool plain = eye.glint >= 0 || figure.pose.eyes != OPEN;
  double light = skin_light(figure, x + width / 2, y + height / 2);
  if (plain && light < DARK) {
    // White glares: it takes less room.
    Rows rows = pale(eye.rows);
    if (rows.size() > 2) rows.pop_back();
    if (width > 2) rows = narrower(rows);
    if (figure.pose.eyes == OPEN && rows.size() > 1 && rows[0].size() > 1) rows[1][0] = 'k';
    print(figure, x, y, rows, flip, on);
    return;
  }
  print(figure, x, y, eye.rows, flip, on);
  // On the lit side, which a mirrored picture has on the other hand.
  if (eye.glint >= 0) ink(figure, figure.mirrored ? x + width - 1 : x, y + eye.glint, 'o', on);
}

void print_eyes(Figure& figure, const FacePlace& place, int y) {
  Eye eye = eye_of(figure);
  float toward = figure.toward(), width = float(eye.rows[0].size());
  int top = y - int(eye.rows.size()) / 2;
  auto column = [&](float middle, float w) { return int(std::lround(middle - w / 2)); };
  if (EYES[size_t(figure.look.eye)].lone) {
    print_eye(figure, column(place.cx + toward * place.middle * 1.3f, width), top, eye, false);
  } else if (figure.away() < 18) {
    int inner = std::max(1, int(std::lround(place.half_gap - width / 2)));
    print_eye(figure, int(place.cx) + inner, top, eye, false);
    print_eye(figure, int(place.cx) - inner - int(width), top, eye, true);
  } else if (place.half_gap > 0) {
    // Half turned: the far eye is narrower, stays on the face, and a pixel of skin parts the two.
    Eye near = eye, far{narrower(eye.rows), eye.glint};
    if (width > 2 && place.hw < 7) near = far;
    float near_width = float(near.rows[0].size()), far_width = float(far.rows[0].size());
    float far_at = std::min(place.middle + place.half_gap, .90f * place.hw - far_width / 2);
    float near_at =
        std::min(place.middle - place.half_gap, far_at - (near_width + far_width) / 2 - 1);
    print_eye(figure, column(place.cx + toward * near_at, near_width), top, near, toward > 0);
    print_eye(figure, column(place.cx + toward * far_at, far_width), top, far, toward < 0);
  } else {
    print_eye(figure, column(place.cx + toward * place.middle, width), top, eye, toward > 0);
  }
}

void print_mouth(Figure& figure, const FacePlace& place, int top) {
  Rows mouth = MOUTHS[size_t(figure.look.mouth)].rows;
  if (figure.pose.mouth >= .5f) mouth = place.hw > 5 ? OPEN_MOUTH : OPEN_SMALL;
  if (mouth.empty()) return;
  float away = figure.away(), share = away < 18 ? 0 : away < 56 ? .36f : away < 80 ? .55f : .72f;
  if (away >= 80) mouth = narrower(narrower(mouth));
  const Spot& spot = figure.skull.spot;
  int room = spot.top + spot.h - 1 - top;
  if (room < 1) return;
  if (int(mouth.size()) > room) mouth.resize(size_t(room));
  float width = float(mouth[0].size());
  if (width > place.hw * .85f && figure.pose.mouth < .5f) mouth = {"kk"}, width = 2;
  int x = int(std::lround(place.cx + figure.toward() * share * place.hw - width / 2));
  if (skin_light(figure, x + int(width) / 2, top) < DARK) mouth = faint(mouth);
  print(figure, x, top, mouth, figure.toward() < 0, figure.skull.group);
}

}  // namespace

void print_face(Figure& figure, float apart, float down, bool with_mouth) {
  if (figure.away() > 118) return;
  FacePlace place = place_face(figure, apart);
  const Look& look = figure.look;
  int y = int(std::lround(place.cy + (down + look[EY]) * place.hh));
  int height = int(eye_of(figure).rows.size()), below = y - height / 2 + height;
  if (!has_stalks(look)) print_eyes(figure, place, y);
  if (look.has(BLUSH) && figure.away() < 80)
    for (float side : {-1.0f, 1.0f}) {
      float x = figure.toward() * place.middle + side * (apart + .22f) * place.hw;
      if (std::abs(x) < place.hw * .85f)
        print(figure, int(std::floor(place.cx + x)), below, {"pp"}, false, figure.skull.group);
    }
  if (with_mouth) print_mouth(figure, place, below + (height > 2 ? 0 : 1));
}

namespace {

// A beak of nearly the face's colour needs a line around it to be seen.
Stuff beak_stuff(const Figure& figure) {
  int colour = figure.look[BEAKC] ? figure.look[BEAKC] : 3;
  Oklch face = to_oklch(figure.look.colours[figure.look.has(MASK) ? 1 : 0]);
  Oklch own = to_oklch(figure.look.colours[size_t(colour)]);
  double turn = (face.h - own.h) * M_PI / 180;
  double hues = std::sqrt(
      std::max(0.0, face.c * face.c + own.c * own.c - 2 * face.c * own.c * std::cos(turn)));
  Stuff beak = figure.stuff(colour, std::hypot(face.l - own.l, hues) < .16 ? MUZZLE : HEAD);
  beak.matter = WET;
  return beak;
}

// Under a snout only the teeth of a mouth are seen.
void print_teeth(Figure& figure, const Frame& frame, Vec3 at, Vec3 size) {
  std::string mouth = MOUTHS[size_t(figure.look.mouth)].name;
  bool fangs = mouth == "fang", row = mouth == "teeth" || mouth == "grin" || mouth == "zig";
  if ((!fangs && !row) || figure.away() > 118) return;
  Vec2 p =
      figure.relief.project(frame.place(at + Vec3{0, size.y * .5f, -size.z * .62f})) + frame.snap;
  int half = std::max(1, int(std::lround(size.x * (figure.away() < 80 ? .62f : .4f))));
  int x = int(std::lround(p.x)), y = int(std::lround(p.y));
  for (int i = -half - 1; i <= half; i++)
    if (fangs ? i == -half - 1 || i == half : (i + 100) % 2 == 0)
      print(figure, x + i, y, {"o", fangs ? "o" : "."}, false, HEAD);
}

void make_snout(Figure& figure, const Frame& frame, Vec3 half, const HeadKind& kind) {
  Relief& relief = figure.relief;
  float open = figure.pose.mouth;
  // What points at the viewer would hang down over the chin.
  float reach = figure.away() < 18 ? .62f : 1;
  Stuff skin = figure.stuff(1, HEAD);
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
    if (figure.away() > 118) return;
    float ahead = std::sin(degrees(figure.away())) * figure.toward() * float(spot.w) * .34f;
    int x = spot.left + (spot.w - width) / 2 + int(std::lround(ahead));
    print(figure, x, spot.top + (spot.h > 4 ? 1 : 0), {std::string(size_t(width), 'k')}, false,
          HEAD);
  };

  switch (kind.snout) {
    case Snout::POINTED: {
      place(.84f, .42f, .42f, .46f, .42f);
      jaws(skin, {});
      Spot tip = ball(relief, frame, at + Vec3{0, size.y * .80f, .1f}, size * .56f, skin);
      nose(tip, figure.away() < 18 ? 2 : 1);
      break;
    }
    case Snout::LONG: {
      place(.98f, .42f, .54f, .70f, .42f);
      Spot spot = jaws(skin, {2.3f});
      if (figure.away() > 118) break;
      int y = spot.top + spot.h / 2 - 1,
          x = figure.toward() > 0 ? spot.left + spot.w - 2 : spot.left + 1;
      if (figure.away() < 18)
        print(figure, spot.left + 1, y, {"k"}, false, HEAD), x = spot.left + spot.w - 2;
      print(figure, x, y, {"k"}, false, HEAD);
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
      if (figure.away() > 80) break;
      int middle = spot.left + spot.w / 2 +
                   int(std::lround(figure.away() < 18 ? 0 : figure.toward() * 1.5f));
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
  frame.side = direction(frame.side), frame.ahead = direction(frame.ahead),
  frame.up = direction(frame.up);
  frame = figure.snapped(frame.bowed(degrees(figure.pose.head_bow)));
  Vec3 half{size * kind.w, size * .94f, size * kind.h};
  Stuff skin = figure.stuff(0, HEAD);
  skin.coat = coat;
  if (std::string(kind.name) == "skull") skin.colour = HORN;

  Skull& skull = figure.skull;
  skull.frame = frame, skull.half = half, skull.group = HEAD;
  bool stony = std::string(kind.name) == "rock" || std::string(kind.name) == "block";
  if (stony) {
    skin.matter = ROCK;
    stone(figure.relief, frame, {}, half * 1.06f, kind.name[0] == 'r' ? BOULDER : CUBE, skin);
    Vec2 at = figure.relief.project(frame.at) + frame.snap;
    int w = int(half.x * 1.8f), h = int(half.z * 1.8f);
    skull.spot = {int(at.x) - w / 2, int(at.y) - h / 2, w, h};
  } else {
    skull.spot = ball(figure.relief, frame, {}, half, skin, {kind.square, kind.egg});
  }
  make_snout(figure, frame, half, kind);
  if (kind.snout == Snout::POINTED) {
    // Tufts on the cheeks make a pointed face broad below.
    Stuff tuft = figure.stuff(look.has(CHEEKS) ? 1 : 0, HEAD);
    for (float side : {-1.0f, 1.0f})
      card(figure.relief, frame.tilted(degrees(side * 112)), {0, 0, half.x * .72f},
           {0, 0, size * .52f}, {size * .24f, 0, 0}, SPIKE, tuft);
  }
  if (look.has(RUFF))
    for (float side : {-1.0f, 1.0f})
      for (float a : {104.0f, 140.0f})
        card(figure.relief, frame.tilted(degrees(side * a)), {0, .2f * half.y, half.z * .7f},
             {0, 0, size * .55f}, {size * .26f, 0, 0}, SPIKE, figure.stuff(1, HEAD));
  if (look[TRUNK]) {
    float raise = figure.pose.mouth * 5 + figure.pose.arms * 3;
    std::vector<Knot> trunk = {{{0, half.y * .8f, -half.z * .1f}, size * .32f},
                               {{0, half.y * 1.35f, -half.z * .6f + raise * .3f}, size * .27f},
                               {{0, half.y * 1.45f, -half.z * 1.25f + raise}, size * .22f},
                               {{0, half.y * 1.85f, -half.z * 1.45f + raise * 1.5f}, size * .18f}};
    stroke(figure.relief, frame, trunk, figure.stuff(0, MUZZLE));
  }
  print_face(figure, kind.apart, kind.down, kind.snout == Snout::NONE && !look[TRUNK]);
}
