/*
 * Checks the texts that float over the world, and the lines, headlines and toasts that share the
 * screen. Tests hand texts to the run, let time pass with play, and read run->notices or said() to
 * see what is there and whose turn it is. Timers such as toast_t and headline_t stay at 0 as long
 * as a notice waits, which is how the order of turns is observed. Most numbers of seconds lie just
 * before or just after a limit, so changing a duration means changing them too.
 */
#include "run/notices.h"

#include <gtest/gtest.h>

#include <set>

#include "progress/save.h"
#include "run/camera.h"
#include "run/hud/layout.h"
#include "run/powers/giant.h"
#include "run/trial.h"

namespace {

class NoticesShown : public RunTest {
 protected:
  void SetUp() override {
    RunTest::SetUp();
    begin();
  }
  // Gives the texts in the order they are stored, hidden ones included; those with no opacity are
  // left out by the shown lambda further down instead.
  std::vector<std::string> floating() {
    std::vector<std::string> texts;
    for (const Floater& one : run->notices->floaters) texts.push_back(one.text);
    return texts;
  }
  // The front is the headline on screen or the next one waiting, so the list must not be empty
  // here.
  const std::string& title() { return run->notices->headlines.front().title; }
};

using Texts = std::vector<std::string>;

}  // namespace

TEST_F(NoticesShown, NumbersShowOnlyToWhoWantsThem) {
  float_number(*run, {}, 36.5, {});
  // A number beyond the largest unit stops at 1000.0T instead of growing into hundreds of digits,
  // and the sign is put before it.
  float_number(*run, {}, 1e300, {}, 18, '+');
  EXPECT_EQ(floating(), (Texts{"37", "+1000.0T"}));
  run->notices->floaters.clear();
  // The setting silences numbers alone; the word sent after it still floats.
  change_save().settings.damage_numbers = false;
  float_number(*run, {}, 12, {}, 40, '-');
  float_text(*run, {}, "¡Crítico!", {});
  EXPECT_EQ(floating(), Texts{"¡Crítico!"});
}

TEST_F(NoticesShown, SlowDevicesShowFewerNumbersButAllThatMatters) {
  const size_t most[] = {80, 28, 10};
  for (int level = 0; level < 3; ++level) {
    change_save().settings.performance = level;
    run->notices->floaters.clear();
    // Spaced 200 apart, since numbers close together would be summed into one and the limit would
    // not be reached.
    for (int i = 0; i < 100; ++i) float_number(*run, {200.f * float(i), 0}, 1, {});
    EXPECT_EQ(run->notices->floaters.size(), most[level]);
    // Words are not held to the limit: at level 0 there are then 81 texts.
    float_text(*run, {}, "¡Un objeto!", {}, 24);
    EXPECT_EQ(run->notices->floaters.size(), most[level] + 1);
  }
}

TEST_F(NoticesShown, NumbersThatWouldCoverOneAnotherAreSummedUp) {
  auto hit = [&](float x, double damage) { float_number(*run, {x, 100}, damage, {}); };
  // 100 and 105 are close enough to become one 12, while the hit at 400 keeps its own number.
  hit(100, 5);
  hit(105, 7);
  hit(400, 9);
  EXPECT_EQ(floating(), (Texts{"12", "9"}));
  float_number(*run, {100, 100}, 3, {}, 18, '-');
  float_number(*run, {100, 100}, 4, {}, 18, '-');
  EXPECT_EQ(floating(), (Texts{"12", "9", "-3", "-4"}))
      << "what the player lost is told hit by hit";
  // After 0.4 seconds the 12 takes no more hits: a new 2 is added at the end and the old sum is
  // removed from the list.
  play(0.4f);
  hit(100, 2);
  EXPECT_EQ(floating(), (Texts{"9", "-3", "-4", "2"})) << "an old sum makes room";
}

TEST_F(NoticesShown, OnlyTheLargestHitsOfACrowdAreTold) {
  auto hit = [&](int place, double damage) {
    // Lays the hits out in rows of seven, 80 by 60 apart around the player, so that none are
    // summed.
    float_number(*run,
                 player().body.at + Vec2{80.f * float(place % 7 - 3), 60.f * float(place / 7)},
                 damage, {});
  };
  // Numbers that lost their place stay in the list with no opacity, so opacity is what counts
  // here. A multiset, because 20 occurs twice.
  auto shown = [&] {
    std::multiset<int> numbers;
    for (const Floater& one : run->notices->floaters)
      if (one.opacity > 0) numbers.insert(int(one.number));
    return numbers;
  };
  // Gives 20, 20, 21 and so on up to 27: nine numbers, as many as are shown at once.
  for (int i = 0; i < 9; ++i) hit(i, 20 + std::max(0, i - 1));
  play(0.4f);
  EXPECT_EQ(shown(), (std::multiset<int>{20, 20, 21, 22, 23, 24, 25, 26, 27}));
  // The 5 is smaller than all that are shown and stays hidden; the 99 takes the place of one 20.
  hit(9, 5);
  hit(10, 99);
  play(0.2f);
  EXPECT_EQ(shown(), (std::multiset<int>{20, 21, 22, 23, 24, 25, 26, 27, 99}));
  // The first nine are gone after 0.72 seconds. The 5 is still young and has room now, but must
  // stay hidden.
  play(0.12f);
  EXPECT_EQ(shown(), std::multiset<int>{99}) << "what was left out doesn't appear late";
}

