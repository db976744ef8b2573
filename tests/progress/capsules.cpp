/*
 * Tests the machine that gives moves for coins. insert_coin() takes a coin, draws among the moves
 * not owned yet and adds the result to the save; it returns an empty list and takes nothing when
 * there is no coin or no move left. Chances differ from move to move, and the Halloween setting
 * narrows the choice.
 */
#include "progress/capsules.h"

#include <algorithm>
#include <map>

#include "engine/random.h"
#include "player.h"
#include "progress/move_choices.h"

struct Capsules : NewPlayer {
  Random random{5};
  // Refers to the live save, so what a test sets here is what the machine sees, and the other way
  // round.
  Save& save = change_save();

  void own_all_but(std::initializer_list<MoveId> left) {
    save.capsule_moves.clear();
    for (int row = BASE_MOVE_COUNT; row < MOVE_COUNT; ++row)
      if (std::find(left.begin(), left.end(), MoveId::at(row)) == left.end())
        save.capsule_moves.emplace_back(MOVE_IDS[size_t(row)]);
  }
};

TEST_F(Capsules, GiveNewMovesForCoins) {
  constexpr CapsuleCoin common = CapsuleCoin::common, gold = CapsuleCoin::gold;
  save.capsule_coins = 1;
  save.gold_capsule_coins = 0;
  EXPECT_TRUE(insert_coin(gold, random).empty());
  MoveId first = insert_coin(common, random).at(0);
  EXPECT_TRUE(playable(first));
  EXPECT_TRUE(insert_coin(common, random).empty());
  EXPECT_EQ(capsule_coins(common), 0);

  // The loop ends when coins or moves run out; the checks after it need the moves to run out
  // first.
  save.gold_capsule_coins = 99;
  while (can_insert(gold)) insert_coin(gold, random);
  EXPECT_EQ(capsules_drawn(), int(capsule_moves().size()));
  EXPECT_EQ(save.capsule_moves.size(), capsule_moves().size());  // not one came twice

  own_all_but({"ice-maul"});
  save.gold_capsule_coins = 1;
  // With one move left the gold coin gives a list of one, and still costs a whole coin.
  EXPECT_EQ(insert_coin(gold, random), std::vector<MoveId>{"ice-maul"});
  EXPECT_EQ(capsule_coins(gold), 0);
}

TEST_F(Capsules, AreRareOrFrequent) {
  constexpr int draws = 30'000;
  std::map<int, int> drawn;
  for (int i = 0; i < draws; ++i) {
    // Forgetting the last move keeps all of them in play, so every draw has the same chances.
    save.capsule_moves.clear();
    save.capsule_coins = 1;
    drawn[insert_coin(CapsuleCoin::common, random).at(0).row()]++;
  }
  EXPECT_EQ(drawn.size(), capsule_moves().size());
  struct {
    MoveId move;
    float chance;
  } cases[] = {
      {"steel-greatsword", 1 / 111.f}, {"ice-maul", 2 / 111.f}, {"dark-blink-strike", 3 / 111.f}};
  // At 3/111 about 811 of the 30,000 draws are expected, with a standard deviation near 0.0009 in
  // the share; 0.003 leaves room for three of them.
  for (auto& c : cases)
    EXPECT_NEAR(drawn[c.move.row()] / float(draws), c.chance, 0.003f) << id_of(c.move);
}

TEST_F(Capsules, AreSpookyAtHalloween) {
  save.capsule_coins = 9;
  save.settings.halloween = true;
  EXPECT_EQ(capsule_moves().size(), 6u);
  for (int i = 1; i <= 6; ++i) {
    std::string_view id = id_of(insert_coin(CapsuleCoin::common, random).at(0));
    EXPECT_TRUE(id.starts_with("poison-") || id.starts_with("ghost-")) << id;
    EXPECT_EQ(capsules_drawn(), i);
  }
  EXPECT_FALSE(can_insert(CapsuleCoin::common));
  EXPECT_TRUE(insert_coin(CapsuleCoin::common, random).empty());
  // Nine coins less the six that gave a move: the refused seventh took none.
  EXPECT_EQ(save.capsule_coins, 3);
  own_all_but({"ghost-glaive", "ice-maul"});
  // Of the two moves left out only ghost-glaive belongs to the six of Halloween, so five count as
  // drawn.
  EXPECT_EQ(capsules_drawn(), 5);
  EXPECT_EQ(capsules_ever_drawn(), 55);
  save.settings.halloween = false;
  EXPECT_TRUE(can_insert(CapsuleCoin::common));
}

TEST_F(Capsules, KeepMovesOfLaterVersions) {
  save.capsule_moves = {"ice-of-tomorrow", "fire-whirl"};
  // The unknown id isn't counted, but it keeps its place in the list.
  EXPECT_EQ(capsules_drawn(), 1);
  save.capsule_coins = 1;
  std::string drawn(id_of(insert_coin(CapsuleCoin::common, random).at(0)));
  EXPECT_EQ(save.capsule_moves, (std::vector<std::string>{"ice-of-tomorrow", "fire-whirl", drawn}));
}
