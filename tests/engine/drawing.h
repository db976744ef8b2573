#pragma once

// For tests that look at what was drawn: a canvas of 16 x 16 pixels and its colours.

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include "engine/gpu.h"
#include "engine/window.h"

class Drawing : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    ASSERT_TRUE(open_window({"test", 64, 64, true, false})) << window_fault();
    ASSERT_TRUE(gpu.open());
  }
  static void TearDownTestSuite() {
    gpu.close();
    close_window();
  }
  void SetUp() override { begin(); }
  void TearDown() override { EXPECT_EQ(glGetError(), GLenum(GL_NO_ERROR)); }

  void begin() {
    canvas.begin(16, 16, 1, Colour(0x000000));
    shown = {};
  }
  Rgba at(int x, int y) {
    if (shown.empty()) shown = gpu.capture(canvas);
    return shown.get(x, y);
  }

  inline static Gpu gpu;
  Canvas canvas;
  Pixels shown;
};
