/*
 * Checks the choice of language and the reading of translations. set_language switches texts and
 * decimal signs at once and raises the edition in ui_context. The setting and the language in use
 * are kept apart, so an unknown code stays in the save while the game speaks English.
 */
#include "kit/language.h"

#include <SDL_hints.h>

#include <filesystem>

#include "content/translations.h"
#include "engine/ui/ui.h"
#include "progress/player.h"

using LanguageTest = NewPlayer;

TEST_F(LanguageTest, ChangesEverythingAtOnce) {
  apply_language();
  EXPECT_EQ(t("Fuego"), "Fire");
  EXPECT_EQ(fill("%.1f", 0.5), "0.5");
  // The parts around the plus signs are translated one by one; A has no translation and stays.
  EXPECT_EQ(t_each("Fuego + Agua + A"), "Fire + Water + A");
  int edition = ui_context().edition;
  set_language("es");
  EXPECT_EQ(t("Fuego"), "Fuego");
  EXPECT_EQ(t("Normal##ajuste"), "Normal");
  EXPECT_EQ(fill("%.1f", 0.5), "0,5");
  EXPECT_GT(ui_context().edition, edition);
  testing::internal::CaptureStderr();
  set_language("es_419");
  EXPECT_EQ(t("Fuego"), "Fuego");
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "") << "nothing is missing";
  set_language("xx");
  EXPECT_EQ(language(), "en");
  EXPECT_EQ(t("Fuego"), "Fire");
  EXPECT_EQ(saved().settings.language, "xx");
}

TEST(Languages, SuitTheDevice) {
  std::pair<const char*, const char*> cases[] = {
      {"en_US", "en"},         {"es", "es"},    {"es_ES", "es"},
      {"es_MX", "es_419"},     {"fr_CA", "fr"}, {"pt_PT", "pt_PT"},
      {"pt", "pt_BR"},         {"zh", "zh_CN"}, {"zh_TW", "zh_HK"},
      {"zh_Hant_HK", "zh_HK"}, {"xx_XX", "en"}, {"", "en"}};
  for (auto [device, expected] : cases) EXPECT_EQ(language_for(device), expected) << device;
}

TEST_F(LanguageTest, IsTheDevicesInANewSave) {
  auto start_with = [&](const char* device) {
    SDL_SetHintWithPriority(SDL_HINT_PREFERRED_LOCALES, device, SDL_HINT_OVERRIDE);
    // A pending save has to be finished before the folder is emptied, or it could be written into
    // the new one. load_save then finds nothing and takes the language from the device, so the
    // hint may be reset before the result is read.
    finish_save();
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    load_save();
    SDL_ResetHint(SDL_HINT_PREFERRED_LOCALES);
    return saved().settings.language;
  };
  EXPECT_EQ(start_with("es_ES,en"), "es");
  EXPECT_EQ(start_with("vi"), is_translated("vi") ? "vi" : "en");
}

TEST(Translations, NeverHarmTheGame) {
  auto read = read_translations(R"({"a %d": "b %s", "c": 3, "d\n": "e\n", "f": ["g"]})");
  // Only the last but one pair stays: the first turns %d into %s, and the values of c and f are
  // not strings.
  EXPECT_EQ(read.size(), 1u);
  EXPECT_EQ(read["d\n"], "e\n");
  EXPECT_EQ(read_translations(R"({"a": "\"\u00e1\u20ac\ud83c\udf30\\"})")["a"], "\"á€🌰\\");
  for (const char* broken : {"", "[]", "{\"a\": ", "3", "{\"a\": 1e999}"})
    EXPECT_TRUE(read_translations(broken).empty());
}
