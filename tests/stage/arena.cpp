// The places that rifts lead to.

#include "stage/arena.h"

#include <gtest/gtest.h>

#include "stage/scenery.h"

namespace {

// Visits a square of 2 * reach + 1 tiles a side, row by row, and hands over how far the tile lies
// from the origin, in tiles. A return inside act ends the work for one tile, not the walk.
template <class Do>
void each_tile(int reach, Do act) {
  for (int y = -reach; y <= reach; ++y)
    for (int x = -reach; x <= reach; ++x) act(Tile{x, y}, std::sqrt(double(x * x + y * y)));
}

}  // namespace

TEST(Arena, IsShutInAllAroundAndFreeWhereTheFightBegins) {
  for (int number = 0; number < ALL_BIOME_COUNT; ++number) {
    const Biome& look = biome(number);
    int pillars = 0, pools = 0;
    for (int seed = 0; seed < 20; ++seed) {
      Arena arena(look.key, seed);
      each_tile(19, [&](Tile tile, double far) {
        Terrain terrain = arena.terrain(tile);
        // From 11 tiles on there is wall, from 18 on nothing: (17, 0) is wall, (18, 0) is not.
        // Reach 19 takes in both edges.
        if (far >= 11) {
          ASSERT_EQ(terrain, far < 18 ? Terrain::wall : Terrain::nothing);
          return;
        }
        pillars += terrain == Terrain::wall;
        pools += terrain == Terrain::liquid;
        bool lane = std::abs(tile.x) <= 2 && tile.y >= -6 && tile.y <= 5;
        // Wall 9 or more tiles out, or liquid 9.5 or more out, ends up here and fails, so
        // obstacles keep clear of the ring, the lane and the middle.
        if (lane || far < 2.5 || (terrain == Terrain::wall ? far >= 9 : far >= 9.5)) {
          ASSERT_EQ(terrain, Terrain::floor) << look.key << " " << tile.x << " " << tile.y;
        }
      });
    }
    // Summed over twenty seeds, so that one layout without pillars does not fail a biome that has
    // them.
    EXPECT_EQ(pillars > 0, look.arena.pillars > 0) << look.key;
    EXPECT_EQ(pools > 0, look.arena.pools > 0) << look.key;
  }
  EXPECT_EQ(Arena("shadow", 1).biome(), biome_of("normal"));
  // With 24 as its size the floor still lies at distance 23, where the arenas above have long
  // ended.
  Arena ruins("judgment", 5, 24);
  EXPECT_EQ(ruins.terrain({23, 0}), Terrain::floor);
  // The circle of 4.5 tiles around (0, -5) has to be floor; the corners of the square, 5.7 tiles
  // off, do not count.
  each_tile(4, [&](Tile tile, double far) {
    EXPECT_TRUE(far >= 4.5 || ruins.terrain({tile.x, tile.y - 5}) == Terrain::floor);
  });
}

TEST(Arena, HoldsItsFewTreesAndRocksAndNobodyLeaves) {
  World world(Arena("judgment", 3, 24));
  world.fill({});
  EXPECT_EQ(world.ground.look().name, "Ruinas del Juicio");
  int rocks = 0;
  for (int i = 0; i < world.props.size(); ++i) {
    const Prop& prop = *world.props[i];
    ASSERT_TRUE(prop.is_solid());
    EXPECT_TRUE(world.ground.is_open(tile_of(prop.at)));
    rocks += prop.kind == PropKind::rock;
  }
  EXPECT_GT(rocks, 5);
  EXPECT_GT(world.props.size(), rocks);
  for (int eighth = 0; eighth < 8; ++eighth) {
    Vec2 at = middle_of({0, 3});
    // Unhindered this would be 6000 world pixels outwards, in eight directions in turn.
    for (int i = 0; i < 2000; ++i) at = world.walk(at, from_angle(float(eighth) * PI / 4) * 3, 14);
    EXPECT_LT(length(at), 25.5f * TILE);
  }
}

TEST(Arena, IsPaintedBitByBitWhileItsPortalWaits) {
  World world(Arena("fire", 3));
  world.fill({});
  Rect view{-400, -225, 800, 450};
  // Begins at 1 to count the call that ends the loop: done at the third call, it stands at 3.
  int frames = 1;
  while (!paint_some(world, view)) ASSERT_LT(++frames, 1000);
  EXPECT_GT(frames, 20);
  EXPECT_FALSE(world.scenery().ground.prepare(world.ground, view)) << "nothing is left to paint";
}
