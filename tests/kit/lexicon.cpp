#include "kit/lexicon.h"

#include <algorithm>

#include "content/boosts.h"
#include "content/held_items.h"
#include "content/lexicon.h"
#include "content/wares.h"
#include "kit/language.h"
#include "progress/player.h"

using enum LexiconTab;

struct Lexicon : NewPlayer {
  Lexicon() { set_language("es"); }  // as in the tables

  int found(LexiconTab tab) {
    auto all = lexicon_entries(tab);
    return int(std::count_if(all.begin(), all.end(), [](auto& entry) { return entry.found; }));
  }
  LexiconEntry entry(LexiconTab tab, std::string_view name) {
    for (LexiconEntry& one : lexicon_entries(tab))
      if (one.name == name) return one;
    // A wrong name fails the test but returns an empty entry, so the later checks still run.
    ADD_FAILURE() << "There is no " << name;
    return {};
  }
};

TEST_F(Lexicon, KnowsHowFarThePlayerHasCome) {
  struct {
    LexiconTab tab;
    size_t all;
    int found;
  } tabs[] = {{move, 123, 123},
              {fusion, 50, 0},
              {item, HELD_ITEMS + ENDLESS_BOOSTS.size(), int(ENDLESS_BOOSTS.size())},
              {status, 8, 8},
              {ability, 72, 72},
              {power, 19, 0},
              {ware, WARE_COUNT, WARE_COUNT},
              {topic, lexicon_topics().size(), int(lexicon_topics().size())}};
  for (auto& row : tabs) {
    EXPECT_EQ(lexicon_entries(row.tab).size(), row.all) << title_of(row.tab);
    EXPECT_EQ(found(row.tab), row.found) << title_of(row.tab);
  }

  Save& save = change_save();
  // of_tomorrow is not among the fusions, so it adds nothing to the count.
  save.fusions = {"inferno_tempest", "of_tomorrow"};
  save.found_items["tablescraps"] = 1;
  save.stats[Stat::dens_won] = 2;
  save.stats[defeated_of(Type::fire)] = 249;
  save.stats[super_move_crystal_of(Type::ice)] = 1;
  EXPECT_EQ(found(fusion), 1);
  // The eight endless boosts are found from the start, and tablescraps makes nine.
  EXPECT_EQ(found(item), 9);
  // 249 of 250 defeats leave the fire power locked; the two found come from the dens and the ice
  // crystal.
  EXPECT_EQ(found(power), 2);
  EXPECT_EQ(entry(power, "Ronda Ígnea").subtitle,
            "Fuego · Derrota 250 Vorlan de tipo Fuego: 249/250");
  EXPECT_EQ(entry(power, "Invierno Roto").subtitle, "Hielo · Desbloqueado");
}

TEST_F(Lexicon, HasPicturesForAllThatIsFound) {
  const Pixels& unknown = icon("no such icon").picture.pixels();
  for (int i = 0; i < LEXICON_TAB_COUNT; ++i) {
    auto entries = lexicon_entries(LexiconTab(i));
    // The tab itself joins its entries, so that its own picture is checked by the same rule.
    entries.push_back({.name = std::string(title_of(LexiconTab(i))),
                       .text = {},
                       .picture = picture_of(LexiconTab(i))});
    for (const LexiconEntry& entry : entries) {
      const LexiconPicture& shown = entry.picture;
      // Star is also what a missing icon looks like, so an entry that means it is recognised by
      // address, and the pixels are compared for the rest.
      bool there = shown.species || shown.painting || shown.icon == &icon("star") ||
                   (shown.icon && shown.icon->picture.pixels().data != unknown.data);
      EXPECT_EQ(there, entry.name != "???") << entry.name;
    }
  }
}

TEST_F(Lexicon, TellsWhatLeadsToWhat) {
  auto names = [](const LexiconEntry& entry) {
    std::string all;
    for (auto& link : entry.chain) all += link.name + ".";
    return all;
  };
  EXPECT_EQ(names(entry(move, "Brasa Viva")), "Brasa Viva.Corazón de Fragua.");
  EXPECT_EQ(names(entry(move, "Corro de Brasas")),
            "Corro de Brasas.Noche de Hogueras.Corona de Sol.");
  // Once a fusion is in the save, its chain names the two moves before the fusion itself; one
  // still hidden has no chain.
  change_save().fusions = {"inferno_tempest"};
  EXPECT_EQ(names(entry(fusion, "Inferno Tempest")), "Traca.Molinillo.Inferno Tempest.");
  EXPECT_EQ(names(entry(fusion, "???")), "");
}

