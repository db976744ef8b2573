/*
 * Fills a temporary folder twice, as two runs would, and checks what the second one clears away.
 */
#include "common/output_folder.h"

#include <gtest/gtest.h>

TEST(OutputFolder, KeepsOnlyWhatWasWritten) {
  namespace fs = std::filesystem;
  const fs::path home = testing::TempDir() + "output";
  fs::remove_all(home);
  OutputFolder before(home);
  for (const char* path : {"painted/old/a.png", "painted/b.png", "played/c.ogg"})
    ASSERT_TRUE(before.write(path, "old"));

  // A new object knows nothing of what the first has written, so those files count as others, but
  // only inside the folder named.
  OutputFolder now(home);
  ASSERT_TRUE(now.write("painted/new/b.png", "new"));
  now.remove_others("painted");
  EXPECT_FALSE(fs::exists(home / "painted/old"));
  EXPECT_FALSE(fs::exists(home / "painted/b.png"));
  EXPECT_TRUE(fs::exists(home / "painted/new/b.png"));
  EXPECT_TRUE(fs::exists(home / "played/c.ogg"));
}
