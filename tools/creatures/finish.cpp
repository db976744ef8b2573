/*
 * Reduces a relief of dots, each with depth, group, colour and normal, to a small grid of inks, in
 * passes that build on one another. `finish` first mends the relief in place, then copies it into
 * a Sheet of cells with a tone each, evens out and darkens those tones, draws lines where groups
 * overlap, and at last writes a Plate with the outline and the hand-drawn pixels. Group 0 means
 * empty throughout, and a greater depth means nearer to the viewer. The flip of a mirrored figure
 * comes last, so the passes before it put its light on the other side.
 */
#include "creatures/finish.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr int NEIGHBOURS[4][2] = {{0, -1}, {-1, 0}, {1, 0}, {0, 1}};

struct Cell {
  float depth = 0;
  uint8_t group = 0, colour = 0, tone = BASE, darker = 0;
  Matter matter = FUR;
  bool line = false;
};

// The picture while it is worked on, with a free rim of two pixels.
struct Sheet {
  int w, h;
  std::vector<Cell> cells;
  Cell& at(int x, int y) { return cells[size_t(y * w + x)]; }
  // Leaves out the outermost cells, so `f` may look at the four neighbours of its cell without a
  // check of bounds.
  template <class F>
  void each(F f) {
    for (int y = 1; y < h - 1; ++y)
      for (int x = 1; x < w - 1; ++x) f(x, y, at(x, y));
  }
};

void clean_edges(Relief& relief, const Box& box) {
  // The first round removes stray dots and fills holes, the second only fills. Dots change in
  // place, so a one-pixel strand that points up goes from its tip down to its root, while one that
  // hangs down loses just its last pixel.
  for (int round = 0; round < 2; ++round)
    for (int y = box.top - 1; y <= box.bottom; ++y)
      for (int x = box.left - 1; x <= box.right; ++x) {
        Dot& dot = relief.at(x, y);
        int full = 0;
        const Dot* next = nullptr;
        for (const auto& [dx, dy] : NEIGHBOURS) {
          const Dot& other = relief.at(x + dx, y + dy);
          if (!other.group) continue;
          ++full;
          if (!next || other.depth < next->depth) next = &other;
        }
        if (dot.group && dot.colour != INK && full <= 1 && round == 0) dot = Dot{};
        // A hole takes the farthest of its four neighbours, so that it doesn't widen what lies in
        // front.
        if (!dot.group && full == 4) dot = *next;
      }
}

void calm_marks(Relief& relief, const Box& box) {
  for (int round = 0; round < 2; ++round)
    for (int y = box.top; y < box.bottom; ++y)
      for (int x = box.left; x < box.right; ++x) {
        Dot& dot = relief.at(x, y);
        if (!dot.group || dot.colour == INK) continue;
        int same = 0, others = 0;
        uint8_t other = 0;
        for (const auto& [dx, dy] : NEIGHBOURS) {
          const Dot& o = relief.at(x + dx, y + dy);
          if (o.group != dot.group) continue;
          if (o.colour == dot.colour) {
            ++same;
          } else {
            ++others;
            other = o.colour;
          }
        }
        // A speck alone in its colour takes that of the last differing neighbour, in the order
        // above, left, right, below.
        if (!same && others >= 2) dot.colour = other;
      }
}

// About the length of the vector below: .1764 + .64 + .5476 is 1.364, whose root is 1.168. LAMP
// needs a length of 1 for its dot product with a normal to be a cosine.
constexpr float LAMP_LENGTH = 1.1677f;
const Vec3 LAMP =
    Vec3{-.42f, .80f, .74f} * (1 / LAMP_LENGTH);  // from the left, from ahead, from above

Tone tone_of(Vec3 normal, Matter matter, bool mirrored) {
  // The plate is flipped at the end; turning the normal here keeps the light on the left in the
  // result.
  if (mirrored) normal.x = -normal.x;
  // Flat faces need a lamp that tells top, front and side apart.
  static const Vec3 flat_lamp = direction(Vec3{-.46f, .50f, .88f});
  float light = dot(normal, matter == ROCK ? flat_lamp : LAMP);
  // How much light each tone needs, by matter. Flames have their own way.
  struct {
    float light, base, shade;
  } constexpr LIMITS[] = {
      {.915f, .40f, -.02f}, {.90f, .33f, -.02f}, {.88f, .62f, .24f}, {.76f, .28f, -.12f}};
  // There is one row for each matter before FLAME, so a flame must not come here.
  static_assert(std::size(LIMITS) == FLAME);
  if (matter == WET || matter == METAL) {
    // A glint sits where the normal halves the angle between the lamp and the second direction. A
    // limit of .984 allows about 10 degrees off, .975 about 13.
    Vec3 half = direction(LAMP + Vec3{0, .92f, .39f});
    if (dot(normal, half) > (matter == METAL ? .975f : .984f)) return GLINT;
  }
  auto limit = LIMITS[matter];
  return light > limit.light   ? LIGHT
         : light > limit.base  ? BASE
         : light > limit.shade ? SHADE
                               : DEEP;
}

