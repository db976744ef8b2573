#include "menu/menu.h"

#include <gtest/gtest.h>

#include "engine/window.h"
#include "progress/collection.h"
#include "progress/player.h"
#include "stage/backdrop.h"

namespace {

struct MenuTest : NewPlayer {
  MenuTest() {
    view() = {};
    add_owned(roles().default_species);
  }
  void open(PageId page = PageId::main) {
    MenuExits exits;
    exits.play = [this](const RunSetup& setup) { return ready = setup.dex, false; };
    exits.quit = [this] { ++quits; };
    menu = std::make_unique<Menu>(std::move(exits), page, std::make_unique<Backdrop>(1, false));
  }
  void back() {
    menu->take(of_kind(EventKind::back));
    menu->step(1 / 60.f);
  }

  int ready = 0, quits = 0;
  std::unique_ptr<Menu> menu;
};

}  // namespace

TEST_F(MenuTest, IsLeftByTwoPressesOfBackThatFollowEachOther) {
  open();
  back();
  menu->step(2.5f);
  back();
  EXPECT_EQ(quits, 0) << "the second came too late";
  back();
  EXPECT_EQ(quits, 1);
}

TEST_F(MenuTest, LeadsHomeStepByStepFromEveryPage) {
  for (int i = 0; i < PAGE_COUNT; ++i) {
    if (!has_page(PageId(i)) || PageId(i) == PageId::test) continue;
    open(PageId(i));
    Control& pop_up = menu->open_pop_up();
    label(pop_up, "…");
    back();
    EXPECT_FALSE(menu->has_pop_up());
    EXPECT_EQ(menu->current(), PageId(i)) << "the pop-up was closed, no more";
    for (int steps = 0; steps < 3 && menu->current() != PageId::main; ++steps) back();
    EXPECT_EQ(menu->current(), PageId::main) << row_of(PageId(i)).name;
    EXPECT_EQ(quits, 0);
  }
}

TEST_F(MenuTest, HearsNothingMoreOnceARunIsBeingPrepared) {
  open();
  menu->play({.dex = 4});
  menu->play({.dex = 9});
  menu->step(1 / 60.f);
  EXPECT_EQ(ready, 4);
  back();
  back();
  EXPECT_EQ(quits, 0);
}
