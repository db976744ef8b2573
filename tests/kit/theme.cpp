/*
 * Chooses one theme after another by number and looks at the number saved, the colours that result
 * and the edition of the screen. The theme is shared by the whole process, so the fixture puts it
 * back after each test.
 */
#include "kit/theme.h"

#include "engine/ui/ui.h"
#include "progress/player.h"

namespace {

struct ThemeTest : NewPlayer {
  ~ThemeTest() override { theme() = UiTheme(); }
};

char strongest(Colour c) {
  return c.r > c.g && c.r > c.b ? 'r' : c.g > c.b ? 'g' : 'b';
}

}  // namespace

TEST_F(ThemeTest, DyesBlueAndKeepsGoldRedAndText) {
  const UiTheme blue;
  struct Case {
    int chosen, saved;
    char colour;
  };
  // Numbers outside 0 to 3 are brought to the nearest end: -4 is saved as 0, 99 as 3.
  for (const Case& c :
       {Case{0, 0, 'r'}, {1, 1, 'b'}, {2, 2, 'g'}, {3, 3, 'b'}, {-4, 0, 'r'}, {99, 3, 'b'}}) {
    const int edition = ui_context().edition;
    choose_theme(c.chosen);
    EXPECT_EQ(saved().ui_theme, c.saved);
    EXPECT_GT(ui_context().edition, edition) << "what is on the screen changes";
    for (const ThemeStyle* style : {&theme().frame, &theme().button, &theme().pill}) {
      EXPECT_EQ(strongest(style->fill), c.colour) << c.chosen;
      EXPECT_EQ(strongest(style->border), c.colour) << c.chosen;
      EXPECT_EQ(style->text, blue.button.text);
    }
    EXPECT_EQ(theme().main_button.fill, blue.main_button.fill);
    EXPECT_EQ(theme().danger_button.fill, blue.danger_button.fill);
    // Number 1 is the theme that a new UiTheme starts with.
    EXPECT_EQ(theme().button == blue.button, c.saved == 1) << "purple is no blue";
  }
}