Vec3 smoothed(const Relief& relief, int x, int y) {
  const Dot& dot = relief.at(x, y);
  if (dot.matter == ROCK || dot.matter == METAL) return dot.normal;
  Vec3 sum;
  const int reach = relief.detail;
  for (int dy = -reach; dy <= reach; ++dy)
    for (int dx = -reach; dx <= reach; ++dx) {
      const Dot& o = relief.at(x + dx, y + dy);
      // Dots of other groups are left out, so the rounding stops at the border between two masses.
      if (o.group == dot.group) sum = sum + o.normal;
    }
  return direction(sum);
}

// A flame's core is pale; its rim has the colour.
Tone flame_tone(const Relief& relief, int x, int y) {
  auto rim = [&](int r) {
    for (int dy = -r; dy <= r; ++dy)
      for (int dx = -r; dx <= r; ++dx)
        if (std::abs(dx) + std::abs(dy) <= r && relief.at(x + dx, y + dy).matter != FLAME)
          return true;
    return false;
  };
  // With a detail of 1, a dot one step from something else is BASE, two steps LIGHT, and farther
  // in GLOW.
  return rim(relief.detail) ? BASE : rim(2 * relief.detail) ? LIGHT : GLOW;
}

// Patches of a tone too small to mean anything melt into the tone around them.
void melt_patches(Sheet& sheet, int detail) {
  std::vector<int> patch, seen(sheet.cells.size(), 0);
  int mark = 0;
  for (int round = 0; round < 2; ++round) {
    std::fill(seen.begin(), seen.end(), 0);
    sheet.each([&](int x, int y, Cell& start) {
      if (!start.group || start.matter == FLAME || seen[size_t(y * sheet.w + x)]) return;
      ++mark;
      patch.assign(1, y * sheet.w + x);
      seen[size_t(patch[0])] = mark;
      int votes[TONES] = {};
      // The patch grows while it is walked, hence an index: push_back may move the elements.
      for (size_t i = 0; i < patch.size(); ++i)
        for (const auto& [dx, dy] : NEIGHBOURS) {
          int n = patch[i] + dy * sheet.w + dx;
          const Cell& o = sheet.cells[size_t(n)];
          if (o.group != start.group || o.colour != start.colour) continue;
          if (o.tone != start.tone) {
            ++votes[o.tone];
          } else if (!seen[size_t(n)]) {
            seen[size_t(n)] = mark;
            patch.push_back(n);
          }
        }
      // At a detail of 2 a LIGHT patch needs 32 cells to stay, a GLINT 4 and the others 16.
      size_t least = start.tone == LIGHT ? 8 : start.tone == GLINT ? 1 : 4;
      if (patch.size() >= least * size_t(detail * detail)) return;
      // Each touching edge is one vote, and a tie goes to the lower tone number. A patch without
      // votes keeps its tone.
      int best = int(std::max_element(votes, votes + TONES) - votes);
      if (votes[best] > 0)
        for (int i : patch) sheet.cells[size_t(i)].tone = uint8_t(best);
    });
  }
}

uint8_t darker(uint8_t tone, int by) {
  if (tone == GLINT) tone = LIGHT;
  return uint8_t(std::min(int(tone) + by, int(DEEP)));
}

void draw_lines(Sheet& sheet, int detail) {
  // Compares with a copy, so that a line drawn on one cell doesn't change what the next one sees.
  std::vector<Cell> before = sheet.cells;
  auto old = [&](int x, int y) -> const Cell& { return before[size_t(y * sheet.w + x)]; };
  sheet.each([&](int x, int y, Cell& cell) {
    if (!cell.group) return;
    const Cell& here = old(x, y);
    for (const auto& [dx, dy] : NEIGHBOURS) {
      const Cell& front = old(x + dx, y + dy);
      if (!front.group || front.group == here.group || front.depth <= here.depth ||
          here.colour == INK)
        continue;
      // The line falls on the cell behind, not on the one in front. A small step between two
      // different colours gets a darker tone instead.
      if (front.depth - here.depth > 1.2f || front.colour == here.colour)
        cell.line = true;
      else
        cell.tone = darker(cell.tone, 2);
    }
    // Two units of shadow under what overlaps.
    const int deep = 1 + 2 * detail;
    if (cell.line || y < deep) return;
    // The cell right below an overlap is `up` = 1 and was handled as a border above. With a detail
    // of 1 the shadow takes 2 and 3.
    for (int up = 2; up <= deep; ++up) {
      const Cell& above = old(x, y - up);
      if (above.group && above.group != here.group && above.depth > here.depth + .8f &&
          here.matter != FLAME) {
        cell.tone = darker(here.tone, 1);
        break;
      }
    }
  });
}

