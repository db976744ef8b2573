// Runs the program that paints the creatures, as the build does.

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>

#include "engine/files.h"
#include "engine/pixels.h"

namespace {

using namespace std::string_literals;

// Shared by all tests here and kept between runs, so a test that counts files or expects none
// removes its own subfolder first. Ends with a slash, as names are simply appended.
const std::string FOLDER = testing::TempDir() + "creatures/";

// The code is the status as pclose gives it, not the bare exit code, so it is only good for
// comparing with 0.
struct Answer {
  int code;
  std::string text;
};

// Writes the rows to a file and hands the command to a shell, so words with spaces need quotes of
// their own. Errors are joined to the normal output, and both end up in the text.
Answer run(const std::string& rows, const std::string& words) {
  std::filesystem::create_directories(FOLDER);
  EXPECT_TRUE(replace_file(FOLDER + "rows.json", rows));
  std::FILE* pipe = popen(
      (std::string(CREATURES) + " " + words + " --rows " + FOLDER + "rows.json 2>&1").c_str(), "r");
  std::string text;
  // Reads to the end before closing, or the program could be cut off while it still writes. The
  // int tells the end of the output from a byte of 255.
  for (int c; (c = std::fgetc(pipe)) != EOF;) text += char(c);
  return {pclose(pipe), text};
}

// The first look stands on line 2.
std::string rows(const std::vector<std::string>& looks) {
  // Each look gets a line of its own and the number after the last one's, so looks[i] has the
  // number i + 1 and stands on line i + 2.
  std::string text = "[";
  for (size_t i = 0; i < looks.size(); ++i)
    text += (i ? ",\n" : "\n") + R"({"dex":)"s + std::to_string(i + 1) +
            R"(,"name":"Test","look":")" + looks[i] + "\"}";
  return text + "\n]\n";
}

const std::string FOX = "fox st=1 col=night/lilac/lemon/bone tail=lion:1.2";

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
      {"fox col=night/lilac/lemon/bone shape=cone", "has no \"shape\""},
      {"fox col=night/lilac/lemon/bone st=1.5", "whole number"},
      {"fox col=night/lilac/lemon/bone tail=bush::2", "needs a number"},
      {"fox col=night/lilac/lemon/bone eye=big eye=pip", "\"eye\" is given twice"},
      {"fox col=night/lilac/lemon/bone form=long,thick", "knows no \"thick\""},
      {"blob col=night/lilac/lemon/bone collar=fur", "can't wear \"collar\""},
  };
  std::vector<std::string> looks;
  for (const Case& c : cases) looks.push_back(c.look);
  std::filesystem::remove_all(FOLDER + "broken");  // an earlier run's
  Answer answer = run(rows(looks), "paint " + FOLDER + "broken");
  EXPECT_NE(answer.code, 0);
  int line = 2;
  for (const Case& c : cases) {
    size_t at = answer.text.find("line " + std::to_string(line++) + ":");
    ASSERT_NE(at, std::string::npos) << c.look;
    // Cut at the end of the line, so that a fault reported for another row can't pass for this
    // one's.
    std::string said = answer.text.substr(at, answer.text.find('\n', at) - at);
    EXPECT_NE(said.find(c.fault), std::string::npos) << said;
  }
  EXPECT_FALSE(std::filesystem::exists(FOLDER + "broken")) << "a list with faults paints nothing";
}

