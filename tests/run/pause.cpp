/*
 * Checks the pause screen, the summary and report after a run, and the figures they tell. A test
 * begins a run, opens a screen over it and sends events to that screen instead of to the run, then
 * looks at the focused control, the saved settings or the run itself. Screens are advanced by
 * their own step, apart from play, which moves the run. The interface context, the view, the text
 * size, the language and the queue of announcements are global, so what a test changes there has
 * to be put back or used up.
 */
#include "run/hud/pause.h"

#include "engine/ui/values.h"
#include "kit/actions.h"
#include "kit/fonts.h"
#include "kit/goal_toasts.h"
#include "kit/language.h"
#include "kit/toast.h"
#include "progress/handover.h"
#include "run/camera.h"
#include "run/ending.h"
#include "run/hud/pause_summary.h"
#include "run/hud/summary.h"
#include "run/player/purse.h"
#include "run/results/record.h"
#include "run/results/tally.h"
#include "run/stick.h"
#include "run/tower/tower.h"
#include "run/trial.h"

namespace {

// Holds one pause screen at a time and notes in closed whether it asked to be left. A test calls
// begin() before pause(), because the screen works on the run.
class PauseTest : public RunTest {
 protected:
  PauseTest() { ui_context().press = menu_press; }
  // Undoes what tests set for the whole program, such as a translate function that refers to a
  // test's own variables.
  ~PauseTest() override {
    ui_context() = {};
    view() = {};
    set_text_size(0);
  }

  // Opens a fresh screen in place of the last one, so a test can call it repeatedly; closed is
  // cleared for the new one.
  void pause() {
    run->paused = true;
    closed = false;
    screen =
        std::make_unique<PauseScreen>(*run, PauseExits{[this](const Screen&) { closed = true; }});
  }
  void press(const std::string& events) {
    send(events, [this](const Event& event) { screen->take(event); });
  }
  void key(const char* name) {
    press("key_down " + std::string(name) + "\nkey_up " + std::string(name));
  }
  // Needs something to have the focus, as the pointer is not checked.
  std::string focused() const { return screen->ui().focus()->key(); }
  // Finds a control by its key, which for many settings is their Spanish label. A missing one
  // throws, so the test fails with its name. Ask again after a press instead of keeping the
  // reference, since controls may have been rebuilt.
  Control& keyed(const std::string& key) {
    screen->step(0);  // what a press has changed is made anew
    if (Control* control = screen->ui().root().find(key)) return *control;
    throw std::runtime_error("nothing with the key " + key);
  }

  std::unique_ptr<PauseScreen> screen;
  bool closed = false;
};

// Looks a row up by its label as the player reads it; an unknown label gives "nothing", which
// matches no expected value.
std::string value_of(const Run& run, std::string_view name) {
  for (const StatRow& row : stat_rows(run))
    if (row.name == name) return row.value.as_written();
  return "nothing";
}

}  // namespace

TEST_F(PauseTest, GoesOnByEveryWayBack) {
  begin();
  for (const char* back : {"key_down P", "key_down Escape", "key_down X", "key_down Backspace",
                           "back", "pad_down 6", "pad_down 1", "key_down Space"}) {
    pause();
    press(back);
    EXPECT_TRUE(closed) << back;
    // The screen itself lets the run go on; closing alone would leave it paused.
    EXPECT_FALSE(run->paused) << back;
  }
  pause();
  press("key_down W\nwheel 1\ntouch_down 5 300\ntouch_up 5 300");
  EXPECT_FALSE(closed);
  // A negative finger means the stick is not held: a touch on the pause screen must not reach the
  // run.
  EXPECT_LT(run->stick->finger, 0);
}

