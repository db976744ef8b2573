/*
 * Plays the personality test from its opening to the first creature, by presses and by number
 * keys. The fixture opens the page; tests then alternate waiting and pressing, since a press that
 * follows another at once is ignored. They read the outcome from the save and the current page.
 */
#include "content/personality.h"
#include "menu/visitor.h"

namespace {

struct PersonalityTestPage : Visitor {
  PersonalityTestPage() { open(PageId::personality_test); }
  void press() { menu->ui().take_press(Press::accept); }
  void answer_all() {
    // One round more than there are questions, as the first press leaves the opening: five
    // questions take six presses.
    for (int i = 0; i <= int(personality_test().size()); ++i) {
      wait(1);
      press();
    }
  }
};

}  // namespace

TEST_F(PersonalityTestPage, LeadsToAFirstCreature) {
  answer_all();
  press();
  EXPECT_EQ(owned_count(), 0) << "a hasty press accepts nobody";
  menu->take(of_kind(EventKind::back));
  menu->take(of_kind(EventKind::background));
  view().pixel_w = 720, view().pixel_h = 1280;
  wait(2);
  EXPECT_EQ(menu->current(), PageId::personality_test) << "no way leads back";
  press();
  EXPECT_EQ(menu->current(), PageId::main);
  EXPECT_EQ(owned_species(), std::vector{saved().selected});
  EXPECT_TRUE(starter_of(saved().selected));
  view() = {};
}

TEST_F(PersonalityTestPage, OffersAllOthersToo) {
  answer_all();
  wait(1);
  // The first right and accept open the other starters; the second pair moves from starter 0 to 1.
  menu->ui().take_press(Press::right);
  press();
  EXPECT_EQ(owned_count(), 0);
  wait(1);
  menu->ui().take_press(Press::right);
  press();
  EXPECT_EQ(saved().selected, roles().starters[1]);
}

TEST_F(PersonalityTestPage, IsAnsweredWithTheNumberKeys) {
  const Event three = read_events("0 key_down 3").events[0].event;
  wait(1);
  press();
  for (int i = 0; i < int(personality_test().size()); ++i) {
    wait(1);
    menu->take(three);
  }
  wait(1);
  press();
  EXPECT_EQ(owned_count(), 1);
}

TEST_F(PersonalityTestPage, TakesTwoQuickPressesForOne) {
  wait(1);
  press();
  // No time passes between these, so they add nothing to the press before them.
  for (int i = 0; i < 30; ++i) press();
  wait(1);
  press();
  EXPECT_EQ(menu->current(), PageId::personality_test);
  EXPECT_EQ(owned_count(), 0);
}
