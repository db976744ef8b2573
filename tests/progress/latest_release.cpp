/*
 * Checks how an answer about the latest release is compared with the running version and turned
 * into a page and a package to open. The fixture sets the shared release() to version 6.2 with a
 * known releases page, so that the results don't depend on the version being built. Changes to it
 * and to the save last until the end of a test, so the order of steps counts.
 */
#include "progress/latest_release.h"

#include "content/release.h"
#include "player.h"

struct LatestRelease : NewPlayer {
  LatestRelease() {
    release().version = "6.2";
    release().releases_page = "https://example.org/all";
  }
  ~LatestRelease() override { release() = usual; }
  // Initialised before the constructor's body runs, so it holds the values from before the change,
  // which the destructor puts back.
  const Release usual = release();
};

// Text order would put 6.10 before 6.9. Missing parts count as zero, so 6.2.0 equals 6.2, and
// twenty nines are more than 64 bits hold yet must count as newer.
TEST_F(LatestRelease, IsComparedByNumbers) {
  const struct {
    const char *tag, *version;
    bool newer;
  } cases[] = {{"v6.2", "6.2", false},     {"6.2.0", "6.2", false},
               {"6.2.1", "6.2", true},     {"6.10", "6.9", true},
               {"v6.3-beta", "6.2", true}, {"7", "6.9.9", true},
               {"5.9", "6", false},        {"latest", "6.2", false},
               {"", "6.2", false},         {"99999999999999999999", "6.2", true}};
  for (const auto& c : cases)
    EXPECT_EQ(is_newer(c.tag, c.version), c.newer) << c.tag << " after " << c.version;
}

TEST_F(LatestRelease, LeadsOnlyToSafePages) {
  const std::string page = "https://example.org/6.3", package = "https://example.org/game.apk";
  auto file = [](const std::string& name, const std::string& address) {
    return R"({"name":")" + name + R"(","browser_download_url":")" + address + R"("})";
  };
  auto answer = [](const std::string& address, const std::string& files) {
    return R"({"tag_name":"v6.3","html_url":")" + address + R"(","assets":[)" + files + "]}";
  };
  // An unusable page gives way to releases_page, and a missing or unusable package to the page.
  // The first case also has an asset that is no object and a suffix in capitals.
  const struct {
    const char* what;
    std::string answer, page, package;
  } cases[] = {
      {"a package", answer(page, "7," + file("notes.txt", page) + "," + file("Game.APK", package)),
       page, package},
      {"no package", answer(page, file("game.zip", package)), page, page},
      {"a package from nowhere", answer(page, file("game.apk", "")), page, page},
      {"a dangerous package", answer(page, file("game.apk", "file:///etc/passwd")), page, page},
      {"a dangerous page", answer("javascript:alert(1)", ""), release().releases_page,
       release().releases_page},
      {"only a tag", R"({"tag_name":"v6.3","html_url":5,"assets":{}})", release().releases_page,
       release().releases_page},
  };
  for (const auto& c : cases) {
    auto found = read_latest_release(c.answer);
    ASSERT_TRUE(found) << c.what;
    EXPECT_EQ(found->tag, "v6.3");
    EXPECT_EQ(found->page, c.page) << c.what;
    EXPECT_EQ(found->package, c.package) << c.what;
  }
}

TEST_F(LatestRelease, IsNoNewsWhenItMakesNoSenseOrIsKnown) {
  const std::string deep(100'000, '['), good = R"({"tag_name":"v6.3"})";
  for (const std::string& answer :
       {std::string(), std::string("[]"), std::string("null"), std::string("{\"tag_name\":"), deep,
        std::string(R"({"tag_name":6.3})"), std::string("{\"tag_name\":\"7\xff\"}"),
        R"({"tag_name":"v)" + std::string(500, '7') + "\"}"})
    EXPECT_FALSE(read_latest_release(answer)) << answer.substr(0, 40);
  EXPECT_TRUE(read_latest_release(good));
  change_save().update_seen = "v6.3";
  EXPECT_FALSE(read_latest_release(good));
  // Now the answer would be news again, so the last check fails for want of a page alone.
  change_save().update_seen = "v6.2.9";
  release().releases_page = "";
  EXPECT_FALSE(read_latest_release(good)) << "nowhere to go";
}
