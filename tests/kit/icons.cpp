/*
 * Checks the icons that are looked up by name: their sizes on screen, that those named in the
 * tables exist, that the drawings are well formed, and that pictures differ enough to be told
 * apart. A name without a drawing still yields a picture, that of star, and is noted in
 * unknown_icons. That is why some loops just call icon and leave the verdict to that list.
 */
#include "kit/icons.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>

#include "content/boosts.h"
#include "content/fusions.h"
#include "content/held_items.h"
#include "content/lexicon.h"
#include "content/pacts.h"
#include "content/rarities.h"
#include "content/statuses.h"
#include "engine/files.h"
#include "progress/upgrades.h"

namespace {

const Pixels& pixels(std::string_view name) {
  return icon(name).picture.pixels();
}
bool same(const Pixels& a, const Pixels& b) {
  return a.data == b.data;
}
constexpr Rgba DARK{0x1b, 0x15, 0x28, 255}, GOLD{0xff, 0xd2, 0x3f, 255};

}  // namespace

TEST(Icons, GrowByWholeNumbers) {
  struct {
    std::string_view name;
    float wanted;
    Vec2 shown;
  } cases[] = {{"move:normal-crush", 24, {32, 32}},
               {"move:normal-crush", 20, {16, 16}},
               {"coin", 10, {16, 16}},
               {"crestc:ice", 64, {72, 48}},
               {"m_tower", 26, {32, 32}},
               {"type:fire", 40, {40, 40}},
               {"type:fire", 22, {16, 16}}};
  for (const auto& c : cases) EXPECT_EQ(size_of(icon(c.name), c.wanted), c.shown) << c.name;
}

TEST(Icons, AreAllThere) {
  const Pixels& star = pixels("star");
  EXPECT_TRUE(same(pixels("no such icon"), star));
  EXPECT_TRUE(same(pixels(""), star));
  for (int i = 0; i < HELD_ITEMS; ++i) {
    std::string_view id = row_of(HeldItem(i)).id;
    EXPECT_FALSE(same(pixels(id), star)) << id;
  }
  for (Status status : {Status::freeze, Status::para, Status::sleep, Status::conf, Status::charm})
    icon(row_of(status).icon);
  for (int i = 0; i < PACT_COUNT; ++i) icon(row_of(Pact(i)).icon);
  for (int i = 0; i < BOOST_COUNT; ++i) icon(row_of(Boost(i)).icon);
  for (int i = 0; i < UPGRADE_COUNT; ++i) icon(row_of(Upgrade(i)).icon);
  for (const EndlessBoost& row : ENDLESS_BOOSTS) icon(row.icon);
  for (int rarity = 1; rarity <= RARITY_COUNT; ++rarity) icon(rarity_row(rarity).icon);
  EXPECT_EQ(unknown_icons(), std::vector<std::string>{"no such icon"});
  // The same name gives the same object, so icons can be compared by address, as the lexicon tests
  // do.
  EXPECT_EQ(&icon("coin"), &icon("coin"));
  EXPECT_EQ(&icon_of(MoveId("fire-bolt")), &icon("move:fire-bolt"));
}

// The game silently skips errors in drawings, so they are checked here.
TEST(Icons, AreWholeAndAllDifferent) {
  nlohmann::json file = nlohmann::json::parse(read_game_file("data/icons.json").value());
  nlohmann::json drawn = file["ui"];
  drawn.update(file["goods"]);
  drawn.update(file["move"]);
  for (const auto& [name, drawing] : drawn.items()) {
    // k and the dot are allowed in every drawing; other letters must come from its own palette.
    std::string letters = "k.";
    for (const auto& colour : drawing["pal"].items()) letters += colour.key();
    EXPECT_EQ(drawing["rows"].size(), 16u) << name;
    for (const std::string row : drawing["rows"]) {
      EXPECT_EQ(row.size(), 16u) << name;
      EXPECT_EQ(row.find_first_not_of(letters), row.npos) << name << ": " << row;
    }
  }
  std::set<std::string> drawings;
  // The PNG bytes serve as the key, so two icons with equal pixels leave one entry and the count
  // below falls short.
  for (const std::string& name : drawn_icons()) drawings.insert(write_png(pixels(name)));
  EXPECT_EQ(drawings.size(), file["ui"].size() + file["goods"].size() + file["diamond"].size());
}

TEST(Icons, PutEvolvedMovesOnAMedal) {
  const Pixels& plain = pixels("move:fire-bolt");
  const Pixels& evolved = pixels("evo:fire-bolt");
  // The plain picture sits in the middle of the larger one: at 22 against 16 pixels the shift is
  // 3, so pixel 17, at (1, 1), is looked for at (4, 4). Clear pixels are skipped, since the medal
  // may show through them.
  int aside = (evolved.w - plain.w) / 2;
  ASSERT_GT(aside, 0) << "larger";
  for (int i = 0; i < 256; ++i) {
    Rgba own = plain.at(i % 16, i / 16);
    EXPECT_TRUE(!own.a || evolved.at(i % 16 + aside, i / 16 + aside) == own) << i;
  }
  EXPECT_EQ(evolved.at(evolved.w / 2, 0), DARK);
  EXPECT_EQ(evolved.at(18, 4), GOLD);  // within the outline, to be seen on gold, too
  EXPECT_EQ(size_of(icon("evo:fire-bolt"), 32), size_of(icon("move:fire-bolt"), 32) * (22 / 16.f));

  const Pixels& unknown = pixels("evo:nothing");
  EXPECT_TRUE(same(unknown, pixels("move:nothing")));
  EXPECT_FALSE(same(pixels("move:" + std::string(FUSIONS[0].id)), unknown));
}

// Also for players who are colour-blind.
TEST(Icons, ShowEachMoveInAPictureOfItsOwn) {
  auto light = [](const Move& move, int i) {
    Rgba c = icon_of(move.id).picture.pixels().data[size_t(i)];
    // Brightness from 0 to 255 with green weighing most; clear pixels count as black. Pure green
    // gives 5 * 255 / 8 = 159 and pure red 63, which differ by more than the 50 asked for below.
    return c.a ? (2 * c.r + 5 * c.g + c.b) / 8 : 0;
  };
  for (const Move& a : MOVES)
    for (const Move& b : MOVES) {
      // Both loops run in the same order, so stopping at the move itself visits each pair once.
      if (a.id == b.id) break;
      int different = 0;
      for (int i = 0; i < 256; ++i) different += std::abs(light(a, i) - light(b, i)) > 50;
      EXPECT_GE(different, 40) << id_of(a.id) << " and " << id_of(b.id);
    }
}

// The signs are only five pixels wide, and most are shown at their smallest.
TEST(Icons, TellEveryKindOfMoveApart) {
  for (int a = 0; a < MOVE_KINDS; ++a)
    for (int b = 0; b < a; ++b) {
      const Pixels& one = icon_of(MoveKind(a)).picture.pixels();
      const Pixels& other = icon_of(MoveKind(b)).picture.pixels();
      // One index serves both pictures, so unequal sizes have to end the test before the loop.
      ASSERT_EQ(one.data.size(), other.data.size());
      int different = 0;
      for (size_t i = 0; i < one.data.size(); ++i) different += one.data[i] != other.data[i];
      EXPECT_GE(different, 6) << id_of(MoveKind(a)) << " and " << id_of(MoveKind(b));
    }
}
