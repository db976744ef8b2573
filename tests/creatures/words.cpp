// What the tables of the painter offer is what people can read about.

#include <gtest/gtest.h>

#include <cctype>
#include <set>

#include "creatures/face.h"
#include "creatures/head.h"
#include "creatures/motion.h"
#include "creatures/parts.h"
#include "engine/files.h"

namespace {

// All words between `marks of code`.
std::set<std::string> explained_words() {
  std::set<std::string> words;
  std::string word;
  bool code = false;
  for (char c : read_file("tools/creatures/WORDS.md").bytes) {
    if (code && std::islower(uint8_t(c))) {
      word += c;
      continue;
    }
    words.insert(std::exchange(word, ""));
    if (c == '`') code = !code;
  }
  return words;
}

template <class Table>
void add_names(std::vector<std::string>& names, const Table& table) {
  for (const auto& row : table) names.push_back(row.name);
}

}  // namespace

TEST(Words, AreAllExplained) {
  std::vector<std::string> names;
  add_names(names, PLANS);
  add_names(names, BUILDS);
  add_names(names, FORMS);
  add_names(names, HEADS);
  add_names(names, EYES);
  add_names(names, MOUTHS);
  add_names(names, ATTACKS);
  add_names(names, SHOTS);
  for (int wear = 0; wear < WEARS; wear++) add_names(names, part_kinds(Wear(wear)));

  std::set<std::string> explained = explained_words();
  for (const std::string& name : names)
    EXPECT_TRUE(explained.count(name)) << name << " is missing in WORDS.md";
}
