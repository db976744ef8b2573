#include "engine/window.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/player.h"
#include "stage/backdrop.h"

namespace {

struct MainPageTest : NewPlayer {
  void open() {
    view() = {};
    menu = std::make_unique<Menu>(MenuExits{}, PageId::main, std::make_unique<Backdrop>(1, false));
  }
  void wait(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) menu->step(0.05f);
  }
  bool shows(const std::string& text) const { return shows(menu->ui().root(), text); }
  static bool shows(const Control& in, const std::string& text) {
    for (int i = 0; i < in.count(); ++i)
      if (in.child(i).text() == text || shows(in.child(i), text)) return true;
    return false;
  }

  std::unique_ptr<Menu> menu;
};

}  // namespace

TEST_F(MainPageTest, ReturnsTheFocusToTheButtonThatWasUsed) {
  add_owned(1);
  open();
  ASSERT_TRUE(menu->ui().focus());
  EXPECT_EQ(menu->ui().focus()->key(), "modes");
  for (const PageRow& page : all_pages()) {
    if (!page.button) continue;
    const std::string key(page.name);
    menu->ui().root().find(key)->click();
    EXPECT_EQ(menu->current(), page.id);
    menu->go_to(PageId::main);
    ASSERT_TRUE(menu->ui().focus());
    EXPECT_EQ(menu->ui().focus()->key(), key);
  }
}

TEST_F(MainPageTest, ReplacesASelectedCreatureThatHasLeftTheCollection) {
  add_owned(9);
  add_owned(2);
  change_save().selected = 5;
  change_save().title = "Amigo de nadie";
  open();
  EXPECT_EQ(saved().selected, 9) << "who came first";
  EXPECT_FALSE(shows("Amigo de nadie")) << "no version knows this title";
  change_save().title = "Maestro Vorlan";
  menu->go_to(PageId::main);
  EXPECT_TRUE(shows("Maestro Vorlan"));
}

TEST_F(MainPageTest, OpensWithoutAnyCreature) {
  change_save().owned[99'999] = {};  // of a later version
  change_save().selected = 99'999;
  open();
  wait(0.2f);
  EXPECT_EQ(saved().selected, 99'999) << "that version will want it back";
}

TEST_F(MainPageTest, CountsEarnedCoinsAsTheyArrive) {
  add_owned(1);
  open();
  wait(5);  // whatever was reached just now has been paid
  change_save().coins = 900;
  handover().earned_coins = 300;
  menu->go_to(PageId::main);
  menu->step(0);
  EXPECT_TRUE(shows("600"));
  wait(4);
  EXPECT_TRUE(shows("900"));
  EXPECT_EQ(handover().earned_coins, 0);
}
