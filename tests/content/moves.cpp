/*
 * Checks the table of moves and how they grow. The tests of the table look for values out of
 * bounds, broken ids, shared patterns and descriptions with numbers that the move lacks. The tests
 * of growth follow a move from level 1 to TOP_LEVEL with `numbers_at`, then apply an evolution to
 * the result, and compare it with figures worked out by hand. Pushing has a test of its own, since
 * `knock_of` computes it apart from the other numbers.
 */
#include "content/moves.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "content/growth.h"
#include "said.h"

using enum Num;

// What steps and evolutions multiply must be there: otherwise a wide number would become the
// factor.
TEST(Moves, HaveWhatTheyGrowIn) {
  for (const Move& move : MOVES) {
    auto grows = [&](const Mods& mods) {
      // The order of Num matters here: numbers up to `rate` must already be above zero, while
      // those after it may start from nothing, as the pierce of "fire-bolt" goes from 0 to 1.
      for (auto [number, value] : mods)
        EXPECT_TRUE(number > rate || move.numbers[number] > 0) << id_of(move.id) << int(number);
    };
    // The level passed is the one the move leaves, so the last step starts one below TOP_LEVEL.
    for (int level = 1; level < TOP_LEVEL; ++level) grows(next_step(move.id, level).mods);
    grows(evolution_of(move.id).mods);
    if (auto* other = other_evolution_of(move.id)) grows(other->mods);
  }
}

// Numbers in the wrong column, or with a point too few.
TEST(Moves, KeepWithinReason) {
  struct {
    Num number;
    float least, most;
  } bounds[] = {
      {cd, 0.2f, 5},      {dmg, 4, 80},       {radius, 20, 300},
      {width, 20, 60},    {speed, 2, 500},    {count, 1, 12},
      {pierce, 1, 4},     {life, 0.3f, 3},    {size, 4, 12},
      {dur, 1, 10},       {rate, 0.3f, 1},    {stacks, 1, 6},
      {spread, 0.05f, 1}, {knock, 30, 200},   {burn, 1, 1},
      {poison, 1, 2},     {slow, 0.1f, 0.8f}, {status_chance, 0.05f, 0.75f},
      {homing, 1, 5},     {iframes, 0.1f, 1}, {arc, 0.3f, 6.3f},
  };
  for (const Move& move : MOVES) {
    for (auto& b : bounds) {
      float value = move.numbers[b.number];
      // Zero means that the move does not have this number, so the bounds leave it out.
      EXPECT_TRUE(value == 0 || (value >= b.least && value <= b.most))
          << id_of(move.id) << " has " << value << " in " << int(b.number);
    }
    // The bounds let a zero pass, but every move needs a cooldown.
    EXPECT_GT(move.numbers[cd], 0) << id_of(move.id);
    EXPECT_EQ(move.kind == MoveKind::buff, move.buff != Buff::none) << id_of(move.id);
    // A buff has no damage in its own row, though its evolution may add some:
    // "normal-might-stance" ends with 20.
    EXPECT_EQ(move.kind != MoveKind::buff, move.numbers[dmg] != 0) << id_of(move.id);
    EXPECT_TRUE(move.numbers[status_chance] == 0 || move.status != Status::none) << id_of(move.id);
  }
}

TEST(Moves, HaveTheirTypesStartsAndPatterns) {
  std::vector<Pattern> patterns;
  for (int i = 0; i < MOVE_COUNT; ++i) {
    const Move& move = MOVES[size_t(i)];
    // The table must stand in the order of the ids, because a MoveId is turned into a row by its
    // position.
    EXPECT_EQ(move.id, MoveId::at(i));
    EXPECT_TRUE(id_of(move.id).starts_with(id_of(move.type)));
    EXPECT_EQ(find_move(id_of(move.id)), move.id);
    if (move.pattern != Pattern::none) patterns.push_back(move.pattern);
  }
  // Sorting brings equal patterns together, so one look at neighbours shows whether two moves
  // share one. `none` was left out above, as many moves may have it.
  std::ranges::sort(patterns);
  EXPECT_TRUE(std::ranges::adjacent_find(patterns) == patterns.end());

  for (int t = 0; t < TYPE_COUNT; ++t) {
    EXPECT_EQ(row_of(start_move(Type(t))).type, Type(t));
    EXPECT_LT(start_move(Type(t)).row(), BASE_MOVE_COUNT);
  }
  EXPECT_FALSE(find_move("fire_bolt"));
}

