/*
 * Measures, wraps, shrinks and draws text with real faces and judges the result by the pixels of a
 * small black canvas. Much of it checks that measuring and drawing agree at any size, scale and
 * pixel density, since layouts reserve room by the measured widths. The view, the faces and the
 * callback for tight text are global: the fixture resets the first two, and the test that sets the
 * callback clears it.
 */
#include "engine/text.h"

#include <gtest/gtest.h>

#include "engine/atlas.h"
#include "engine/drawing.h"
#include "engine/tight_text.h"

namespace {

class Texts : public Drawing {
 protected:
  void SetUp() override {
    Drawing::SetUp();
    view() = {};
    set_faces({"fonts/PixelifySansFix.ttf", "fonts/NotoCJK_ja.otf"});
    canvas.begin(400, 60, 1, Colour(0x000000));
  }
  void TearDown() override {
    set_faces({});
    Drawing::TearDown();
  }
  int count(Rgba colour) {
    // Called only so that `shown` holds the drawn picture. Tests that draw a second time empty
    // `shown` first, or they would count the old one.
    at(0, 0);
    return int(std::count(shown.data.begin(), shown.data.end(), colour));
  }
  int right_end() {  // of all that was drawn on black
    // Stays 0 if nothing was drawn, so a test of the right end alone would pass on an empty
    // canvas.
    int right = 0;
    at(0, 0);
    for (int y = 0; y < shown.h; ++y)
      for (int x = 0; x < shown.w; ++x)
        if (shown.get(x, y).r > 99) right = std::max(right, x);
    return right;
  }
};

constexpr Rgba WHITE{255, 255, 255, 255}, BLACK{0, 0, 0, 255}, RED{255, 0, 0, 255};

}  // namespace

TEST_F(Texts, AreMeasuredAsTheyAreDrawn) {
  TextStyle style;
  float one = text_width(style, "m");
  EXPECT_GT(one, 5);
  EXPECT_EQ(text_width(style, "mmm"), 3 * one);
  // The widest line counts, and a line break at the end adds nothing.
  EXPECT_EQ(text_width(style, "m\nmm\n"), 2 * one);
  EXPECT_EQ(text_width(style, ""), 0);
  style.size = 44;
  EXPECT_EQ(text_width(style, "m"), 2 * one);
  // Twice the pixels for the same units must not change a width.
  view().pixel_w = 2560;
  view().pixel_h = 1440;
  EXPECT_EQ(text_width(style, "m"), 2 * one);
}

TEST_F(Texts, AreBoldWhenLargeUnlessThereIsMuchToRead) {
  for (int screen : {720, 1440}) {
    view().pixel_w = screen * 16 / 9;
    view().pixel_h = screen;
    for (auto [size, bold] : {std::pair{18.f, false}, {20.f, true}, {44.f, true}}) {
      // A paragraph of plain letters isn't made bold, so its width is the measure for the other
      // style.
      float usual = text_width({.size = size, .paragraph = true}, "mmm");
      EXPECT_EQ(text_width({.size = size}, "mmm") > usual, bold) << size << " on " << screen;
    }
  }
}

TEST_F(Texts, AreBoldAmongDenseSigns) {
  const TextStyle small{.size = 18, .paragraph = true};
  // The sign makes the letters beside it bold too, so together they are wider than the two parts
  // measured alone.
  EXPECT_GT(text_width(small, "mmm分"), text_width(small, "mmm") + text_width(small, "分"));
}

TEST_F(Texts, BreakWhereAReaderWould) {
  TextStyle style;
  float m = text_width(style, "m"), kana = text_width(style, "か");
  // Spaces at a break disappear, while an empty line between two breaks stays. A word that is too
  // long is cut, and even at width 0 each line gets one sign, or wrapping would never end. A line
  // may not begin with 。 or a small ゃ, nor end with 「: at two kana, かか。か therefore breaks before
  // the second か, which takes the 。 along.
  const struct {
    const char* text;
    float width;
    std::vector<std::string_view> lines;
  } cases[] = {
      {"", 9 * m, {}},
      {"mm mm", 9 * m, {"mm mm"}},
      {"mm mm mm", 5.5f * m, {"mm mm", "mm"}},
      {"mm   mm", 2.5f * m, {"mm", "mm"}},
      {"mm 20 m", 5 * m, {"mm", "20 m"}},
      {"mm\n\nmm", 9 * m, {"mm", "", "mm"}},
      {"m mmmmm", 3 * m, {"m", "mmm", "mm"}},
      {"mmmm", 0, {"m", "m", "m", "m"}},
      {"かかか", 2 * kana, {"かか", "か"}},
      {"かか。か", 2 * kana, {"か", "か。", "か"}},
      {"か「かか", 2 * kana, {"か", "「か", "か"}},
      {"かかゃか", 2 * kana, {"か", "かゃ", "か"}},
      {"か20か", 1.5f * kana + text_width(style, "20"), {"か", "20か"}},
      {"か!!か", kana + text_width(style, "!"), {"か!", "!か"}},
  };
  for (const auto& c : cases) EXPECT_EQ(wrap_text(style, c.text, c.width), c.lines) << c.text;
}

TEST_F(Texts, AreSharpAtWholeSizes) {
  // The place lies between pixels, but the letters must be moved to whole ones.
  canvas.text({}, {0.4f, 0.4f}, "Ñandú 184/220");
  EXPECT_GT(count(WHITE), 300);
  // White and black make up the whole canvas, so there are no grey edges.
  EXPECT_EQ(count(WHITE) + count(BLACK), 400 * 60);
}

