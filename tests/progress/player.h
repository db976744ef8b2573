#pragma once

// Players with a save of their own, so that tests are independent.

#include "content/painted.h"
#include "progress/handover.h"
#include "progress/save.h"

// A player whose folder is empty at first. All 540 creatures are painted.
struct PlayerTest : PaintedTest {
  std::string folder = testing::TempDir() + "brambleroam_player_" + std::to_string(getpid()) + "/";

  PlayerTest() {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    set_user_folder(folder);
    handover() = {};
  }
  ~PlayerTest() override {
    finish_save();
    std::filesystem::remove_all(folder);
  }
};

// A player who starts the game for the first time.
struct NewPlayer : PlayerTest {
  NewPlayer() { load_save(); }
};
