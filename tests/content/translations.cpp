/*
 * Collects the texts of the content tables into one set and checks that the English language file
 * has a key for each. The text itself is the key, so rewording a table row without changing
 * data/lang_en.json makes the test fail. Only the presence of a key is checked, not what it is
 * translated to.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>

#include "content/abilities.h"
#include "content/fusions.h"
#include "content/growth.h"
#include "content/held_items.h"
#include "content/modifiers.h"
#include "content/personality.h"
#include "engine/files.h"

namespace {

std::set<std::string> texts() {
  std::set<std::string> all;
  // Takes any number of texts at once; the set drops repeated ones.
  auto add = [&](auto... text) { (all.emplace(text), ...); };
  for (int i = 0; i < type_count; i++) add(name_of(Type(i)));
  for (int i = 0; i < timed_statuses; i++) add(row_of(Status(i)).shout, row_of(Status(i)).suffix);
  for (const Move& move : moves) {
    Evolution evolution = evolution_of(move.id);
    add(name_of(move.id), description_of(move.id), evolution.name, evolution.text);
    add(name_of(evolution.need));
    if (auto other = other_evolution_of(move.id)) add(other->name, other->text);
    // A step leads from one level to the next, so the top level has none.
    for (int level = 1; level < top_level; level++) add(next_step(move.kind, level).text);
  }
  for (const Ability& ability : abilities) add(ability.name, ability.description);
  for (const Fusion& fusion : fusions) add(fusion.name, fusion.description);
  for (int i = 0; i < held_items; i++)
    add(row_of(HeldItem(i)).name, row_of(HeldItem(i)).description);
  for (int i = 0; i < modifier_count; i++) add(name_of(Modifier(i)), text_of(Modifier(i)));
  for (int i = 0; i < int(Weather::none); i++)
    add(row_of(Weather(i)).name, row_of(Weather(i)).hint);
  for (int i = 0; i < trait_count; i++) add(row_of(Trait(i)).name, row_of(Trait(i)).description);
  for (const Question& question : personality_test()) {
    add(question.text);
    for (const Answer& answer : question.answers) add(answer.text);
  }
  // Rows may leave a text blank, which needs no translation; one removal here spares a check at
  // each add.
  all.erase("");
  return all;
}

}  // namespace

TEST(Content, IsTranslatedToEnglish) {
  auto english = nlohmann::json::parse(read_file("data/lang_en.json").bytes);
  // Goes on after a failure, so one run lists every missing text.
  for (const std::string& text : texts()) EXPECT_TRUE(english.contains(text)) << text;
}
