/*
 * Chooses, places and records the pixels of eyes, mouths and blush. print_face turns the skull's
 * spot on the screen and the angle to the viewer into a FacePlace, prints the eyes around it and
 * then the mouth below them. The pose can replace or change the patterns of the species.
 * Everything ends up in figure.inked, not in the relief, but the skin must be in the relief first,
 * because its lightness decides between dark and light patterns.
 */
#include "creatures/face.h"

#include <algorithm>

#include "common/oklch.h"
#include "creatures/coat.h"
#include "creatures/parts.h"

// A look refers to these by position, so their order matters. Glint row 0 has a second meaning:
// such eyes may be shortened on flat heads and take the bright eye colour. Rows of one pattern
// must be equally long, as the first one gives the width.
const std::vector<EyeKind> EYES = {
    {"pip", {"kk", "kk", "kk"}, 0},
    {"big", {"kkk", "kkk", ".kk"}, 0},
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
    {"one", {".kkk.", "ooooo", "ockco", "ockco", ".ooo."}, -1, true},
    {"many", {"k.k", "...", "kk.", "kk."}, 2},
};

// Also chosen by position. A mouth without rows prints nothing, except when the pose opens it.
const std::vector<MouthKind> MOUTHS = {
    {"none", {}, {}},
    {"smile", {"k..k", ".kk."}, {"k.k", ".k."}},
    {"tiny", {"kk"}, {"kk"}},
    {"cat", {"k.kk.k", ".k..k."}, {"k.k", ".k."}},
    {"flat", {"kkkk"}, {"kkk"}},
    {"wide", {"k....k", ".kkkk."}, {"kkkk"}},
    {"fang", {"kkkk", "o..o"}, {"kkk", "o.o"}, Teeth::FANGS},
    {"o", {"kk", "rr"}, {"kk", "rr"}},
    {"grin", {"kooook", ".kkkk."}, {"kook", ".kk."}, Teeth::ROW},
    {"zig", {"k.kk.k", ".k..k."}, {".k.", "k.k"}, Teeth::ROW},
    {"teeth", {"kkkkkk", "okooko"}, {"kkk", "oko"}, Teeth::ROW},
};

namespace {

// Eyes of the pose come before the species' own.
const Rows PAIN = {"..k", "kk.", "..k"}, CLOSED = {"kk"}, GONE = {"k.k", ".k.", "k.k"};
// These replace a species' own mouth while the pose holds it open; the small one is for skulls at
// most ten pixels wide.
const Rows OPEN_MOUTH = {"kkkk", "krrk", ".kk."}, OPEN_SMALL = {"kk", "rr", "kk"};

// By pixel.
void ink(Figure& figure, int x, int y, char letter, uint8_t on) {
  struct Letter {
    char name;
    uint8_t colour;
    Tone tone;
  };
  constexpr Letter LETTERS[] = {{'k', INK, BASE},  {'o', WHITE, BASE}, {'c', EYE, BASE},
                                {'l', EYE, LIGHT}, {'d', EYE, DEEP},   {'r', RED, BASE},
                                {'p', PINK, BASE}, {'h', HORN, BASE},  {'s', MAIN, LIGHT}};
  // A letter without an entry, such as the dot, records nothing, so the skin shows through.
  for (const Letter& l : LETTERS)
    if (l.name == letter) figure.inked.push_back({x, y, l.colour, l.tone, on});
}

// A glint fills a letter. In a large eye, whose corners are round, it moves inwards.
void glint(Figure& figure, int x, int y, uint8_t on) {
  // At detail 1 the shift is 0 and a single pixel is set. At detail 3 a block of 3 by 3 moves down
  // by 2 and sideways by 2, to the left if mirrored, since the glint is then at the eye's right
  // edge.
  const int detail = figure.relief.detail, in = detail - 1;
  for (int dy = 0; dy < detail; ++dy)
    for (int dx = 0; dx < detail; ++dx)
      ink(figure, x * detail + (figure.mirrored ? -in : in) + dx, y * detail + in + dy, 'o', on);
}

// Takes off the last column, which is the outer one of an eye, as patterns show the right eye and
// flipping comes later. Rows of one letter stay, so nothing vanishes entirely.
Rows narrower(Rows rows) {
  for (std::string& row : rows)
    if (row.size() > 1) row.pop_back();
  return rows;
}

// Ink is lost on dark skin: there it becomes white.
Rows pale(Rows rows) {
  // Swaps ink and white in one pass; the eye colour and other letters stay.
  for (std::string& row : rows)
    for (char& c : row) c = c == 'k' ? 'o' : c == 'o' ? 'k' : c;
  return rows;
}

// A mouth on dark skin is only a lighter line.
Rows faint(Rows rows) {
  // Teeth disappear with the white, while the red of an open mouth stays.
  for (std::string& row : rows)
    for (char& c : row) c = c == 'k' ? 's' : c == 'o' ? '.' : c;
  return rows;
}

// How light the skin at a pixel is.
double skin_light(const Figure& figure, int x, int y) {
  const int detail = figure.relief.detail;
  int colour = figure.relief.colour_at(x * detail, y * detail) - MAIN;
  // Only the four colours of the look are measured. Whatever else is found there counts as light,
  // so ink stays ink.
  return colour < 0 || colour > 3 ? 1 : to_oklch(figure.look.colours[size_t(colour)]).l;
}
constexpr double DARK_SKIN = .45;  // lightness

// The brow's inner end comes down.
Rows frowning(Rows rows) {
  // The first letter is the inner top corner, on both sides of the face, since the left eye is
  // flipped when printed. Patterns with a single row or column are left alone.
  if (rows.size() > 1 && rows[0].size() > 1) rows[0][0] = '.';
  return rows;
}

}  // namespace

