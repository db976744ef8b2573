/*
 * Opens the main page on different saves and checks which creature is selected, what is written
 * there and which button has the focus. The save is filled before the page is entered, since
 * entering is when it replaces a lost selection and takes over newly earned coins.
 */
#include "menu/visitor.h"

namespace {

struct MainPageTest : Visitor {};

}  // namespace

TEST_F(MainPageTest, ReturnsTheFocusToTheButtonThatWasUsed) {
  add_owned(1);
  open(PageId::main);
  ASSERT_TRUE(menu->ui().focus());
  EXPECT_EQ(menu->ui().focus()->key(), "modes");
  // A page's name is also the key of its button, so the focus can be compared with it after coming
  // back.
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
  // 9 is added before 2, so the order of arrival and not the number decides.
  add_owned(9);
  add_owned(2);
  change_save().selected = 5;
  change_save().title = "Amigo de nadie";
  open(PageId::main);
  EXPECT_EQ(saved().selected, 9) << "who came first";
  EXPECT_FALSE(says("Amigo de nadie")) << "no version knows this title";
  change_save().title = "Maestro Vorlan";
  menu->go_to(PageId::main);
  EXPECT_TRUE(says("Maestro Vorlan"));
}

TEST_F(MainPageTest, OpensWithoutAnyCreature) {
  change_save().owned[99'999] = {};  // of a later version
  change_save().selected = 99'999;
  open(PageId::main);
  wait(0.2f);
  EXPECT_EQ(saved().selected, 99'999) << "that version will want it back";
}

TEST_F(MainPageTest, CountsEarnedCoinsAsTheyArrive) {
  add_owned(1);
  open(PageId::main);
  wait(5);  // whatever was reached just now has been paid
  // Of the 900 coins 300 are still arriving, so the count starts at 600 and climbs to 900. The
  // earned coins are then cleared and not counted again.
  change_save().coins = 900;
  handover().earned_coins = 300;
  menu->go_to(PageId::main);
  menu->step(0);
  EXPECT_TRUE(says("600"));
  wait(4);
  EXPECT_TRUE(says("900"));
  EXPECT_EQ(handover().earned_coins, 0);
}
