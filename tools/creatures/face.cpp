#include "creatures/face.h"

#include <algorithm>

#include "common/oklch.h"
#include "creatures/coat.h"
#include "creatures/outlines.h"
#include "creatures/parts.h"

const std::vector<HeadKind> HEADS = {
    {"round", 1.06f, .92f, .50f, .14f, Snout::NONE},
    {"wedge", 1.06f, .86f, .50f, .02f, Snout::POINTED, 2, .12f},
    {"long", .86f, .86f, .60f, -.16f, Snout::LONG},
    {"flat", 1.26f, .68f, .62f, -.10f, Snout::NONE, 2.3f},
    {"box", 1.04f, .90f, .54f, -.08f, Snout::BROAD, 2.5f},
    {"dome", .98f, 1.10f, .50f, .20f, Snout::NONE},
    {"pear", 1.05f, .96f, .46f, .02f, Snout::SHORT, 2, .22f},
    {"hammer", 1.5f, .60f, .78f, 0, Snout::NONE, 2.5f},
    {"skull", 1.0f, .94f, .48f, .06f, Snout::SHORT, 2, -.12f},
    {"jaw", 1.0f, .82f, .50f, -.08f, Snout::UNDERBITE, 2.4f},
    {"beak", .96f, .94f, .56f, -.04f, Snout::BEAK},
    {"hook", .98f, .94f, .56f, -.06f, Snout::HOOK},
    {"bill", .94f, .92f, .56f, -.08f, Snout::BILL},
    {"rock", 1.0f, .9f, .48f, .04f, Snout::NONE},
    {"block", .98f, .88f, .48f, .04f, Snout::NONE},
};

const std::vector<EyeKind> EYES = {
    {"pip", {"kk", "kk", "kk"}, 0},
    {"big", {"kk", "kk", "kk", "kk"}, 0},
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
                                {'p', PINK, BASE}, {'h', HORN, BASE}};
  for (const Letter& l : LETTERS)
    if (l.name == letter) figure.inked.push_back({x, y, l.colour, l.tone, on});
}

bool dark(Rgba colour) {
  return to_oklch(colour).l < .52;
}

// Ink would vanish on a dark face: there eyes are light.
Rows lit(Rows rows) {
  for (std::string& row : rows)
    for (char& c : row) c = c == 'k' ? 'l' : c == 'o' ? 'k' : c;
  return rows;
}

void print_eye(Figure& figure, int x, int y, const EyeKind& kind, Rows rows, bool left_one,
               uint8_t on) {
  print(figure, x, y, rows, left_one, on);
  if (kind.glint < 0 || int(rows.size()) <= kind.glint) return;
  // On the lit side, which a mirrored picture has on the other hand.
  int width = int(rows[0].size());
  ink(figure, figure.mirrored ? x + width - 1 : x, y + kind.glint, 'o', on);
}

Rows narrower(Rows rows) {
  for (std::string& row : rows)
    if (row.size() > 1) row.pop_back();
  return rows;
}

}  // namespace

void print(Figure& figure, int x, int y, const Rows& rows, bool flip, uint8_t on) {
  for (size_t row = 0; row < rows.size(); row++)
    for (size_t i = 0; i < rows[row].size(); i++)
      ink(figure, x + int(flip ? rows[row].size() - 1 - i : i), y + int(row), rows[row][i], on);
}

