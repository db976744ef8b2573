#include "content/moves.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "content/growth.h"
#include "said.h"

using enum Num;

namespace {

// How many moves of a kind have a number, and the least and the most of it. A number that a kind
// does not list is carried by none of its moves.
struct Carried {
  Num number;
  int rows;
  float least, most;
};

// clang-format off
const struct {
  MoveKind kind;
  int rows, patterns;
  std::vector<Carried> carried;
} kinds[] = {
    {MoveKind::melee, 20, 11, {
      {dmg, 20, 17, 50}, {radius, 20, 60, 170}, {arc, 20, 1.5, 2.75}, {iframes, 20, 0.18, 0.4},
      {cd, 20, 0.42, 1}, {knock, 18, 40, 150}, {slow, 3, 0.4, 0.5}, {ccp, 2, 0.2, 0.4},
      {burn, 1, 1, 1}, {poison, 1, 2, 2}}},
    {MoveKind::projectile, 16, 7, {
      {dmg, 16, 8, 32}, {speed, 16, 230, 480}, {count, 16, 1, 2}, {spread, 16, 0.08, 0.2},
      {pierce, 6, 1, 4}, {life, 16, 1, 2.2}, {size, 16, 4, 11}, {cd, 16, 0.34, 1.2},
      {ccp, 4, 0.12, 0.3}, {homing, 3, 2, 4}, {slow, 3, 0.2, 0.4}, {burn, 2, 1, 1},
      {poison, 2, 1, 1}, {knock, 2, 60, 90}, {coin, 1, 1, 1}}},
    {MoveKind::aura, 13, 4, {
      {dmg, 13, 5, 46}, {radius, 13, 66, 150}, {cd, 13, 0.45, 3.2}, {ccp, 7, 0.06, 0.4},
      {slow, 4, 0.3, 0.45}, {dream, 1, 1, 1}, {heal, 1, 0.012, 0.012}, {recoil, 1, 0.004, 0.004},
      {burn, 1, 1, 1}}},
    {MoveKind::nova, 11, 4, {
      {dmg, 11, 6, 16}, {speed, 11, 190, 270}, {count, 11, 7, 12}, {pierce, 7, 1, 2},
      {life, 11, 0.9, 1.6}, {size, 11, 7, 9}, {cd, 11, 1, 2}, {ccp, 4, 0.1, 0.5},
      {slow, 3, 0.3, 0.45}, {burn, 1, 1, 1}, {homing, 1, 1, 1}, {radius, 1, 140, 140},
      {poison, 1, 1, 1}}},
    {MoveKind::beam, 11, 6, {
      {dmg, 11, 17, 60}, {radius, 11, 190, 290}, {width, 11, 30, 44}, {cd, 11, 1, 2.4},
      {ccp, 6, 0.12, 0.6}, {slow, 2, 0.5, 0.7}}},
    {MoveKind::dash, 8, 6, {
      {dmg, 8, 18, 38}, {radius, 8, 95, 130}, {width, 8, 30, 40}, {cd, 8, 0.6, 0.9},
      {knock, 6, 40, 130}, {iframes, 3, 0.6, 0.8}, {ccp, 1, 0.2, 0.2}, {burn, 1, 1, 1},
      {poison, 1, 1, 1}}},
    {MoveKind::buff, 7, 1, {
      {amount, 7, 0.07, 1.6}, {dur, 7, 1, 8}, {stacks, 7, 1, 5}, {cd, 7, 0.7, 3.5},
      {iframes, 1, 0.9, 0.9}}},
    {MoveKind::cone, 7, 5, {
      {dmg, 7, 6, 16}, {count, 7, 4, 8}, {arc, 7, 0.35, 1.45}, {speed, 7, 340, 460},
      {life, 7, 0.42, 0.7}, {size, 7, 5, 8}, {cd, 7, 0.6, 0.9}, {pierce, 6, 1, 2},
      {slow, 2, 0.3, 0.3}, {burn, 1, 1, 1}, {ccp, 1, 0.1, 0.1}, {knock, 1, 40, 40}}},
    {MoveKind::boomerang, 6, 3, {
      {dmg, 6, 9, 26}, {speed, 6, 290, 360}, {count, 6, 1, 2}, {radius, 6, 200, 230},
      {size, 6, 6, 11}, {cd, 6, 0.8, 1.3}, {spread, 3, 0.45, 0.6}, {knock, 3, 40, 80}}},
    {MoveKind::meteor, 6, 3, {
      {dmg, 6, 18, 34}, {count, 6, 2, 4}, {radius, 6, 40, 62}, {cd, 6, 1.2, 1.6},
      {knock, 4, 50, 80}, {slow, 1, 0.4, 0.4}, {ccp, 1, 0.12, 0.12}, {burn, 1, 1, 1},
      {poison, 1, 1, 1}}},
    {MoveKind::mine, 5, 2, {
      {dmg, 5, 11, 22}, {count, 5, 2, 3}, {radius, 5, 56, 60}, {dur, 5, 7, 9}, {cd, 5, 1.1, 2.6},
      {slow, 2, 0.5, 0.6}, {poison, 1, 2, 2}, {ccp, 1, 0.25, 0.25}}},
    {MoveKind::orbit, 4, 0, {
      {dmg, 4, 14, 22}, {count, 4, 3, 4}, {radius, 4, 62, 80}, {speed, 4, 2.2, 2.8},
      {size, 4, 8, 9}, {cd, 4, 0.26, 0.3}, {burn, 2, 1, 1}, {knock, 1, 160, 160},
      {pulse, 1, 0.35, 0.35}}},
    {MoveKind::trail, 4, 2, {
      {dmg, 4, 6, 10}, {radius, 4, 26, 68}, {dur, 4, 2.6, 3}, {cd, 4, 0.28, 2.4},
      {burn, 2, 1, 1}, {poison, 1, 1, 1}, {slow, 1, 0.6, 0.6}}},
    {MoveKind::turret, 3, 1, {
      {dmg, 3, 10, 15}, {rate, 3, 0.4, 0.6}, {dur, 3, 6, 6}, {count, 3, 1, 2},
      {range, 3, 280, 300}, {speed, 3, 280, 320}, {size, 3, 6, 7}, {cd, 3, 3, 4}, {burn, 1, 1, 1}}},
    {MoveKind::chain, 2, 0, {
      {dmg, 2, 17, 21}, {count, 2, 4, 4}, {radius, 2, 140, 150}, {cd, 2, 0.9, 0.95},
      {ccp, 1, 0.15, 0.15}, {malice_k, 1, 1.7, 1.7}}},
};
// clang-format on

}  // namespace

