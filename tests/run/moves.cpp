/*
 * Checks that moves evolve once and as their cards promise, that keys change the active slot, and
 * what a run begins with. The tests put moves straight into the run with new_move, then either
 * call the move functions themselves or send input as a player would. What came of it is read back
 * from the moves and from run->slots. Several tests walk a whole table, so a new row in MOVES or a
 * new pattern is held to the same rules.
 */
#include <SDL_scancode.h>

#include "content/fusions.h"
#include "engine/format.h"
#include "run/moves/casts.h"
#include "run/trial.h"

using MovesOfRun = RunTest;

TEST_F(MovesOfRun, EvolveOnceAtTheHighestLevel) {
  begin();
  PlayerMove &grown = new_move(*run, "fire-bolt"), &made = new_move(*run, "fire-bolt", TOP_LEVEL);
  // The choices are looked at before each level-up, so the starting level is covered too; the
  // level after the ninth is checked below the loop.
  for (int i = 0; i < 9; ++i) {
    EXPECT_EQ(evolution_choices(grown).empty(), grown.level < TOP_LEVEL);
    level_up_move(grown);
  }
  EXPECT_EQ(grown.level, TOP_LEVEL);
  EXPECT_EQ(grown.numbers[Num::dmg], made.numbers[Num::dmg]);

  evolve(*run, grown);
  EXPECT_EQ(grown.name, evolution_of("fire-bolt").name);
  // Kept from after the first evolution: a second one, even by the other way, must not multiply
  // the damage again.
  float damage = grown.numbers[Num::dmg];
  evolve(*run, grown, true);
  EXPECT_EQ(grown.numbers[Num::dmg], damage);
  EXPECT_TRUE(evolution_choices(grown).empty());
}

TEST_F(MovesOfRun, TakeTheOtherWayWhereThereIsOne) {
  begin();
  for (const Move& row : MOVES) {
    PlayerMove& move = new_move(*run, row.id, TOP_LEVEL);
    const Evolution* other = other_evolution_of(row.id);
    // An ASSERT, because the next line reads the first choice.
    ASSERT_EQ(evolution_choices(move).size(), other ? 2u : 1u);
    EXPECT_NE(evolution_choices(move)[0].text, "");
    // Asking for the other way where there is none must fall back to the ordinary evolution and
    // leave alt false.
    evolve(*run, move, true);
    EXPECT_EQ(move.name, other ? other->name : evolution_of(row.id).name);
    EXPECT_EQ(move.alt, other != nullptr);
  }
}

TEST_F(MovesOfRun, EvolveAsMuchAsTheirCardsSay) {
  begin();
  for (const Move& row : MOVES)
    for (bool alt : {false, true}) {
      PlayerMove& move = new_move(*run, row.id, TOP_LEVEL);
      const auto choices = evolution_choices(move);
      // With a single choice, alt = false passes (1 <= 0 fails) and alt = true is skipped (1 <=
      // 1), so choices[alt] stays in range.
      if (row.kind == MoveKind::buff || choices.size() <= size_t(alt)) continue;
      const std::string& text = choices[alt].text;
      const float before = move.numbers[Num::dmg];
      evolve(*run, move, alt);
      // The card is held to the real ratio: damage going from 20 to 30 has to be told as a factor
      // of 1.5. A card without a × passes.
      const std::string grown = fill("×%s", move.numbers[Num::dmg] / before);
      const bool names_it = text.find("×") != text.npos;
      EXPECT_TRUE(!names_it || text.find(grown) != text.npos) << text << grown;
    }
}

TEST_F(MovesOfRun, AreChangedByKeysUnlessAnItemForbidsIt) {
  begin();
  run->slots->all = {{&new_move(*run, "fire-bolt")},
                     {&new_move(*run, "fire-nova")},
                     {&new_move(*run, "fire-spray")}};
  PlayerMove& last = *run->slots->all[2][0];
  last.wait = 99;
  struct Case {
    const char* key;
    int slot;
  };
  // Starts from slot 0: Q wraps back to 2, E wraps on to 0, 2 picks slot 1, 5 has no slot and
  // changes nothing, E goes on to 2.
  for (Case c : {Case{"Q", 2}, {"E", 0}, {"2", 1}, {"5", 1}, {"E", 2}}) {
    send(std::string("key_down ") + c.key);
    EXPECT_EQ(run->slots->active, c.slot) << c.key;
  }
  // Changing slots has cut the wait of 99 down to 35% of the move's cooldown.
  EXPECT_FLOAT_EQ(last.wait, last.numbers[Num::cd] * 0.35f);
  run->build->items[2] = HeldItem::lockedband;
  send("key_down 1");
  EXPECT_EQ(run->slots->active, 2);
  const Fusion& sanctuary = *find_fusion("guardians_sanctuary");
  PlayerMove* parts[] = {&new_move(*run, sanctuary.a), &new_move(*run, sanctuary.b)};
  for (PlayerMove* part : parts) evolve(*run, *part);
  for (PlayerMove* idle :
       {&new_move(*run, "normal-might-stance"), &new_move(*run, "psychic-sleep-feast"),
        &fused_move(*run, *parts[0], *parts[1])}) {
    run->slots->all[2] = {idle};
    run->slots->active = 2;
    // Key 1 leaves the idle move; key 2 then changes nothing, because the band holds the attacking
    // move in slot 0.
    for (const char* key : {"1", "2"}) {
      send(std::string("key_down ") + key);
      EXPECT_EQ(run->slots->active, 0) << idle->name << " can be left, for one that attacks";
    }
  }
}

TEST_F(MovesOfRun, AreChangedOnFrenchKeyboardsToo) {
  begin();
  run->slots->all.assign(3, run->slots->all[0]);
  struct Case {
    int place, letter, slot;
  };
  // The place of the key decides, not the letter it writes: from 0 to 2, then one back to 1, and
  // the last changes nothing.
  for (Case c : {Case{SDL_SCANCODE_3, '"', 2},
                 {SDL_SCANCODE_Q, 'a', 1},
                 {SDL_SCANCODE_A, 'q', 1}}) {  // the last one walks to the left
    Event event;
    event.kind = EventKind::key_down;
    event.key = c.place, event.letter = c.letter;
    take_event(*run, event);
    EXPECT_EQ(run->slots->active, c.slot) << char(c.letter);
  }
}

TEST_F(MovesOfRun, BeginWithASecondOneForTheTrained) {
  // Written before start_run, which has to find the upgrade in the save.
  change_save().upgrades[setup.species][Upgrade::second_move] = 1;
  run = start_run(setup, 1);
  const auto& slots = run->slots->all;
  ASSERT_EQ(slots.size(), 2u);
  EXPECT_NE(slots[0][0]->id, slots[1][0]->id);
  EXPECT_NE(row_of(slots[1][0]->id).kind, MoveKind::buff);
}

TEST_F(MovesOfRun, HaveAnAttackForEveryPattern) {
  for (int i = int(Pattern::none) + 1; i < PATTERN_COUNT; ++i)
    EXPECT_TRUE(attack_of(Pattern(i))) << i;
}
