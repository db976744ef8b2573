/*
 * Checks how bodies, leaps and lines of sight deal with the ground of a run. The first two tests
 * sweep a square of 60 by 60 tiles and count the cases that matter, so that they cannot pass on
 * open floor alone. The others search a row for the first wall or lava and try it there.
 */
#include "run/world/terrain.h"

#include "run/events/labs.h"
#include "run/events/map_events.h"
#include "run/moves/attack.h"
#include "run/trial.h"
#include "stage/world.h"

using TerrainOfRun = RunTest;

TEST_F(TerrainOfRun, HasRoomForNewcomersWhereverTheyAreSent) {
  begin();
  const Ground& ground = run->world->ground;
  Lab& house = run->map_events->labs->all.emplace_back();
  int inside = 0;
  for (int y = 30; y < 90; ++y)
    for (int x = 30; x < 90; ++x) {
      // The one house moves along, so each search for a free spot starts in the middle of a
      // building, and often in rock as well.
      house.at = middle_of({x, y});
      inside += !ground.is_floor({x, y});
      Vec2 spot = free_spot(*run, house.at, 20);
      ASSERT_FALSE(blocked(*run, spot, 20)) << x << " " << y;
    }
  EXPECT_GT(inside, 100);
}

TEST_F(TerrainOfRun, LetsNoLeapEndInACliff) {
  begin();
  const Ground& ground = run->world->ground;
  const float radius = player().body.radius * BODY_SHARE;
  int leaps = 0;
  for (int y = 30; y < 90; ++y)
    for (int x = 30; x < 90; ++x) {
      if (!ground.is_floor({x, y}) || ground.is_floor({x, y + 1})) continue;
      // To the side, along a rock that it touches.
      player().body.at = middle_of({x, y}) + Vec2{0, TILE / 2 - radius};
      for (float way : {-120.f, 120.f}) {
        // The second leap starts from where the first one ended, not from the tile under test.
        leap(*run, player().body.at + Vec2{way, 0});
        ++leaps;
        ASSERT_FALSE(stops(ground.terrain(tile_of(player().body.at)))) << x << " " << y;
      }
    }
  EXPECT_GT(leaps, 100);
}

TEST_F(TerrainOfRun, SeesWallsAlongTheWholeWay) {
  begin();
  Tile wall{0, 0};
  while (run->world->ground.terrain(wall) != Terrain::wall) ++wall.x;
  Vec2 there = middle_of(wall);
  EXPECT_FALSE(wall_between(*run, {0, there.y}, there - Vec2{TILE, 0}));
  // The far end lies 2000 beyond the wall, so looking at the two ends is not enough to find it.
  EXPECT_TRUE(wall_between(*run, {0, there.y}, there + Vec2{2000, 0}));
}

TEST_F(TerrainOfRun, BurnsInLavaButNeverBossesOrNatives) {
  begin();
  Ground& ground = run->world->ground;
  ground.set_biome(2, true);
  Tile lake{0, 0};
  while (ground.liquid_at(middle_of(lake)) != Liquid::lava) ++lake.x;
  player().body.at = middle_of(lake);
  Enemy &common = dummy({}), &boss = dummy({}, Type::dragon, Type::none, true);
  // Lava must spare the boss because it is one, not because it flies.
  boss.flying = false;
  play(0.4f);
  EXPECT_LT(common.health.share(), 1);
  EXPECT_EQ(boss.health.share(), 1);
  EXPECT_LT(player().health.share(), 1);
  EXPECT_FALSE(player().at_home);
  run->enemies->alive.clear();
  player().health.begin(100);
  // A player of this type is at home in lava: the same lake now takes no health.
  species.types = {Type::fire, Type::none};
  play(1);
  EXPECT_EQ(player().health.share(), 1);
  EXPECT_TRUE(player().at_home);
}