// Takes usual pixels and scales them by the detail, so large pictures have the face in the same
// place. Flipping reverses the letters within the pattern; x remains its left edge.
void print(Figure& figure, int x, int y, const Rows& rows, bool flip, uint8_t on) {
  const int detail = figure.relief.detail;
  const Rows large = enlarged(rows, detail);
  for (size_t row = 0; row < large.size(); ++row)
    for (size_t i = 0; i < large[row].size(); ++i)
      ink(figure, x * detail + int(flip ? large[row].size() - 1 - i : i), y * detail + int(row),
          large[row][i], on);
}

namespace {

// Where the parts of a face go on a skull: the middle that turning has moved, in pixels.
struct FacePlace {
  float cx, cy, hw, hh;  // of the skull on the screen
  float middle;          // the face's own, to the side that it looks to
  float half_gap;        // between the eyes' middles
};

// The further the head turns, the further the face moves to the side and the closer the eyes
// stand. With hw 10, apart .5 and an angle of 45 degrees, the middle is 3 and the half gap 3.7. A
// half gap of 0 tells print_eyes to draw one eye in profile.
FacePlace place_face(const Figure& figure, float apart) {
  const Spot& spot = figure.skull.spot;
  float away = figure.away(), hw = float(spot.w) / 2, hh = float(spot.h) / 2;
  float cx = float(spot.left) + hw, cy = float(spot.top) + hh;
  if (away < HEAD_ON) return {cx, cy, hw, hh, 0, apart * hw};
  if (away < HALF_TURNED) return {cx, cy, hw, hh, .30f * hw, apart * .74f * hw};
  if (away < TWO_EYED) return {cx, cy, hw, hh, .44f * hw, apart * .62f * hw};
  return {cx, cy, hw, hh, .36f * hw, 0};
}

// A copy of the chosen pattern, since pose and head size may change it; the glint is a row in
// these rows, or -1.
struct Eye {
  Rows rows;
  int glint;
};

// Poses other than the default return early, so they skip the shortening and the bright colour
// below. Anger drops a glint in row 0, the row that frowning changes, but keeps one further down.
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
  // Removing the second row keeps the top row with its glint and the bottom row with its rim. A
  // skull 8 pixels high allows 3 rows, so an eye of 4 loses one. The limit of at least 2 keeps
  // both ends.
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
  // Eyes with a glint, and those that the pose has changed, depend on ink and need the swap on
  // dark skin. Open eyes without a glint keep their own colours.
  bool plain = eye.glint >= 0 || figure.pose.eyes != OPEN;
  double light = skin_light(figure, x + width / 2, y + height / 2);
  if (plain && light < DARK_SKIN) {
    // White glares: it takes less room.
    Rows rows = pale(eye.rows);
    // For example kkk, kkk, .kk turns white, loses its last row and last column, and gets a pupil
    // in the second row at the inner side: oo, ko.
    if (rows.size() > 2) rows.pop_back();
    if (width > 2) rows = narrower(rows);
    if (figure.pose.eyes == OPEN && rows.size() > 1 && rows[0].size() > 1) rows[1][0] = 'k';
    print(figure, x, y, rows, flip, on);
    return;
  }
  print(figure, x, y, eye.rows, flip, on);
  // On the lit side, which a mirrored picture has on the other hand.
  if (eye.glint >= 0 && width > 1)
    glint(figure, figure.mirrored ? x + width - 1 : x, y + eye.glint, on);
}