// These faults concern the list as a whole or would hide others, so each case is a run of its own.
TEST(Creatures, NameTheLineThatIsNoRow) {
  // Numbered 1. Used twice in a list, its second copy has the wrong number, which is what the
  // second case expects to hear about.
  const std::string row = R"({"dex":1,"name":"Test","look":")" + FOX + "\"}";
  struct Case {
    std::string rows;
    const char* fault;
  };
  const Case cases[] = {
      {"[\n" + row + "\n" + row + "\n]", "line 3: this is no JSON"},
      {"[\n" + row + ",\n" + row + "\n]", "line 3: \"dex\" should be 2"},
      {"[\n" + row + "," + row + "\n]", "line 2: every creature takes one line"},
      {"[\n{\"dex\":1,\n\"name\":\"Test\"}\n]", "line 2: every creature takes one line"},
      {"[\n{\"dex\":1,\"name\":\"Test\"}\n]", "line 2: Test: \"look\" should be a text"},
      {rows({"+ st=2"}), "line 2: Test: no line above"},
      {rows({"fox col=night/lilac/lemon/bone st=4 bw=20 bl=20 bh=20"}),
       "line 2: Test is too large"},
      {"", "line 1"},
  };
  for (const Case& c : cases) {
    Answer answer = run(c.rows, "paint " + FOLDER + "broken");
    EXPECT_NE(answer.code, 0) << c.rows;
    EXPECT_NE(answer.text.find(c.fault), std::string::npos) << answer.text;
  }
}

// A word is also useful for rows that copy it, or if it overrides the line above.
TEST(Creatures, RefuseWordsThatChangeNothing) {
  const std::string golem = "golem col=night/lilac/lemon/bone";
  // The word has no effect on the golem itself, nor on the copy below it with st=3, so nothing
  // makes up for it.
  Answer idle = run(rows({golem + " sprawl=4", "+ st=3"}), "paint " + FOLDER + "broken");
  EXPECT_NE(idle.code, 0);
  EXPECT_NE(idle.text.find("line 2: Test: \"sprawl=4\" changes nothing"), std::string::npos);
  // Here the second row takes the tail away and the third puts one back. Each word changes what
  // its row copies, so the list is fine.
  EXPECT_EQ(run(rows({FOX, "+ tail=no", "+ tail=lion"}), "paint " + FOLDER + "heard").code, 0);
  // The copy already has this tail from the row above. The other word, st=2, doesn't excuse it:
  // words are judged one by one.
  Answer repeated = run(rows({FOX, "+ st=2 tail=lion:1.2"}), "paint " + FOLDER + "broken");
  EXPECT_NE(repeated.text.find("line 3: Test: \"tail=lion:1.2\" changes nothing"),
            std::string::npos);
}

TEST(Creatures, CopyTheOneBeforeThemWhenTriedOut) {
  const std::string golem = "golem col=night/lilac/lemon/bone";
  // The inner quotes are for the shell, so that each look arrives as one argument. The same tail
  // is accepted after 1, the fox, and refused after 2, the golem: what a + copies depends on what
  // was named before it.
  for (const char* chosen : {"1 \"+ tail=bush\"", "1 \"+ st=2\" \"+ tail=bush\""})
    EXPECT_EQ(run(rows({FOX, golem}), "show " + FOLDER + "tried.png " + chosen).code, 0) << chosen;
  EXPECT_NE(run(rows({FOX, golem}), "show " + FOLDER + "tried.png 2 \"+ tail=bush\"").code, 0);
}

// Ignores colours, and relatives, which have their own limit.
TEST(Creatures, AreToldApartByTheirOutlines) {
  // These two differ in nothing but their colours, so they count as alike.
  const std::string fox = "fox col=night/lilac/lemon/bone", red = "fox col=rust/cream/gold/bone";
  struct Case {
    std::vector<std::string> looks;
    const char* said;  // empty: nothing is wrong
  };
  const Case cases[] = {
      {{fox, red}, "of one outline: change one"},
      {{fox, red + " form=stilted"}, ""},
      {{fox, "+ face=mask"}, "of one outline: let it grow up"},
      {{fox, "+ st=3 form=proud", "+ st=2"}, ""},
  };
  for (const Case& c : cases) {
    Answer answer = run(rows(c.looks), "check");
    // The first character is 0 just when no complaint is expected, so the program must fail
    // exactly in the cases that name one.
    EXPECT_EQ(answer.code != 0, *c.said != 0) << answer.text;
    EXPECT_NE(answer.text.find(c.said), std::string::npos) << answer.text;
  }
  // The fox and its red twin are still alike, but with a number only that creature is judged, here
  // the golem.
  EXPECT_EQ(run(rows({fox, red, "golem col=rust/cream/gold/bone"}), "check 3").code, 0)
      << "it isn't alike to anyone";
}

