/*
 * Drives the game through its events and frames, with a window, a save file in a temporary folder,
 * and menus and runs on a stack of screens. The fixtures build on each other: Games gives each
 * test a fresh folder and an open window, RunOnScreen puts a run on the stack, and SettingsInARun
 * pauses it and opens the settings over it. Tests that start over from the disk call finish_save
 * before load_save, so that the changes are in the file when it is read.
 */
#include "app/game.h"

#include <SDL.h>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>

#include "app/navigation.h"
#include "content/painted.h"
#include "engine/atlas.h"
#include "engine/files.h"
#include "engine/picture.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/actions.h"
#include "kit/fonts.h"
#include "kit/kit.h"
#include "kit/language.h"
#include "kit/theme.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/save.h"
#include "progress/settlement.h"
#include "run/cards/cards.h"
#include "run/ending.h"
#include "run/events/map_events.h"
#include "run/events/shop.h"
#include "run/events/trade.h"
#include "run/hud/hud.h"
#include "run/hud/notes.h"
#include "run/hud/summary.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/run.h"
#include "run/run_screen.h"
#include "run/start.h"

namespace {

// Declared before the stack in each test, since the screens write into it until they are gone.
struct Log {
  std::vector<EventKind> heard;
  int steps = 0, uploads = 0;
};

// Writes down what happens to it, and how often its picture had to go to the graphics card.
class Witness : public Screen {
 public:
  Witness(Log& log, bool takes) : log_(log), takes_(takes) {}
  bool take(const Event& event) override {
    log_.heard.push_back(event.kind);
    // A late change: if 777 is in the file afterwards, the save was written after the screens
    // heard of the event.
    if (event.kind == EventKind::background) change_save().coins = 777;
    return takes_;
  }
  void step(float) override { ++log_.steps; }
  void draw(Canvas& canvas) const override {
    // Asked before drawing, because drawing puts a missing picture into the atlas.
    log_.uploads += !Atlas::get().has(picture_);
    canvas.picture(picture_, {0, 0, 4, 4});
  }

 private:
  Log& log_;
  bool takes_;
  Picture picture_{Pixels(4, 4)};
};

// A screen of one colour. Any press closes it.
struct Poster : Screen {
  Poster(ScreenStack& all, Colour c, int o) : stack(all), colour(c), order(o) {}
  bool take(const Event& event) override {
    if (event.kind == EventKind::key_down) stack.close(*this);
    return true;
  }
  void step(float) override {}
  void draw(Canvas& canvas) const override {
    canvas.place({order});
    canvas.box({0, 0, 9999, 9999}, colour);
  }

  ScreenStack& stack;
  Colour colour;
  int order;
};

class Games : public PaintedTest {
 protected:
  // The old folder and the handover would carry state from one test into the next, so both are
  // reset before load_save.
  void SetUp() override {
    folder = testing::TempDir() + "brambleroam_game";
    std::filesystem::remove_all(folder);
    ASSERT_TRUE(make_folder(folder));
    set_user_folder(folder);
    handover() = {};
    load_save();
    ASSERT_TRUE(open_window({"test", 64, 64, true, false})) << window_fault();
    window_events();
  }
  void TearDown() override {
    close_window();
    finish_save();  // else its writing meets the next test, which deletes the folder
  }

  // Goes through SDL's own queue, so that the game meets the event as it would on a device. False
  // means that the game wants to end.
  bool frame_after(Game& game, Uint32 type) {
    SDL_Event event{};
    event.type = type;
    SDL_PushEvent(&event);
    return game.frame();
  }

  std::string folder;
};

}  // namespace

TEST_F(Games, SleepInTheBackgroundWithTheirSaveOnTheDisk) {
  Log log;
  Game game;
  game.screens.open(std::make_unique<Witness>(log, false));
  EXPECT_TRUE(game.frame());
  EXPECT_TRUE(frame_after(game, SDL_APP_WILLENTERBACKGROUND));
  EXPECT_TRUE(game.asleep());
  // No finish_save here: the system may stop the game as soon as it sleeps, so the file must be
  // complete already.
  EXPECT_NE(read_file(folder + "/save.json").bytes.find("777"), std::string::npos);
  game.frame();
  // Three frames but one step: time stands still from the frame that falls asleep.
  EXPECT_EQ(log.steps, 1);
  EXPECT_TRUE(frame_after(game, SDL_APP_DIDENTERFOREGROUND));
  EXPECT_FALSE(game.asleep());
  EXPECT_EQ(log.steps, 2);
  EXPECT_FALSE(frame_after(game, SDL_QUIT));
  EXPECT_EQ(log.heard,
            (std::vector{EventKind::background, EventKind::foreground, EventKind::quit}));
}

