// What the tables of the painter offer is what people can read about.

#include <gtest/gtest.h>

#include <map>
#include <set>
#include <sstream>

#include "creatures/face.h"
#include "creatures/head.h"
#include "creatures/motion.h"
#include "creatures/parts.h"
#include "creatures/sheet.h"
#include "engine/files.h"

namespace {

using Names = std::set<std::string>;

// All words between `marks of code`.
Names words_in(const std::string& text) {
  Names words;
  for (size_t from = text.find('`'); from != std::string::npos; from = text.find('`', from + 1)) {
    size_t to = text.find('`', from + 1);
    std::istringstream code(text.substr(from + 1, to - from - 1));
    for (std::string word; code >> word;) words.insert(word);
    // Goes on behind the closing mark, so that it isn't taken for the next opening one. Two marked
    // pieces, "a b" and "c", give the three words a, b and c.
    from = to;
  }
  return words;
}

// The rows of the guide's tables, cell by cell; by chapter.
std::map<std::string, std::vector<std::vector<Names>>> read_guide() {
  std::map<std::string, std::vector<std::vector<Names>>> chapters;
  std::istringstream guide(read_file("tools/creatures/WORDS.md").bytes);
  std::string chapter;
  for (std::string line; std::getline(guide, line);) {
    // The chapter is what stands between the hashes and the colon. Without a colon the whole rest
    // of the line is taken, as the count is then larger than what is left. Rows belong to the last
    // heading above them.
    if (line.starts_with("## ")) chapter = line.substr(3, line.find(':') - 3);
    // The space matters: a dividing line such as |---| is no row. A table's heading does pass,
    // with empty cells if it has no marked words.
    if (!line.starts_with("| ")) continue;
    // Without its first bar, so that the first cell has index 0.
    std::istringstream row(line.substr(1));
    std::vector<Names> cells;
    for (std::string cell; std::getline(row, cell, '|');) cells.push_back(words_in(cell));
    // The tests read cells 0 to 2 without asking, so short rows are filled up with empty cells.
    // What follows the third is dropped.
    cells.resize(3);
    chapters[chapter].push_back(cells);
  }
  return chapters;
}

// Works for any table whose rows have a name.
template <class Table>
Names names_of(const Table& table) {
  Names names;
  for (const auto& row : table) names.insert(row.name);
  return names;
}

// Creatures whose head shape has no effect.
bool ignores_heads(const Plan& plan, Relief& relief) {
  // Found out by painting: the same creature with two different heads gives the same inks if its
  // plan doesn't use them. So a plan that begins to use heads is noticed without a list to keep.
  std::string row = std::string(plan.name) + " col=night/lilac/lemon/bone head=";
  Look round = read_look(row + "round"), croc = read_look(row + "croc");
  return paint(round, relief, IDLE, 0, 2).inks == paint(croc, relief, IDLE, 0, 2).inks;
}

}  // namespace

TEST(Words, AreAllExplained) {
  auto guide = read_guide();
  // Keys that share a row share its words: each key in the first cell gets the whole second cell.
  // A key the guide leaves out gets an empty set, which then differs from its table. Since whole
  // sets are compared, the guide may neither lack a word nor explain one that is gone.
  std::map<std::string, Names> by_key;
  for (const char* chapter : {"Parts", "Surface, head and deeds"})
    for (const std::vector<Names>& row : guide[chapter])
      for (const std::string& key : row[0]) by_key[key] = row[1];
  for (const Named<Wear>& wear : WEAR_KEYS)
    EXPECT_EQ(by_key[wear.name], names_of(part_words(wear.value))) << wear.name;
  EXPECT_EQ(by_key["mark"], names_of(MARKS));
  EXPECT_EQ(by_key["face"], names_of(FACE_MARKS));
  EXPECT_EQ(by_key["head"], names_of(HEADS));
  EXPECT_EQ(by_key["eye"], names_of(EYES));
  EXPECT_EQ(by_key["mouth"], names_of(MOUTHS));
  EXPECT_EQ(by_key["atk"], names_of(ATTACKS));
  EXPECT_EQ(by_key["shot"], names_of(SHOTS));
  EXPECT_EQ(by_key["arms"], names_of(ARMS));
  EXPECT_EQ(by_key["tailfin"], names_of(TAIL_FINS));

  Names forms, colours, numbers;
  for (const std::vector<Names>& row : guide["Forms"]) forms.insert(row[0].begin(), row[0].end());
  EXPECT_EQ(forms, names_of(FORMS));
  // Unlike in the other chapters here, the second cell holds the words that count.
  for (const std::vector<Names>& row : guide["Colours"])
    colours.insert(row[1].begin(), row[1].end());
  EXPECT_EQ(colours, names_of(COLOURS));
  for (const std::vector<Names>& row : guide["Numbers and small choices"])
    numbers.insert(row[0].begin(), row[0].end());
  Names expected = names_of(NUMBER_KEYS);
  expected.merge(names_of(CHOICE_KEYS));
  expected.insert("iris");
  EXPECT_EQ(numbers, expected);
}

TEST(Words, AreExplainedForEveryPlan) {
  auto guide = read_guide();
  std::map<std::string, Names> told, expected;
  // The first cell names the plan, and all words of the row are filed under it. Sets are sorted,
  // so begin() is the first word by alphabet, not the first written: that cell should hold the
  // plan's name alone.
  for (const std::vector<Names>& row : guide["Builds"])
    if (!row[0].empty())
      for (const Names& cell : row) told[*row[0].begin()].insert(cell.begin(), cell.end());
  // The plan's own name is expected too, as the first cell is among those collected above.
  for (const Plan& plan : PLANS) expected[plan.name].insert(plan.name);
  for (const Build& build : BUILDS) expected[build.plan].insert(build.name);
  for (const ShapeWord& shape : SHAPES) expected[shape.plan].insert(shape.name);
  EXPECT_EQ(told, expected);
}

TEST(Words, NameThePlansThatRefuseThem) {
  auto guide = read_guide();
  Relief relief;
  std::map<std::string, Names> told, expected;
  for (const char* chapter : {"Parts", "Surface, head and deeds"})
    for (const std::vector<Names>& row : guide[chapter])
      if (!row[2].empty()) told[*row[0].begin()] = row[2];
  for (const Plan& plan : PLANS) {
    std::istringstream refused(plan.never_wears);
    for (std::string key; refused >> key;) expected[key].insert(plan.name);
    // A head without effect counts as refused, even if the plan's own list doesn't name it.
    if (ignores_heads(plan, relief)) expected["head"].insert(plan.name);
  }
  EXPECT_EQ(told, expected);
}

TEST(Words, OfFormsChangeMeasuresThatExist) {
  for (const Form& form : FORMS)
    EXPECT_NO_THROW(read_look(std::string("fox col=night/lilac/lemon/bone form=") + form.name))
        << form.name;
}
