#pragma once

// Paints the ground: quiet floor with a little of what grows or lies there, lakes and worn earth.

#include <array>
#include <string_view>

#include "stage/palette.h"

constexpr int TILE_PIXELS = 16;    // a side of a tile
constexpr float GROUND_SCALE = 3;  // world pixels for each of them

// Where a tile goes, and where chance looks for its pixels: places that lie side by side there also
// have patterns that go on into one another.
struct TileSpot {
  Pixels& to;
  int x, y;
  int chance_x, chance_y;
};

// A value for each pixel of a tile and of four rows above it, filled in between those that are
// known every four pixels.
class Field {
 public:
  static constexpr int STEP = 4, ABOVE = 4;
  static constexpr int COLUMNS = TILE_PIXELS / STEP + 1, ROWS = COLUMNS + ABOVE / STEP;
  template <class Know>  // know(x, y) answers for a pixel's corner
  explicit Field(Know know) {
    float known[ROWS][COLUMNS];
    for (int j = 0; j < ROWS; ++j)
      for (int i = 0; i < COLUMNS; ++i) known[j][i] = float(know(i * STEP, j * STEP - ABOVE));
    fill(known);
  }
  float at(int x, int y) const { return values_[size_t((y + ABOVE) * TILE_PIXELS + x)]; }

 private:
  void fill(const float (&known)[ROWS][COLUMNS]);
  std::array<float, TILE_PIXELS*(TILE_PIXELS + ABOVE)> values_;
};

// From 0 to 1 the floor gets lighter, in patches with soft edges.
void paint_floor(const TileSpot& spot, const BiomePalette& colours, const Field& tone);

// Small things on the floor, drawn in rows of letters: d and l are darker and lighter than
// what is below, f is the flower's colour, g a dry leaf's, s a stone's.
enum class Mark : uint8_t { tuft, flower, pebbles, leaves, crack, ripple, shard };
void paint_mark(Pixels& to, int x, int y, Mark mark, const BiomePalette& colours, Rgba flower = {});

// Lakes and worn earth end anywhere on a tile. Their fields say how many pixels from the rim each
// pixel lies, negative outside, where what is below shows.
void paint_liquid(const TileSpot& spot, const BiomePalette& colours, const Field& depth);
void paint_dirt(const TileSpot& spot, const BiomePalette& colours, const Field& depth);
