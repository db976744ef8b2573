#include "kit/icons.h"

#include <gtest/gtest.h>

#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "content/fusions.h"
#include "content/held_items.h"
#include "engine/files.h"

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
  for (int i = 0; i < held_items; ++i) {
    std::string_view id = row_of(HeldItem(i)).id;
    EXPECT_FALSE(same(pixels(id), star)) << id;
  }
  EXPECT_EQ(&icon("coin"), &icon("coin"));
  EXPECT_EQ(&icon_of(MoveId("fire-bolt")), &icon("move:fire-bolt"));
}

// The game shows what it can read of a drawing, so that nobody would be told of a slip.
TEST(Icons, AreWholeAndAllDifferent) {
  nlohmann::json file = nlohmann::json::parse(read_game_file("data/icons.json").value());
  nlohmann::json drawn = file["ui"];
  drawn.update(file["goods"]);
  for (const auto& [name, drawing] : drawn.items()) {
    std::string letters = "k.";
    for (const auto& colour : drawing["pal"].items()) letters += colour.key();
    EXPECT_EQ(drawing["rows"].size(), 16u) << name;
    for (const std::string row : drawing["rows"]) {
      EXPECT_EQ(row.size(), 16u) << name;
      EXPECT_EQ(row.find_first_not_of(letters), row.npos) << name << ": " << row;
    }
  }
  std::set<std::string> drawings;
  for (const std::string& name : drawn_icons()) drawings.insert(write_png(pixels(name)));
  EXPECT_EQ(drawings.size(), file["ui"].size() + file["goods"].size() + file["diamond"].size());
}

TEST(Icons, TellMovesApart) {
  const Pixels& plain = pixels("move:fire-bolt");
  const Pixels& evolved = pixels("evo:fire-bolt");
  EXPECT_EQ(plain.at(7, 1), DARK);
  EXPECT_EQ(evolved.at(7, 1), DARK);
  EXPECT_NE(plain.at(13, 5), GOLD);
  EXPECT_EQ(evolved.at(13, 5), GOLD);   // within the outline, to be seen on gold, too
  EXPECT_EQ(evolved.at(7, 0), Rgba{});  // nothing sticks out of the disc
  EXPECT_EQ(plain.at(15, 15), DARK);    // the kind's badge

  const Pixels& unknown = pixels("evo:nothing");
  EXPECT_EQ(unknown.at(7, 1), DARK);
  EXPECT_EQ(unknown.at(15, 15), Rgba{});
  const Pixels& fusion = pixels("move:" + std::string(fusions[0].id));
  EXPECT_FALSE(same(fusion, unknown));
  EXPECT_EQ(fusion.at(7, 7), (Rgba{255, 255, 255, 255}));
}

// Also by who doesn't see the colours, beside the badge.
TEST(Icons, ShowEachMoveInAPictureOfItsOwn) {
  auto white = [](const Move& move, int x, int y) {
    return icon_of(move.id).picture.pixels().at(x, y) == Rgba{255, 255, 255, 255};
  };
  for (const Move& a : moves)
    for (const Move& b : moves) {
      if (a.id == b.id) break;
      int different = 0;
      for (int i = 0; i < 100; ++i)
        different += white(a, 3 + i % 10, 3 + i / 10) != white(b, 3 + i % 10, 3 + i / 10);
      EXPECT_GE(different, 10) << id_of(a.id) << " and " << id_of(b.id);
    }
}

// The badges are only five pixels wide, and most icons are shown at their smallest.
TEST(Icons, TellEveryKindOfMoveApart) {
  std::map<MoveKind, const Pixels*> emblems;
  for (const Move& move : moves) emblems.try_emplace(move.kind, &icon_of(move.id).picture.pixels());
  ASSERT_EQ(emblems.size(), size_t(move_kinds));
  for (const auto& [a, one] : emblems)
    for (const auto& [b, other] : emblems) {
      if (a == b) continue;
      int different = 0;
      for (int i = 0; i < 25; ++i)
        different += one->at(10 + i % 5, 10 + i / 5) != other->at(10 + i % 5, 10 + i / 5);
      EXPECT_GE(different, 6) << id_of(a) << " and " << id_of(b);
    }
}
