#include "engine/canvas.h"

#include <gtest/gtest.h>

#include "engine/gpu.h"
#include "engine/window.h"

// The graphics driver leaves its own memory behind; without this its leaks have no name.
extern "C" int dlclose(void*) {
  return 0;
}

namespace {

class Drawing : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    ASSERT_TRUE(open_window({"test", 64, 64, true})) << window_fault();
    ASSERT_TRUE(gpu.open());
  }
  static void TearDownTestSuite() {
    gpu.close();
    close_window();
  }
  void SetUp() override { canvas.begin(16, 16, 1, Colour(0x000000)); }
  // The pixel in the present picture.
  Rgba at(int x, int y) {
    if (shown.empty()) shown = gpu.capture(canvas);
    return shown.get(x, y);
  }

  static Gpu gpu;
  Canvas canvas;
  Pixels shown;
};
Gpu Drawing::gpu;

}  // namespace

TEST_F(Drawing, Box) {
  canvas.box({2, 3, 4, 5}, Colour(0xff8000));
  EXPECT_EQ(at(2, 3), (Rgba{255, 128, 0, 255}));
  EXPECT_EQ(at(5, 7), (Rgba{255, 128, 0, 255}));
  EXPECT_EQ(at(6, 7), (Rgba{0, 0, 0, 255}));
  EXPECT_EQ(at(5, 8), (Rgba{0, 0, 0, 255}));
}
