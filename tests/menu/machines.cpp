/*
 * Plays the slot machine and the capsule machine with touches, presses and the passing of time.
 * Both take the payment at once and note in the save what was won, then play a scene that can be
 * hurried but not stopped, and at last open the result, which must be accepted. The tests press
 * buttons at the wrong moments in between and check that nothing is paid twice. Two tests run the
 * scene and the heap of capsules on their own, without a menu.
 */
#include <algorithm>

#include "engine/ui/values.h"
#include "menu/capsule_machine.h"
#include "menu/slot_machine.h"
#include "menu/visitor.h"

// The two machines of the menu: what they take and give, whatever the player presses meanwhile.

namespace {

struct Machines : OwningVisitor {
  Save& save = change_save();

  Machines() {
    add_owned(99'999);  // of a later version
    save.capsule_moves = {"ice-of-tomorrow"};
    save.tickets = 30;
    save.capsule_coins = save.gold_capsule_coins = 3;
  }
  void open(PageId page) {
    Visitor::open(page);
    wait(PAUSE);  // nothing is sold before
  }
  // Steps until the result opens, but no more than 3000 frames, so that a scene that never ends
  // fails the test instead of hanging it.
  bool wait_for_result() {
    for (int i = 0; i < 3000 && !result(); ++i) menu->step(FRAME);
    return result();
  }
  bool result() { return find("accept"); }
  // Touches the middle of the control and lets go with no time passing. It goes through the menu
  // as an event, so whatever makes the menu deaf applies here too. The control must exist.
  void tap(const char* key) {
    Event event = of_kind(EventKind::touch_down);
    event.at = find(key)->rect().centre();
    menu->take(event);
    event.kind = EventKind::touch_up;
    menu->take(event);
  }
  void accept() {
    wait(1);  // it opened by itself and is deaf at first
    tap("accept");
    wait(FRAME);
  }
};

}  // namespace

TEST_F(Machines, APullIsPaidOnceAndOwnedBeforeItIsSeen) {
  open(PageId::gacha);
  // Ten of the thirty tickets are gone before any step of the menu, and the pulls are already
  // counted.
  tap("pull10ticket");
  EXPECT_EQ(save.tickets, 20);
  EXPECT_EQ(save.stats[Stat::pulls], 10);
  tap("pull10ticket");  // in the same frame
  menu->take(of_kind(EventKind::back));
  wait(1);
  tap("pull10ticket");
  EXPECT_EQ(save.tickets, 20);
  EXPECT_EQ(menu->current(), PageId::gacha) << "back only speeds it up";
  ASSERT_TRUE(wait_for_result());
  accept();
  EXPECT_FALSE(result());
  ASSERT_TRUE(menu->ui().focus());
  EXPECT_EQ(menu->ui().focus()->key(), "pull10ticket");
  tap("pull1ticket");
  EXPECT_EQ(save.tickets, 20) << "the second half of a double tap";
  wait(PAUSE);
  tap("pull1ticket");
  EXPECT_EQ(save.tickets, 19);
}

TEST_F(Machines, ThePressAfterTheLastTicketOrCoinSpendsNothingDearer) {
  const struct {
    PageId page;
    const char* button;
  } cases[] = {
      {PageId::gacha, "pull10ticket"}, {PageId::capsules, "coin"}, {PageId::capsules, "gold"}};
  // The sum of all tickets and coins falls whichever of them is spent, so a machine that turns to
  // another kind is noticed.
  auto owned = [this] {
    return save.tickets + save.tickets10 + save.capsule_coins + save.gold_capsule_coins;
  };
  for (const auto& c : cases) {
    // Just enough for the first press. After the one coin is used, for example, a gold one is
    // still there, and the next press on the same button must not take it.
    save.tickets = 10;
    save.tickets10 = save.capsule_coins = save.gold_capsule_coins = 1;
    open(c.page);
    tap(c.button);
    ASSERT_TRUE(wait_for_result());
    accept();
    wait(1);
    ASSERT_TRUE(menu->ui().focus());
    EXPECT_EQ(menu->ui().focus()->key(), c.button);
    const int left = owned();
    menu->ui().take_press(Press::accept);
    EXPECT_EQ(owned(), left) << c.button;
  }
}

TEST_F(Machines, ADoubleTapBuysTheHatAndKeepsItOn) {
  save.settings.halloween = true;
  // One more than the price: the hat can be bought once, and the 1 that is left shows that the
  // later taps were free.
  save.candy = HAT_PRICE + 1;
  open(PageId::gacha);
  tap("banner0");
  wait(FRAME);
  tap("hat");
  // A tap this soon after the first neither buys again nor takes the hat off; the one half a
  // second later does take it off.
  wait(0.1f);
  tap("hat");
  EXPECT_EQ(save.candy, 1);
  EXPECT_TRUE(save.wears_witch_hat);
  wait(0.5f);
  tap("hat");
  EXPECT_FALSE(save.wears_witch_hat);
  EXPECT_EQ(save.candy, 1);
}

TEST_F(Machines, TheRevealLastsAsLongAsItsDrawsAreWorth) {
  const PullResult common{.species = 1}, rare{.species = 1, .rarity = 3},
      epic{.species = 1, .rarity = 4}, shiny{.species = 1, .shiny = true};
  // A single draw takes 3.38 seconds up to rarity 3; rarity 4 or a shiny one adds 1.1. When
  // hurried, the first 0.22 seconds pass at their usual speed and the remaining 3.16 four times as
  // fast, which makes 1.01 in all.
  struct {
    std::vector<PullResult> results;
    bool hurried;
    float seconds;
  } cases[] = {
      {{common}, false, 3.38f},
      {{rare}, false, 3.38f},
      {{epic}, false, 4.48f},
      {{shiny}, false, 4.48f},
      {std::vector<PullResult>(10, common), false, 9.6f},
      {std::vector<PullResult>(10, epic), false, 18.8f},
      {{common}, true, 0.22f + 3.16f / 4},  // the wait that has begun is not cut short
  };
  for (auto& c : cases) {
    Ui ui;
    SlotMachine& slots = ui.root().add<SlotMachine>();
    int finished = 0;
    slots.play(c.results, [&] { ++finished; });
    if (c.hurried) slots.hurry();
    float seconds = 0;
    for (; slots.is_playing() && seconds < 60; seconds += FRAME) ui.step(FRAME);
    // Time passes in whole frames, so the end can be off by a frame or two.
    EXPECT_NEAR(seconds, c.seconds, 2 * FRAME) << c.results.size() << " of " << c.results[0].rarity;
    EXPECT_EQ(finished, 1);
  }
}

TEST_F(Machines, ACapsuleIsPaidOnceAndTellsItsMovesWhenItOpens) {
  open(PageId::capsules);
  tap("gold");
  EXPECT_EQ(save.gold_capsule_coins, 2);
  // One move was there from the start, so the gold capsule has added two, and they are in the save
  // before it opens.
  EXPECT_EQ(save.capsule_moves.size(), 3u);
  tap("gold");
  tap("coin");
  wait(1);
  tap("coin");
  // Two gold coins and three others: the taps during the scene took none.
  EXPECT_EQ(save.gold_capsule_coins + save.capsule_coins, 5);
  EXPECT_FALSE(result());
  menu->take(of_kind(EventKind::back));
  EXPECT_EQ(menu->current(), PageId::capsules) << "back only speeds it up";
  ASSERT_TRUE(wait_for_result());
  accept();
  EXPECT_EQ(menu->ui().focus(), find("gold"));
}

TEST_F(Machines, ACapsuleOpensAlsoWhenItsPageWasLeftButNotOverAnotherPopUp) {
  // Once a plain pop-up is in the way, once an open list. The result waits behind either, however
  // long, and comes when back has closed it.
  for (bool is_list : {false, true}) {
    open(PageId::capsules);
    tap("coin");
    menu->go_home();
    if (is_list)
      dropdown(menu->ui().root(), {{"a"}}, 0, {}).spot({100, 100, 200, 40}).click();
    else
      menu->open_pop_up();
    wait(8);
    EXPECT_FALSE(result());
    menu->take(of_kind(EventKind::back));
    ASSERT_TRUE(wait_for_result());
    EXPECT_EQ(menu->current(), PageId::main);
    accept();
    EXPECT_FALSE(menu->has_pop_up());
  }
}

TEST_F(Machines, ACapsuleThatARunPreventedOpensAfterIt) {
  MenuExits exits;
  exits.play = [](const RunSetup&) { return false; };  // it is still being prepared
  Visitor::open(PageId::capsules, std::move(exits));
  wait(PAUSE);
  tap("gold");
  menu->start_run({});
  // Far longer than the scene needs, so it is the run being prepared that holds the result back.
  wait(8);
  EXPECT_FALSE(result()) << "nobody would see it";
  // Writing and loading the save stands for leaving the game and coming back: the unopened capsule
  // must be remembered. Once accepted it must not open again.
  finish_save();
  load_save();
  open(PageId::main);
  ASSERT_TRUE(wait_for_result());
  accept();
  open(PageId::main);
  wait(1);
  EXPECT_FALSE(result());
}

TEST_F(Machines, CapsulesJumpAndStayBehindTheirGlass) {
  CapsuleHeap heap;
  Random random(1);
  // Height grows downwards, so the highest capsule is the one with the smallest y.
  auto highest = [&] {
    auto& all = heap.capsules();
    return std::min_element(all.begin(), all.end(),
                            [](auto& a, auto& b) { return a.at.y < b.at.y; })
        ->at.y;
  };
  const float at_rest = highest();
  heap.nudge({0, 60}, 1, random);
  for (int i = 0; i < 8; ++i) heap.step(FRAME);
  EXPECT_LT(highest(), at_rest - 10);
  for (int i = 0; i < 600; ++i) {
    // Nudges come every 20 steps during the first 300; then the heap is left to settle.
    if (i % 20 == 0 && i < 300) heap.nudge({random.range(-100, 100), 40}, 1, random);
    // Each seventh step lasts half a second, as after a stall, and even that must not carry a
    // capsule through the glass.
    heap.step(i % 7 ? FRAME : 0.5f);
    for (const HeapCapsule& c : heap.capsules()) {
      // The glass is an ellipse around (0, 6), 108 wide and 78 high to each side. Divided by
      // these, a point on its edge has length 1: (108, 6) becomes (1, 0). The little above 1 is
      // for rounding.
      Vec2 share{c.at.x / 108, (c.at.y - 6) / 78};
      ASSERT_LT(length(share), 1.001f);
    }
  }
}
