// Runs the program that paints the creatures, as the build does.

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>

#include "engine/files.h"
#include "engine/pixels.h"

namespace {

const std::string FOLDER = testing::TempDir() + "creatures/";

struct Answer {
  int code;
  std::string text;
};

Answer run(const std::string& rows, const std::string& words) {
  std::filesystem::create_directories(FOLDER);
  EXPECT_TRUE(replace_file(FOLDER + "rows.json", rows));
  std::FILE* pipe =
      popen((std::string(CREATURES) + " " + FOLDER + "rows.json " + words + " 2>&1").c_str(), "r");
  std::string text;
  for (int c; (c = std::fgetc(pipe)) != EOF;) text += char(c);
  return {pclose(pipe), text};
}

std::string species(int dex, const std::string& look) {
  return R"({"dex":)" + std::to_string(dex) + R"(,"name":"Test","look":")" + look + "\"},\n";
}

const std::string FOX = "fox st=1 col=night/lilac/lemon/bone tail=bush:1:2";

TEST(Creatures, NameTheLineAndTheFaultOfARow) {
  struct Case {
    const char *look, *fault;
  };
  const Case cases[] = {
      {"dog col=night/lilac/lemon/bone", "no build \"dog\""},
      {"fox tail=bush", "no colours"},
      {"fox col=night/lilac/lemon", "four colours"},
      {"fox col=night/lilac/lemon/chrome", "no colour \"chrome\""},
      {"fox col=night/lilac/lemon/#12345", "no colour"},
      {"fox col=night/lilac/lemon/bone tail=wheel", "knows no \"wheel\""},
      {"fox col=night/lilac/lemon/bone st=9", "between 1 and 4"},
      {"fox col=night/lilac/lemon/bone hd=big", "needs a number"},
      {"fox col=night/lilac/lemon/bone shell=cone", "has no \"shell\""},
      {"blob col=night/lilac/lemon/bone collar=fur", "can't wear \"collar\""},
  };
  std::string rows = "[\n" + species(1, FOX);
  int line = 3;
  for (const Case& c : cases) rows += species(line++, c.look);
  Answer answer = run(rows + "]\n", FOLDER + "broken");
  EXPECT_NE(answer.code, 0);
  line = 3;
  for (const Case& c : cases) {
    size_t at = answer.text.find("line " + std::to_string(line++) + ":");
    ASSERT_NE(at, std::string::npos) << c.look;
    std::string said = answer.text.substr(at, answer.text.find('\n', at) - at);
    EXPECT_NE(said.find(c.fault), std::string::npos) << said;
  }
  EXPECT_FALSE(std::filesystem::exists(FOLDER + "broken")) << "a list with faults paints nothing";
  EXPECT_NE(run("[\n" + species(1, "+ st=2") + "]", FOLDER + "broken").text.find("no line above"),
            std::string::npos);
}

TEST(Creatures, ComeOutTheSameEveryTime) {
  std::string rows = "[\n" + species(1, FOX) + species(2, "+ st=3 tail=flame:1.3:2") +
                     species(7, "golem stuff=ice col=ice/snow/ocean/bone") + "]\n";
  for (const char* to : {"one", "two"}) {
    std::filesystem::remove_all(FOLDER + to);
    ASSERT_EQ(run(rows, FOLDER + to).code, 0);
  }
  int files = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(FOLDER + "one")) {
    if (!entry.is_regular_file()) continue;
    files++;
    std::string path = entry.path().string(),
                twin = FOLDER + "two" + path.substr(FOLDER.size() + 3);
    EXPECT_EQ(read_file(path).bytes, read_file(twin).bytes) << path;
  }
  EXPECT_EQ(files, 3 * 7 * 2 + 1);

  std::string meta = read_file(FOLDER + "one/data/sprite_meta.json").bytes;
  Pixels idle = read_png(read_file(FOLDER + "one/assets/vorlan/7/Idle.png").bytes);
  size_t at = meta.find("\"7\":{\"a\":{\"Idle\":{\"w\":" + std::to_string(idle.w / 4) +
                        ",\"h\":" + std::to_string(idle.h / 8) + ",\"n\":4,");
  EXPECT_NE(at, std::string::npos) << meta;
}

}  // namespace
