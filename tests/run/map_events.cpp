#include "run/events/map_events.h"

#include "run/trial.h"
#include "stage/world.h"

namespace {

struct MapEventsTest : RunTest {};

TEST_F(MapEventsTest, FindDryFreeGroundAwayFromAllThatIsFound) {
  begin();
  for (int i = 0; i < 200; ++i) {
    std::optional<Vec2> at = find_event_spot(*run, 300, 460);
    if (!at) continue;
    float far = distance(*at, player().body.at);
    EXPECT_TRUE(far > 299 && far < 461) << far;
    EXPECT_FALSE(run->world->is_blocked(*at, 26));
    run->world->props.each([&](const Prop& prop) {
      EXPECT_TRUE(!prop.is_special() || distance(prop.at, *at) >= 110);
    });
  }
}

}  // namespace