constexpr int RIM = 3;  // empty cells around the picture

// The relief's dots with their tones.
Sheet shaded(const Figure& figure, const Box& box) {
  const Relief& relief = figure.relief;
  Sheet sheet{box.w() + 2 * RIM, box.h() + 2 * RIM, {}};
  sheet.cells.resize(size_t(sheet.w * sheet.h));
  for (int y = box.top; y < box.bottom; ++y)
    for (int x = box.left; x < box.right; ++x) {
      const Dot& dot = relief.at(x, y);
      if (!dot.group) continue;
      Cell& cell = sheet.at(x - box.left + RIM, y - box.top + RIM);
      cell.depth = dot.depth;
      cell.group = dot.group;
      cell.colour = dot.colour;
      cell.matter = dot.matter;
      cell.darker = dot.darker;
      cell.tone = dot.matter == FLAME
                      ? flame_tone(relief, x, y)
                      : tone_of(smoothed(relief, x, y), dot.matter, figure.mirrored);
    }
  return sheet;
}

// The outline takes the colour of the nearest thing that it borders. Nothing where it borders none.
Ink outline_at(Sheet& sheet, int x, int y, const Figure& figure) {
  const Cell* nearest = nullptr;
  bool lit = false;
  const int lamp_side = figure.mirrored ? -1 : 1;
  for (const auto& [dx, dy] : NEIGHBOURS) {
    const Cell& o = sheet.at(x + dx, y + dy);
    if (!o.group || o.colour == INK) continue;
    if (!nearest || o.depth > nearest->depth) nearest = &o;
    // The top edge and the one towards the lamp are lit. For a mirrored figure that is the right
    // edge, which the flip brings to the left.
    lit = lit || dy == 1 || dx == lamp_side;
  }
  if (!nearest) return {};
  if (figure.pose.flash) return ink(ACCENT, GLOW);
  return ink(nearest->colour, nearest->matter == FLAME ? DEEP : lit ? LIT_LINE : LINE);
}

// Prints the pixels that were drawn by hand, such as those of eyes.
void print_inked(const Figure& figure, Sheet& sheet, Plate& plate) {
  for (const Inked& dot : figure.inked) {
    int x = dot.x + plate.foot_x, y = dot.y + plate.foot_y;
    if (x < 1 || y < 1 || x >= sheet.w - 1 || y >= sheet.h - 1) continue;
    const Cell& under = sheet.at(x, y);
    // A mark is hidden when another group covers its place, except for headwear, on which it is
    // printed.
    if (under.group == dot.on || is_headwear(under.group))
      plate.inks[size_t(y * sheet.w + x)] = ink(dot.colour, dot.tone);
  }
}

void mirror(Plate& plate) {
  for (int y = 0; y < plate.h; ++y) {
    auto row = plate.inks.begin() + y * plate.w;
    std::reverse(row, row + plate.w);
  }
  // The anchor lies on the left border of column `foot_x`. In a plate 10 wide, a border between
  // columns 3 and 4 moves between 5 and 6, so 4 becomes 6.
  plate.foot_x = plate.w - plate.foot_x;
}

}  // namespace

Plate finish(Figure& figure) {
  Relief& relief = figure.relief;
  const Box box = relief.touched();
  if (box.empty()) return {};
  clean_edges(relief, box);
  calm_marks(relief, box);

  Sheet sheet = shaded(figure, box);
  melt_patches(sheet, relief.detail);
  // Waits until the patches have melted, which could otherwise undo small darkened spots, and
  // comes before the lines, which copy the tones.
  for (Cell& cell : sheet.cells)
    if (cell.darker) cell.tone = darker(cell.tone, cell.darker);
  draw_lines(sheet, relief.detail);

  Plate plate{sheet.w,
              sheet.h,
              Relief::FOOT_X * relief.detail - box.left + RIM,
              Relief::FOOT_Y * relief.detail - box.top + RIM,
              {}};
  plate.inks.resize(sheet.cells.size());
  sheet.each([&](int x, int y, Cell& cell) {
    plate.inks[size_t(y * sheet.w + x)] =
        !cell.group          ? outline_at(sheet, x, y, figure)
        : cell.colour == INK ? ink(INK, BASE)
                             : ink(cell.colour, cell.line ? LINE : Tone(cell.tone));
  });
  print_inked(figure, sheet, plate);
  // Empty pixels stay 0. Colour 3 with tone 2 is 26 and becomes 154; a plain ink must stay below
  // 128 for this.
  if (figure.pose.white)
    for (Ink& i : plate.inks)
      if (i) i = Ink(i + WHITENED);
  if (figure.mirrored) mirror(plate);
  return plate;
}