TEST_F(Games, UploadAgainWhatTheGraphicsCardLost) {
  Log log;
  Game game;
  game.screens.open(std::make_unique<Witness>(log, false));
  game.frame();
  game.frame();
  EXPECT_EQ(log.uploads, 1);
  frame_after(game, SDL_RENDER_DEVICE_RESET);
  EXPECT_EQ(log.uploads, 2);
}

TEST_F(Games, ShowTheTopmostScreenOverAllOthers) {
  ScreenStack screens;
  Gpu gpu;
  ASSERT_TRUE(gpu.open());
  Canvas canvas;
  auto shown = [&] {
    canvas.begin(8, 8, 1, {});
    screens.draw(canvas);
    return gpu.capture(canvas).get(4, 4);
  };
  screens.open(std::make_unique<Poster>(screens, Colour(0xff0000), 100));
  // An order of -5 still covers 100, because orders count only within a screen.
  screens.open(std::make_unique<Poster>(screens, Colour(0x00ff00), -5));
  EXPECT_EQ(shown(), (Rgba{0, 255, 0, 255}));
  screens.take(of_kind(EventKind::key_down));
  EXPECT_EQ(shown(), (Rgba{255, 0, 0, 255}));
  screens.step(0);
  screens.take(of_kind(EventKind::key_down));
  EXPECT_EQ(screens.top(), nullptr);
}

TEST_F(Games, KeepTheDisplayOnOnlyWhileOnePlays) {
  ScreenStack screens;
  open_run(screens, start_run({}, 1));
  // SDL disables the screen saver to keep the display on, so false means that it stays on.
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());
  screens.take(of_kind(EventKind::focus_lost));  // pauses
  for (int i = 0; i < 2; ++i, finish_pictures()) screens.step(1 / 60.f);
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  screens.step(1);  // it has been seen
  screens.take(of_kind(EventKind::back));
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());
}

// From a run through the menu into the next run, which is prepared on another thread while the menu
// is drawn. Run it with a thread sanitizer to look for races.
TEST_F(Games, AreAClosedCircle) {
  add_owned(roles().default_species);
  EXPECT_EQ(take_first_page(), PageId::main);  // the news are known
  view() = {};
  ScreenStack screens;
  Canvas canvas;
  auto run = start_run({}, 1);
  final_death(*run);
  open_run(screens, std::move(run));
  auto wait_for_screen = [&](auto arrived) {
    // At most 3000 steps, 100 seconds of game time, so that a screen that never comes fails the
    // test instead of hanging it.
    for (int i = 0; i < 3'000 && !arrived(screens.top()); ++i, finish_pictures()) {
      screens.step(1 / 30.f);
      canvas.begin(64, 64, 1, {});
      screens.draw(canvas);
      canvas.counts();
    }
    EXPECT_TRUE(arrived(screens.top()));
  };
  wait_for_screen([](Screen* top) { return dynamic_cast<SummaryScreen*>(top); });
  auto press_accept = [&] {
    for (int i = 0; i < 30; ++i) screens.step(1 / 30.f);  // until it listens
    for (EventKind kind : {EventKind::pad_down, EventKind::pad_up}) {
      Event event = of_kind(kind);
      event.button = SDL_CONTROLLER_BUTTON_A;
      screens.take(event);
    }
  };
  press_accept();  // skips the title
  press_accept();
  wait_for_screen([](Screen* top) { return dynamic_cast<Menu*>(top); });
  for (int i = 0; i < 3; ++i) press_accept();  // to the modes, the first one, and off
  wait_for_screen([](Screen* top) { return dynamic_cast<RunScreen*>(top); });
}

TEST_F(Games, ReportARunThatTheSystemEndedOverTheMenu) {
  store_run({.setup = {.species = 1}, .time = 75, .kills = 8});
  // Counts the stored run, as at the next start, and leaves a report for the menu to open with.
  settle_stored_run();
  ScreenStack screens;
  open_menu(screens, PageId::main);
  const Screen* report = screens.top();
  EXPECT_TRUE(dynamic_cast<const ReportScreen*>(report));
  for (int i = 0; i < 60; ++i) screens.step(1 / 60.f);
  screens.take(of_kind(EventKind::back));
  EXPECT_TRUE(dynamic_cast<Menu*>(screens.top()));
  screens.step(1 / 60.f);
}

