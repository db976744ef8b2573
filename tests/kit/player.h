#pragma once

// For tests that read or change the settings: each plays with a save of its own.

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/files.h"
#include "progress/save.h"

class NewPlayer : public testing::Test {
 protected:
  void SetUp() override {
    std::string folder = testing::TempDir() + "/kit_" + std::to_string(getpid());
    make_folder(folder);
    set_user_folder(folder);
    load_save();
  }
};