TEST(Moves, CarryTheNumbersOfTheirKind) {
  for (auto& kind : kinds) {
    SCOPED_TRACE(id_of(kind.kind));
    std::vector<const Move*> rows;
    for (const Move& move : moves)
      if (move.kind == kind.kind) rows.push_back(&move);
    EXPECT_EQ(rows.size(), size_t(kind.rows));
    EXPECT_EQ(std::ranges::count_if(rows, [](auto m) { return m->pattern != Pattern::none; }),
              kind.patterns);

    Carried expected[move_numbers] = {};
    for (const Carried& c : kind.carried) expected[int(c.number)] = c;
    for (int i = 0; i < move_numbers; i++) {
      SCOPED_TRACE(i);
      std::vector<float> values;
      for (const Move* move : rows)
        if (move->numbers.of[i] != 0) values.push_back(move->numbers.of[i]);
      ASSERT_EQ(values.size(), size_t(expected[i].rows));
      if (values.empty()) continue;
      EXPECT_FLOAT_EQ(std::ranges::min(values), expected[i].least);
      EXPECT_FLOAT_EQ(std::ranges::max(values), expected[i].most);
    }
  }
}

TEST(Moves, HaveTheirTypesStartsAndPatterns) {
  int by_type[type_count] = {};
  std::vector<Pattern> patterns;
  for (int i = 0; i < move_count; i++) {
    const Move& move = moves[size_t(i)];
    EXPECT_EQ(move.id, MoveId::at(i));
    EXPECT_TRUE(id_of(move.id).starts_with(id_of(move.type)));
    EXPECT_EQ(find_move(id_of(move.id)), move.id);
    by_type[int(move.type)]++;
    if (move.pattern != Pattern::none) patterns.push_back(move.pattern);
  }
  const int expected[type_count] = {13, 11, 8, 8, 6, 9, 6, 8, 7, 6, 9, 3, 5, 5, 6, 4, 5, 4};
  EXPECT_TRUE(std::ranges::equal(by_type, expected));
  std::ranges::sort(patterns);
  EXPECT_TRUE(std::ranges::adjacent_find(patterns) == patterns.end());
  EXPECT_EQ(patterns.size(), 55u);

  for (int t = 0; t < type_count; t++) {
    EXPECT_EQ(row_of(start_move(Type(t))).type, Type(t));
    EXPECT_LT(start_move(Type(t)).row(), base_move_count);
  }
  EXPECT_FALSE(find_move("fire_bolt"));
}