// Four cases: a lone eye, a pair seen from the front, a pair half turned and a single eye in
// profile. They share the top row, computed from the eye after the pose has changed it.
void print_eyes(Figure& figure, const FacePlace& place, int y) {
  Eye eye = eye_of(figure);
  float toward = figure.toward(), width = float(eye.rows[0].size());
  int top = y - int(eye.rows.size()) / 2;
  auto column = [&](float middle, float w) { return int(std::lround(middle - w / 2)); };
  if (EYES[size_t(figure.look.eye)].lone) {
    print_eye(figure, column(place.cx + toward * place.middle * 1.3f, width), top, eye, false);
  } else if (figure.away() < HEAD_ON) {
    // At least 1, so that two columns or more part the eyes. With the centre at 20, inner 2 and
    // width 2, the eyes take columns 22 to 23 and 16 to 17.
    int inner = std::max(1, int(std::lround(place.half_gap - width / 2)));
    print_eye(figure, int(place.cx) + inner, top, eye, false);
    print_eye(figure, int(place.cx) - inner - int(width), top, eye, true);
  } else if (place.half_gap > 0) {
    // Half turned: the far eye is narrower, stays on the face, and a pixel of skin parts the two.
    bool roomy = place.hw >= 6.5f && width <= 2;
    Eye near = eye, far{roomy ? eye.rows : narrower(eye.rows), eye.glint};
    if (width > 2 && place.hw < 7) near = far;
    float near_width = float(near.rows[0].size()), far_width = float(far.rows[0].size());
    // The far eye is placed first, with its outer edge within .90 of the half width. The near eye
    // then gives way: with the far one at 4 and widths of 2 and 1, its middle is at most 4 - 1.5 -
    // 1 = 1.5.
    float far_at = std::min(place.middle + place.half_gap, .90f * place.hw - far_width / 2);
    float near_at =
        std::min(place.middle - place.half_gap, far_at - (near_width + far_width) / 2 - 1);
    // The near eye is the left one when the creature looks right, so it is flipped then and the
    // far one is not.
    print_eye(figure, column(place.cx + toward * near_at, near_width), top, near, toward > 0);
    print_eye(figure, column(place.cx + toward * far_at, far_width), top, far, toward < 0);
  } else {
    print_eye(figure, column(place.cx + toward * place.middle, width), top, eye, toward > 0);
  }
}

void print_mouth(Figure& figure, const FacePlace& place, int top) {
  const MouthKind& kind = MOUTHS[size_t(figure.look.mouth)];
  Rows mouth = kind.rows;
  // With a half width of 6 the limit is 5.1, so a mouth of six letters gives way to its small
  // form.
  if (!mouth.empty() && float(mouth[0].size()) > place.hw * .85f) mouth = kind.small;
  if (figure.pose.mouth >= .5f) mouth = place.hw > 5 ? OPEN_MOUTH : OPEN_SMALL;
  if (mouth.empty()) return;
  // How far the mouth moves to the side it looks to, as a share of the half width.
  float away = figure.away(), share = away < HEAD_ON       ? 0
                                      : away < HALF_TURNED ? .36f
                                      : away < TWO_EYED    ? .55f
                                                           : .72f;
  if (away >= TWO_EYED) mouth = narrower(narrower(mouth));
  const Spot& spot = figure.skull.spot;
  // Counts the rows from the mouth's top down, without the skull's last row, which stays free: a
  // skull from row 10 to 21 and a mouth at 19 leave 2.
  int room = spot.top + spot.h - 1 - top;
  if (room < int(mouth.size())) {  // close below the eyes rather than cut off
    --top;
    ++room;
  }
  // If one more row was not enough, two dots of ink stand for the mouth; without even one row
  // there is none.
  if (room < int(mouth.size())) mouth = {"kk"};
  if (room < 1) return;
  float width = float(mouth[0].size());
  int x = int(std::lround(place.cx + figure.toward() * share * place.hw - width / 2));
  if (skin_light(figure, x + int(width) / 2, top) < DARK_SKIN) mouth = faint(mouth);
  print(figure, x, top, mouth, figure.toward() < 0, figure.skull.group);
}

}  // namespace

// Needs the skull's spot and the skin in the relief. `apart` and `down` are shares of the skull's
// half width and half height, counted from its middle.
void print_face(Figure& figure, float apart, float down, bool with_mouth) {
  if (figure.away() > FACE_SEEN) return;
  FacePlace place = place_face(figure, apart);
  const Look& look = figure.look;
  int y = int(std::lround(place.cy + (down + look[EYE_DOWN]) * place.hh));
  // The first row under the eyes as the pose shows them, so the mouth follows: with y at 20, three
  // rows give 22 and a closed eye gives 21. Creatures with eyes on stalks keep this space too.
  int height = int(eye_of(figure).rows.size()), below = y - height / 2 + height;
  if (!has_stalks(look)) print_eyes(figure, place, y);
  if (look.has(BLUSH) && figure.away() < TWO_EYED)
    for (float side : {-1.0f, 1.0f}) {
      // Cheeks too near the edge are left out. With hw 10, apart .5 and the middle moved by 3, the
      // far one would be at 10.2, beyond 8.5, while the near one at -4.2 is printed.
      float x = figure.toward() * place.middle + side * (apart + .22f) * place.hw;
      if (std::abs(x) < place.hw * .85f)
        print(figure, int(std::floor(place.cx + x)), below, {"pp"}, false, figure.skull.group);
    }
  if (with_mouth) print_mouth(figure, place, below + 1);  // a row of skin parts it from the eyes
}
