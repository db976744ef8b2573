/*
 * Plays through the two pages on which creatures are looked up, chosen and raised: the dex and the
 * upgrades. A test first writes owned creatures, selection and coins into the save, because a page
 * starts from what it finds there when it opens. Then it clicks or sends presses and reads the
 * outcome from the save or from the focus. Many tests are about time: a press that follows too
 * quickly on another must neither choose nor buy, so they wait or step the menu just where a press
 * is meant to count. Creatures and moves that this version does not know have to survive it all.
 */
#include "engine/utf8.h"
#include "kit/input_device.h"
#include "menu/dex_list.h"
#include "menu/upgrade_values.h"
#include "menu/visitor.h"
#include "progress/move_choices.h"

namespace {

struct CollectionTest : Visitor {
  CollectionTest() { use_input_device(InputDevice::keys); }  // a finger leaves no focus
  void open(PageId page) {
    Visitor::open(PageId::main);
    menu->go_to(page);
    wait(PAUSE);  // nothing is sold before
  }
};

// Reduces the filtered list to its numbers, in the order of the list, so that a case can check
// choice and sorting at once.
std::vector<int> numbers(const DexFilter& filter) {
  std::vector<int> all;
  for (const Species* species : listed_species(filter)) all.push_back(species->number);
  return all;
}

}  // namespace

TEST_F(CollectionTest, FindsAndSortsCreatures) {
  for (int species : {5, 42, 140, 9999}) add_owned(species);  // the last one is of a later version
  const std::string name = find_species(42)->name, unowned = find_species(43)->name;
  const int region = find_species(42)->region;
  // Blanks around a search do not count, and the start of a number is enough: " #14 " finds 140. A
  // name finds a creature only if it is owned or all_known is set. In the last case the region is
  // the one after that of 42, with the last leading round to 1, so the name fits and the region
  // does not.
  const struct {
    const char* what;
    DexFilter filter;
    std::vector<int> found;
  } cases[] = {
      {"all that are owned", {.only_owned = true}, {5, 42, 140}},
      {"last first", {.order = DexOrder::number_down, .only_owned = true}, {140, 42, 5}},
      {"a number", {.search = " #14 ", .only_owned = true}, {140}},
      {"no zeros before it", {.search = "#042"}, {}},
      {"a name in capitals", {.search = upper_case(name)}, {42}},
      {"nobody unknown by name", {.search = unowned}, {}},
      {"but in a party", {.search = unowned, .all_known = true}, {43}},
      {"filters add up", {.region = region % REGION_COUNT + 1, .search = name}, {}},
  };
  for (auto& c : cases) EXPECT_EQ(numbers(c.filter), c.found) << c.what;
  EXPECT_EQ(numbers({}).size(), all_species().size());

  // A favourite goes to the front and the others follow by number: 140, then 5 and 42.
  change_save().favourites = {140};
  EXPECT_EQ(numbers({.order = DexOrder::favourites, .only_owned = true}),
            (std::vector{140, 5, 42}));
}

TEST_F(CollectionTest, SelectsACreatureAndLosesNothing) {
  for (int species : {2, 3, 9999}) add_owned(species);
  // The selection starts at a creature that has no card, and choosing another must not remove it
  // from those owned.
  change_save().selected = 9999;
  open(PageId::dex);
  click("c:3");
  click("heart");
  // The focus is put on the button because choosing switches that button off: the focus then has
  // to go back to the card and not get lost.
  menu->ui().focus(find("choose"));
  click("choose");
  EXPECT_EQ(menu->ui().focus(), find("c:3")) << "the button is off now";
  EXPECT_EQ(saved().selected, 3);
  EXPECT_EQ(saved().favourites, std::set{3});
  EXPECT_TRUE(find("choose")->is_off());
  EXPECT_TRUE(saved().owned.contains(9999));
  click("page+");
  EXPECT_FALSE(find("c:3"));
  click("previous");  // of the whole list: its page is shown
  EXPECT_TRUE(find("c:2"));
}

