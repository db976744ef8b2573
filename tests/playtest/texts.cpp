/*
 * Tests how translations are kept complete. collect_texts picks the texts for the player out of
 * C++ source, and gaps_of compares such a set with the JSON of a language. The last test does this
 * for each language whose file can be read.
 */
#include "playtest/texts.h"

#include <gtest/gtest.h>

#include "content/languages.h"
#include "engine/files.h"

TEST(Texts, AreFoundInSources) {
  std::set<std::string> found;
  // The delimiter xx is needed because the sample holds a raw string itself, whose end would also
  // end an undelimited one.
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
void fail() {  // untranslated: a fault
  if (broken) throw std::logic_error(name({"Not this"}) + "Nor this");
}
// untranslated: two of them
const char* const SECRETS[] = {"Secret one", "Secret two"};
const char* title = "Otra vez";
// It is said to be untranslated: no marker.
const char* other_title = "Otra cosa";
// untranslated from here on: all
"Secret"
int after = 0; "Secret, too"
)xx",
                found);
  // Neighbouring literals come out as one text, even with a comment between them. Ids, bare
  // formats, file names and messages to stderr stay out. "Otra cosa" is found because the comment
  // before it only mentions the marker and doesn't begin with it.
  EXPECT_EQ(found, (std::set<std::string>{"Lanza una bola de fuego.\n¡Ay!", "monedas", "vida",
                                          "Otra vez", "Otra cosa", "Ni \"esto\" se pierde"}));
}

TEST(Texts, GapsAreNamed) {
  const std::set<std::string> texts = {
      "a %d", "b", "c", "1.000", "Hace 1,5 de daño a 1.000", "25%", "2,5", "6.2 y 3 min"};
  using List = std::vector<std::string>;
  TextGaps gaps = gaps_of(texts, R"({"a %d": "a %s", "b": "b", "d": "d", "1.000": "1,000",
                                     "25%": "52%", "2,5": "2,5", "6.2 y 3 min": "3 min 20, 6.2",
                                     "Hace 1,5 de daño a 1.000": "1,000 take 1.5 damage"})");
  EXPECT_EQ(gaps.missing, List{"c"});
  EXPECT_EQ(gaps.unused, List{"d"});
  EXPECT_EQ(gaps.different, List{"a %d"});
  // "1.000" may become "1,000" and "1,5" may become "1.5", in another order too. "2,5" is reported
  // because it kept its comma, "25%" because it became 52%.
  EXPECT_EQ(gaps.figures, (List{"2,5", "25%"}));

  // With true, a text without an entry is no gap, but an entry that only repeats its text is
  // superfluous.
  gaps = gaps_of(texts, R"({"b": "b", "c": "d"})", true);
  EXPECT_EQ(gaps.missing, List());
  EXPECT_EQ(gaps.unused, List{"b"}) << "as in Spanish";
  // JSON that can't be read counts as an empty translation: every text is missing.
  EXPECT_EQ(gaps_of(texts, "[").missing.size(), texts.size());
}

// A text of yours is named here? Translate it in the files that this names, with the words of
// data/terms.md, or put a comment before it that begins with "untranslated:" and says why.
TEST(Texts, AreTranslatedWhole) {
  for (const Language& language : LANGUAGES) {
    if (!read_game_file("data/lang_" + std::string(language.code) + ".json")) continue;
    SCOPED_TRACE("data/lang_" + std::string(language.code) + ".json");
    TextGaps gaps = gaps_of_language(std::string(language.code));
    EXPECT_EQ(gaps.missing, std::vector<std::string>());
    EXPECT_EQ(gaps.unused, std::vector<std::string>());
    EXPECT_EQ(gaps.different, std::vector<std::string>());
    EXPECT_EQ(gaps.figures, std::vector<std::string>());
  }
}
