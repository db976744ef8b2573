#pragma once

// Players with a save of their own, so that no test finds what another one left.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/files.h"
#include "progress/handover.h"
#include "progress/save.h"

// A player whose folder is empty at first. All 540 creatures are painted.
struct PlayerTest : testing::Test {
  std::string folder = testing::TempDir() + "brambleroam_player_" + std::to_string(getpid()) + "/";

  PlayerTest() {
    paint_all();
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    set_user_folder(folder);
    handover() = {};
  }
  ~PlayerTest() override {
    finish_save();
    std::filesystem::remove_all(folder);
  }

 private:
  // The build of the tests paints nothing.
  void paint_all() {
    static bool painted = false;
    if (painted) return;
    painted = true;
    std::string game = testing::TempDir() + "brambleroam_painted_" + std::to_string(getpid());
    std::filesystem::create_directories(game + "/data");
    std::string sheets = "{";
    for (int species = 1; species <= 540; species++)
      sheets += (species > 1 ? ",\"" : "\"") + std::to_string(species) +
                R"(":{"a":{"Idle":{"w":9,"h":9,"n":1,"ax":4,"ay":8,"d":[9]}},"sh":1})";
    ASSERT_TRUE(write_file(game + "/data/sprite_meta.json", sheets + "}"));
    set_game_folder(game);
    handover();  // reads the creatures
    std::filesystem::remove_all(game);
  }
};

// Who has just started the game for the first time.
struct NewPlayer : PlayerTest {
  NewPlayer() { load_save(); }
};
