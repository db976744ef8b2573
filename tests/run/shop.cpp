/*
 * Drives the merchant's shop by the same key, touch and pad events a player would cause, and
 * checks purchases, ways out and layout. SetUp starts a run with a trade and 1000 coins, and enter
 * opens the shop and waits until it takes presses. While it is open the run stands still, so
 * several tests look at what input in the shop does to the run afterwards. The last two build a
 * ShopPanel directly and measure its controls.
 */
#include "run/events/shop.h"

#include "engine/window.h"
#include "kit/actions.h"
#include "kit/fonts.h"
#include "run/events/map_events.h"
#include "run/events/merchant.h"
#include "run/events/trade.h"
#include "run/player/purse.h"
#include "run/player/wares.h"
#include "run/results/record.h"
#include "run/trial.h"

class ShopTest : public RunTest {
 protected:
  ShopTest() { ui_context().press = menu_press; }
  ~ShopTest() override {
    // The context, the view and the text size are shared by the whole program and would reach into
    // the next test if left changed.
    ui_context() = {};
    view() = {};
    set_text_size(0);
  }
  void SetUp() override {
    begin();
    begin_trade(*run, Merchant::red);
    run->purse->coins = 1000;
  }
  void enter() {
    open_shop(*run);
    // Presses are still ignored after 0.35 seconds and taken after 0.45.
    play(0.45f);
  }
  bool is_open() { return phase(*run) == Phase::shopping; }
  int owned() { return int(run->wares->bought.size()); }
};

TEST_F(ShopTest, IsPaidOnceHoweverQuicklyOnePresses) {
  open_shop(*run);
  play(0.35f);
  send("key_down 1\nkey_down R");  // quick enough to be meant for what was there before
  EXPECT_EQ(run->purse->coins, 1000);
  play(0.1f);
  // Two quick presses pay for new offers once: 1000 - 50 = 950.
  send("key_down R\nkey_down R");
  EXPECT_EQ(run->purse->coins, 950);
  Ware first = run->map_events->trade->offers[0];
  // The first press buys. All that follow must do nothing, neither buy a second ware nor pay for
  // new offers.
  send("key_down 1\nkey_down 1\nkey_down 2\nkey_down R\nkey_down Return");
  EXPECT_EQ(owned(), 1);
  EXPECT_EQ(run->purse->coins, 950 - row_of(first).price);
  EXPECT_EQ(result_of(*run).coins_spent, 50 + row_of(first).price);
  play(0.6f);
  EXPECT_TRUE(is_open());  // it says thank you
  double time = run->run_time;
  play(0.2f);
  // Closes between 0.6 and 0.8 seconds after the purchase. The clock of the run may gain just the
  // part of the 0.2 that comes after closing.
  EXPECT_FALSE(is_open());
  EXPECT_LT(run->run_time - time, 0.2);  // nothing was played before
}

TEST_F(ShopTest, ClosesByEveryWayBackAndIsTheSameAgain) {
  std::vector<Ware> offers = run->map_events->trade->offers;
  for (const char* back : {"key_down Escape", "key_down Backspace", "back", "pad_down 1"}) {
    enter();
    send(back);
    play(0.05f);
    EXPECT_FALSE(is_open()) << back;
    // The key that closes the shop must not open the pause as well.
    EXPECT_FALSE(run->paused) << back;
  }
  EXPECT_EQ(run->map_events->trade->offers, offers);
  EXPECT_EQ(run->purse->coins, 1000);
}

TEST_F(ShopTest, LeavesTheStickToTheThumbThatHoldsIt) {
  constexpr const char* OTHER_HAND = "touch_down 900 600 finger 1\ntouch_move 700 600 finger 1";
  // The thumb went down at 300 500 and was dragged 100 to the right before the shop opened. The
  // other hand leaves that direction alone, a move above the start turns it upwards, and lifting
  // the thumb stops the player.
  for (auto [events, speed] : {std::pair{OTHER_HAND, Vec2{100, 0}},
                               {"touch_move 300 300", Vec2{0, -100}},
                               {"touch_up 400 500", Vec2{}}}) {
    send("touch_down 300 500\ntouch_move 400 500");
    enter();
    send(events);
    send("key_down Escape");
    play(0.05f);
    EXPECT_EQ(player().velocity, speed) << events;
    // Lifts the thumb, so that the next round does not begin with a finger still down.
    send("touch_up 0 0");
  }
}

TEST_F(ShopTest, KeepsTheMouseFromAiming) {
  change_save().settings.manual_aim = true;
  enter();
  send("mouse_move 100 100\nkey_down Escape");
  play(0.05f);
  EXPECT_FALSE(player().aims_by_hand);
}