TEST_F(CollectionTest, LeadsFromACreatureThatIsLeftOutToBothEndsOfTheList) {
  add_owned(1);
  change_save().selected = 1;
  // Creature 1 does not match the search for 53, so it has no place in the list to step from. Next
  // then begins at the first match, 53, and previous at the last, 539. Both are unowned and show
  // question marks for a name.
  for (auto [arrow, shown] : {std::pair("next", "#053  ???"), {"previous", "#539  ???"}}) {
    open(PageId::dex);
    menu->ui().focus(find("search"));
    for (const char* digit : {"text 5", "text 3"}) press(digit);
    click(arrow);
    EXPECT_TRUE(says(shown)) << arrow;
  }
}

TEST_F(CollectionTest, BeginsAtTheSelectedCreatureAndLeadsOnToTheChoice) {
  for (int species : {99, 100}) add_owned(species);
  change_save().selected = 100;
  open(PageId::dex);
  ASSERT_TRUE(menu->ui().focus());
  EXPECT_EQ(menu->ui().focus()->key(), "c:100");
  // Left leads from 100 to the card of 99. The first accept there moves the focus on to the choose
  // button, where the second and third arrive without any time having passed and are ignored.
  // After the pause the same press chooses 99.
  menu->ui().take_press(Press::left);
  for (int times = 0; times < 2; ++times) menu->ui().take_press(Press::accept);
  EXPECT_EQ(menu->ui().focus()->key(), "choose");
  menu->ui().take_press(Press::accept);
  EXPECT_EQ(saved().selected, 100) << "a double press on the creature chooses nothing";
  wait(PAUSE);
  menu->ui().take_press(Press::accept);
  EXPECT_EQ(saved().selected, 99);
}

TEST_F(CollectionTest, LetsTheArrowsReachTheHeart) {
  add_owned(1);
  change_save().selected = 1;
  open(PageId::dex);
  // Each pair is a press and the key that has the focus after it. The accept is given once, on the
  // heart, and makes 1 a favourite; the other steps only move.
  const std::pair<Press, const char*> steps[] = {{Press::left, "heart"},
                                                 {Press::accept, "heart"},
                                                 {Press::down, "heart"},
                                                 {Press::right, "c:1"},
                                                 {Press::left, "heart"}};
  for (const auto& [press, focus] : steps) {
    menu->ui().take_press(press);
    ASSERT_TRUE(menu->ui().focus());
    EXPECT_EQ(menu->ui().focus()->key(), focus);
  }
  EXPECT_TRUE(saved().favourites.contains(1));
}

TEST_F(CollectionTest, LeadsDownThroughAllCards) {
  add_owned(1);
  change_save().selected = 1;
  open(PageId::dex);
  // A row holds six cards, so down leads from 1 to 7, 13 and 19, and from the last row on to the
  // button that turns the page.
  for (const char* next : {"c:7", "c:13", "c:19", "page-"}) {
    menu->ui().take_press(Press::down);
    EXPECT_EQ(menu->ui().focus()->key(), next);
  }
}

TEST_F(CollectionTest, PicksATeamOfAllThatThereAre) {
  for (int species : {2, 3}) add_owned(species);
  change_save().team = {3, 2};
  open(PageId::main);
  menu->pick(Picking::team);
  ASSERT_EQ(menu->current(), PageId::dex);
  EXPECT_FALSE(find("c:1")) << "nobody owns it";
  EXPECT_EQ(saved().team, (std::vector{3, 2})) << "until the first tap";
  // The first tap starts a new team instead of changing the old one: {2}, then a second tap on 2
  // takes it out again, then {3}, then {3, 2}. With only two creatures owned that team is full,
  // and the page closes by itself.
  click("c:2");
  click("c:2");
  click("c:3");
  EXPECT_EQ(saved().team, std::vector{3});
  click("c:2");
  EXPECT_EQ(saved().team, (std::vector{3, 2}));
  EXPECT_EQ(menu->current(), PageId::modes);
}