// The system may end the game in the background without another word.
TEST_F(Games, CountEachRunOnceWheneverTheyAreClosed) {
  struct Moment {
    const char* name;
    bool paused, dead;
    int frames;
    bool covered;  // something lies over the run by then
  };
  // Eight rounds, four moments with two ends each. The total must rise by one in each, whether the
  // run was counted at its end or only stored for the next start.
  int runs = saved().stats[Stat::runs];
  for (const Moment& moment :
       {Moment{"play", false, false, 2, false}, Moment{"pause", true, false, 2, true},
        Moment{"fall", false, true, 0, false}, Moment{"summary", false, true, 3, true}})
    for (EventKind end : {EventKind::quit, EventKind::background}) {
      SCOPED_TRACE(std::string(moment.name) + (end == EventKind::quit ? "" : ", by the system"));
      ScreenStack screens;
      auto run = start_run({}, 1);
      run->paused = moment.paused;
      if (moment.dead) final_death(*run);
      open_run(screens, std::move(run));
      const Screen* played = screens.top();
      for (int i = 0; i < moment.frames; ++i, finish_pictures()) screens.step(1 / 60.f);
      EXPECT_EQ(screens.top() != played, moment.covered);
      screens.take(of_kind(end));
      // Plays the next start: what is on the disk is loaded, and a run left there is settled.
      finish_save();
      load_save();
      settle_stored_run();
      EXPECT_EQ(saved().stats[Stat::runs], ++runs);
    }
}

// Another window was open first. In its last moments the player chose a name there, and closed it
// in the middle of a run.
TEST_F(Games, GoOnWithWhatTheWindowBeforeHasSaved) {
  add_owned(roles().default_species);
  finish_save();
  // The two states of the file, without and with the name and the run. The old one is put back to
  // be what this window finds at first.
  const std::string before = read_file(folder + "/save.json").bytes;
  change_save().nickname = "Ana";
  store_run({.setup = {.species = 1}, .time = 12});
  ASSERT_EQ(close_save(), "");
  const std::string after = read_file(folder + "/save.json").bytes;
  ASSERT_TRUE(write_file(folder + "/save.json", before));
  // Plays the other window. flock belongs to the opened file and not to the process, so this lock
  // also shuts out the game in the same process.
  const int other = open(folder.c_str(), O_RDONLY);
  ASSERT_EQ(flock(other, LOCK_EX), 0);
  load_save();
  settle_stored_run();

  Game game;
  open_menu(game.screens, PageId::goals);
  auto* menu = dynamic_cast<Menu*>(game.screens.top());
  ASSERT_TRUE(menu);
  game.frame();
  EXPECT_EQ(saved().nickname, "");
  // Written before the lock is let go, so that the game finds the new file as soon as it gets the
  // lock.
  ASSERT_TRUE(write_file(folder + "/save.json", after));
  close(other);
  // Waits up to 1000 times 10 milliseconds, 10 seconds, for the game to notice.
  for (int i = 0; i < 1000 && saved().nickname.empty(); ++i, SDL_Delay(10)) game.frame();
  EXPECT_EQ(saved().nickname, "Ana");
  EXPECT_EQ(saved().stats[Stat::runs], 1);
  EXPECT_TRUE(dynamic_cast<ReportScreen*>(game.screens.top()));
  game.screens.close(*game.screens.top());
  // Looked up again, as the reload may have replaced the menu; what counts is that it still shows
  // the goals.
  menu = dynamic_cast<Menu*>(game.screens.top());
  ASSERT_TRUE(menu);
  EXPECT_EQ(menu->current(), PageId::goals);
  game.frame();
}

