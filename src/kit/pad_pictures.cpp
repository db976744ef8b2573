/*
 * Paints gamepad prompts in code, pixel by pixel, and keeps each finished picture. A request looks
 * up the button and layout; if that picture is still empty, `paint` picks a painter by button,
 * which draws on a fresh sheet with a few basic shapes. Painters work from the back to the front,
 * so the order of their calls decides what stays visible. Buttons are told apart by SDL's numbers,
 * which stand for a position on the pad and not for the letter printed there.
 */
#include "kit/pad_pictures.h"

#include <SDL_gamecontroller.h>

#include <array>
#include <cstdlib>
#include <map>
#include <string_view>

#include "content/enum_array.h"
#include "engine/maths.h"

namespace {

constexpr int SIDE = 24;
// The corner where the four middle pixels meet, not the middle of a pixel. With pixel centres at
// .5, round shapes come out symmetrical on the even side length.
constexpr Vec2 CENTRE{12, 12};
constexpr Colour OUTLINE{0x0b0f1e}, DARK{0x20263c}, MID{0x3b4466}, LIGHT{0xe6e8f0}, RIM{0xaab2cc},
    ARM{0x5b648a}, WHITE{0xffffff};

// Below, right, left, above.
constexpr EnumArray<PadLayout, std::array<Colour, 4>, PAD_LAYOUT_COUNT> FACE_COLOURS = {
    {{Colour(0x3fb83a), Colour(0xe0382c), Colour(0x2f6fe0), Colour(0xf2c21e)},
     {Colour(0x6fb0ff), Colour(0xff6f7d), Colour(0xff93d6), Colour(0x5fe8a0)},
     {Colour(0xf2c21e), Colour(0xe0382c), Colour(0x3fae4a), Colour(0x2f6fe0)}}};

// untranslated from here on: letters on gamepad buttons
struct Letter {
  // Five columns by seven rows, where '#' is a painted pixel. A new word on a button needs its
  // characters here, because `Paper::letter` draws nothing for one that it doesn't find.
  char letter;
  std::array<std::string_view, 7> rows;
};
constexpr Letter LETTERS[] = {
    {'A', {".###.", "#...#", "#...#", "#####", "#...#", "#...#", "#...#"}},
    {'B', {"####.", "#...#", "#...#", "####.", "#...#", "#...#", "####."}},
    {'X', {"#...#", "#...#", ".#.#.", "..#..", ".#.#.", "#...#", "#...#"}},
    {'Y', {"#...#", "#...#", ".#.#.", "..#..", "..#..", "..#..", "..#.."}},
    {'L', {"#....", "#....", "#....", "#....", "#....", "#....", "#####"}},
    {'R', {"####.", "#...#", "#...#", "####.", "#.#..", "#..#.", "#...#"}},
    {'1', {"..#..", ".##..", "..#..", "..#..", "..#..", "..#..", ".###."}}};

// A point is inside if it lies on the same side of all three edges. Both signs are accepted, so
// the corners may be given in either direction, and points on an edge count as inside.
bool in_triangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
  auto side = [p](Vec2 from, Vec2 to) {
    return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x);
  };
  float ab = side(a, b), bc = side(b, c), ca = side(c, a);
  return (ab >= 0 && bc >= 0 && ca >= 0) || (ab <= 0 && bc <= 0 && ca <= 0);
}

