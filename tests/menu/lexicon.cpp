/*
 * Walks through the lexicon page by arrows, shoulder buttons and clicks, and counts the entries on
 * show to see what the filter and the search leave. Tabs, types and entries are found by their
 * keys, and the fixture opens the page before each test, on the moves.
 */
#include "menu/visitor.h"

namespace {

struct LexiconPageTest : Visitor {
  LexiconPageTest() { open(PageId::lexicon); }
  // Counts the entries by asking for each key from 0 to 199, so a longer list would be counted as
  // 200.
  int listed() {
    int count = 0;
    for (int i = 0; i < 200; ++i) count += find("entry:" + std::to_string(i)) != nullptr;
    return count;
  }
};

}  // namespace

TEST_F(LexiconPageTest, LeadsTheFocusThroughTabsTypesAndTiles) {
  using enum Press;
  // The key "type:" with nothing after it stands for no filter, and the row of types is a ring:
  // left of it is fairy, right of fairy it comes again. In the statuses, down from 4 would lead to
  // 9; there is none, so it goes to the last tile, 7. Below 6 there is no row at all and the focus
  // stays.
  const struct {
    const char *tab, *from;
    Press way;
    const char* to;
  } cases[] = {
      {"moves", "moves", up, "moves"},
      {"moves", "moves", down, "fusions"},
      {"moves", "moves", left, "moves"},
      {"moves", "moves", right, "type:"},
      {"moves", "type:", left, "type:fairy"},
      {"moves", "type:fairy", right, "type:"},
      {"moves", "type:fire", up, "type:fire"},
      {"moves", "type:fire", down, "entry:0"},
      {"moves", "entry:1", up, "type:"},
      // Eight tiles in rows of five.
      {"statuses", "statuses", right, "entry:0"},
      {"statuses", "entry:0", left, "statuses"},
      {"statuses", "entry:1", up, "entry:1"},
      {"statuses", "entry:1", left, "entry:0"},
      {"statuses", "entry:4", right, "entry:4"},
      {"statuses", "entry:0", down, "entry:5"},
      {"statuses", "entry:4", down, "entry:7"},
      {"statuses", "entry:6", down, "entry:6"},
      {"statuses", "entry:5", left, "statuses"},
      {"statuses", "entry:6", up, "entry:1"},
      // One column.
      {"topics", "entry:3", right, "entry:3"},
      {"topics", "entry:3", left, "topics"},
      {"topics", "topics", down, "topics"},
  };
  for (const auto& c : cases) {
    // Clicking the tab also clears what the case before has left behind.
    click(c.tab);
    menu->ui().focus(find(c.from));
    menu->ui().take_press(c.way);
    EXPECT_EQ(focus(), c.to) << c.from << " on " << c.tab << ", " << int(c.way);
  }
}

TEST_F(LexiconPageTest, KeepsTheFilterForShouldersAndDropsItForTabs) {
  EXPECT_EQ(focus(), "moves");
  const int all = listed();
  click("type:fire");
  const int fire = listed();
  EXPECT_GT(fire, 0);
  EXPECT_LT(fire, all);
  // The tabs are a ring as well: left of the first is the last. Coming back by the shoulders finds
  // the filter still set, while the clicks further down drop it.
  press_button(SDL_CONTROLLER_BUTTON_LEFTSHOULDER);
  EXPECT_EQ(focus(), "topics");
  press_button(SDL_CONTROLLER_BUTTON_RIGHTSHOULDER);
  EXPECT_EQ(focus(), "moves");
  EXPECT_EQ(listed(), fire);
  click("items");
  click("moves");
  EXPECT_EQ(listed(), all);
}

TEST_F(LexiconPageTest, SearchesAndSurvivesFindingNothing) {
  click("statuses");
  menu->ui().focus(find("search"));
  Event letters = of_kind(EventKind::text);
  letters.text = {'q', 'q'};
  menu->take(letters);
  menu->step(1 / 60.f);
  EXPECT_EQ(listed(), 0);
  menu->ui().focus(find("statuses"));
  // Right would lead to the first entry; with an empty list the focus has to stay on the tab.
  menu->ui().take_press(Press::right);
  EXPECT_EQ(focus(), "statuses");
  click("statuses");
  EXPECT_EQ(listed(), 8) << "a tab begins anew";
}
