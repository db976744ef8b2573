/*
 * Walks through the older menu as a player with a keyboard would: the test, the main page,
 * upgrades, pulls and settings. Input goes to the screen stack, whose top is the menu until a run
 * begins. Many tests press twice in a row, because a press too soon after the last must neither
 * spend coins nor start or erase anything. The results are read from texts on the page and from
 * the save that both games share.
 */
#include "older/menu/menu.h"
#include "engine/event.h"
#include "kit/kit.h"
#include "older/last_played.h"
#include "older/menu/pulls.h"
#include "older/navigation.h"
#include "progress/collection.h"
#include "progress/player.h"

namespace older {
namespace {

// Navigates the menu by keys only.
struct OlderMenu : NewPlayer {
  OlderMenu() {
    open_kit();
    open_menu(screens, revision, first_page());
    // A step without time, so that the new screen is on top before a test asks for it.
    screens.step(0);
  }
  ~OlderMenu() override { close_kit(); }

  // Throws std::bad_cast when another screen is on top, such as a run that has begun.
  Menu& menu() { return dynamic_cast<Menu&>(*screens.top()); }
  // Both events arrive before the one frame that follows, so a press is a short tap.
  void press(const std::string& key) {
    for (const char* event : {"0 key_down ", "0 key_up "})
      screens.take(read_events(event + key).events[0].event);
    screens.step(1 / 60.f);
  }
  // One long step, whatever the duration, unlike the frames of the current game's tests.
  void wait(float seconds) { screens.step(seconds); }
  void press_control(const std::string& key) {
    ASSERT_TRUE(menu().ui().focus_key(menu().ui().front(), key)) << key;
    press("Return");
  }
  // Searches shown controls only: what lies inside a hidden one is skipped with it. Texts are
  // compared before translation and filling in, which is why a test looks for "Pregunta %d / %d".
  bool shows(const std::string& text) {
    std::function<bool(const Control&)> has = [&](const Control& in) {
      for (int i = 0; i < in.count(); ++i)
        if (in.child(i).shown() && (in.child(i).text() == text || has(in.child(i)))) return true;
      return false;
    };
    return has(menu().ui().root());
  }

