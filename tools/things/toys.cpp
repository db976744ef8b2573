// What turns in the capsule machine: capsules, its dial, coins and the discs of moves. Light always
// falls from the upper left, so each turn is painted anew. The turns lie side by side.

#include "things/ops.h"

namespace {

constexpr int FULL_TURN = 16;  // pictures
// How wide a disc still is that flips over, from its face to its edge.
constexpr double FLIP_WIDTHS[] = {1, 0.82, 0.56, 0.3, 0.12};

// `cell` gets the turn and the place as seen from the middle.
template <class Paint>
void paint_turns(const Painting& p, int size, int turns, const Paint& cell) {
  Vec2 at = p.point();
  double middle = (size - 1) / 2.0;
  for (int turn = 0; turn < turns; ++turn)
    for (int y = 0; y < size; ++y)
      for (int x = 0; x < size; ++x)
        if (Cell here = cell(turn, x - middle, y - middle))
          p.part.set(int(at.x) + turn * size + x, int(at.y) + y, here);
}

struct Turned {
  double along, across;
};
Turned turned(int turn, double x, double y) {
  double angle = turn * double(TAU) / FULL_TURN, cos = std::cos(angle), sin = std::sin(angle);
  return {x * cos + y * sin, y * cos - x * sin};
}

}  // namespace

// capsule red rose 0,0 wide=13 turns=16: a coloured bowl with a clear lid in the second material.
// half=1 is the lid alone, half=2 the open bowl; way=-1 turns to the left.
void paint_capsule(const Painting& p) {
  const Material *bowl = p.material(), *lid = p.material();
  int size = p.line.whole("wide", 13, 5, 64), half = p.line.whole("half", 0, 0, 2);
  int way = p.line.whole("way", 1, -1, 1);
  double radius = size / 2.0 - 1;
  paint_turns(p, size, p.line.whole("turns", 1, 1, FULL_TURN), [&](int turn, double x, double y) {
    auto [along, down] = turned(way * turn, x / radius, y / radius);
    double d = (x * x + y * y) / (radius * radius);
    double opening = along * along + down * down / 0.09;
    if (half == 2 && opening < 1)
      return Cell{bowl, opening > 0.75 && down > 0 ? Tone::light : Tone::line};
    if (d >= 1.04 || (half == 1 && down > 0) || (half == 2 && down < 0)) return Cell{};
    if (half == 0 && std::abs(down) * radius < 0.5) return Cell{bowl, Tone::deep};
    double light = light_on(x / radius, y / radius, std::sqrt(std::max(0.0, 1 - d)));
    return Cell{down > 0 ? bowl : lid, light > 0.97   ? Tone::glint
                                       : light > 0.8  ? Tone::light
                                       : light > 0.3  ? Tone::base
                                       : light > -0.1 ? Tone::shade
                                                      : Tone::deep};
  });
}

// dial iron 0,0: a handle in eight turns. Half a turn later it looks the same.
void paint_dial(const Painting& p) {
  const Material* of = p.material();
  paint_turns(p, 23, FULL_TURN / 2, [&](int turn, double x, double y) {
    auto [along, across] = turned(turn, x, y);
    double d = std::hypot(x, y);
    bool lit = x + y < 0;
    if (d > 10.4) return Cell{};
    if (std::abs(along) < 8 && std::abs(across) < 2.8)
      return Cell{of, across < 0 ? Tone::glint : Tone::light};
    if (std::abs(along) < 9 && std::abs(across) < 4) return Cell{of, Tone::line};
    if (d > 9) return Cell{of, lit ? Tone::light : Tone::deep};
    return Cell{of, lit ? Tone::base : Tone::shade};
  });
}

// coin gold red 0,0: face and stripes, flipping over.
void paint_coin(const Painting& p) {
  const Material *face = p.material(), *stripe = p.material();
  paint_turns(p, 17, int(std::size(FLIP_WIDTHS)), [&](int turn, double x, double y) {
    double across = x / FLIP_WIDTHS[turn], d = std::hypot(across, y) / 7.5,
           light = -(across + y) / 7.5;
    if (d >= 1) return Cell{};
    bool tab = d > 0.75 && std::min(std::abs(across), std::abs(y)) < 1.6;
    if (d < 0.3 || tab) return Cell{stripe, light > 0 ? Tone::light : Tone::base};
    if (d > 0.45 && d < 0.62) return Cell{stripe, Tone::shade};
    return Cell{face, light > 0.5 ? Tone::light : light > -0.5 ? Tone::base : Tone::shade};
  });
}

// disc type_fire sign_fire 0,0 turns=5: the disc of a move, flipping over.
void paint_disc(const Painting& p) {
  const Material* face = p.material();
  const Drawing& sign = p.recipes.drawing(p.line, p.line.word("a sign"));
  const Material *rim = p.recipes.material(p.line, "iron"),
                 *ink = p.recipes.material(p.line, "snow");
  int turns = p.line.whole("turns", 1, 1, int(std::size(FLIP_WIDTHS)));
  auto signed_at = [&](double x, double y) {
    size_t row = size_t(std::floor(y + double(sign.rows.size()) / 2));
    size_t column = size_t(std::floor(x + double(sign.rows[0].size()) / 2));
    return row < sign.rows.size() && column < sign.rows[row].size() &&
           sign.rows[row][column] != '.';
  };
  paint_turns(p, 22, turns, [&](int turn, double x, double y) {
    double across = x / FLIP_WIDTHS[turn], d = std::hypot(across, y) / 10;
    double light = -(0.6 * across + 0.8 * y) / 10;
    if (d >= 1) return Cell{};
    if (signed_at(across, y)) return Cell{ink, Tone::light};
    if (d > 0.88) return Cell{rim, light > 0 ? Tone::light : Tone::shade};
    if (d < 0.62) return Cell{face, d > 0.52 && light > 0 ? Tone::line : Tone::deep};
    if (std::abs(across + y + 3) < 1.6) return Cell{face, Tone::glint};
    return Cell{face, light > 0.35 ? Tone::light : light > -0.35 ? Tone::base : Tone::shade};
  });
}