TEST_F(CollectionTest, SellsUpgradesOnceAPress) {
  add_owned(2);
  add_owned(3);
  Save& save = change_save();
  save.selected = 2;
  save.coins = 1000;
  // Neither this creature nor the banned move below exists here. All the buying that follows must
  // leave both as they are.
  save.upgrades[9999][Upgrade::hp] = 4;
  save.banned_moves[2] = {"a move of tomorrow"};
  open(PageId::upgrades);
  menu->step(1 / 60.f);
  // Read after the page has opened, so that coins paid on the way there do not disturb the sum.
  const int before = saved().coins;
  // Two clicks with no step of the menu between them sell one level, at the price of level 0.
  // After a step the next click sells the second.
  find("u:hp")->click();
  find("u:hp")->click();  // the new price was never seen
  EXPECT_EQ(up_level(Upgrade::hp, 2), 1);
  EXPECT_EQ(saved().coins, before - up_cost(Upgrade::hp, 0));
  menu->step(1 / 60.f);
  click("u:hp");
  EXPECT_EQ(up_level(Upgrade::hp, 2), 2);
  // Leads from 2 to 3, so the next level goes to 3 although 2 is still selected.
  click("upnext");
  click("u:spd");
  EXPECT_EQ(up_level(Upgrade::spd, 3), 1);

  change_save().coins = 1'000'000;
  open(PageId::upgrades);
  menu->step(1 / 60.f);
  // The first click on upall only asks, and a second buys if it does not come too soon. The level
  // of the large bag shows whether it has bought.
  click("upall");
  click("upall");
  EXPECT_EQ(up_level(Upgrade::large_bag, 2), 0) << "a double tap buys nothing";
  auto go_away_and_back = [this] {
    menu->go_to(PageId::main);
    menu->go_to(PageId::upgrades);
  };
  // Each of these takes the question back: buying one upgrade, leaving the page, and going to
  // another creature and back.
  const std::function<void()> others[] = {[this] { click("u:hp"); }, go_away_and_back,
                                          [this] { click("upnext"), click("upprev"); }};
  for (auto& does_something_else : others) {
    does_something_else();
    // Long enough for the next click not to count as half of a double tap, so that it is the
    // withdrawn question alone that stops it.
    menu->step(0.8f);
    click("upall");
    EXPECT_EQ(up_level(Upgrade::large_bag, 2), 0) << "it asks anew";
  }
  // The last round of the loop has left the question open, so this click is the answer.
  menu->step(0.8f);
  click("upall");
  EXPECT_EQ(up_level(Upgrade::large_bag, 2), 1);
  EXPECT_FALSE(find("upall"));
  EXPECT_EQ(saved().upgrades.at(9999)[Upgrade::hp], 4);
  EXPECT_EQ(saved().banned_moves.at(2), std::vector<std::string>{"a move of tomorrow"});
}

TEST_F(CollectionTest, KeepsTheFocusOnAnUpgradeThatHasBecomeTooDear) {
  add_owned(2);
  Save& save = change_save();
  save.selected = 2;
  // Enough for the first level of both upgrades. Once hp has been bought, what is left would still
  // pay for spd, so a focus that slipped over to it would spend the coins during the twenty
  // presses.
  save.coins = up_cost(Upgrade::hp, 0) + up_cost(Upgrade::spd, 0);
  open(PageId::upgrades);
  menu->step(1 / 60.f);
  menu->ui().focus(find("u:hp"));
  for (int i = 0; i < 20; ++i) {
    menu->ui().take_press(Press::accept);
    menu->step(0.5f);
  }
  EXPECT_EQ(menu->ui().focus(), find("u:hp"));
  EXPECT_EQ(up_level(Upgrade::spd, 2), 0);
}