TEST_F(ShopTest, WaitsUnderThePauseAndGoesWhenTheRunIsGivenUp) {
  enter();
  // Losing the focus lays the pause over the shop. The keys sent after it must reach neither the
  // offers nor the way out.
  send("focus_lost\nkey_down 1\nkey_down Escape");
  EXPECT_EQ(phase(*run), Phase::paused);
  EXPECT_EQ(owned(), 0);
  run->paused = false;
  EXPECT_TRUE(is_open());
}

TEST_F(ShopTest, HonoursWhoHasMetAllMerchants) {
  for (int i = 0; i < MERCHANT_COUNT; ++i) {
    // The medal must still be missing before each merchant comes, the last one included. contains
    // goes first because at throws for an unknown key.
    EXPECT_FALSE(saved().medals.contains("mrk_col") && saved().medals.at("mrk_col").earned);
    bring_merchant(*run, Merchant(i), {300, 0});
  }
  EXPECT_TRUE(saved().medals.at("mrk_col").earned);
}

TEST_F(ShopTest, IsThereUntilItHasSoldOrSomethingGreaterHappens) {
  auto come = [&] {
    bring_merchant(*run, Merchant::green, player_at(*run) + Vec2{60, 0});
    EXPECT_FALSE(merchant_prompt(*run));  // it is still on its way
    play(2.1f);
    EXPECT_TRUE(merchant_prompt(*run));
  };
  come();
  play(74);
  EXPECT_TRUE(is_merchant_here(*run));
  // Stays about 75 seconds once it has arrived: still here after 74, gone after 75.5.
  play(1.5f);
  EXPECT_FALSE(is_merchant_here(*run));
  // Gives the merchant time to leave before the next one is brought.
  play(2.5f);

  come();
  run->purse->coins = 1000;
  send("key_down Return");
  play(0.45f);
  send("key_down 1");
  play(0.8f);
  EXPECT_EQ(owned(), 1);
  EXPECT_FALSE(is_merchant_here(*run));
  play(2.5f);

  come();
  run->slots->all.clear();  // nobody strikes it
  dummy({900, 0}, Type::normal, Type::none, true);
  // Longer than the 75 seconds it would stay otherwise. While the boss lives, the merchant waits
  // but cannot be spoken to.
  play(80);
  send("key_down Return");
  EXPECT_FALSE(is_open()) << "a boss comes before all";
  run->enemies->alive.clear();
  play(0.1f);
  send("key_down Return");
  EXPECT_TRUE(is_open()) << "the merchant has waited";
}

TEST_F(ShopTest, NamesWhatThePlayerOwnsBesideTheOffers) {
  ShopPanel empty(*run);
  // Taken before any ware is owned. With all of them listed, the first offer must not have moved.
  const Rect offer = empty.ui().root().find("ware0")->rect();
  for (int i = 0; i < WARE_COUNT; ++i) add_ware(*run, Ware(i));
  ShopPanel shop(*run);
  EXPECT_EQ(shop.ui().root().find("ware0")->rect(), offer);
  const std::vector<Control*> all = focusables(shop.ui().root());
  const Control* last = shop.ui().root().find(std::string(row_of(Ware(WARE_COUNT - 1)).id));
  EXPECT_NE(std::find(all.begin(), all.end(), last), all.end());
}

TEST_F(ShopTest, ShowsAllThatIsWrittenOnEveryScreen) {
  const View VIEWS[] = {{1280, 720, 1, {}},
                        {2532, 1170, 1, {60, 0, 60, 21}},
                        {1334, 750, 1.4f, {43, 0, 43, 15}},
                        {2048, 1536, 1, {0, 24, 0, 20}}};
  auto check = [&](const Ui& ui) {
    // One unit of slack allows for rounding at the edges.
    Rect safe = ui.safe_area().grown(1);
    for (Control* button : focusables(ui.root())) {
      Rect r = button->rect();
      EXPECT_TRUE(safe.has(r.at()) && safe.has({r.right(), r.bottom()})) << button->key();
      for (int i = 0; i < button->count(); ++i)
        EXPECT_LE(button->child(i).rect().bottom(), r.bottom()) << button->key();
    }
  };
  run->purse->coins = 99999;
  for (const View& v : VIEWS) {
    view() = v;
    set_text_size(2);
    // Shows three offers at a time until every ware has had its turn. The last group is cut short
    // when the number does not divide by three.
    for (int first = 0; first < WARE_COUNT; first += 3) {
      std::vector<Ware>& offers = run->map_events->trade->offers;
      offers.clear();
      for (int i = first; i < std::min(first + 3, WARE_COUNT); ++i) offers.push_back(Ware(i));
      SCOPED_TRACE(std::to_string(v.pixel_w) + ", " + std::string(row_of(offers[0]).id));
      ShopPanel shop(*run);
      check(shop.ui());
    }
  }
}
