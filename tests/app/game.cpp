#include "app/game.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files.h"
#include "engine/window.h"
#include "progress/save.h"

namespace {

struct Log {
  std::vector<EventKind> heard;
  int steps = 0, paintings = 0;
};

// Writes down what happens to it. It keeps a picture that lives on the graphics card alone.
class Witness : public Screen {
 public:
  Witness(Log& log, bool takes) : log_(log), takes_(takes) {}
  bool take(const Event& event) override {
    log_.heard.push_back(event.kind);
    if (event.kind == EventKind::background) change_save().coins = 777;
    return takes_;
  }
  void step(float) override { ++log_.steps; }
  void draw(Canvas& canvas) const override {
    if (kept_.drawn()) return;
    ++log_.paintings;
    canvas.begin_picture(kept_);
    canvas.end_picture();
  }

 private:
  Log& log_;
  bool takes_;
  mutable Picture kept_{Pixels(4, 4)};
};

class Games : public testing::Test {
 protected:
  void SetUp() override {
    folder = testing::TempDir() + "brambleroam_game";
    std::filesystem::remove_all(folder);
    ASSERT_TRUE(make_folder(folder));
    set_user_folder(folder);
    load_save();
    ASSERT_TRUE(open_window({"test", 64, 64, true, false})) << window_fault();
    window_events();
  }
  void TearDown() override { close_window(); }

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
  game.screens.push(std::make_unique<Witness>(log, false));
  EXPECT_TRUE(game.frame());
  EXPECT_TRUE(frame_after(game, SDL_APP_WILLENTERBACKGROUND));
  EXPECT_TRUE(game.asleep());
  EXPECT_NE(read_file(folder + "/save.json").bytes.find("777"), std::string::npos);
  game.frame();
  EXPECT_EQ(log.steps, 1);
  EXPECT_TRUE(frame_after(game, SDL_APP_DIDENTERFOREGROUND));
  EXPECT_FALSE(game.asleep());
  EXPECT_EQ(log.steps, 2);
  EXPECT_FALSE(frame_after(game, SDL_QUIT));
  EXPECT_EQ(log.heard,
            (std::vector{EventKind::background, EventKind::foreground, EventKind::quit}));
}

TEST_F(Games, PaintAgainWhatTheGraphicsCardLost) {
  Log log;
  Game game;
  game.screens.push(std::make_unique<Witness>(log, false));
  game.frame();
  game.frame();
  EXPECT_EQ(log.paintings, 1);
  frame_after(game, SDL_RENDER_DEVICE_RESET);
  EXPECT_EQ(log.paintings, 2);
}

TEST(Screens, OnlyTheTopmostHearsThePlayer) {
  Log below, above;
  ScreenStack screens;
  screens.push(std::make_unique<Witness>(below, true));
  screens.push(std::make_unique<Witness>(above, false));
  EXPECT_EQ(below.heard, std::vector{EventKind::focus_lost});  // it lets go of what was held
  for (EventKind kind : {EventKind::touch_down, EventKind::back, EventKind::resized}) {
    Event event;
    event.kind = kind;
    EXPECT_EQ(screens.take(event), kind == EventKind::resized);
  }
  EXPECT_EQ(below.heard.back(), EventKind::resized);
  EXPECT_EQ(below.heard.size(), 2u);
  EXPECT_EQ(above.heard.size(), 3u);
}

TEST_F(Games, TellWhatBecameOfTheSave) {
  finish_save();
  ASSERT_TRUE(write_file(folder + "/save.json", "?"));
  load_save();
  Game game;
  game.frame();
  EXPECT_EQ(take_save_message(), "");  // it is on the screen already
}