TEST_F(Lexicon, TellsOnlyNumbersThatAMoveUses) {
  auto figures = [&](const char* name) {
    std::string all;
    for (auto& figure : entry(move, name).figures) all += figure.name + " " + figure.value + ".";
    return all;
  };
  EXPECT_EQ(figures("Traca"), "Daño 14.Recarga 1,3 s.Proyectiles 10.");
  EXPECT_EQ(figures("Corralito"), "Daño 16.Recarga 2,6 s.Radio 56.") << "has six nets, always";
}

TEST_F(Lexicon, GivesTheFiguresOfARun) {
  struct {
    const char *name, *levels[7];  // 1, 2, 5, 10, 25, 50 and all
  } cases[] = {
      {"Multiplicador", {"+1", "+1", "+2", "+3", "+5", "+5", "+5"}},
      {"Fuerza Perforante", {"+1", "+1", "+3", "+4", "+6", "+6", "+6"}},
      {"Amplificador", {"+11%", "+21%", "+42%", "+62%", "+78%", "+80%", "+80%"}},
      {"Lente de Precisión", {"+3%", "+6%", "+14%", "+22%", "+29%", "+30%", "+30%"}},
      {"Colmillo Vampírico", {"4%", "8%", "18%", "23%", "25%", "25%", "25%"}},
      {"Filo Fatal", {"x1,62", "x1,72", "x1,99", "x2,33", "x2,80", "x2,97", "x3,00"}},
      {"Golpe Doble", {"6%", "11%", "22%", "33%", "43%", "45%", "45%"}},
      {"Imán del Tesoro", {"+8%", "+15%", "+33%", "+55%", "+86%", "+98%", "+100%"}},
  };
  for (auto& row : cases) {
    // An empty line parts the description from the levels, hence two line breaks before the first
    // of them.
    std::string wanted = "\n";
    for (int i = 0; i < 6; ++i) {
      constexpr int LEVELS[] = {1, 2, 5, 10, 25, 50};
      wanted += "\nNv. " + std::to_string(LEVELS[i]) + ": " + row.levels[i];
    }
    wanted += std::string("\nTope: ") + row.levels[6];
    const std::string text = entry(item, row.name).text;
    // The comparison starts at the first line break. Without one, find gives npos and substr
    // throws, which also fails the test.
    EXPECT_EQ(text.substr(text.find('\n')), wanted) << row.name;
  }
  EXPECT_EQ(entry(ware, "Trébol").figures.at(0).value, "120");
  EXPECT_TRUE(entry(status, "Dormido").text.ends_with("Pesadalope no hay quien lo duerma."));
}

TEST_F(Lexicon, FindsWhatIsLookedFor) {
  auto abilities_there = lexicon_entries(ability);
  auto search = [&](Type type, std::string_view text) {
    std::string all;
    // The numbers returned are places in the vector passed in, so names have to be read from that
    // same vector.
    for (int i : listed_entries(abilities_there, type, text))
      all += abilities_there[size_t(i)].name + ".";
    return all;
  };
  // Spaces around the text are dropped and case is ignored, for accented letters too; Type::none
  // sets no limit.
  EXPECT_EQ(search(Type::none, "  ÚLTIMO "), "Último Aguijón.");
  EXPECT_EQ(search(Type::poison, " "), "Las Manos Quietas.Trago Amargo.");
  EXPECT_EQ(search(Type::poison, "trago"), "Trago Amargo.");
  EXPECT_EQ(search(Type::fire, "trago"), "");

  // With all abilities found, just the number listed is shown. Items are partly found, so the text
  // gives 8 of the whole instead, and the 2 passed in does not appear.
  EXPECT_EQ(count_of_entries(ability, abilities_there, 2), "2");
  EXPECT_EQ(count_of_entries(item, lexicon_entries(item), 2),
            "8 / " + std::to_string(HELD_ITEMS + ENDLESS_BOOSTS.size()));
}
