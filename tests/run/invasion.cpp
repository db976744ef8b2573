/*
 * Starts invasions in a test run and checks who comes, when they end and what the run and the save
 * count for it. Simulated time passes with play, after which the living enemies, deeds, medals and
 * the wait for the next invasion are read. Where the crowd has to be counted, the slots are
 * emptied and the player made invulnerable.
 */
#include "run/events/invasion.h"

#include "run/enemies/roster.h"
#include "run/events/map_events.h"
#include "run/results/deeds.h"
#include "run/trial.h"
#include "run/world/day_night.h"
#include "run/world/pickups.h"

namespace {

struct InvasionTest : RunTest {};

TEST_F(InvasionTest, EndsWithItsInvadersAndPaysWhoIsStillThere) {
  begin();
  run->slots->all.clear();
  player().invuln = 1000;
  Enemy& other = dummy({3000, 0});
  other.scripted = true;  // it stays there
  start_invasion(*run, InvasionKind::ghost);
  play(4.9f);
  // Just the dummy: no invader has come in the first 4.9 seconds.
  EXPECT_EQ(run->enemies->alive.alive(), 1);
  play(59);
  EXPECT_GE(run->enemies->alive.alive(), 10);
  run->enemies->alive.each([&](const Enemy& enemy) {
    const bool invades = &enemy != &other && enemy.role != EnemyRole::minion;
    EXPECT_TRUE(!invades || enemy.def.species->has(Type::ghost));
  });
  EXPECT_EQ(times(*run, Deed::invasion_survived), 0);
  // The end falls between 63.9 and 65.2 seconds after the start, and the dummy outlasts it.
  play(1.3f);
  EXPECT_EQ(run->enemies->alive.alive(), 1);
  EXPECT_EQ(times(*run, Deed::invasion_survived), 1);
  EXPECT_FALSE(is_invaded(*run));
  EXPECT_GE(run->map_events->waits[MapEvent::invasion], 299);
}

TEST_F(InvasionTest, IsANightmareOnlyByNight) {
  // Day goes first, so no medal earned by night can be there when its absence is checked.
  for (bool night : {false, true}) {
    begin();
    set_hour(*run, night ? 22 : 12);
    start_invasion(*run, InvasionKind::nightmare);
    // Zeroed again before each step, so it doesn't matter if one zero fails to end the invasion.
    while (is_invaded(*run)) {
      run->map_events->invasion->left = 0;
      play(0.02f);
    }
    EXPECT_EQ(times(*run, Deed::nightmare_survived), night);
    EXPECT_EQ(saved().medals.contains("inv_night"), night);
  }
}

TEST_F(InvasionTest, BringsItsKindAlsoAfterAHordeOfIt) {
  begin();
  run->slots->all.clear();
  player().invuln = 1000;
  const auto ghost = std::find_if(all_species().begin(), all_species().end(),
                                  [](const Species& one) { return one.has(Type::ghost); });
  run->roster->horde = {enemy_of(*ghost, 0)};
  spawn_one(*run);
  start_invasion(*run, InvasionKind::ghost);
  // The horde ends while an invasion of its own type runs, which must not cost the invasion its
  // ghosts.
  end_horde(*run);
  play(20);
  EXPECT_GE(run->enemies->alive.alive(), 10);
  run->enemies->alive.each([&](const Enemy& enemy) {
    EXPECT_TRUE(enemy.role == EnemyRole::minion || enemy.def.species->has(Type::ghost));
  });
}

}  // namespace
