/*
 * Checks how species and their pictures are read from JSON, how mistakes in it are reported, and
 * which behaviour follows from a species. Small texts with two species serve for the reader, and
 * `with` breaks them in one place at a time. Other tests read the game's own files: `read_species`
 * must come first there, because `read_roles` looks up its names among the species.
 */
#include "content/species.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "content/behaviour.h"
#include "content/roles.h"
#include "engine/files.h"

namespace {

const char* two = R"([
  {"dex":1,"name":"Ana","types":["ice","fire"],"gen":1,"rarity":5,"leg":true,"bst":600,"hp":115,"spd":99,"atk":1.2,"ability":"grit"},
  {"dex":2,"name":"Bea","types":["bug"],"gen":9,"rarity":1,"bst":200,"hp":90,"spd":120,"atk":1}])";

// Replaces only the first occurrence. If `what` is not there the whole text is dropped, so a case
// cannot run on unbroken rows by mistake.
std::string with(std::string json, const std::string& what, const std::string& instead) {
  size_t at = json.find(what);
  return at == std::string::npos ? "" : json.replace(at, what.size(), instead);
}

}  // namespace

TEST(Species, AreReadWithTheirPictures) {
  SpeciesFiles files = read_species(two, R"({"1":{"a":{
      "Walk":{"w":30,"h":28,"n":2,"ax":15,"ay":33,"d":[8,300]},
      "Idle":{"w":30,"h":28,"n":3,"ax":15,"ay":25,"d":[8,8]}},
      "l":{"200":{"Walk":[60,56,30,66],"Idle":[60,56,30,50]}},"hv":1,"sh":1,"s":2}})");
  ASSERT_EQ(files.fault, "");
  // Must hold before the rows are accessed by index.
  ASSERT_EQ(files.species.size(), 2u);
  const Species& ana = files.species[0];
  EXPECT_TRUE(ana.has(Type::fire) && ana.legendary && ana.painted && ana.hovers);
  // The stored values are turned back into base values: (115 - 70) / 0.45 is 100, and (99 - 78) /
  // 0.42 is 50.
  EXPECT_NEAR(ana.base_health(), 100, 1e-3);
  EXPECT_NEAR(ana.base_speed(), 50, 1e-3);
  EXPECT_EQ(ana.sheets[Clip::idle].frames, 0) << "three frames, two durations";
  // With the idle sheet refused, the walking one takes its place as the stance and brings its 2
  // frames and its foot at 33.
  EXPECT_EQ(ana.stance().frames, 2);
  EXPECT_EQ(ana.stance().rows, 8);
  EXPECT_EQ(ana.stance().foot_y, 33) << "it hovers above the ground";
  ASSERT_EQ(ana.larger.size(), 1u);
  // The key "200" is a percentage, so the larger pictures have size 2.
  EXPECT_EQ(ana.larger[0].size(), 2);
  const Sheet& walk = ana.larger[0].sheets[Clip::walk];
  EXPECT_EQ(walk.frames, 2) << "as many as the usual ones";
  EXPECT_EQ(walk.foot_y, 66);
  // A larger sheet takes its frames from the usual one, so it falls away where that was refused.
  EXPECT_EQ(ana.larger[0].sheets[Clip::idle].frames, 0);
  // The pictures have no entry for number 2.
  EXPECT_FALSE(files.species[1].painted);
}

