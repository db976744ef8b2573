#include "run/events/invasion.h"

#include "run/deeds.h"
#include "run/events/map_events.h"
#include "run/trial.h"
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
  EXPECT_EQ(run->enemies->alive.alive(), 1);
  play(59);
  EXPECT_GE(run->enemies->alive.alive(), 10);
  run->enemies->alive.each([&](const Enemy& enemy) {
    const bool invades = &enemy != &other && enemy.role != EnemyRole::minion;
    EXPECT_TRUE(!invades || enemy.def.species->has(Type::ghost));
  });
  EXPECT_EQ(times(*run, Deed::invasion_survived), 0);
  play(1.3f);
  EXPECT_EQ(run->enemies->alive.alive(), 1);
  EXPECT_EQ(times(*run, Deed::invasion_survived), 1);
  EXPECT_FALSE(is_invaded(*run));
  EXPECT_GE(run->map_events->waits[size_t(MapEvent::invasion)], 299);
}

}  // namespace