// Where the thumb rests during the fight, there is a button that ends the run.
TEST_F(PauseTest, IgnoresWhatWasMeantForTheFightWhenItOpensByItself) {
  begin();
  // The run loses the focus before the screen opens, which is what makes the screen ignore early
  // input.
  send("focus_lost");
  pause();
  // A step of no length lays the buttons out, so that their places can be read without using up
  // the waiting time.
  screen->step(0);
  Vec2 at;
  for (const Control* button : focusables(screen->ui().root()))
    if (button->key() == "abandon") at = button->rect().centre();
  const std::string place = std::to_string(at.x) + " " + std::to_string(at.y),
                    tap = "touch_down " + place + "\ntouch_up " + place;
  // A tap, a pad button, a key and the back gesture are all ignored at first; after 0.8 seconds
  // the same tap ends the run.
  press(tap + "\npad_down 6\nkey_down Space\nback");
  EXPECT_FALSE(closed);
  screen->step(0.8f);
  press(tap);
  EXPECT_TRUE(closed);
  EXPECT_TRUE(has_ended(*run));
}

TEST_F(PauseTest, ChangesItsTabAtTheFirstTap) {
  begin();
  pause();
  // A key comes first so that prompts for keys are on the screen. The finger then removes them
  // between its going down and coming up, and the tap must still count.
  key("Right");
  screen->step(0);
  const Vec2 at = keyed("options_tab").rect().centre();
  const std::string place = std::to_string(at.x) + " " + std::to_string(at.y);
  press("touch_down " + place);
  screen->step(0);  // the prompts for keys go
  press("touch_up " + place);
  screen->step(0);
  EXPECT_EQ(focused(), "resume");
}

TEST_F(PauseTest, OpensOnTheSummaryAndStopsAtTheLastPage) {
  begin();
  pause();
  EXPECT_EQ(focused(), "back");
  key("Q");
  // Q on the first page stays there instead of going round to the last.
  EXPECT_EQ(focused(), "back");
  key("Right");
  EXPECT_EQ(focused(), "abandon");
  key("Right");
  EXPECT_EQ(focused(), "back");
  key("E");
  // E has already led to the options, so PageDown finds no further page and must not go round to
  // the summary.
  key("PageDown");
  EXPECT_EQ(focused(), "resume");
  // A newly opened screen begins at the summary again, whatever page the last one was left on.
  pause();
  EXPECT_EQ(focused(), "back");
}

TEST_F(PauseTest, ChangesWhatThePlayerWantsAtOnce) {
  begin();
  pause();
  key("E");
  // A reference to the live record, so each check below sees a change as soon as it is made,
  // without closing the screen.
  const SettingsRecord& settings = saved().settings;
  dynamic_cast<Tabs&>(keyed("Rendimiento")).tab(2).click();
  EXPECT_EQ(settings.performance, 2);
  for (bool silent : {true, false}) {
    keyed("Sonido").click();
    EXPECT_EQ(settings.mute, silent);
  }
  keyed("Joystick fijo").click();
  EXPECT_TRUE(settings.stick_fixed);
  keyed("Apuntado manual").click();
  EXPECT_TRUE(settings.manual_aim);
  // Each click goes one size up, and from the largest back to 0.
  for (int size : {1, 2, 0}) {
    keyed("Texto").click();
    EXPECT_EQ(settings.text_size, size);
  }
  auto slide = [this](const char* key, float value) {
    dynamic_cast<Slider&>(keyed(key)).set(value);
  };
  slide("Música", 35);
  slide("Efectos", 0);
  slide("Visión", 120);
  EXPECT_EQ(settings.music, 35);
  EXPECT_EQ(settings.sfx, 0);
  EXPECT_EQ(settings.camera_zoom, 120);
  // The slider counts in percent, and 120 reaches the camera of the running game as 1.2 at once.
  EXPECT_FLOAT_EQ(run->camera->zoom, 1.2f);
}