// A sheet of `SIDE` by `SIDE` pixels with the shapes that the painters share. Coordinates are not
// checked here, so shapes have to stay within 0 to 23.
class Paper {
 public:
  void set(int x, int y, Colour c) { pixels.set(x, y, packed(c)); }
  // Every pixel for whose centre `inside` is true.
  template <class Inside>
  void where(Colour colour, Inside inside) {
    // Testing centres puts pixel 0 at 0.5, so shapes can have fractional sizes, but their edges
    // are hard, without smoothing.
    for (int y = 0; y < SIDE; ++y)
      for (int x = 0; x < SIDE; ++x)
        if (inside(Vec2{float(x) + 0.5f, float(y) + 0.5f})) set(x, y, colour);
  }
  void disc(Vec2 centre, float radius, Colour colour) {
    where(colour, [&](Vec2 p) { return distance(p, centre) <= radius; });
  }
  void ring(Vec2 centre, float from, float to, Colour colour) {
    where(colour, [&](Vec2 p) { return distance(p, centre) >= from && distance(p, centre) <= to; });
  }
  // All four bounds are included: 7 to 16 is ten pixels wide. `rounded` leaves out just the four
  // corner pixels.
  void box(int left, int top, int right, int bottom, Colour colour, bool rounded = false) {
    for (int y = top; y <= bottom; ++y)
      for (int x = left; x <= right; ++x)
        if (!rounded || !((x == left || x == right) && (y == top || y == bottom)))
          set(x, y, colour);
  }
  // The border grows inwards from the given bounds, and what it encloses is left untouched.
  void frame(int left, int top, int right, int bottom, int width, Colour colour) {
    box(left, top, right, top + width - 1, colour);
    box(left, bottom - width + 1, right, bottom, colour);
    box(left, top, left + width - 1, bottom, colour);
    box(right - width + 1, top, right, bottom, colour);
  }
  void letter(char letter, int x, int y, Colour colour) {
    for (const Letter& l : LETTERS)
      for (int row = 0; l.letter == letter && row < 7; ++row)
        for (int column = 0; column < 5; ++column)
          if (l.rows[size_t(row)][size_t(column)] == '#') set(x + column, y + row, colour);
  }
  // Centred at (12, 11).
  void word(std::string_view word, Colour colour) {
    // Each letter takes six columns, the last one a gap that the final letter doesn't need. Two
    // letters are 11 wide and start at 12 - 5 = 7; a single one starts at 10.
    int x = 12 - (6 * int(word.size()) - 1) / 2;
    for (char c : word) {
      letter(c, x, 8, colour);
      x += 6;
    }
  }
  // Three discs, each smaller than the one before, leave an outline and a ring 1.2 pixels wide
  // around the fill.
  void button(Colour fill, Colour ring_colour) {
    disc(CENTRE, 11.6f, OUTLINE);
    disc(CENTRE, 10.4f, ring_colour);
    disc(CENTRE, 9.2f, fill);
  }

  Pixels pixels{SIDE, SIDE};
};

void paint_lit_letter(Paper& paper, char letter, Colour colour) {
  constexpr float GLOW_FROM = 9.6f, GLOW_TO = 11.9f;
  for (int y = 0; y < SIDE; ++y)
    for (int x = 0; x < SIDE; ++x) {
      float far = distance({float(x) + 0.5f, float(y) + 0.5f}, CENTRE);
      // Falls from 0.7 at the inner edge of the glow to 0 at the outer one. Squared and raised by
      // 0.05, the opacity goes from 0.54 to 0.05, so it drops quickly at first and still ends in a
      // faint rim.
      float strength = 0.7f * (1 - (far - GLOW_FROM) / (GLOW_TO - GLOW_FROM));
      if (far > GLOW_FROM && far <= GLOW_TO)
        paper.set(x, y, colour.alpha(strength * strength + 0.05f));
    }
  // Covers the innermost part of the glow, so no gap shows between the two.
  paper.disc(CENTRE, 9.9f, mix(colour, Colour(0x000000), 0.2f));
  paper.disc(CENTRE, 8.4f, Colour(0x07080c));
  paper.letter(letter, 9, 8, mix(colour, WHITE, 0.15f));
}

void paint_sign(Paper& paper, int button, Colour colour) {
  paper.button(DARK, MID);
  switch (button) {
    case SDL_CONTROLLER_BUTTON_A:
      // Two diagonals of 2 x 2 blocks, one from the left and one from the right, each moving a
      // pixel per step. The overlapping blocks keep the strokes free of holes.
      for (int i = 0; i <= 8; ++i) {
        paper.box(7 + i, 7 + i, 8 + i, 8 + i, colour);
        paper.box(15 - i, 7 + i, 16 - i, 8 + i, colour);
      }
      break;
    case SDL_CONTROLLER_BUTTON_B:
      paper.ring(CENTRE, 3.6f, 5.8f, colour);
      break;
    case SDL_CONTROLLER_BUTTON_X:
      paper.frame(7, 7, 16, 16, 2, colour);
      break;
    default:
      // The smaller triangle is cut out of the larger one, which leaves the outline of a triangle.
      paper.where(colour, [](Vec2 p) {
        return in_triangle(p, {12, 5.2f}, {5.4f, 17.2f}, {18.6f, 17.2f}) &&
               !in_triangle(p, {12, 9.6f}, {8.8f, 15}, {15.2f, 15});
      });
  }
}