TEST_F(CollectionTest, BuysNothingForACreatureThatWasJustChosen) {
  for (int species : {2, 3}) add_owned(species);
  change_save().selected = 2;
  change_save().coins = 1000;
  open(PageId::upgrades);
  const int coins = saved().coins;
  click("upnext");
  // Selecting 3 switches this button off while it has the focus. The Return after the pause must
  // not land on an upgrade and buy it.
  press_control("upselect");
  wait(PAUSE);
  press("key_down Return");
  EXPECT_EQ(saved().selected, 3);
  EXPECT_EQ(saved().coins, coins);
  // With two creatures owned, upnext leads round from 3 to 2, which is not the selected one, so
  // the button is on again. Going back to 3 switches it off.
  press_control("upnext");
  EXPECT_FALSE(find("upselect")->is_off());
  press_control("upprev");
  EXPECT_FALSE(find("upselect")->takes_focus()) << "it is off, and was pressed long ago";
}

TEST_F(CollectionTest, TellsHowManyItemsAreReallyCarried) {
  add_owned(1);
  // The large bag makes it 3 whatever the bag gives and is not added to it: 1 becomes 3, and so
  // does 2.
  EXPECT_EQ(upgrade_values(Upgrade::large_bag, 1), "1 → 3");
  change_save().upgrades[1][Upgrade::bag] = 1;
  EXPECT_EQ(upgrade_values(Upgrade::large_bag, 1), "2 → 3");
  change_save().upgrades[1][Upgrade::large_bag] = 1;
  EXPECT_EQ(upgrade_values(Upgrade::large_bag, 1), "3");
}

TEST_F(CollectionTest, StaysInTheRowAmongUpgrades) {
  add_owned(1);
  add_owned(2);
  change_save().coins = 1'000'000;
  open(PageId::upgrades);
  const struct {
    const char* from;
    Press press;
    const char* to;
  } cases[] = {{"u:spd", Press::right, "u:hp"},
               {"u:hp", Press::left, "u:spd"},
               {"u:bag3", Press::right, "u:bag3"},  // alone in the last one
               {"upnext", Press::right, "upprev"}};
  for (const auto& c : cases) {
    // The focus is set anew for each case, so none depends on where the one before has ended.
    menu->ui().focus(find(c.from));
    menu->ui().take_press(c.press);
    EXPECT_EQ(menu->ui().focus()->key(), c.to);
  }
}

TEST_F(CollectionTest, KeepsStartMovesOutOfTheBans) {
  add_owned(2);
  Save& save = change_save();
  save.selected = 2;
  save.upgrades[2][Upgrade::start_move] = save.upgrades[2][Upgrade::ban] = 1;
  open(PageId::upgrades);
  click("choose_bans");
  click("choose_start_move");
  wait(PAUSE);
  const std::string move(id_of(move_pool(2)[0]));
  click("b:" + move);
  EXPECT_EQ(saved().banned_moves.at(2), std::vector{move});
  click("b:" + std::string(id_of(move_pool(2)[1])));
  EXPECT_EQ(saved().banned_moves.at(2), std::vector{move}) << "one level, one ban";
  // Taking the banned move as start move lifts its ban and removes it from the moves that can be
  // banned.
  click("scrivel:" + move);
  EXPECT_TRUE(saved().banned_moves.at(2).empty());
  EXPECT_FALSE(find("b:" + move));
}

TEST_F(CollectionTest, FindsACreatureToRaise) {
  for (int species : {2, 42, 140}) add_owned(species);
  change_save().selected = 2;
  open(PageId::upgrades);
  click("uppick");
  ASSERT_TRUE(menu->has_pop_up());
  // Filters by the region after that of 42, so 42 has to vanish; g0 shows all regions again.
  click("g" + std::to_string(find_species(42)->region % REGION_COUNT + 1));
  EXPECT_FALSE(find("c:42"));
  click("g0");
  // The filter has changed the list, so the cards get their places before one is clicked.
  menu->ui().lay_out();
  click("c:42");
  EXPECT_FALSE(menu->has_pop_up());
  wait(PAUSE);
  change_save().coins = 1000;
  // Going on and back again must end at 42, which shows that the pick has moved the place in the
  // list and not just the picture.
  click("upnext");
  click("upprev");
  click("u:hp");
  EXPECT_EQ(up_level(Upgrade::hp, 42), 1);
}
