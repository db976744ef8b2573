#include "stage/halloween.h"

#include <gtest/gtest.h>

// Where a pumpkin stands depends on nothing else, so it may never change.
TEST(Halloween, ScattersByWholeNumbersThatWrap) {
  constexpr int64_t FAR = int64_t(1) << 40;
  const struct {
    int64_t x, y, k;
    int lot;
  } cases[] = {{0, 0, 1, 35949},
               {3, -7, 1, 301},
               {-12345, 678, 9, 26665},
               {FAR, -2 * FAR, 12, 24412},
               {-250001, 99999, 4, 46409}};
  for (auto& c : cases) EXPECT_EQ(scattered(c.x, c.y, c.k), c.lot / 65535.0) << c.x;
}
