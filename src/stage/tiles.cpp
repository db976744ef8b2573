/*
 * Gives each pixel of a Field its value by blending the four samples around it, first down both
 * sides of a cell and then across.
 */
#include "stage/tiles.h"

void Field::fill(const float (&known)[ROWS][COLUMNS]) {
  for (int y = 0; y < TILE_PIXELS + 2 * BEYOND; ++y) {
    const float *upper = known[y / STEP], *lower = known[y / STEP + 1];
    // Measured at pixel centres: a cell's first row lies 0.05 of the way down, its last 0.95.
    float down = (float(y % STEP) + 0.5f) / STEP;
    float* row = &values_[size_t(y * TILE_PIXELS)];
    for (int i = 0; i + 1 < COLUMNS; ++i) {
      float left = mix(upper[i], lower[i], down), right = mix(upper[i + 1], lower[i + 1], down);
      for (int x = 0; x < STEP; ++x)
        row[i * STEP + x] = left + (right - left) * (float(x) + 0.5f) / STEP;
    }
  }
}
