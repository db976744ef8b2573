/*
 * Combines painted parts and turns them into coloured pixels. Parts are laid on a paper one after
 * another, still as materials and tones, and lay() settles what covers what and adds edges and
 * shadows. develop() comes last: it draws the outlines and looks up each tone in its material.
 * Cells only point to their materials, so these must live until then.
 */
#include "things/paper.h"

#include "common/oklch.h"

namespace {

// Tried in this order, and the first that fits decides: below, left, right, above.
constexpr int NEIGHBOURS[4][2] = {{0, 1}, {-1, 0}, {1, 0}, {0, -1}};
constexpr double YELLOW_HUE = 95, VIOLET_HUE = 285;

// 1 for earth, fire and wood. Their shadows would turn blood red if they took the chroma of others.
double warmth(Oklch colour) {
  if (colour.h > 95 && colour.h < 340) return 0;
  // A lightness of 0.86 or more gives 0, 0.53 or less gives 1, and 0.695 gives a half.
  return std::clamp((0.86 - colour.l) / 0.33, 0.0, 1.0);
}

}  // namespace

Material solid(Rgba colour, double contrast) {
  Oklch base = to_oklch(colour);
  double warm = warmth(base), grey = base.c < 0.05 ? 1 : 0;
  auto between = [&](double cold, double hot) { return cold + (hot - cold) * warm; };
  // Contrast scales the distance from the base colour: at 0.5, glint asks for 0.115 more lightness
  // instead of 0.23.
  auto tone = [&](double lightness, double chroma, double toward, double degrees) {
    return to_rgba({base.l + lightness * contrast, base.c + (chroma - base.c) * contrast,
                    turn_hue(base.h, toward, degrees * contrast)});
  };
  double line_chroma = std::min(0.07, base.c * between(0.45, 0.35) + 0.02);
  // In the order of Tone, since develop() uses the tone as an index. Base is the given colour
  // itself, and line ignores the contrast, so quiet grounds keep their full outline.
  return {{tone(0.23, base.c * 0.45, YELLOW_HUE, 22),
           tone(0.09 + 0.02 * grey, base.c * 0.88 + 0.008, YELLOW_HUE, 13), colour,
           tone(-0.115 - 0.01 * grey, base.c * between(1.02, 0.92) + 0.006, VIOLET_HUE,
                between(16, 12)),
           tone(-(0.18 * base.l + 0.13), base.c * between(0.95, 0.69) + 0.012, VIOLET_HUE,
                between(30, 26)),
           to_rgba({0.17 + 0.12 * base.l, line_chroma, turn_hue(base.h, VIOLET_HUE, 42)})}};
}

Material glow(Rgba colour) {
  Material material;
  material.outlined = false;
  constexpr uint8_t TONE_ALPHAS[] = {235, 170, 115, 75, 45, 25};
  for (size_t i = 0; i < 6; ++i) {
    material.tones[i] = colour;
    material.tones[i].a = TONE_ALPHAS[i];
  }
  return material;
}

Cell darker(Cell cell) {
  // Stops at deep, so a shadow never takes the tone of the outline.
  if (cell.tone < Tone::deep) cell.tone = Tone(int(cell.tone) + 1);
  return cell;
}

Cell lighter(Cell cell) {
  // Glint and line stay as they are, and light doesn't become glint.
  if (cell.tone > Tone::light && cell.tone < Tone::line) cell.tone = Tone(int(cell.tone) - 1);
  return cell;
}

void lay(Paper& paper, const Paper& part, const Laying& how) {
  auto may_paint = [&](int x, int y) {
    return how.where == Where::over || bool(paper.get(x, y)) == (how.where == Where::inside);
  };
  Paper before = paper;
  for (int y = 0; y < paper.h; ++y) {
    for (int x = 0; x < paper.w; ++x) {
      if (Cell cell = part.get(x, y)) {
        if (may_paint(x, y)) paper.set(x, y, cell);
        // Skips the rest even where the part may not paint: edges and shadows are only for pixels
        // that the part leaves empty.
        continue;
      }
      Cell behind = before.get(x, y);
      if (!behind || how.where != Where::over) continue;
      if (how.edge != Edge::none) {
        for (const auto& [dx, dy] : NEIGHBOURS) {
          Cell front = part.get(x + dx, y + dy);
          if (!front) continue;
          // A dark edge takes the material of the part, a soft one that of what lies behind.
          paper.set(
              x, y,
              how.edge == Edge::dark ? Cell{front.of, Tone::line} : Cell{behind.of, Tone::deep});
          break;
        }
      }
      int line = how.edge == Edge::none ? 0 : 1;  // the shadow begins below it
      // The nearest part cell above decides. With an edge and a shadow of 1, the pixel right below
      // the part is left to the edge, and the second one gets darker.
      for (int up = 1; up <= how.shadow + line; ++up) {
        if (!part.get(x, y - up)) continue;
        if (up > line) paper.set(x, y, darker(behind));
        break;
      }
    }
  }
}

void lay(Paper& paper, const Paper& part, int left, int top, const Laying& how) {
  // Only the area under the part is copied and written back, so edges and shadows need empty room
  // around the shape within the part. What lies beyond the paper reads as empty and is ignored
  // when written.
  Paper below(part.w, part.h);
  for (int y = 0; y < part.h; ++y)
    for (int x = 0; x < part.w; ++x) below.set(x, y, paper.get(left + x, top + y));
  lay(below, part, how);
  for (int y = 0; y < part.h; ++y)
    for (int x = 0; x < part.w; ++x) paper.set(left + x, top + y, below.get(x, y));
}

Pixels develop(const Paper& paper) {
  Pixels pixels(paper.w, paper.h);
  for (int y = 0; y < paper.h; ++y) {
    for (int x = 0; x < paper.w; ++x) {
      Cell cell = paper.get(x, y);
      // A material without an outline gives way to the outline of its neighbour. Only the local
      // cell changes, not the paper, so outlines stay one pixel wide.
      if (!cell || !cell.of->outlined) {
        for (const auto& [dx, dy] : NEIGHBOURS) {
          Cell beside = paper.get(x + dx, y + dy);
          if (!beside || !beside.of->outlined) continue;
          cell = {beside.of, Tone::line};
          break;
        }
      }
      if (cell) pixels.at(x, y) = cell.of->tones[size_t(cell.tone)];
    }
  }
  return pixels;
}