void print_face(Figure& figure, float apart, float down, bool with_mouth, float lift) {
  const Look& look = figure.look;
  const Pose& pose = figure.pose;
  const Skull& skull = figure.skull;
  if (figure.away() > 118) return;
  float away = figure.away(), toward = figure.toward();
  float hw = float(skull.spot.w) / 2, hh = float(skull.spot.h) / 2;
  float cx = float(skull.spot.left) + hw, cy = float(skull.spot.top) + hh;
  int y = int(std::lround(cy + (down + look[EY]) * hh));

  bool masked = look.has(MASK) || look.has(CHEEKS) || look.has(BONE);
  bool dim = dark(look.colours[masked ? (look.has(BONE) ? 3 : 1) : 0]) || look.has(BANDIT);
  const EyeKind& kind = EYES[size_t(look.eye)];
  Rows rows = kind.rows;
  if (dim && kind.glint >= 0) rows = lit(rows);
  EyeKind drawn = kind;
  if (pose.eyes == SHUT) rows = CLOSED, drawn.glint = -1;
  if (pose.eyes == PAINED) rows = PAIN, drawn.glint = -1;
  if (pose.eyes == FAINTED) rows = {"kk"}, drawn.glint = -1;
  if (dim && pose.eyes != OPEN && pose.eyes != ANGRY) rows = lit(rows);
  int height = int(rows.size()), top = y - (height + 1) / 2;
  if (height == 1) top = y;

  if (!has_stalks(look)) {
    // Where the middle of the face has gone, and how far apart the eyes still look.
    float middle = away < 18 ? 0 : away < 56 ? .33f : .44f;
    float width = float(rows[0].size());
    if (drawn.lone) {
      int x = int(std::lround(cx + toward * middle * 1.3f * hw - width / 2));
      print_eye(figure, x, top, drawn, rows, false, skull.group);
    } else if (away < 18) {
      int inner = std::max(1, int(std::lround(apart * hw - width / 2)));
      print_eye(figure, int(cx) + inner, top, drawn, rows, false, skull.group);
      print_eye(figure, int(cx) - inner - int(width), top, drawn, rows, true, skull.group);
    } else if (away < 80) {
      float half_gap = apart * hw * (away < 56 ? .80f : .62f);
      Rows far_rows = narrower(rows);
      float far_width = float(far_rows[0].size());
      float near_x = cx + toward * (middle * hw - half_gap),
            far_x = cx + toward * (middle * hw + half_gap);
      far_x = cx + toward * std::min(toward * (far_x - cx), .90f * hw - far_width / 2);
      int nx = int(std::lround(near_x - width / 2)), fx = int(std::lround(far_x - far_width / 2));
      print_eye(figure, nx, top, drawn, rows, toward > 0, skull.group);
      print_eye(figure, fx, top, drawn, far_rows, toward < 0, skull.group);
    } else {
      int x = int(std::lround(cx + toward * .36f * hw - width / 2));
      print_eye(figure, x, top, drawn, rows, toward < 0, skull.group);
    }
  }
  if (look.has(BLUSH) && away < 80)
    for (float side : {-1.0f, 1.0f}) {
      float x = cx + toward * (away < 18 ? 0 : .33f) * hw + side * (apart + .16f) * hw;
      if (std::abs(x - cx) < hw * .9f)
        print(figure, int(std::floor(x)), top + height, {"pp"}, false, skull.group);
    }
  if (!with_mouth) return;
  Rows mouth = MOUTHS[size_t(look.mouth)].rows;
  if (mouth.empty() && pose.mouth < .5f) return;
  if (pose.mouth >= .5f) mouth = hw > 5 ? OPEN_MOUTH : OPEN_SMALL;
  if (dim) mouth = lit(mouth);
  float middle = away < 18 ? 0 : away < 56 ? .36f : away < 80 ? .55f : .75f;
  float width = float(mouth[0].size());
  if (away >= 80) mouth = narrower(narrower(mouth)), width = float(mouth[0].size());
  int x = int(std::lround(cx + toward * middle * hw - width / 2));
  int mouth_y = std::min(top + height + (height > 3 ? 0 : 1),
                         skull.spot.top + skull.spot.h - int(mouth.size()) - 1);
  print(figure, x, mouth_y - int(std::lround(lift)), mouth, toward < 0, skull.group);
}

