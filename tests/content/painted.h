#pragma once

// Makes the game believe that all creatures were painted, which the build of the tests leaves out.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "content/roles.h"
#include "content/species.h"
#include "engine/files.h"
#include "engine/workers.h"

struct PaintedTest : testing::Test {
  PaintedTest() {
    static bool painted = false;
    if (painted) return;
    painted = true;
    std::string game = testing::TempDir() + "brambleroam_painted_" + std::to_string(getpid());
    std::filesystem::create_directories(game + "/data");
    std::string rows = read_game_file("data/vorladex.json").value_or(""), sheets = "{";
    size_t count = read_species(rows, "{}").species.size();
    for (size_t species = 1; species <= count; ++species)
      sheets += (species > 1 ? ",\"" : "\"") + std::to_string(species) +
                R"(":{"a":{"Idle":{"w":9,"h":9,"n":1,"ax":4,"ay":8,"d":[9]}},"sh":1})";
    write_file(game + "/data/sprite_meta.json", sheets + "}");
    finish_workers();  // they may read the folders' names
    set_game_folder(game);
    EXPECT_EQ(roles_fault(), "");  // reads both files
    std::filesystem::remove_all(game);
  }
};