TEST(Screens, OnlyTheTopmostHearsThePlayer) {
  Log below, above;
  ScreenStack screens;
  screens.open(std::make_unique<Witness>(below, true));
  screens.open(std::make_unique<Witness>(above, false));
  EXPECT_EQ(below.heard, std::vector{EventKind::covered});  // it lets go of what was held
  for (EventKind kind : {EventKind::touch_down, EventKind::back, EventKind::resized}) {
    // The upper screen takes nothing, and still the touch and the way back stop there. Only the
    // new size reaches the lower one, whose answer is returned.
    EXPECT_EQ(screens.take(of_kind(kind)), kind == EventKind::resized);
  }
  EXPECT_EQ(below.heard.back(), EventKind::resized);
  EXPECT_EQ(below.heard.size(), 2u);
  EXPECT_EQ(above.heard.size(), 3u);
}

TEST_F(Games, TellWhatBecameOfTheSave) {
  // A write still under way could otherwise replace the broken file.
  finish_save();
  ASSERT_TRUE(write_file(folder + "/save.json", "?"));
  load_save();
  Game game;
  game.frame();
  EXPECT_EQ(take_save_message(), "");  // it is on the screen already
}

namespace {

class RunOnScreen : public Games {
 protected:
  using Run = ::Run;  // not the one of the tests

  void SetUp() override {
    Games::SetUp();
    view() = {};
    open_kit();
    std::unique_ptr<Run> begun = start_run({}, 1);
    // The screen owns the run from here on. The pointer is good only while that run lives, so
    // tests that drop the run must not use it afterwards.
    run = begun.get();
    open_run(screens, std::move(begun));
    move_on();  // loads the player's sprites
  }
  void TearDown() override {
    screens.close_all();
    screens.step(0);
    close_kit();
    Games::TearDown();
  }

  void press(int key) {
    for (EventKind kind : {EventKind::key_down, EventKind::key_up}) {
      Event event = of_kind(kind);
      event.key = key;
      screens.take(event);
    }
  }
  // The times in the text are ignored, and all its events arrive at once.
  void send(const std::string& events) {
    for (const TimedEvent& timed : read_events(events).events) screens.take(timed.event);
  }
  void move_on(float seconds = 1 / 60.f) {
    screens.step(seconds);
    finish_pictures();
  }

  ScreenStack screens;
  Run* run = nullptr;
};

// They lie over a run that stands still.
class SettingsInARun : public RunOnScreen {
 protected:
  void SetUp() override {
    RunOnScreen::SetUp();
    screens.take(of_kind(EventKind::focus_lost));  // pauses
    for (int i = 0; i < 2; ++i) move_on(1);
    for (int key : {SDL_SCANCODE_E, SDL_SCANCODE_RIGHT, SDL_SCANCODE_RETURN}) press(key);
    move_on();
    ASSERT_TRUE(menu());
  }
  Menu* menu() { return dynamic_cast<Menu*>(screens.top()); }
  // The step comes first so that a page opened by the last click is there. A missing key ends only
  // this helper, and the test goes on.
  void click(const char* key) {
    move_on();
    Control* found = menu()->ui().root().find(key);
    ASSERT_TRUE(found) << key;
    found->click();
  }
};

}  // namespace

// Whoever walks when it opens lets go of the stick, and then accepts what is offered first.
TEST_F(RunOnScreen, IsNotLedAstrayByAStickThatReturns) {
  int taken = 0;
  const Trade& trade = *run->map_events->trade;
  auto open = [&](const std::string& what) {
    if (what == "pause") return send("0 pad_down 6\n0 pad_up 6");
    if (what == "shop") return open_shop(*run);
    Offer offer;
    // Each card writes its own number, so that taken tells which was accepted, and 0 that none
    // was.
    for (int i = 1; i <= 3; ++i) offer.cards.push_back({.take = [&taken, i](Run&) { taken = i; }});
    ask(*run, std::move(offer));
  };
  for (const std::string what : {"pause", "shop", "cards", "cards"})
    for (const std::string pad : {" pad 0", " pad 1"}) {
      SCOPED_TRACE(what + pad);
      taken = 0;
      run->purse->coins = 1000;
      begin_trade(*run, Merchant::red);
      send("0 pad_axis 0 -1" + pad);
      move_on();
      EXPECT_LT(run->player->velocity.x, 0);
      open(what);
      move_on();
      EXPECT_NE(phase(*run), Phase::playing);
      for (int i = 0; i < 60; ++i) move_on();  // until it takes presses
      // The stick comes back in steps. Values such as -0.7 must not count as a new push to the
      // left, which would move the choice off the first offer.
      for (const std::string at : {"-0.9", "-0.7", "-0.2", "0"}) send("0 pad_axis 0 " + at + pad);
      // Button 0 is SDL's A, which accepts.
      send("0 pad_down 0\n0 pad_up 0");
      for (int i = 0; i < 60; ++i) move_on();
      EXPECT_EQ(phase(*run), Phase::playing);
      // For cards this wants exactly 1, the first card, since true compares as 1.
      EXPECT_EQ(taken, what == "cards");
      EXPECT_EQ(trade.sold && trade.bought == trade.offers[0], what == "shop");
    }
}

