/*
 * Walks a player into labs, to their papers, out by the exit and at last into the chamber with its
 * boss. The helpers put the body where it has to be and play just long enough for the run to
 * notice, so a lab must be entered with stand_at before take or leave can work. What was found,
 * whether a lab is a chamber and the fading live in the map events and are read after a visit has
 * ended.
 */
#include "run/events/labs.h"

#include "run/combat/enemy_damage.h"
#include "run/events/lab_boss.h"
#include "run/events/map_events.h"
#include "run/notices.h"
#include "run/trial.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"
#include "stage/lab.h"

namespace {

constexpr Vec2 EXIT{0, 290}, AWAY{0, 150};

struct LabsTest : RunTest {
  Labs& labs() { return *run->map_events->labs; }
  // With an offset the body stands beside the lab instead of on it, which is how tests make the
  // door open again.
  void stand_at(size_t lab, Vec2 aside = {}) {
    player().body.at = labs().all[lab].at + aside;
    play(0.05f);
  }
  void leave() {
    player().body.at = EXIT;
    play(0.5f);
    ASSERT_FALSE(is_inside(*run));
    play(3.1f);  // it finds its bearings
  }
  void take(int papers_wanted) {
    // An unlit paper doesn't use up the number wanted, because && stops before the decrement. With
    // too few lit ones it takes what there is.
    for (Beacon& paper : papers(*run->visit->room))
      if (paper.lit && papers_wanted-- > 0) {
        player().body.at = paper.at;
        play(0.05f);
      }
  }
  int found() {
    int sum = 0;
    for (const Lab& lab : labs().all) sum += lab.found;
    return sum;
  }
  void go_to_chamber() {
    begin();
    bring_chamber(*run);
    stand_at(2);
    ASSERT_TRUE(is_inside(*run));
    play(2.1f);
  }
  LabBoss& boss() { return *labs().boss; }
};

TEST_F(LabsTest, KeepWhatWasFoundAndTheDoorShutUntilThePlayerHasWalkedAway) {
  begin();
  bring_labs(*run);
  ASSERT_EQ(labs().all.size(), 3u);
  stand_at(0);
  ASSERT_TRUE(is_inside(*run));
  take(1);
  leave();
  EXPECT_EQ(found(), 1);
  // The body is back on the lab without having been away from it, so the door stays shut; the two
  // calls after this open it.
  stand_at(0);
  EXPECT_FALSE(is_inside(*run));
  stand_at(0, AWAY);
  stand_at(0);
  ASSERT_TRUE(is_inside(*run));
  EXPECT_EQ(papers_left(*run->visit->room), 1);
}

TEST_F(LabsTest, EndWithAChamberOrAReward) {
  int chambers = 0, rewards = 0;
  for (int i = 0; i < 12; ++i) {
    begin();
    // A fixed seed for each round makes the twelve endings repeatable and still lets both kinds
    // occur.
    run->rng = Random(uint64_t(i));
    bring_labs(*run);
    for (size_t lab = 0; lab < 3; ++lab) {
      while (labs().all[lab].found < PAPERS_IN_LAB) {  // now and then there is room for one only
        stand_at(lab, AWAY);
        stand_at(lab);
        ASSERT_TRUE(is_inside(*run));
        take(PAPERS_IN_LAB);
        EXPECT_TRUE(is_exit_lit(*run->visit->room));
        leave();
      }
    }
    EXPECT_FALSE(run->notices->headlines.empty());
    // Either the third lab has turned into the chamber or the labs are fading. A round with
    // neither would leave the sum below 12.
    if (labs().all[2].chamber)
      ++chambers;
    else
      rewards += labs().fade_t > 0;
  }
  EXPECT_EQ(chambers + rewards, 12);
  EXPECT_GT(chambers, rewards);
  EXPECT_GT(rewards, 0);
}

TEST_F(LabsTest, LetNobodyOutBeforeTheirCreatureIsBeaten) {
  go_to_chamber();
  Enemy* kaltros = run->enemies->alive.get(boss().body);
  ASSERT_TRUE(kaltros);
  // Enough health to outlive the creature while the door is tried.
  player().health.begin(1e6);
  player().body.at = EXIT;
  play(1);
  EXPECT_TRUE(is_inside(*run));
  // Takes 70 percent at once, leaving 30, and the next update answers with the shield.
  kaltros->health.hit(0.7 * kaltros->health.max());
  play(0.05f);
  EXPECT_EQ(kaltros->shield.left, 700);
  // The pickups counted below then come from the creature's end alone.
  run->pickups->all.clear();
  finish_off(*run, *kaltros);
  play(0.05f);
  EXPECT_EQ(said(*run), "¡Kaltros derrotado! Recompensa exclusiva.");
  EXPECT_GE(run->pickups->all.alive(), 50);
  EXPECT_TRUE(saved().medals.at("kaltros").earned);
  play(1);
  EXPECT_TRUE(is_inside(*run)) << "it still stands in the doorway, far from its reward";
  // At (0, 140) the player is out of the doorway; only after that does stepping into it lead
  // outside.
  player().body.at = EXIT - AWAY;
  play(0.05f);
  leave();
  EXPECT_GT(labs().fade_t, 0);
}

TEST_F(LabsTest, WakeTheirCreatureAnewForWhoFellToIt) {
  go_to_chamber();
  player().invuln = 0;
  hurt_player(*run, {.amount = 1e6f, .ignores_invulnerability = true});
  play(9);
  ASSERT_FALSE(is_inside(*run));
  EXPECT_TRUE(labs().all[2].chamber);
  EXPECT_EQ(labs().fade_t, 0);
  // The chamber stays but the old body is gone, so the next visit can't meet the creature already
  // wounded.
  EXPECT_FALSE(run->enemies->alive.get(boss().body));
}

}  // namespace