TEST_F(Texts, StayInTheirRectangleAtAnyScale) {
  constexpr std::string_view TEXT = "Ñandú 184/220 Ñandú 184/220 Ñandú";
  auto wrapped = [&] { canvas.text_in({}, {0, 0, 150, 150}, TEXT); };
  auto fitted = [&] { canvas.line_in({}, {0, 0, 150, 150}, TEXT); };
  auto check = [&](float scale, auto write) {
    canvas.begin(400, 400, 1, Colour(0x000000));
    shown = {};
    canvas.scale(scale);
    write();
    const int right = right_end();
    // More than half of the width must be used, which also proves that something was drawn.
    EXPECT_GT(float(right), 75 * scale);
    EXPECT_LE(float(right), 150 * scale);
  };
  for (float scale : {0.7f, 1.3f, 1.9f, 2.6f}) {
    check(scale, wrapped);
    check(scale, fitted);
  }
}

// The run's display grows with the text size: it measures in units, and draws on a scaled canvas.
TEST_F(Texts, KeepToTheRoomThatWasMeasuredForThem) {
  constexpr std::string_view TEXT = "Different kinds of status: 3";
  on_tight_text() = [](std::string_view text, float, bool cut) { EXPECT_FALSE(cut) << text; };
  auto check = [&](float unit, float scale, float size) {
    SCOPED_TRACE(testing::Message() << size << " x " << scale << " x " << unit);
    // Measured at the enlarged size and divided by the scale again: size 20 at scale 1.3 is
    // measured as 26, and the width over 1.3 is the room on the scaled canvas.
    const TextStyle measured{.size = size * scale};
    const float wide = text_width(measured, TEXT, unit) / scale, half = wide / 2;
    // The number of lines found by measuring sets the height, so one more line when drawing
    // wouldn't fit and would be reported as cut or made smaller.
    const float lines = float(wrap_text(measured, TEXT, half * scale, unit).size());
    canvas.begin(900, 200, unit, Colour(0x000000));
    shown = {};
    canvas.scale(scale);
    canvas.text_in({.size = size}, {0, 0, half, lines * line_height(measured, unit) / scale}, TEXT);
    canvas.line_in({.size = size}, {0, 0, wide, 50}, TEXT);
    // One pixel is allowed for rounding.
    EXPECT_LE(float(right_end()), wide * scale * unit + 1);
  };
  for (float unit : {1.1f, 1.5f, 2.f})
    for (float scale : {1.15f, 1.3f})
      for (float size : {15.f, 18.f, 20.f}) check(unit, scale, size);
  // The callback would otherwise stay for all later tests.
  on_tight_text() = {};
}

TEST_F(Texts, ShrinkBeforeTheyLoseTheirEnd) {
  auto fitted = [](float share) {
    TextStyle style{.size = 22};
    std::string_view line = "Ñandú Ñandú";
    // Changes both the size and the line in place. The line still points into the literal, so it
    // may be returned.
    fit_line(style, line, text_width(style, line) * share);
    return std::pair(style.size, line);
  };
  EXPECT_EQ(fitted(1), std::pair(22.f, std::string_view("Ñandú Ñandú")));
  // At 0.7 of the room the size is about 22 * 0.7 = 15.4 and no letter is lost. Only below the
  // smallest size is the end cut off.
  EXPECT_LT(fitted(0.7f).first, 17);
  EXPECT_EQ(fitted(0.7f).second, "Ñandú Ñandú");
  EXPECT_EQ(fitted(0.17f), std::pair(MIN_LETTER_SIZE, std::string_view("Ñand")));  // whole signs
  EXPECT_EQ(fitted(0).second, "");
}

// A number that pops up passes through every size.
TEST_F(Texts, NeedFewLettersWhileTheyGrow) {
  int pages = Atlas::get().pages();
  // About 700 scales, which would fill many pages if each had letters of its own.
  for (float scale = 2; scale < 9; scale += 0.01f) {
    canvas.begin(400, 60, 1, Colour(0x000000));
    canvas.scale(scale);
    canvas.text({}, {0, 0}, "0123456789");
  }
  EXPECT_LE(Atlas::get().pages(), pages + 1);
}

TEST_F(Texts, HaveAnOutlineBehindAllLetters) {
  TextStyle style;
  canvas.text(style, {9, 9}, "mm");
  int letters = count(WHITE);
  canvas.begin(400, 60, 1, Colour(0x000000));
  shown = {};
  style.outline = 2;
  style.outline_colour = Colour(0xff0000);
  canvas.text(style, {9, 9}, "mm");
  // If each letter were drawn together with its outline, the outline of the second would cover
  // part of the first and leave fewer white pixels.
  EXPECT_EQ(count(WHITE), letters);
  EXPECT_GT(count(RED), letters);
}

TEST_F(Texts, ShowABoxForWhatNoFaceKnows) {
  TextStyle style;
  // A sign outside the faces, a byte that UTF-8 never uses, and a sign of three bytes that lacks
  // its last.
  for (const char* text : {"\U0001F40D", "\xff", "\xe3\x81"}) EXPECT_GT(text_width(style, text), 5);
}

TEST_F(Texts, AreLeftOutWithoutFaces) {
  // Both an empty list and a file that doesn't exist must leave the canvas black.
  for (const std::vector<std::string>& faces : {std::vector<std::string>{}, {"fonts/none.ttf"}}) {
    set_faces(faces);
    canvas.text({}, {0, 0}, "text");
    canvas.text_in({}, {0, 0, 100, 100}, "a longer text");
  }
  EXPECT_EQ(count(BLACK), 400 * 60);
}