TEST_F(RunOnScreen, GoesOnWithWhatIsStillHeldAfterAPause) {
  for (const std::string held : {"pad_axis 0 1", "key_down D"}) {
    // Held down and not released before the pause, so walking on needs no new event.
    send("0 " + held + "\n0 key_down P\n0 key_up P");
    for (int i = 0; i < 3; ++i) move_on();
    ASSERT_EQ(phase(*run), Phase::paused);
    send("0 key_down P\n0 key_up P");
    for (int i = 0; i < 3; ++i) move_on();
    EXPECT_GT(run->player->velocity.x, 0) << held;
    send("0 pad_axis 0 0\n0 key_up D");
  }
}

TEST_F(SettingsInARun, ChangeItAndLetItGoOn) {
  // The Spanish text is the key, so in Spanish t returns it unchanged.
  EXPECT_EQ(t("Ajustes"), "Settings");
  click("graphics");
  click("es");
  EXPECT_EQ(t("Ajustes"), "Ajustes");
  set_text_size(2);
  choose_theme(2);
  click("controls");
  // From here the next gamepad button is bound to the action rather than used as input.
  click("button0");
  Event button = of_kind(EventKind::pad_down);
  button.button = SDL_CONTROLLER_BUTTON_Y;
  screens.take(button);
  EXPECT_EQ(button_of(Action::prev), SDL_CONTROLLER_BUTTON_Y);
  move_on();
  screens.take(of_kind(EventKind::back));
  EXPECT_FALSE(menu());
  ASSERT_FALSE(run->hud->notes.empty());
  EXPECT_TRUE(
      std::string_view(run->hud->notes[0].text).starts_with("Reto"));  // already in the pause
  move_on();
  screens.take(of_kind(EventKind::back));
  const double before = run->run_time;
  for (int i = 0; i < 10; ++i) move_on();
  EXPECT_GT(run->run_time, before);
}

TEST_F(SettingsInARun, AreTheWayBackFromTheCollection) {
  click("about");
  click("dex");
  EXPECT_EQ(menu()->current(), PageId::dex);
  screens.take(of_kind(EventKind::back));
  ASSERT_TRUE(menu());
  // Back leads to the settings it was opened from, and only the next one out of the menu.
  EXPECT_EQ(menu()->current(), PageId::settings);
  screens.take(of_kind(EventKind::back));
  EXPECT_FALSE(menu());
}

TEST_F(SettingsInARun, DropItWhenAnotherSaveTakesItsPlace) {
  change_save().stats[Stat::runs] = 7;
  // The code holds 7 runs and the save then gets 1, so that a 7 at the end can only come from the
  // paste.
  SDL_SetClipboardText(save_code().c_str());
  change_save().stats[Stat::runs] = 1;
  click("account");
  click("paste");
  move_on(0.8f);
  click("paste");
  ASSERT_TRUE(menu());
  EXPECT_FALSE(menu()->over_run());
  EXPECT_EQ(menu()->current(), PageId::personality_test) << "no creature came along";
  screens.take(of_kind(EventKind::quit));
  finish_save();
  load_save();
  settle_stored_run();
  // 7 and not 8: the dropped run isn't counted when the game ends.
  EXPECT_EQ(saved().stats[Stat::runs], 7);
}

TEST_F(SettingsInARun, DropItWhenTheSaveIsErased) {
  change_save().stats[Stat::runs] = 7;
  click("account");
  click("erase");
  move_on(0.8f);
  click("erase");
  ASSERT_TRUE(menu());
  EXPECT_FALSE(menu()->over_run());
  // Neither end may store the dropped run, or settling would make the count 1 instead of 0.
  for (EventKind end : {EventKind::background, EventKind::quit}) screens.take(of_kind(end));
  move_on();
  finish_save();
  load_save();
  settle_stored_run();
  EXPECT_EQ(saved().stats[Stat::runs], 0);
}