TEST(Moves, SayOnlyNumbersThatTheyHave) {
  for (const Move& move : moves)
    for (double said : numbers_said(description_of(move.id)))
      EXPECT_TRUE(
          std::ranges::any_of(move.numbers.of, [&](float n) { return n != 0 && says(said, n); }))
          << id_of(move.id) << " says " << said;
}

TEST(Growth, RaisesAMoveStepByStep) {
  struct {
    int level;
    float dmg, count, spread, pierce, cd;
  } cases[] = {
      {1, 18, 1, 0.12f, 0, 0.52f},      {2, 18, 2, 0.168f, 0, 0.52f},
      {3, 26.1f, 2, 0.168f, 0, 0.52f},  {4, 26.1f, 2, 0.168f, 0, 0.39f},
      {5, 26.1f, 3, 0.2016f, 1, 0.39f},
  };
  for (auto& c : cases) {
    MoveNumbers n = numbers_at("fire-bolt", c.level);
    EXPECT_FLOAT_EQ(n[dmg], c.dmg);
    EXPECT_FLOAT_EQ(n[count], c.count);
    EXPECT_FLOAT_EQ(n[spread], c.spread);
    EXPECT_FLOAT_EQ(n[pierce], c.pierce);
    EXPECT_FLOAT_EQ(n[cd], c.cd);
  }
}

TEST(Growth, EvolvesByKindByExtrasOrByTheOtherPath) {
  auto evolved = [](MoveId move, const Evolution& evolution) {
    MoveNumbers n = numbers_at(move, top_level);
    apply(n, evolution.mods);
    apply(n, evolution.more);
    return n;
  };
  struct {
    MoveId move;
    bool other;
    Num number;
    float value;
  } cases[] = {
      {"fire-bolt", false, dmg, 46.98f},         {"fire-bolt", false, count, 5},
      {"fire-bolt", false, size, 9.1f},          {"normal-might-stance", false, amount, 0.3136f},
      {"normal-might-stance", false, stacks, 9}, {"normal-might-stance", false, dmg, 20},
      {"flying-quick-mend", false, dmg, 0},      {"flying-orbit", false, dmg, 143.7656f},
      {"flying-orbit", false, radius, 115},      {"flying-orbit", false, knock, 160},
      {"flying-orbit", true, dmg, 79.2825f},     {"flying-orbit", true, count, 7},
      {"flying-orbit", true, size, 12},          {"flying-orbit", true, knock, 320},
      {"rock-hurl", false, knock, 30},           {"water-bolt", false, burnp, 0.3f},
      {"water-spray", false, pierce, 2},         {"electric-field", true, ccp, 0.12f},
  };
  for (auto& c : cases) {
    Evolution evolution = c.other ? *other_evolution_of(c.move) : evolution_of(c.move);
    EXPECT_FLOAT_EQ(evolved(c.move, evolution)[c.number], c.value)
        << id_of(c.move) << " " << int(c.number);
  }

  int others = 0, needs[10] = {};
  for (const Move& move : moves) {
    others += other_evolution_of(move.id) != nullptr;
    needs[int(need_of(move.id))]++;
    if (move.id.row() >= base_move_count) {
      EXPECT_EQ(evolved_name_of(move.id), std::string(name_of(move.id)) + " Máx.");
    }
  }
  EXPECT_EQ(others, 9);
  const int expected[] = {7, 67, 11, 16, 4, 14, 3, 1, 0, 0};
  EXPECT_TRUE(std::ranges::equal(needs, expected));
}

TEST(Growth, PushesByALadderOfItsOwn) {
  struct {
    MoveId move;
    float at1, at2, at5, evolved;
  } cases[] = {
      {"fire-nova", 0, 200, 500, 750},
      {"fire-spray", 45, 120, 300, 450},
      {"steel-skyfall", 0, 170, 305, 457.5f},
      {"rock-hurl", 90, 90, 90, 90},
  };
  for (auto& c : cases) {
    float own = row_of(c.move).numbers[knock];
    EXPECT_EQ(knock_of(c.move, 1, false, own), c.at1);
    EXPECT_EQ(knock_of(c.move, 2, false, own), c.at2);
    EXPECT_EQ(knock_of(c.move, 5, false, own), c.at5);
    EXPECT_EQ(knock_of(c.move, 5, true, own), c.evolved);
  }
  EXPECT_EQ(std::ranges::count_if(moves, [](const Move& m) { return has_knock_ladder(m.id); }), 20);
}
