/*
 * Uses the profile page to change the nickname, favourites and clothes, and to reach the medals
 * and the card. Each test opens the page, acts through controls found by key, and compares the
 * save or the focus.
 */
#include "progress/profile.h"
#include "menu/visitor.h"

struct ProfileTest : OwningVisitor {};

TEST_F(ProfileTest, KeepsTheNameAtEveryLetter) {
  open(PageId::profile);
  menu->ui().focus(menu->ui().root().find("nick"));
  press("text M");
  press("text i");
  EXPECT_EQ(saved().nickname, "Mi");
  // Leaves the field first; the name must already be stored and stay so.
  menu->ui().focus(nullptr);
  press_control("medals");
  EXPECT_EQ(saved().nickname, "Mi");
}

TEST_F(ProfileTest, ComesBackToTheFavouriteThatWasChosen) {
  add_owned(7);
  change_save().card_species = {0, 99999, 0};  // of a later version
  open(PageId::profile);
  press_control("favourite:1");
  ASSERT_TRUE(menu->has_pop_up());
  press_control("species:7");
  EXPECT_FALSE(menu->has_pop_up());
  // Only place 1 changes: the unknown 99999 gives way to 7, and the empty places around it stay 0.
  EXPECT_EQ(saved().card_species, (std::array{0, 7, 0}));
  EXPECT_EQ(focus(), "favourite:1");
}

TEST_F(ProfileTest, DressesThePlayer) {
  open(PageId::profile);
  press_control("uhat3");
  ASSERT_TRUE(saved().trainer_look);
  EXPECT_EQ(saved().trainer_look->hat, 3);
  EXPECT_EQ(saved().trainer_look->bag, -1) << "no bag was chosen yet";
  press_control("ubag0");
  EXPECT_EQ(saved().trainer_look->hat, 3);
  EXPECT_EQ(saved().trainer_look->bag, 0);
}

TEST_F(ProfileTest, LeadsToTheMedalsAndShowsTheCard) {
  open(PageId::profile);
  press_control("card");
  EXPECT_EQ(focus(), "close");
  press("key_down Escape");
  EXPECT_FALSE(menu->has_pop_up());
  press_control("medals");
  EXPECT_EQ(menu->current(), PageId::goals);
  // The shoulder button goes on to the next tab of the goals.
  press_button(SDL_CONTROLLER_BUTTON_RIGHTSHOULDER);
  EXPECT_EQ(focus(), "crystals") << "after the medals come the crystals";
}
