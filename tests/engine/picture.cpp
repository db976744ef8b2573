/*
 * Writes small image files and follows them through the picture store: asking for one starts the
 * reading, finish_pictures waits for it, and update_pictures drops what exceeds the limit. The
 * store and its limit are shared by all tests.
 */
#include "engine/picture.h"

#include <gtest/gtest.h>

#include "engine/files.h"

namespace {

// The game's files can be found from the folder of the program; the tests' own lie elsewhere.
std::string from_game_folder(const std::string& path) {
  // Going up from the root stays at the root, so with enough steps the absolute path behind them
  // is found from any folder less deep.
  return "../../../../../../../../../../../../.." + path;
}

class PictureFiles : public testing::Test {
 protected:
  PictureId add(const std::string& name, const std::string& bytes) {
    std::string path = testing::TempDir() + "brambleroam_" + name;
    EXPECT_TRUE(replace_file(path, bytes));
    return picture_id(from_game_folder(path));
  }
  // One test lowers the limit, which would make later ones lose their pictures.
  void TearDown() override { set_picture_limit(size_t(96) << 20); }
};

}  // namespace

TEST_F(PictureFiles, AreReadInTheBackground) {
  PictureId id = add("good.png", write_png(Pixels(3, 2)));
  EXPECT_EQ(picture(id), nullptr);
  // Not read yet is different from missing.
  EXPECT_FALSE(picture_missing(id));
  finish_pictures();
  ASSERT_TRUE(picture(id));
  EXPECT_EQ(picture(id)->w(), 3);
}

TEST_F(PictureFiles, MayBeMissingOrBroken) {
  std::string good = write_png(Pixels(64, 64));
  for (PictureId id : {NO_PICTURE, picture_id("assets/never/was.png"), add("no.png", "no picture"),
                       add("half.png", good.substr(0, good.size() / 2)),
                       add("large.png", write_png(Pixels(2100, 1)))}) {
    want_picture(id);
    finish_pictures();
    EXPECT_EQ(picture(id), nullptr);
    EXPECT_TRUE(picture_missing(id));
  }
}

TEST_F(PictureFiles, GoWhenNobodyAskedForLongest) {
  std::string bytes = write_png(Pixels(100, 100));
  PictureId old = add("old.png", bytes), fresh = add("fresh.png", bytes);
  want_picture(old);
  want_picture(fresh);
  finish_pictures();
  update_pictures();
  ASSERT_TRUE(picture(fresh));
  // Each picture takes 100 * 100 * 4 = 40000 bytes, so one fits and two don't. `fresh` was asked
  // for last.
  set_picture_limit(50000);
  update_pictures();
  EXPECT_TRUE(picture(fresh));
  EXPECT_FALSE(picture(old));  // asked for again, so it comes back
  finish_pictures();
  EXPECT_TRUE(picture(old));
}
