#include "playtest/texts.h"

#include <gtest/gtest.h>

#include "engine/files.h"

TEST(Texts, AreFoundInSources) {
  std::set<std::string> found;
  collect_texts(R"xx(
#include "No text.h"
// "Not this"
const char* table[] = {"fire-bolt", "Lanza una bola "  // on the next line
                                    "de fuego.\n¡Ay!", "%02d / %02d", "audio/sfx_hit.ogg"};
char quote = '"', other = '\'';
int big = 1'000'000;
label(row, "monedas", f(t("vida")), "%d / %d");
std::fprintf(stderr, "The file %s is broken.", name("Also not"));
auto end = R"(Ni "esto" se pierde)";
void fail() {  // This is not translated.
  if (broken) throw std::logic_error(name({"Not this"}) + "Nor this");
}
// Nor is this translated: not translated.
const char* const SECRETS[] = {"Secret one", "Secret two"};
const char* title = "Otra vez";
// All that follows is not translated.
"Secret"
int after = 0; "Secret, too"
)xx",
                found);
  EXPECT_EQ(found, (std::set<std::string>{"Lanza una bola de fuego.\n¡Ay!", "monedas", "vida",
                                          "Otra vez", "Ni \"esto\" se pierde"}));
}

TEST(Texts, GapsAreNamed) {
  TextGaps gaps = gaps_of({"a %d", "b", "c"}, R"({"a %d": "a %s", "b": "b"})");
  EXPECT_EQ(gaps.missing, std::vector<std::string>{"c"});
  EXPECT_EQ(gaps.different, std::vector<std::string>{"a %d"});
}

// A text of yours is named here? Add it to data/lang_en.json, or tell in a comment before it that
// it is not translated.
TEST(Texts, AreAllInEnglish) {
  TextGaps gaps = gaps_of(game_texts(), read_game_file("data/lang_en.json").value_or(""));
  EXPECT_EQ(gaps.missing, std::vector<std::string>());
  EXPECT_EQ(gaps.different, std::vector<std::string>());
}