TEST(Moves, SayOnlyNumbersThatTheyHave) {
  // Numbers that are zero are skipped, since `says` would let a zero excuse a 0 or a 100 in the
  // text.
  for (const Move& move : MOVES)
    for (double said : numbers_said(description_of(move.id)))
      EXPECT_TRUE(
          std::ranges::any_of(move.numbers, [&](float n) { return n != 0 && says(said, n); }))
          << id_of(move.id) << " says " << said;
}

TEST(Growth, RaisesAMoveStepByStep) {
  struct {
    int level;
    // Level 2 adds a shot and widens the spread by 1.4, from 0.12 to 0.168. Level 3 takes the
    // damage from 18 to 26.1, a factor of 1.45, and level 4 the cooldown from 0.52 to 0.39. Level
    // 5 adds a shot and a pierce and widens the spread by 1.2.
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

// A pattern that has its own number of shots has no use for one more.
TEST(Growth, OffersOnlyWhatTheMoveUses) {
  struct {
    MoveId move;
    int level;
    std::string_view text;
  } cases[] = {
      {"fire-bolt", 1, "+1 proyectil"},           {"electric-split-orb", 1, "+45% daño"},
      {"electric-split-orb", 4, "+45% daño"},     {"water-ink-shot", 4, "+1 perforación"},
      {"fire-lava-burst", 4, "-20% recarga"},     {"flying-loop-glaive", 3, "+45% daño"},
      {"psychic-fog-burst", 1, "+40% daño"},      {"normal-slow-mend", 1, "+40% potencia"},
      {"electric-snare-ring", 4, "-25% recarga"},
  };
  for (auto& c : cases) EXPECT_EQ(next_step(c.move, c.level).text, c.text) << id_of(c.move);
  // The factor is still a placeholder in the text of an evolution.
  EXPECT_EQ(evolution_of("poison-twin-cut").text, "×%s daño");
  EXPECT_EQ(evolution_of("ghost-glaive").text, "×%s daño");
}

TEST(Growth, EvolvesByKindByExtrasOrByTheOtherPath) {
  // Starts from the numbers of the top level and applies `mods` before `more`. For "fire-bolt" the
  // damage of 26.1 times 1.8 gives 46.98, and 3 shots become 5.
  auto evolved = [](MoveId move, const Evolution& evolution) {
    MoveNumbers n = numbers_at(move, TOP_LEVEL);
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
      {"rock-hurl", false, knock, 30},           {"water-bolt", false, burn_chance, 0.3f},
      {"water-spray", false, pierce, 2},         {"electric-field", true, status_chance, 0.12f},
  };
  for (auto& c : cases) {
    // `other` may only be set for moves that have a second evolution, as the pointer is followed
    // without a check.
    Evolution evolution = c.other ? *other_evolution_of(c.move) : evolution_of(c.move);
    EXPECT_FLOAT_EQ(evolved(c.move, evolution)[c.number], c.value)
        << id_of(c.move) << " " << int(c.number);
  }

  for (int i = BASE_MOVE_COUNT; i < MOVE_COUNT; ++i) {
    const MoveId move = MoveId::at(i);
    EXPECT_EQ(evolved_name_of(move), std::string(name_of(move)) + " Máx.");
  }
}

TEST(Growth, PushesByALadderOfItsOwn) {
  struct {
    MoveId move;
    // An evolution multiplies the push of level 5 by 1.5 in the first three rows, so 305 becomes
    // 457.5, and leaves it alone in the last two. "rock-hurl" pushes by 90 at every level tested,
    // although its evolved numbers hold 30.
    float at1, at2, at5, evolved;
  } cases[] = {
      {"fire-nova", 0, 200, 500, 750},        {"fire-spray", 45, 120, 300, 450},
      {"steel-skyfall", 0, 170, 305, 457.5f}, {"rock-hurl", 90, 90, 90, 90},
      {"flying-orbit", 160, 240, 480, 480},
  };
  for (auto& c : cases) {
    float own = row_of(c.move).numbers[knock];
    EXPECT_EQ(knock_of(c.move, 1, false, own), c.at1);
    EXPECT_EQ(knock_of(c.move, 2, false, own), c.at2);
    EXPECT_EQ(knock_of(c.move, 5, false, own), c.at5);
    EXPECT_EQ(knock_of(c.move, 5, true, own), c.evolved);
  }
}