TEST_F(NoticesShown, OneWordIsEnoughForAllWhoAreStruckAtOnce) {
  for (int i = 0; i < 3; ++i)
    float_word(*run, {400.f * float(i), 0}, "¡Congelado!", {}, icon("type:ice"));
  // Only the first stands at x = 0 and keeps its word without a picture.
  for (const Floater& one : run->notices->floaters)
    EXPECT_EQ(one.picture != nullptr, one.at.x > 0) << "the others show a sign";
  EXPECT_EQ(floating().size(), 3u);
}

TEST_F(NoticesShown, NumbersRiseAndGo) {
  float_number(*run, {100, 100}, 1, {});
  const std::vector<Floater>& all = run->notices->floaters;
  play(0.5f);
  // y grows downwards, so rising 19 units in half a second leads from 100 to 81.
  EXPECT_NEAR(all[0].at.y, 100 - 19, 0.1f);
  run->paused = true;
  // A pause must not age the number: it goes after 0.75 seconds of play, however long the pause
  // was.
  play(1);
  EXPECT_EQ(all.size(), 1u);
  run->paused = false;
  play(0.25f);
  EXPECT_TRUE(all.empty());
}

TEST_F(NoticesShown, ThePlayerPushesItsTextsAhead) {
  Creature& body = run->player->body;
  float_text(*run, body.head(4), "+PS", {});
  float_text(*run, body.head(4), "Escudo", {});
  const std::vector<Floater>& all = run->notices->floaters;
  const float apart = all[0].at.y - all[1].at.y;
  // The player moves up into its own texts, which have to stay above the head and keep their
  // distance from one another.
  body.at.y -= 15;
  play(0.02f);
  EXPECT_LT(all[0].at.y, body.head().y);
  EXPECT_FLOAT_EQ(all[0].at.y - all[1].at.y, apart);

  run->giant->left = 9;
  run->giant->growth = 9;  // its head is behind the clock
  play(0.02f);
  // Compares the upper edge of the higher text with the lower edge of the clock, both in screen
  // coordinates.
  EXPECT_GE(on_screen(*run, all[1].at).y - all[1].size, lay_out(*run).giant.bottom())
      << "the clock hides none";
  EXPECT_GT(all[0].at.y - all[1].at.y, 0.9f * apart);
}

TEST_F(NoticesShown, WordsRiseOffTheNumbersOfTheSameBlow) {
  const Vec2 at = player().body.at + Vec2{200, 0};
  float_text(*run, at, "¡Crítico!", {}, 16);
  float_number(*run, at, 36, {});
  play(0.1f);
  const std::vector<Floater>& all = run->notices->floaters;
  // The word was sent first and is all[0]; it has to be more than 10 units above the number that
  // began at the same point.
  EXPECT_GT(all[1].at.y - all[0].at.y, 10);
}

TEST_F(NoticesShown, LinesTakeTurnsAsLongAsTheyAreTrue) {
  say(*run, "boss", 9);
  say(*run, "merchant", 3);
  say(*run, "shout", 1);
  say(*run, "merchant", 3);
  mention(*run, "beaten");
  EXPECT_EQ(said(*run), "boss");
  // A line gives way to a waiting one after about 1.5 seconds, though boss would be true for 9.
  play(1.4f);
  EXPECT_EQ(said(*run), "boss");
  play(0.2f);
  EXPECT_EQ(said(*run), "merchant") << "the first has been read, the last says nothing new";
  run->paused = true;
  play(9);
  run->paused = false;
  // 3.1 seconds of play have passed, so merchant's 3 are over, shout's single second ran out while
  // it waited, and the mention is dropped.
  play(1.5f);
  EXPECT_EQ(said(*run), "") << "too late for what was only true for a moment";

  mention(*run, "beaten");
  EXPECT_EQ(said(*run), "beaten");
  // A line takes the place of a mention at once, without waiting for it to be read.
  say(*run, "capture it");
  EXPECT_EQ(said(*run), "capture it");
  say(*run, "run");
  unsay(*run, "capture it");
  EXPECT_EQ(said(*run), "run");
  play(2.7f);
  EXPECT_EQ(said(*run), "");

  say(*run, "tide", 2);
  headline(*run, {.title = "a boss", .seconds = 3});
  // The title's 3 seconds are not taken from the line's 2, so tide lasts until about 5.
  play(4.8f);
  EXPECT_EQ(said(*run), "tide") << "a title stands in its place";
  play(0.4f);
  EXPECT_EQ(said(*run), "");
}

TEST_F(NoticesShown, ToastsWaitForWhatIsTrueNow) {
  toast(*run, {.text = "goal"});
  say(*run, "beaten", 2);
  // The line holds the screen for 2 seconds; the toast's clock starts only after that.
  play(1.9f);
  EXPECT_EQ(run->notices->toast_t, 0);
  play(0.2f);
  EXPECT_GT(run->notices->toast_t, 0);
}

TEST_F(NoticesShown, TitlesAndToastsWaitForOneAnother) {
  headline(*run, {.title = "a", .seconds = 1});
  headline(*run, {.title = "b", .seconds = 1});
  toast(*run, {.text = "c"});
  play(0.5f);
  EXPECT_EQ(title(), "a");
  EXPECT_EQ(run->notices->toast_t, 0);
  play(0.6f);
  EXPECT_GT(run->notices->toast_t, 0);
  // The toast goes between the two titles: b is already at the front, but its clock stands still
  // until the toast has gone.
  EXPECT_EQ(title(), "b");
  EXPECT_EQ(run->notices->headline_t, 0);
  play(2.8f);
  EXPECT_TRUE(run->notices->toasts.empty());
  EXPECT_GT(run->notices->headline_t, 0);
  play(1);
  EXPECT_TRUE(run->notices->headlines.empty());
}