  const Revision& revision = *find_revision("e15");
  ScreenStack screens;
};

TEST_F(OlderMenu, LeadsFromTheTestThroughAllPages) {
  EXPECT_TRUE(screens.take(of_kind(EventKind::back)));  // else it ends the game
  wait(1);
  press("Return");
  press("Return");  // too soon for an answer
  EXPECT_TRUE(shows("Pregunta %d / %d"));
  for (int i = 0; i < 8; ++i) {  // always the first answer
    wait(0.3f);
    press("Return");
  }
  EXPECT_TRUE(shows("¡Aceptar!"));
  wait(0.7f);
  press("Return");
  ASSERT_EQ(owned_count(), 1);
  EXPECT_TRUE(owns(saved().selected));

  const char* titles[] = {"Solo los míos", "Mejoras permanentes", "Gacha · 9 regiones", "Misiones",
                          "Ajustes"};
  for (int page = 0; page < 5; ++page) {
    // The titles follow the order of the entries below "Jugar", so page 2 needs three presses of
    // Down. This counts on the focus being back on the first entry after each Escape.
    for (int down = 0; down <= page; ++down) press("Down");
    press("Return");
    EXPECT_TRUE(shows(titles[page])) << page;
    press("Escape");
    EXPECT_TRUE(shows("Jugar"));
  }
  press("Return");
  EXPECT_TRUE(screens.top()->is_play());
  EXPECT_EQ(last_played(), saved().selected);
}

TEST_F(OlderMenu, BuysForTheCreatureThatPlayedLastAlsoAfterARestart) {
  add_owned(7);
  add_owned(20);
  change_save().selected = 7;
  // With no run stored, the selected creature stands in.
  EXPECT_EQ(last_played(), 7);  // none has played yet
  set_last_played(20);
  finish_save();
  load_save();
  EXPECT_EQ(last_played(), 20);
  menu().show(PageId::upgrades);
  press_control(Page::FIRST);
  // The level goes to 20, which played last, and not to the selected 7.
  EXPECT_EQ(up_level(Upgrade::hp, 20), 1);
  // One not owned, one beyond the range of an int, and one in quotes. All fall back to the
  // selected creature.
  for (const char* unusable : {"21", "99999999999", "\"20\""}) {
    change_save().foreign["last_played"] = unusable;
    EXPECT_EQ(last_played(), 7) << unusable;
  }
}

TEST_F(OlderMenu, SpendsAndBeginsNothingOnASecondQuickPress) {
  add_owned(7);
  change_save().coins = 5000;
  handover().last_run.emplace();
  open_menu(screens, revision, PageId::main);  // with the summary of that run
  wait(1);
  // The first closes the summary; the second would begin a run if it counted.
  for (int i = 0; i < 2; ++i) press("Return");
  EXPECT_FALSE(screens.top()->is_play());
  press("Down");
  press("Down");
  // The first opens the upgrades and the second would buy the one in focus, which the unchanged
  // 5000 coins rule out.
  for (int i = 0; i < 2; ++i) press("Return");
  EXPECT_TRUE(shows("Mejoras permanentes"));
  EXPECT_EQ(saved().coins, 5000);
  menu().show(PageId::gacha);
  wait(1);
  press_control("Tirada ×1");
  wait(1);
  const int left = saved().coins;
  // The first closes the result and the second would pull again. The coins were noted after the
  // paid pull, so any change is a second payment.
  for (int i = 0; i < 2; ++i) press("Return");
  EXPECT_FALSE(shows("¡Resultado!"));
  EXPECT_EQ(saved().coins, left);
}

TEST_F(OlderMenu, StaysOnAnUpgradeThatHasBecomeTooDear) {
  add_owned(7);
  for (const char* upgrade : {Page::FIRST, "1"}) {
    change_save().coins = 300;
    menu().show(PageId::upgrades);
    menu().ui().focus_key(menu().ui().front(), upgrade);
    // More presses than 300 coins can pay for. The focus must stay even when the control can no
    // longer buy.
    for (int i = 0; i < 20; ++i) {
      wait(1);
      press("Return");
    }
    ASSERT_TRUE(menu().ui().focus());
    EXPECT_EQ(menu().ui().focus()->key(), upgrade);
  }
}

TEST_F(OlderMenu, DrawsTenCreaturesForOnePrice) {
  change_save().coins = PULL10_COST;
  menu().show(PageId::gacha);
  press_control("Tirada ×10");
  EXPECT_TRUE(shows("¡Resultado!"));
  int owned = 0;
  // Counts copies and not species, since a pull may bring the same creature twice.
  for (const auto& [species, entry] : saved().owned) owned += entry.copies;
  EXPECT_EQ(owned, 10);
  // The price took all the coins, so what is there now was paid back for duplicates.
  const int refunds = saved().coins;
  EXPECT_LT(refunds, PULL_COST * 10);
  press("Return");
  EXPECT_TRUE(shows("¡Resultado!"));  // nobody can have seen it yet
  wait(0.7f);
  press("Escape");
  EXPECT_FALSE(shows("¡Resultado!"));
  change_save().coins = PULL10_COST - 1;
  menu().refresh();
  // One coin short: the payment fails as a whole and takes nothing.
  EXPECT_FALSE(pay_coins(PULL10_COST));
  EXPECT_EQ(saved().coins, PULL10_COST - 1);
}

TEST_F(OlderMenu, BeginsAnewAfterTwoPresses) {
  add_owned(7);
  change_save().settings.music = 15;
  menu().show(PageId::settings);
  press_control("reset");
  press_control("reset");  // a double click
  EXPECT_EQ(owned_count(), 1);
  wait(1);
  // Any other control withdraws the question, so the press after it asks anew and only the one a
  // second later erases.
  press_control(Page::FIRST);  // another press disarms it
  press_control("reset");
  EXPECT_EQ(owned_count(), 1);
  wait(1);
  press_control("reset");
  screens.step(0);
  EXPECT_EQ(owned_count(), 0);
  EXPECT_EQ(saved().settings.music, 15);
  EXPECT_TRUE(shows("Empezar el test"));
}

}  // namespace
}  // namespace older
