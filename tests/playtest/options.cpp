/*
 * Feeds read_options command lines that can't be carried out and expects a fault for each: missing
 * or unknown values, figures that make no sense, options that don't go together.
 */
#include "playtest/options.h"

#include <gtest/gtest.h>

#include "content/species.h"

TEST(Options, RefuseWhatCantBeDone) {
  // One more than there are species, so nobody's number as long as they count from 1 without gaps.
  const std::string nobody = std::to_string(all_species().size() + 1);
  const std::vector<std::vector<const char*>> cases = {
      {},
      {"--sheet", "text", "--bestiary"},
      {"--sheet"},
      {"--sheet", "text", "--jump"},
      {"--sheet", "text", "--lang", "tlh"},
      {"--sheet", "text", "--biome", "meadow"},
      {"--sheet", "text", "--species", nobody.c_str()},
      {"--sheet", "text", "--species", "1.5"},
      {"--sheet", "text", "--time", "nan"},
      {"--sheet", "text", "--shot", "a.png@-1"},
      {"--sheet", "text", "--shot", "a.png@1e300"},
      {"--sheet", "text", "--size", "0x0"},
      {"--sheet", "text", "--size", "640x480x2"},
      {"--sheet", "text", "--scale", "300"},
      {"--sheet", "text", "--insets", "9,9,9"},
      {"--sheet", "text", "--insets", "9,nan,9,9"},
      {"--sheet", "text", "--bot", "clever"},
      {"--mode", "chal", "--challenge", "7"},  // locked
  };
  for (const auto& c : cases) {
    // The null pointer takes the place of argv[0]: {"--sheet"} arrives as two words.
    std::vector<char*> words{nullptr};
    for (const char* word : c) words.push_back(const_cast<char*>(word));
    // The label is the last word of the case; the empty case has none, and back() on it would be
    // undefined.
    EXPECT_NE(read_options(int(words.size()), words.data()).fault, "")
        << (c.empty() ? "" : c.back());
  }
}