TEST(Species, ThatAreBrokenAreNamed) {
  struct {
    // Each case swaps one piece of the JSON and names a part of the expected message. Where a row
    // cannot be read, the message points to the last good one, here Ana.
    const char *what, *instead, *said;
  } cases[] = {
      {R"("bug")", R"("bugs")", "after Ana"},
      {R"("dex":2)", R"("dex":3)", "next number is 2"},
      {R"("Bea")", R"("Ana")", "two called Ana"},
      {R"("atk":1})", R"("atk":1,"abilty":"grit"})", "abilty"},
      {R"("gen":9)", R"("gen":10)", "gen"},
      {R"("hp":90)", R"("hp":"x")", "after Ana"},
      {R"("name":"Bea",)", "", "name"},
      {R"(["bug"])", "[]", "one or two"},
      {R"("atk":1})", R"("atk":1,"ability":"x"})", "ability x"},
      {R"("atk":1})", R"("atk":1)", "read at"},
  };
  for (auto& c : cases) {
    SpeciesFiles files = read_species(with(two, c.what, c.instead), "{}");
    // One bad row empties the whole list, so no caller goes on with half of the species.
    EXPECT_TRUE(files.species.empty()) << c.instead;
    EXPECT_NE(files.fault.find(c.said), std::string::npos) << files.fault;
  }
  // A broken file of pictures is a fault as well, even if the species are fine.
  EXPECT_NE(read_species(two, "[").fault, "");
}

TEST(Species, OfTheGameFillTheirRoles) {
  SpeciesFiles files = read_species(read_game_file("data/vorladex.json").value_or(""), "{}");
  ASSERT_EQ(files.fault, "");
  std::string json = read_game_file("data/roles.json").value_or("");
  RolesFile file = read_roles(json, files.species);
  EXPECT_EQ(file.fault, "");

  // The roles file refers to species by name, while the roles that were read hold numbers counted
  // from 1. The quotes make sure that a whole name is replaced.
  std::string merchant = files.species[size_t(file.roles.merchant) - 1].name;
  EXPECT_NE(read_roles(with(json, '"' + merchant + '"', "\"Nobody\""), files.species).fault, "");
  EXPECT_NE(read_roles(with(json, "\"night\"", "\"day\""), files.species).fault, "");
}

// A look that begins with "+" belongs to an evolution of the row above.
TEST(Species, GrowAsTheyEvolve) {
  auto all = nlohmann::json::parse(read_game_file("data/vorladex.json").value_or("[]"));
  int evolutions = 0;
  // The first row has none above it to compare with. In a longer chain each stage is measured
  // against the one just before it, which may be an evolution itself.
  for (size_t i = 1; i < all.size(); ++i) {
    if (!all[i]["look"].get<std::string>().starts_with("+")) continue;
    ++evolutions;
    // The total must rise, while the single values below may also stay equal.
    EXPECT_GT(all[i]["bst"], all[i - 1]["bst"]) << all[i]["name"];
    for (const char* value : {"hp", "spd", "atk", "rarity"})
      EXPECT_GE(all[i][value], all[i - 1][value]) << all[i]["name"] << ' ' << value;
  }
  // Without this the test would pass with nothing compared, for example if the file could not be
  // read.
  EXPECT_GT(evolutions, 200);
}

TEST(Behaviour, FollowsFromNumberAndTypes) {
  struct {
    int number;
    Type type;
    Behaviour expected;
  } cases[] = {
      {1007, Type::ice, Behaviour::beamer},    {1007, Type::poison, Behaviour::zoner},
      {1007, Type::ghost, Behaviour::ranged},  {1007, Type::dark, Behaviour::charger},
      {1032, Type::fairy, Behaviour::fan},     {1032, Type::fire, Behaviour::ranged},
      {1001, Type::normal, Behaviour::jumper}, {1003, Type::bug, Behaviour::summoner},
      {1002, Type::bug, Behaviour::chase},
  };
  Species s;
  // Gives a base speed of 100. One species serves all cases, which change only its number and
  // first type: 1007 beams with ice but charges with dark.
  s.speed = 120;
  for (auto& c : cases) {
    s.number = c.number;
    s.types[0] = c.type;
    EXPECT_EQ(behaviour_of(s), c.expected) << c.number << ' ' << id_of(c.type);
  }
  s.health = 120;  // base health 111
  s.speed = 90;    // base speed 29
  // Number and type are still those of the last case, which chased. A sturdy, slow body outweighs
  // them.
  EXPECT_EQ(behaviour_of(s), Behaviour::tank);
}
