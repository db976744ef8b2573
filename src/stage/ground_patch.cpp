/*
 * Draws a round, torn patch of ground from a cache of small near-grey pictures, tinted at draw
 * time. draw_patch turns the radius into a size step and the clock into a frame, and patch()
 * paints that picture the first time it is wanted. Painting starts with the soil disc, whose alpha
 * values then tell the fleck or ember pass where it may draw. The shapes come from hashes of pixel
 * positions, so a given size and frame looks the same wherever it lies.
 */
#include "stage/ground_patch.h"

#include <array>
#include <cmath>
#include <memory>

#include "engine/random.h"
#include "stage/tiles.h"

namespace {

constexpr int SIZE_STEP = 3;              // the ground's pixels
constexpr int SIZE_COUNT = 32;            // the largest reaches 230 world pixels
constexpr int FRAME_COUNT = 2;            // of the flecks
constexpr int MAX_WAVER = 3;              // pixels, of the edge
constexpr int FLECK_CELL = 6;             // pixels, with one fleck or none
// Multiplies the tint, so SOIL's red of 78 ends at 78 * 2.2 / 255, about 0.67 of the colour.
constexpr float FLECK_BRIGHTNESS = 2.2f;  // all else is darker than the colour

// In the colour's own tone where it is white.
constexpr Rgba SOIL{78, 74, 78, 110}, CORE{98, 92, 98, 130}, EDGE{52, 48, 54, 185},
    FLECK{255, 255, 255, 215};

// Between them the ground is torn.
constexpr int CLOD_SIZE = 14;  // pixels
constexpr Rgba CHAR{22, 16, 20, 175}, EMBER{128, 122, 122, 235};

// The irregularity of the edge, smooth from row to row.
int waver(int row, int side) {
  // The offset of 1000 keeps the dividend positive, since rows start at -radius and division would
  // otherwise round towards zero. Row -3 gives 997, so i is 199 and part is 0.4: six tenths of
  // peak 199 and four tenths of peak 200.
  constexpr int WAVE_ROWS = 5;
  int i = (row + 1000) / WAVE_ROWS;
  float part = float((row + 1000) % WAVE_ROWS) / WAVE_ROWS;
  auto peak = [&](int at) { return float(hash_unit(at, side, 21)); };
  return int(float(MAX_WAVER) * ((1 - part) * peak(i) + part * peak(i + 1)));
}

void paint_soil(Pixels& to, int radius) {
  for (int row = -radius; row < radius; ++row) {
    float down = float(row) + 0.5f;
    int half = int(std::sqrt(float(radius * radius) - down * down)),
        core = int(0.62f * float(half));
    // Limiting the waver to half keeps from at or below 0 and end at or above 0, so narrow rows
    // shrink to nothing instead of crossing over.
    int from = -half + std::min(half, waver(row, 0)), end = half - std::min(half, waver(row, 1));
    bool last = std::abs(row) > radius - 2;
    for (int x = from; x < end; ++x) {
      bool edge = last || x < from + 2 || x >= end - 2;
      // CORE forms a checkerboard within the inner 62 percent. An odd negative sum leaves -1,
      // which still counts as true, so the pattern runs on across the middle.
      bool inner = std::abs(x) < core && std::abs(row) < 0.62f * float(radius);
      to.at(x + radius, row + radius) = edge ? EDGE : inner && (x + row) % 2 ? CORE : SOIL;
    }
  }
}

void paint_flecks(Pixels& to, int frame) {
  for (int y = 0; y < to.h; y += FLECK_CELL)
    for (int x = 0; x < to.w; x += FLECK_CELL) {
      auto chance = [&](int salt) { return hash_unit(x, y, salt); };
      // Cells above 0.7 stay bare. Of the others, those with a second chance below 0.7 show their
      // fleck in just one of the two frames, and the rest show it in both.
      if (chance(1) > 0.7 || (chance(2) < 0.7 && (chance(3) < 0.5) == (frame == 0))) continue;
      int left = x + int(4 * chance(4)), top = y + int(4 * chance(5)),
          wide = 1 + int(3 * chance(6));
      // The last step, i == wide, adds one pixel above the left end, which makes a small hook of
      // the line.
      for (int i = 0; i <= wide; ++i) {
        int at = i < wide ? left + i : left, row = i < wide ? top : top - 1;
        // Alpha serves as the marker of the material, so SOIL and CORE must keep alphas that
        // differ from EDGE and FLECK. Flecks thus leave out the edge and the empty corners.
        if (int a = to.get(at, row).a; a == SOIL.a || a == CORE.a) to.at(at, row) = FLECK;
      }
    }
}

// Distance to the second nearest cell minus the nearest: small in cracks.
float gap_at(int x, int y) {
  float nearest = 99, second = 99;
  for (int row = y / CLOD_SIZE - 1; row <= y / CLOD_SIZE + 1; ++row)
    for (int column = x / CLOD_SIZE - 1; column <= x / CLOD_SIZE + 1; ++column) {
      Vec2 clod{float(hash_unit(column, row, 7)), float(hash_unit(column, row, 8))};
      clod = (clod + Vec2{float(column), float(row)}) * CLOD_SIZE;
      float far = distance(clod, {float(x), float(y)});
      // Must come before the update of nearest, whose old value it needs. With 5 and 9 so far, a
      // distance of 3 makes second 5 and then nearest 3.
      second = std::min(second, std::max(nearest, far));
      nearest = std::min(nearest, far);
    }
  return second - nearest;
}

// Embers that glow at changing places.
void paint_embers(Pixels& to, int frame) {
  constexpr float WHITE_HOT_GAP = 0.9f, GLOWING_GAP = 1.9f;
  for (int y = 0; y < to.h; ++y)
    for (int x = 0; x < to.w; ++x) {
      Rgba& here = to.at(x, y);
      // Leaves the outline that paint_soil made as it is.
      if (here.a == 0) continue;
      float gap = gap_at(x, y);
      // Cells of 6 pixels take turns: those below 0.5 are hot in frame 0, the others in frame 1. A
      // narrow crack in a cell that isn't hot falls through to EMBER.
      bool hot = (hash_unit(x / FLECK_CELL, y / FLECK_CELL, 9) < 0.5) == (frame == 0);
      here = gap > GLOWING_GAP ? CHAR : gap < WHITE_HOT_GAP && hot ? FLECK : EMBER;
    }
}

// Needs a size from 0 to SIZE_COUNT - 1. Plain frames take slots 0 and 1, burning ones 2 and 3.
// Pictures are kept until the program ends, so the reference stays valid.
const Picture& patch(int size, int frame, bool burns) {
  static std::array<std::array<std::unique_ptr<Picture>, 2 * FRAME_COUNT>, SIZE_COUNT> all;
  std::unique_ptr<Picture>& found = all[size_t(size)][size_t(burns ? FRAME_COUNT + frame : frame)];
  if (!found) {
    int radius = (size + 1) * SIZE_STEP;
    Pixels pixels(2 * radius, 2 * radius);
    paint_soil(pixels, radius);
    burns ? paint_embers(pixels, frame) : paint_flecks(pixels, frame);
    found = std::make_unique<Picture>(std::move(pixels));
  }
  return *found;
}

}  // namespace

void draw_patch(Canvas& canvas, Vec2 at, float radius, Colour colour, float t, bool burns) {
  constexpr float TWINKLE_RATE = 2.5f;  // times a second
  // A quotient of 4.4 rounds to 4 and gives size 3, which patch() paints with a radius of 12
  // pixels. Less than half a step gives -1 and draws nothing, and larger radii stop at the last
  // size.
  int size = std::min(SIZE_COUNT, int(std::round(radius / GROUND_SCALE / SIZE_STEP))) - 1;
  if (size < 0) return;
  // The frame changes every 0.4 seconds. The clock must not be negative, because the remainder is
  // used as an index.
  const Picture& picture = patch(size, int(TWINKLE_RATE * t) % FRAME_COUNT, burns);
  Look look;
  look.tint = {FLECK_BRIGHTNESS * colour.r, FLECK_BRIGHTNESS * colour.g,
               FLECK_BRIGHTNESS * colour.b, colour.a};
  canvas.picture(picture, on_ground_pixel(at), {float(picture.w()) / 2, float(picture.h()) / 2},
                 GROUND_SCALE, 0, look);
}
