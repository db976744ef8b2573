/*
 * Compares effect pictures, drawn as grids of letters, with drawings in the source, and checks
 * which look a move gets. text_of() turns a grid into lines that can be compared and read in a
 * failure. Letters stand for tones, and a palette gives these their colours later, so shapes and
 * colours are tested apart from each other.
 */
#include <gtest/gtest.h>

#include <string>

#include "content/moves.h"
#include "stage/effect_sprites.h"
#include "stage/move_look.h"

namespace {

std::string text_of(const LetterGrid& grid) {
  // Begins with a line break because the raw strings below do, too. Empty cells hold 0 and are
  // written as dots.
  std::string text = "\n";
  for (int y = 0; y < grid.h; ++y, text += '\n')
    for (int x = 0; x < grid.w; ++x) text += grid.at(x, y) ? grid.at(x, y) : '.';
  return text;
}

}  // namespace

TEST(Effects, ArePaintedInLetters) {
  EXPECT_EQ(text_of(letters_of(EffectShape::coin, 1)), R"(
....o....
...owo...
..olwlo..
..omwmo..
..omwmo..
..omwmo..
..olwlo..
...owo...
....o....
)");
  EXPECT_EQ(text_of(letters_of(EffectShape::bubble, 0)), R"(
....ooo....
..oommmoo..
.ommLLLmmo.
.omwwLLLmo.
omLwLLLLLmo
omLLLLLLLmo
omLLLLLLLmo
.omLLLLlmo.
.ommLLLmmo.
..oommmoo..
....ooo....
)");
  EXPECT_EQ(text_of(letters_of(EffectShape::star, 1)), R"(
...........
...........
.....m.....
...l.l.l...
....lwl....
..mlwwwlm..
....lwl....
...l.l.l...
.....m.....
...........
...........
)");
}

TEST(Effects, AllHaveFramesThatDiffer) {
  // Starts at 1, as value 0 is not tested as a drawn shape.
  for (int i = 1; i < EFFECT_SHAPE_COUNT; ++i) {
    const ShapeRow& row = row_of(EffectShape(i));
    // The table is looked up by the enum's value, so its rows have to stand in the enum's order.
    ASSERT_EQ(row.shape, EffectShape(i));
    std::string before;
    for (int frame = 0; frame < row.frames; ++frame) {
      std::string text = text_of(letters_of(EffectShape(i), frame));
      EXPECT_NE(text.find_first_of("ml"), text.npos) << i;
      // Compared with the frame before only; a later frame may look like an earlier one.
      EXPECT_NE(text, before) << i;
      before = text;
    }
  }
}

TEST(Effects, KeepThinOutlinesWhenTurnedAndEnlarged) {
  LetterGrid square(6, 6);
  // Leaves one empty cell all around, which the outline then fills.
  square.box(1, 1, 4, 4, 'm');
  square.outline();
  // The filling grows from 4 to 8 cells, but the outline stays one cell thick instead of two.
  EXPECT_EQ(text_of(reshaped(square, 2, 0)), R"(
..............
..............
....oooooo....
...ommmmmmo...
..ommmmmmmmo..
..ommmmmmmmo..
..ommmmmmmmo..
..ommmmmmmmo..
..ommmmmmmmo..
..ommmmmmmmo..
...ommmmmmo...
....oooooo....
..............
..............
)");
  EXPECT_EQ(text_of(reshaped(square, 1, PI / 4)), R"(
............
............
............
.....oo.....
....ommo....
...ommmmo...
...ommmmo...
....ommo....
.....oo.....
............
............
............
)");
}

TEST(Effects, ShowEachMoveInItsColours) {
  MoveLook bolt = look_of("fire-bolt");
  EXPECT_EQ(bolt.shape, EffectShape::fire);
  EXPECT_EQ(bolt.palette, palette_of(Type::fire));
  EXPECT_EQ(bolt.trail, Trail::ember);
  EXPECT_EQ(look_of("water-jet").shape, EffectShape::drop) << "its type's";
  EXPECT_EQ(look_of("fire-sentry", true).palette, shiny(palette_of(Type::ghost)));
  EXPECT_EQ(look_of(Type::none).shape, EffectShape::ball);

  for (Tone tone : {Tone::outline, Tone::white})
    EXPECT_EQ(tone_of(palette_of(Type::ice), tone) == tone_of(shiny(palette_of(Type::ice)), tone),
              tone == Tone::white);
}
