/*
 * Checks the small tools that other code builds on: hashed numbers, pictures as PNG files, and
 * reading and writing files. The file tests work on the real file system, in a temporary folder
 * that is emptied first.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/files.h"
#include "engine/pixels.h"
#include "engine/random.h"

// Fixed results, negative input included, so that a change to the hash can't slip in unnoticed.
TEST(Hash, IsTheSameEverywhere) {
  EXPECT_EQ(hash_unit(0, 0, 0), 0);
  EXPECT_NEAR(hash_unit(1, 2, 3), 0.39767924, 1e-8);
  EXPECT_NEAR(hash_unit(-1, -1, 7), 0.78865713, 1e-8);
  EXPECT_NEAR(hash_unit(123, -456, 789), 0.13389016, 1e-8);
}

TEST(Pixels, SurviveTheFile) {
  Pixels picture(3, 2);
  picture.set(2, 1, {1, 2, 3, 4});
  std::string bytes = write_png(picture);
  EXPECT_EQ(read_png(bytes).data, picture.data);
  // Half a file gives no picture at all rather than its upper half.
  EXPECT_TRUE(read_png(bytes.substr(0, bytes.size() / 2)).empty());
  EXPECT_TRUE(read_png("no picture").empty());
}

TEST(Files, AreReplacedWholeOrNotAtAll) {
  std::string folder = testing::TempDir() + "brambleroam_files/";
  std::filesystem::remove_all(folder);
  ASSERT_TRUE(make_folder(folder));
  ASSERT_TRUE(replace_file(folder + "a", "old"));
  EXPECT_EQ(read_file(folder + "a").bytes, "old");
  // The limit is in bytes: "old" has 3, one more than allowed.
  EXPECT_EQ(read_file(folder + "a", 2).fault, ReadFault::too_large);
  EXPECT_EQ(read_file(folder + "none").fault, ReadFault::missing);
  EXPECT_EQ(read_file(folder).fault, ReadFault::unreadable);
  EXPECT_FALSE(replace_file(folder + "none/a", "new"));
  ASSERT_TRUE(make_folder(folder + "a.tmp"));  // stands where the new content would be written
  EXPECT_FALSE(replace_file(folder + "a", "new"));
  EXPECT_EQ(read_file(folder + "a").bytes, "old");
}

TEST(Files, AreAlsoWrittenToOtherPrograms) {
  // A pipe can't be replaced by a finished file, so write_file has to write straight into it. Four
  // bytes fit into its buffer, so nobody needs to read yet.
  int ends[2];
  ASSERT_EQ(pipe(ends), 0);
  EXPECT_TRUE(write_file("/dev/fd/" + std::to_string(ends[1]), "said"));
  char said[4] = {};
  EXPECT_EQ(read(ends[0], said, 4), 4);
  for (int end : ends) close(end);
}