namespace {

// A snout's middle, in shares of the head's half sizes, and its colour.
struct SnoutForm {
  Vec3 at, half;
};

void nose(Figure& figure, const Spot& snout, int width) {
  if (figure.away() > 118) return;
  int ahead =
      int(std::lround(std::sin(degrees(figure.away())) * figure.toward() * float(snout.w) * .34f));
  int x = snout.left + (snout.w - width) / 2 + ahead;
  print(figure, x, snout.top + (snout.h > 4 ? 1 : 0), {std::string(size_t(width), 'k')}, false,
        MUZZLE);
}

void make_snout(Figure& figure, const Frame& frame, Vec3 half, const HeadKind& kind) {
  const Look& look = figure.look;
  float open = figure.pose.mouth;
  Stuff snout = figure.stuff(1, MUZZLE);
  // A snout of the head's colour would be lost without its own tone below.
  snout.group = MUZZLE;
  Relief& relief = figure.relief;
  auto lower_jaw = [&](Vec3 at, Vec3 size) {
    if (open <= 0) return;
    ball(relief, frame, at + Vec3{0, -.06f * half.y, -open * 2.0f}, size * .9f, snout);
    ball(relief, frame, at + Vec3{0, .05f * half.y, -open * .9f}, size * .8f, snout.in(RED));
  };
  switch (kind.snout) {
    case Snout::POINTED: {
      Vec3 at{0, half.y * .92f, -half.z * .40f}, size{half.x * .42f, half.y * .52f, half.z * .38f};
      lower_jaw(at, size);
      ball(relief, frame, at, size, snout);
      Spot tip = ball(relief, frame, at + Vec3{0, half.y * .42f, -.2f}, size * .62f, snout);
      nose(figure, tip, figure.away() < 18 ? 2 : 1);
      break;
    }
    case Snout::LONG: {
      Vec3 at{0, half.y * .98f, -half.z * .34f}, size{half.x * .56f, half.y * .74f, half.z * .46f};
      lower_jaw(at, size);
      Spot spot = ball(relief, frame, at, size, snout, {2.3f});
      if (figure.away() < 118) {
        int y = spot.top + spot.h / 2 - 1;
        if (figure.away() < 18) {
          print(figure, spot.left + 1, y, {"k"}, false, MUZZLE);
          print(figure, spot.left + spot.w - 2, y, {"k"}, false, MUZZLE);
        } else {
          int x = figure.toward() > 0 ? spot.left + spot.w - 2 : spot.left + 1;
          print(figure, x, y, {"k"}, false, MUZZLE);
        }
      }
      break;
    }
    case Snout::BROAD: {
      Vec3 at{0, half.y * .78f, -half.z * .38f}, size{half.x * .58f, half.y * .5f, half.z * .44f};
      lower_jaw(at, size);
      Spot spot = ball(relief, frame, at, size, snout, {2.4f});
      nose(figure, spot, 2);
      break;
    }
    case Snout::SHORT: {
      Vec3 at{0, half.y * .74f, -half.z * .42f}, size{half.x * .46f, half.y * .4f, half.z * .36f};
      lower_jaw(at, size);
      Spot spot = ball(relief, frame, at, size, snout);
      nose(figure, spot, 2);
      break;
    }
    case Snout::UNDERBITE: {
      Vec3 at{0, half.y * .62f, -half.z * .62f}, size{half.x * .82f, half.y * .62f, half.z * .42f};
      Spot spot = ball(relief, frame, at + Vec3{0, 0, -open * 1.5f}, size, snout, {2.5f});
      if (figure.away() < 80) {
        int reach = int(std::lround(spot.w * .30f));
        int middle = spot.left + spot.w / 2 +
                     int(std::lround(figure.toward() * (figure.away() < 18 ? 0 : 1.5f)));
        for (int x : {middle - reach - 1, middle + reach})
          print(figure, x, spot.top - 1, {"h", "h"}, false, MUZZLE);
      }
      break;
    }
    case Snout::BEAK:
    case Snout::HOOK:
    case Snout::BILL: {
      Stuff beak = figure.stuff(look[BEAKC] ? look[BEAKC] : 3, MUZZLE);
      beak.matter = WET;
      if (kind.snout == Snout::BILL) {
        Vec3 at{0, half.y * 1.15f, -half.z * .30f},
            size{half.x * .52f, half.y * .62f, half.z * .22f};
        ball(relief, frame, at + Vec3{0, -.3f, -1.2f - open * 1.6f}, size * .86f, beak);
        ball(relief, frame, at, size, beak);
      } else {
        float hook = kind.snout == Snout::HOOK ? 1.0f : 0;
        std::vector<Knot> upper = {
            {{0, half.y * .72f, -half.z * .16f}, half.x * .34f},
            {{0, half.y * 1.22f, -half.z * (.22f + .05f * hook)}, half.x * .27f},
            {{0, half.y * (1.62f - .12f * hook), -half.z * (.34f + .42f * hook)}, .6f}};
        std::vector<Knot> lower = {{{0, half.y * .70f, -half.z * .38f - open}, half.x * .24f},
                                   {{0, half.y * 1.25f, -half.z * .48f - open * 2}, .7f}};
        stroke(relief, frame, lower, beak);
        stroke(relief, frame, upper, beak);
      }
      break;
    }
    case Snout::NONE:
      break;
  }
}

}  // namespace

void make_head(Figure& figure, Frame frame, float size) {
  const Look& look = figure.look;
  const HeadKind& kind = HEADS[size_t(look.head)];
  // Heads keep their size while bodies are squashed.
  frame.side = direction(frame.side), frame.ahead = direction(frame.ahead),
  frame.up = direction(frame.up);
  frame = figure.snapped(frame.bowed(degrees(figure.pose.head_bow)));
  Vec3 half{size * kind.w, size * .94f, size * kind.h};
  Stuff skin = figure.stuff(0, HEAD);
  skin.coat = head_coat;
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
