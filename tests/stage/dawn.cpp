#include <gtest/gtest.h>

#include "stage/dawn_painter.h"

// A banner, a panel, a phone on its side and a wide desktop.
TEST(Dawn, LeavesNoHoleAtAnySize) {
  for (auto [w, h] :
       {std::pair{329, 52}, {120, 30}, {118, 96}, {520, 240}, {560, 240}, {20, 300}}) {
    DawnView view = view_of_dawn(w, h);
    Pixels sky = paint_dawn_sky(view), landscape = paint_dawn_landscape(view);
    int holes = 0;
    for (int y = 0; y < h; ++y)
      for (int x = 0; x < w; ++x) holes += !sky.get(x, y).a && !landscape.at(x, y).a;
    EXPECT_EQ(holes, 0) << w << " x " << h;
  }
}
