// The game's emblem, large enough for its grain to show. Small ones are letter drawings.

#include "things/ops.h"

namespace {

// Half the width of a seed at a height from -1 (top) to 1 (tip).
double half_width(double v) {
  if (v < 0) return std::sqrt(std::max(0.0, 1 - v * v));
  return std::pow(std::max(0.0, 1 - std::pow(v, 1.7)), 0.72);
}

struct Seed {
  const Material *shell, *seam;
  Vec2 centre, half;
  double turn;  // clockwise

  double thick() const { return std::max(1.0, half.y * 0.09); }
  // Where this pixel lies on the seed, before it was turned.
  std::pair<double, double> place(int x, int y) const {
    double dx = x - centre.x, dy = y - centre.y, cos = std::cos(turn), sin = std::sin(turn);
    return {dx * cos + dy * sin, dy * cos - dx * sin};
  }
  // How far below the seam, which runs up to the right and sags a little: so the seed looks round.
  double below_seam(int x, int y) const {
    auto [across, down] = place(x, y);
    double u = across / std::max(half_width(down / half.y) * half.x, 0.5);
    return down - half.y * (0.12 - 0.42 * u + 0.14 * (1 - u * u));
  }
  Cell at(int x, int y) const;
};

Cell Seed::at(int x, int y) const {
  auto [across, down] = place(x, y);
  double v = down / half.y, wide = half_width(v) * half.x;
  if (std::abs(v) > 1 || std::abs(across) > wide) return {};
  double u = across / std::max(wide, 0.5);  // -1 to 1 around the shell

  double round = std::sqrt(std::max(0.0, 1 - u * u * (1 - v * v) - v * v));
  double right = u * std::sqrt(1 - v * v), cos = std::cos(turn), sin = std::sin(turn);
  double light = light_on(right * cos - v * sin, v * cos + right * sin, round);
  Cell cell{shell, light > 0.93   ? Tone::light
                   : light > 0.40 ? Tone::base
                   : light > 0.05 ? Tone::shade
                                  : Tone::deep};
  for (double grain : {-0.62, -0.05, 0.5})
    if (std::abs(u - grain) * wide < 0.5 && std::abs(v) < 0.82) cell = darker(cell);
  if (std::abs(x - centre.x + 0.42 * half.x) < half.x * 0.13 &&
      std::abs((y - centre.y) / half.y + 0.5) < 0.11)
    cell.tone = Tone::glint;

  double below = below_seam(x, y);
  if (std::abs(below) <= thick())
    cell = {seam, below < -thick() + 1 ? Tone::deep : Tone::line};
  else if (below > 0 && below <= thick() + 1)
    cell.tone = light > 0.2 ? Tone::light : Tone::base;
  return cell;
}

}  // namespace

// seed amber bark 20,18 24x28: shell and seam, centre, whole size. open=5 lifts the lid off its
// bowl, turn=90 rolls the seed to the right.
void paint_seed(const Painting& p) {
  const Material *shell = p.material(), *seam = p.material();
  Vec2 centre = p.point();
  Seed seed{shell, seam, centre, p.line.size() * 0.5f,
            p.line.number("turn", 0, 0, 360) * double(PI) / 180};
  int open = p.line.whole("open", 0, 0, 20);
  for (int y = 0; y < p.part.h; ++y) {
    for (int x = 0; x < p.part.w; ++x) {
      Cell cell = seed.at(x, y), lid = seed.at(x, y + open);
      if (open > 0 && cell && seed.below_seam(x, y) < 0) cell = {seam, Tone::line};
      if (open > 0 && lid && seed.below_seam(x, y + open) < -seed.thick()) cell = lid;
      if (cell) p.part.set(x, y, cell);
    }
  }
}