void paint_cap(Paper& paper, char letter, Colour colour) {
  paper.disc(CENTRE, 11.6f, OUTLINE);
  paper.disc(CENTRE, 10.4f, mix(colour, Colour(0x000000), 0.25f));
  // Sits 0.6 higher than the darker disc below it, so that one shows as a shadow: about 1.4 pixels
  // at the bottom but only 0.2 at the top.
  paper.disc({12, 11.4f}, 9.6f, colour);
  paper.letter(letter, 9, 8, Colour(0xfdfdff));
}

// `button` serves as an index here, which relies on SDL numbering A, B, X and Y from 0 to 3. With
// swapped letters, number 0 is still the lower button but is labelled "B".
void paint_face(Paper& paper, int button, PadLayout layout) {
  Colour colour = FACE_COLOURS[layout][button];
  if (layout == PadLayout::letters) paint_lit_letter(paper, "ABXY"[button], colour);
  if (layout == PadLayout::signs) paint_sign(paper, button, colour);
  if (layout == PadLayout::swapped_letters) paint_cap(paper, "BAYX"[button], colour);
}

void paint_shoulder(Paper& paper, bool right, PadLayout layout) {
  constexpr EnumArray<PadLayout, std::array<std::string_view, 2>, PAD_LAYOUT_COUNT> WORDS = {
      {{"LB", "RB"}, {"L1", "R1"}, {"L", "R"}}};
  paper.box(1, 5, 22, 18, OUTLINE, true);
  paper.box(2, 6, 21, 17, RIM, true);
  paper.box(3, 7, 20, 16, MID, true);
  // `right` is the index: false picks the left button's word, true the right one's.
  paper.word(WORDS[layout][right], WHITE);
}

void paint_start(Paper& paper, PadLayout layout) {
  paper.button(DARK, MID);
  if (layout == PadLayout::letters) {
    for (int y : {7, 11, 15}) paper.box(7, y, 16, y + 1, LIGHT);
  } else if (layout == PadLayout::signs) {
    paper.where(LIGHT, [](Vec2 p) { return in_triangle(p, {8, 6}, {8, 17.6f}, {17.4f, 11.8f}); });
  } else {
    paper.box(10, 6, 13, 17, LIGHT);
    paper.box(6, 10, 17, 13, LIGHT);
  }
}

void paint_back(Paper& paper, PadLayout layout) {
  paper.button(DARK, MID);
  if (layout == PadLayout::letters) {
    paper.frame(6, 6, 14, 14, 1, LIGHT);
    paper.frame(9, 9, 17, 17, 1, LIGHT);
  } else if (layout == PadLayout::signs) {
    paper.box(5, 9, 18, 14, LIGHT, true);
    // Hollows out the light shape, leaving a rim one pixel wide for the bar inside.
    paper.box(6, 10, 17, 13, MID, true);
    paper.box(8, 11, 15, 12, LIGHT);
  } else {
    paper.box(6, 10, 17, 13, LIGHT);
  }
}

// Share, microphone or capture, whichever this pad has.
void paint_extra(Paper& paper, PadLayout layout) {
  paper.button(DARK, MID);
  if (layout == PadLayout::letters) {
    paper.where(LIGHT, [](Vec2 p) { return in_triangle(p, {12, 5}, {7.5f, 10}, {16.5f, 10}); });
    paper.box(11, 9, 12, 13, LIGHT);
    paper.box(6, 16, 17, 17, LIGHT);
  } else if (layout == PadLayout::signs) {
    paper.box(10, 4, 13, 11, LIGHT, true);
    paper.box(7, 9, 7, 12, LIGHT);
    paper.box(16, 9, 16, 12, LIGHT);
    paper.box(8, 13, 15, 13, LIGHT);
    paper.box(11, 14, 12, 17, LIGHT);
  } else {
    paper.frame(6, 6, 17, 17, 1, LIGHT);
    paper.disc(CENTRE, 3.6f, LIGHT);
  }
}

void paint_touchpad(Paper& paper) {
  paper.box(1, 4, 22, 19, OUTLINE, true);
  paper.box(2, 5, 21, 18, RIM, true);
  paper.box(3, 6, 20, 17, DARK, true);
  paper.disc(CENTRE, 2.6f, LIGHT);
}

void paint_stick(Paper& paper, char letter) {
  paper.button(DARK, RIM);
  paper.disc(CENTRE, 6.6f, MID);
  paper.letter(letter, 9, 8, WHITE);
}