TEST_F(PauseTest, KeepsAllButtonsInReach) {
  const View VIEWS[] = {{1280, 720, 1, {}},
                        {2532, 1170, 1, {60, 0, 60, 21}},
                        {2532, 1170, 1.4f, {43, 0, 43, 15}},
                        {1334, 750, 1.4f, {43, 0, 43, 15}},
                        {1334, 750, 1, {60, 0, 60, 21}},
                        {2048, 1536, 1, {0, 24, 0, 20}}};
  // Other languages need half as much room again.
  ui_context().translate = [](const std::string& text) {
    // Adds the first half of the text to itself, so 8 bytes become 12.
    return text + text.substr(0, text.size() / 2);
  };
  // The tower has the longest report, with all that can be won.
  begin(Mode::tower);
  run->tower->log.assign(3, {.floor = 36, .seconds = 128, .damage_percent = 100});
  *run->purse = {.tickets = 1, .tickets10 = 1, .capsule_coins = 1, .gold_capsule_coins = 1};
  // Every control that can take the focus must lie in the permitted area with one unit to spare
  // for rounding, be at least 48 wide and high, and meet no other. An empty screen fails too, as
  // it would otherwise pass unseen.
  auto check = [](const Ui& ui) {
    Rect safe = ui.safe_area().grown(1);
    std::vector<Control*> all = focusables(ui.front());
    EXPECT_FALSE(all.empty());
    for (size_t i = 0; i < all.size(); ++i) {
      Rect r = all[i]->rect();
      SCOPED_TRACE(all[i]->text());
      EXPECT_TRUE(safe.has(r.at()) && safe.has({r.right(), r.bottom()}));
      EXPECT_GE(std::min(r.w, r.h), 48);
      // Compares with the earlier ones only, so each pair is looked at once.
      for (size_t j = 0; j < i; ++j) EXPECT_FALSE(r.meets(all[j]->rect())) << all[j]->text();
    }
  };
  for (const View& v : VIEWS)
    for (int letters : {0, 2}) {
      view() = v;
      set_text_size(letters);
      SCOPED_TRACE(std::to_string(v.pixel_w) + ", scale " + std::to_string(v.interface_scale) +
                   ", letters " + std::to_string(letters));
      pause();
      check(screen->ui());
      press("pad_down 10");
      check(screen->ui());
      SummaryScreen end(*run, {});
      // Five seconds on, because the summary has no focused button when it has just opened.
      end.step(5);
      check(end.ui());
      check(ReportScreen(*run->record->summary, {}).ui());
    }
}

TEST_F(PauseTest, TellsWhatTheCreatureIsWorth) {
  begin();
  // 36.9 is told as 36: health is rounded down, not to the nearest.
  player().health.begin(36.9, 100);
  EXPECT_EQ(value_of(*run, "Vida"), "36 / 100");
  EXPECT_EQ(value_of(*run, "Daño"), "100%");
  EXPECT_EQ(value_of(*run, "Tipos"), "Normal");
  EXPECT_EQ(stat_rows(*run).size(), 21u);
  raise_boost(*run, Boost::atk);
  run->build->items[0] = HeldItem::critmonocle;
  EXPECT_EQ(value_of(*run, "Daño"), "110%");
  // The factors multiply: 1.1 from this run times 1.5 gives 165%, where adding would give 160%.
  run->build->perks.atk = 1.5f;  // bought between two runs
  EXPECT_EQ(value_of(*run, "Daño"), "165%");
  EXPECT_EQ(value_of(*run, "Prob. de crítico"), "15%");
}

TEST_F(PauseTest, CountsOnlyTheLastSecondsAsLately) {
  begin();
  const PlayerMove& bolt = *active_group(*run)[0];
  // The damage is written straight into the tally, so the figures do not depend on a move hitting
  // anything.
  Dealt& dealt = run->tally->of(bolt.id);
  dealt.damage = 500;
  // With no time gone, the whole 500 is told as one second's worth instead of being divided by
  // nothing.
  EXPECT_EQ(dps(*run, bolt), 500);
  play(1.01f);
  EXPECT_EQ(dps(*run, bolt), 0);
  dealt.damage += 400;
  play(10);
  // 400 over 10 seconds is 40, and over 20 seconds 20; two seconds later the damage is too old to
  // count.
  EXPECT_NEAR(dps(*run, bolt), 40, 0.1);
  play(10);
  EXPECT_NEAR(dps(*run, bolt), 20, 0.1);
  play(2);
  EXPECT_EQ(dps(*run, bolt), 0);
}