TEST(Creatures, ComeOutTheSameEveryTime) {
  std::string three =
      rows({FOX, "+ st=3 tail=flame:1.3:2", "golem shape=metal col=ice/snow/ocean/bone"});
  for (const char* to : {"one", "two"}) {
    // Files of an earlier run would be compared and counted too.
    std::filesystem::remove_all(FOLDER + to);
    ASSERT_EQ(run(three, "paint " + FOLDER + to).code, 0);
  }
  int files = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(FOLDER + "one")) {
    if (!entry.is_regular_file()) continue;
    ++files;
    // Skips the folder's name and the three letters of "one", so the rest starts with a slash and
    // can follow "two".
    std::string path = entry.path().string(),
                twin = FOLDER + "two" + path.substr(FOLDER.size() + 3);
    EXPECT_EQ(read_file(path).bytes, read_file(twin).bytes) << path;
  }
  // Each of the three creatures has 2 * 7 + 2 * 6 = 26 files, and four more come on top: 82. A new
  // animation or size changes this number.
  EXPECT_EQ(files, 3 * (2 * 7 + 2 * 6) + 4) << "in two colours, and in two larger sizes";

  std::string meta = read_file(FOLDER + "one/data/sprite_meta.json").bytes;
  Pixels idle = read_png(read_file(FOLDER + "one/assets/vorlan/3/Idle.png").bytes);
  // An idle sheet is 4 frames wide and 8 rows high, so the size of one frame is the sheet's
  // divided by these. The place found is kept, as the foot is looked up from there below.
  size_t at = meta.find("\"3\":{\"a\":{\"Idle\":{\"w\":" + std::to_string(idle.w / 4) +
                        ",\"h\":" + std::to_string(idle.h / 8) + ",\"n\":4,");
  EXPECT_NE(at, std::string::npos) << meta;
  Pixels large = read_png(read_file(FOLDER + "one/assets/larger/3/200/Idle.png").bytes);
  EXPECT_NE(meta.find("\"200\":{\"Idle\":[" + std::to_string(large.w / 4) + "," +
                      std::to_string(large.h / 8)),
            std::string::npos);

  // The first frame of the last creature is found in the one sheet of all.
  Pixels all = read_png(read_file(FOLDER + "one/assets/portraits/own.png").bytes);
  std::string places = read_file(FOLDER + "one/data/first_frames.json").bytes;
  int x = 0, y = 0, w = 0, h = 0, foot_x = 0, foot_y = 0, idle_x = 0, idle_y = 0;
  // The last bracket in the file opens the entry of the last creature, number 3: its corner and
  // size in the common sheet, then its foot within that cutout.
  ASSERT_EQ(std::sscanf(places.c_str() + places.rfind('['), "[%d,%d,%d,%d,%d,%d]", &x, &y, &w, &h,
                        &foot_x, &foot_y),
            6);
  // Searched from the entry found above, or the foot of an earlier creature would be read.
  ASSERT_EQ(
      std::sscanf(meta.c_str() + meta.find("\"ax\":", at), "\"ax\":%d,\"ay\":%d", &idle_x, &idle_y),
      2);
  // Walks the cutout row by row and lays its foot on the foot in the idle sheet. With idle_x 40
  // and foot_x 12, column 0 of the cutout is compared with column 28 of the sheet.
  for (int i = 0; i < w * h; ++i)
    ASSERT_EQ(all.get(x + i % w, y + i / w),
              idle.get(idle_x - foot_x + i % w, idle_y - foot_y + i / w));
}

}  // namespace