// Lights up to two arms. For a single direction the caller passes the same button twice.
void paint_directions(Paper& paper, int lit, int also_lit) {
  struct Arm {
    int button, left, top, right, bottom;
  };
  constexpr Arm ARMS[] = {{SDL_CONTROLLER_BUTTON_DPAD_UP, 9, 2, 14, 9},
                          {SDL_CONTROLLER_BUTTON_DPAD_DOWN, 9, 14, 14, 21},
                          {SDL_CONTROLLER_BUTTON_DPAD_LEFT, 2, 9, 9, 14},
                          {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, 14, 9, 21, 14}};
  // All of the outline goes down before any arm is filled. Drawn arm by arm, it would cut into
  // arms already painted: the one of the left arm reaches column 10, and the upper arm begins at
  // column 9.
  paper.box(8, 1, 15, 22, OUTLINE);
  paper.box(1, 8, 22, 15, OUTLINE);
  for (const Arm& a : ARMS) paper.box(a.left - 1, a.top - 1, a.right + 1, a.bottom + 1, OUTLINE);
  for (const Arm& a : ARMS)
    paper.box(a.left, a.top, a.right, a.bottom,
              a.button == lit || a.button == also_lit ? WHITE : ARM);
  // The arms reach one pixel into the middle. Painting it last gives a lit arm a straight end and
  // keeps the hub unlit.
  paper.box(9, 9, 14, 14, ARM);
}

Pixels paint(int button, PadLayout layout) {
  Paper paper;
  switch (button) {
    case SDL_CONTROLLER_BUTTON_A:
    case SDL_CONTROLLER_BUTTON_B:
    case SDL_CONTROLLER_BUTTON_X:
    case SDL_CONTROLLER_BUTTON_Y:
      paint_face(paper, button, layout);
      break;
    case SDL_CONTROLLER_BUTTON_BACK:
      paint_back(paper, layout);
      break;
    case SDL_CONTROLLER_BUTTON_START:
      paint_start(paper, layout);
      break;
    case SDL_CONTROLLER_BUTTON_LEFTSTICK:
    case SDL_CONTROLLER_BUTTON_RIGHTSTICK:
      paint_stick(paper, button == SDL_CONTROLLER_BUTTON_LEFTSTICK ? 'L' : 'R');
      break;
    case SDL_CONTROLLER_BUTTON_LEFTSHOULDER:
    case SDL_CONTROLLER_BUTTON_RIGHTSHOULDER:
      paint_shoulder(paper, button == SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, layout);
      break;
    case SDL_CONTROLLER_BUTTON_DPAD_UP:
    case SDL_CONTROLLER_BUTTON_DPAD_DOWN:
    case SDL_CONTROLLER_BUTTON_DPAD_LEFT:
    case SDL_CONTROLLER_BUTTON_DPAD_RIGHT:
      paint_directions(paper, button, button);
      break;
    case SDL_CONTROLLER_BUTTON_MISC1:
      paint_extra(paper, layout);
      break;
    case SDL_CONTROLLER_BUTTON_TOUCHPAD:
      paint_touchpad(paper);
      break;
    // These two are not SDL buttons but negative numbers of our own, so they can't collide with
    // SDL's cases above.
    case PAD_SIDEWAYS:
      paint_directions(paper, SDL_CONTROLLER_BUTTON_DPAD_LEFT, SDL_CONTROLLER_BUTTON_DPAD_RIGHT);
      break;
    case PAD_UP_AND_DOWN:
      paint_directions(paper, SDL_CONTROLLER_BUTTON_DPAD_UP, SDL_CONTROLLER_BUTTON_DPAD_DOWN);
      break;
    default:
      paper.button(DARK, MID);
      paper.disc(CENTRE, 2.6f, LIGHT);
  }
  // A member of a local variable is not moved by itself on return; without `std::move` the pixels
  // would be copied.
  return std::move(paper.pixels);
}

}  // namespace

const Picture& pad_picture(int button, PadLayout layout) {
  // Never destroyed, because pictures may be drawn until the program ends.
  static auto& made = *new std::map<std::pair<int, PadLayout>, Picture>;
  // Creates an empty picture on the first request. A map doesn't move its elements as it grows, so
  // references handed out earlier stay valid.
  Picture& picture = made[{button, layout}];
  picture.any_size = true;
  // Empty pixels mean that it has not been painted yet, so each pair of button and layout is
  // painted once.
  if (picture.pixels().empty()) picture.replace(paint(button, layout));
  return picture;
}
