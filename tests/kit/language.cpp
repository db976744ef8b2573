#include "kit/language.h"

#include "engine/ui/ui.h"
#include "progress/player.h"

using LanguageTest = NewPlayer;

TEST_F(LanguageTest, ChangesEverythingAtOnce) {
  apply_language();
  EXPECT_EQ(t("Fuego"), "Fire");
  EXPECT_EQ(t_each("Fuego + Agua + A"), "Fire + Water + A");
  int edition = ui_help().edition;
  set_language("es");
  EXPECT_EQ(t("Fuego"), "Fuego");
  EXPECT_GT(ui_help().edition, edition);
  set_language("ja");  // as long as nobody has written it
  EXPECT_EQ(t("Fuego"), "Fuego");
  set_language("de");
  EXPECT_EQ(language(), "en");
  EXPECT_EQ(t("Fuego"), "Fire");
  EXPECT_EQ(saved().settings.lang, "de");
}

TEST(Translations, NeverHarmTheGame) {
  auto read = read_translations(R"({"a %d": "b %s", "c": 3, "d\n": "e\n", "f": ["g"]})");
  EXPECT_EQ(read.size(), 1u);
  EXPECT_EQ(read["d\n"], "e\n");
  EXPECT_EQ(read_translations(R"({"a": "\"\u00e1\u20ac\ud83c\udf30\\"})")["a"], "\"á€🌰\\");
  for (const char* broken : {"", "[]", "{\"a\": ", "3", "{\"a\": 1e999}"})
    EXPECT_TRUE(read_translations(broken).empty());
}