TEST_F(PauseTest, EndsTheRunWhenThePlayerGivesUp) {
  begin();
  run->run_time = 600;
  run->purse->coins = 16;
  pause();
  keyed("abandon").click();
  EXPECT_TRUE(closed);
  play(0.02f);
  EXPECT_TRUE(is_summary_due(*run));
  EXPECT_EQ(saved().stats[Stat::runs], 1);
  // The end adds 100 to the 16 coins that were picked up.
  EXPECT_EQ(run->record->summary->coins, 116);
  EXPECT_FALSE(run->record->summary->run.dead);
}

// As the report of the last run does on a page, which opens it before its language has come.
TEST_F(PauseTest, ReportsInALanguageThatComesLater) {
  begin();
  give_up(*run);
  play(0.1f);
  ReportScreen report(*run->record->summary, {});
  set_language("en");
  int names = 0;
  // Used to listen: the text comes back unchanged, but the English name is counted when the report
  // asks for it after the change of language.
  ui_context().translate = [&](const std::string& text) {
    names += text == "Live Coal";
    return text;
  };
  report.step(0.1f);
  EXPECT_EQ(names, 2);  // in the list, and where the moves are explained
  // The language outlives the fixture, so it is set back here for the tests that follow.
  set_language("es");
}

TEST_F(PauseTest, TellsReachedGoalsAboveTheSummaryOneAtATime) {
  begin();
  hurt_player(*run, {.amount = 1000});
  play(5);
  std::deque<Announcement>& goals = handover().announcements;
  SummaryScreen end(*run, {});
  goals.assign(3, &all_achievements()[0]);
  std::vector<size_t> left;
  for (int i = 0; i < 4; ++i) {
    left.push_back(goals.size());
    // Two seconds are enough for the first goal to leave the queue; each later one needs the toast
    // before it to run its full time.
    for (float t = 0; t < (i == 0 ? 2 : TOAST_SECONDS); t += 0.05f) end.step(0.05f);
  }
  EXPECT_EQ(left, (std::vector<size_t>{3, 2, 1, 0}));
}

TEST_F(PauseTest, LeavesGoalsThatWereNotShownToTheNextScreens) {
  begin();
  give_up(*run);
  for (const char* goal : {"seen", "left", "also left"}) toast(*run, {.text = goal});
  auto summary = std::make_unique<SummaryScreen>(*run, [](const Screen&) {});
  // Three seconds give the first toast its turn and leave the other two waiting.
  for (int i = 0; i < 30; ++i) summary->step(0.1f);
  summary.reset();
  // The two left over go to one menu each, and the third menu finds nothing; the one that was seen
  // does not return.
  for (bool expected : {true, true, false}) {
    Ui menu;
    const GoalToasts& toasts = menu.root().add<GoalToasts>();
    menu.step(0.1f);
    EXPECT_EQ(!toasts.is_empty(), expected);
  }
}

TEST_F(PauseTest, AsksForAnotherRunOnlyWhenThePlayerHasSeenTheEnd) {
  begin();
  hurt_player(*run, {.amount = 1000});
  play(5);
  int asked = 0;
  SummaryScreen end(*run, [&](const Screen&) { ++asked; });
  // Lets the summary run in small steps, then presses and releases Space once.
  auto wait_and_press = [&](float seconds) {
    for (float t = 0; t < seconds; t += 0.05f) end.step(0.05f);
    send("key_down Space\nkey_up Space", [&](const Event& event) { end.take(event); });
  };
  wait_and_press(0.5f);
  EXPECT_EQ(end.ui().focus(), nullptr);
  wait_and_press(0.5f);  // the words were read
  EXPECT_TRUE(end.ui().focus());
  // Presses half a second apart do not leave the screen, but one after a rest of 0.8 seconds does.
  for (int i = 0; i < 2; ++i) wait_and_press(0.5f);
  EXPECT_EQ(asked, 0) << "who goes on as in the fight has seen nothing yet";
  wait_and_press(0.8f);
  EXPECT_EQ(asked, 1);
}
