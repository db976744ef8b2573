#include <gtest/gtest.h>

#include "engine/window.h"
#include "menu/menu.h"
#include "progress/player.h"
#include "stage/backdrop.h"

namespace {

struct LexiconPageTest : NewPlayer {
  LexiconPageTest() {
    view() = {};
    menu =
        std::make_unique<Menu>(MenuExits{}, PageId::lexicon, std::make_unique<Backdrop>(1, false));
    menu->step(1 / 60.f);
  }
  Control* find(const std::string& key) { return menu->ui().root().find(key); }
  void press(const std::string& key) {
    ASSERT_TRUE(find(key)) << key;
    find(key)->click();
    menu->step(1 / 60.f);
  }
  void press_shoulder(int button) {
    Event event = of_kind(EventKind::pad_down);
    event.button = button;
    menu->take(event);
    menu->step(1 / 60.f);
  }
  std::string focus() {
    Control* now = menu->ui().focus();
    return now ? now->key() : "";
  }
  int listed() {
    int count = 0;
    for (int i = 0; i < 200; ++i) count += find("entry:" + std::to_string(i)) != nullptr;
    return count;
  }

  std::unique_ptr<Menu> menu;
};

constexpr int LEFT_SHOULDER = 9, RIGHT_SHOULDER = 10;

}  // namespace

TEST_F(LexiconPageTest, LeadsTheFocusThroughTabsTypesAndTiles) {
  using enum Press;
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
    press(c.tab);
    menu->ui().focus(find(c.from));
    menu->ui().take_press(c.way);
    EXPECT_EQ(focus(), c.to) << c.from << " on " << c.tab << ", " << int(c.way);
  }
}

TEST_F(LexiconPageTest, KeepsTheFilterForShouldersAndDropsItForTabs) {
  EXPECT_EQ(focus(), "moves");
  const int all = listed();
  press("type:fire");
  const int fire = listed();
  EXPECT_GT(fire, 0);
  EXPECT_LT(fire, all);
  press_shoulder(LEFT_SHOULDER);
  EXPECT_EQ(focus(), "topics");
  press_shoulder(RIGHT_SHOULDER);
  EXPECT_EQ(focus(), "moves");
  EXPECT_EQ(listed(), fire);
  press("items");
  press("moves");
  EXPECT_EQ(listed(), all);
}

TEST_F(LexiconPageTest, SearchesAndSurvivesFindingNothing) {
  press("statuses");
  menu->ui().focus(find("search"));
  Event letters = of_kind(EventKind::text);
  letters.text = {'q', 'q'};
  menu->take(letters);
  menu->step(1 / 60.f);
  EXPECT_EQ(listed(), 0);
  menu->ui().focus(find("statuses"));
  menu->ui().take_press(Press::right);
  EXPECT_EQ(focus(), "statuses");
  press("statuses");
  EXPECT_EQ(listed(), 8) << "a tab begins anew";
}
