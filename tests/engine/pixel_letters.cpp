/*
 * Draws letters as rows of text, enlarges them with write_letter and compares the result as rows
 * again, so that a failure shows the shapes. The tests cover whole and broken scales, bold strokes
 * and the height above the base line.
 */
#include "engine/pixel_letters.h"

#include <gtest/gtest.h>

namespace {

using Rows = std::vector<std::string>;

// All rows must be as long as the first, which sets the width, and there must be at least one.
Pixels dots(const Rows& rows) {
  Pixels pixels(int(rows[0].size()), int(rows.size()));
  for (int y = 0; y < pixels.h; ++y)
    for (int x = 0; x < pixels.w; ++x)
      if (rows[size_t(y)][size_t(x)] == '#') pixels.at(x, y) = {255, 255, 255, 255};
  return pixels;
}

// The base line lies below the last row, so the whole letter stands on it.
Rows written(const Rows& rows, float scale, bool bold = false) {
  Pixels picture = write_letter(dots(rows), int(rows.size()), letter_pen(scale, bold)).picture;
  Rows seen(size_t(picture.h), std::string(size_t(picture.w), '.'));
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x)
      if (picture.at(x, y).a) seen[size_t(y)][size_t(x)] = '#';
  return seen;
}

const Rows BOWL = {".##.", "#..#", ".##."};

TEST(PixelLetters, WholeMultiplesOnlyGrow) {
  EXPECT_EQ(written(BOWL, 1), BOWL);
  EXPECT_EQ(written(BOWL, 2),
            (Rows{"..####..", "..####..", "##....##", "##....##", "..####..", "..####.."}));
}

TEST(PixelLetters, StrokesStayEquallyWideAndWholeBetweenThem) {
  // The three strokes stay one pixel thick, and the sixth row goes into the lower gap.
  EXPECT_EQ(written({"#####", "#....", "###..", "#....", "#####"}, 15 / 11.f),
            (Rows{"######", "#.....", "####..", "#.....", "#.....", "######"}));
  EXPECT_EQ(written({"#..", ".#.", "..#"}, 15 / 11.f), (Rows{"#...", ".#..", "..#.", "...#"}));
}

TEST(PixelLetters, BoldStrokesNeverTouch) {
  // Bold adds one column to each stroke: the strokes grow from 2 to 3 and the gap shrinks from 4
  // to 3.
  EXPECT_EQ(written(BOWL, 2, true),
            (Rows{"..#####..", "..#####..", "###...###", "###...###", "..#####..", "..#####.."}));
  for (float em = 20; em < 150; ++em) {
    std::string row = written({"#.#.#"}, em / 11, true)[0];
    // Without a gap both searches give npos, which is equal and fails.
    EXPECT_NE(row.find('.'), row.rfind('.')) << em;
  }
}

TEST(PixelLetters, BoldDotsStaySquare) {
  EXPECT_EQ(written({"##", "##"}, 2, true), Rows(4, "####"));
}

TEST(PixelLetters, HangFromTheBaseLine) {
  // One row above the base line at scale 2 gives 2, three rows give 6.
  EXPECT_EQ(write_letter(dots({"#", "#", "#"}), 1, letter_pen(2)).above, 2);
  EXPECT_EQ(write_letter(dots({"#", "#", "#"}), 3, letter_pen(2)).above, 6);
  EXPECT_TRUE(write_letter({}, 0, {}).picture.empty());
}

}  // namespace
