// The shape and the colours of the ground: the same for the same seed, for ever and everywhere.

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <thread>

#include "engine/files.h"
#include "stage/cliffs.h"
#include "stage/footing.h"
#include "stage/ground_painter.h"
#include "stage/ground_style.h"
#include "stage/noise.h"
#include "stage/prop.h"
#include "stage/scenery.h"
#include "stage/tiles.h"

namespace {

// Row by row from the upper left corner, which is included. A square of 3 from (x - 1, y - 1) is a
// tile with its eight neighbours.
std::vector<Tile> square(Tile from, int side) {
  std::vector<Tile> all;
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) all.push_back({from.x + x, from.y + y});
  return all;
}

// The first tile of that terrain to the right of the origin, with the same above and below.
Tile find_tile(const Ground& ground, Terrain wanted) {
  // Goes column by column and ends only with a find, so callers need a seed that has such a place.
  // Having the same terrain above and below keeps the tests away from the upper and lower edge of
  // a lake or rock.
  for (int x = 10;; ++x)
    for (int y = -40; y < 40; ++y)
      if (ground.terrain({x, y}) == wanted && ground.terrain({x, y - 1}) == wanted &&
          ground.terrain({x, y + 1}) == wanted)
        return {x, y};
}

}  // namespace

TEST(Noise, IsTheSameOnEveryMachine) {
  // Fixed values, one with a negative coordinate. A change in the noise that moves them would
  // change results for seeds already in use.
  EXPECT_NEAR(hash_unit(-1, 0, 0), 0.54049834, 1e-8);
  EXPECT_NEAR(vnoise(3, -2, 5), 0.49843823, 1e-8);
  EXPECT_NEAR(fbm(0.5, 0.5, 7), 0.50266235, 1e-8);
}

TEST(Colours, RoundHalvesUp) {
  // Three quarters of 111, 138 and 79 are 83.25, 103.5 and 59.25; the middle one shows that a half
  // goes up, to 104.
  EXPECT_EQ(packed(shade(Colour(0x6f8a4f), -0.25)), (Rgba{83, 104, 59, 255}));
  EXPECT_EQ(packed(shade(Colour(0x6f8a4f), 0)), (Rgba{0x6f, 0x8a, 0x4f, 255}));
  EXPECT_EQ(packed(shade(Colour(0x6f8a4f), 1)), (Rgba{255, 255, 255, 255}));
}

TEST(Biomes, FollowEachOtherInACircle) {
  constexpr int LAST = BIOME_COUNT - 1;
  Ground ground;
  // One before the first is the last, and one past the last is the first again.
  ground.set_biome(-1);
  EXPECT_EQ(ground.biome(), LAST);
  EXPECT_EQ(ground.fade(), 0);
  ground.set_biome(BIOME_COUNT, true);
  EXPECT_EQ(ground.biome(), 0);
  EXPECT_EQ(ground.fade(), 1);
}

TEST(Ground, IsTheSameInWhateverOrderItIsAsked) {
  Ground forward(4711), backward(4711), other(4712);
  std::vector<Tile> tiles = square({-40, -300}, 80);
  int walls = 0, lakes = 0, different = 0;
  for (Tile tile : tiles) forward.terrain(tile);
  // The test of i-- comes before the decrement, so the body sees size - 1 down to 0 and the
  // unsigned index never wraps inside it.
  for (size_t i = tiles.size(); i--;) {
    Tile tile = tiles[i];
    backward.terrain({tile.x + 256, tile.y});  // takes the place in memory of this one
    ASSERT_EQ(backward.terrain(tile), forward.terrain(tile)) << tile.x << " " << tile.y;
    Vec2 middle = middle_of(tile);
    // Depth is compared exactly as well, because shores and wading follow it and not the tile
    // alone.
    ASSERT_EQ(backward.depth(middle), forward.depth(middle)) << tile.x << " " << tile.y;
    walls += forward.terrain(tile) == Terrain::wall;
    lakes += forward.terrain(tile) == Terrain::liquid;
    different += other.terrain(tile) != forward.terrain(tile);
  }
  EXPECT_GT(walls, 100);
  EXPECT_GT(lakes, 100);
  // Another seed has to give another ground: more than 300 of the 6400 tiles differ.
  EXPECT_GT(different, 300);
}

TEST(Ground, IsFreeWhereEveryoneStarts) {
  for (int seed = 0; seed < 50; ++seed) {
    Ground ground(seed);
    // Tiles -9 to 8 have their middles at -8.5 to 8.5, evenly around the origin. The corners lie
    // about 12 tiles off and may hold anything; within 9 all must be floor.
    for (Tile tile : square({-9, -9}, 18))
      ASSERT_TRUE(ground.is_floor(tile) || length(middle_of(tile)) >= 9 * TILE) << seed;
  }
}

TEST(Ground, RocksPushBodiesOutAndStopShots) {
  Ground ground(3);
  Tile rock = find_tile(ground, Terrain::wall);
  // Five world pixels to the left of the rock's edge. If that tile is no floor, whole tiles are
  // taken off, which keeps the distance of 5 to the next edge.
  Vec2 beside = middle_of(rock) - Vec2{TILE / 2 + 5, 0};
  while (!ground.is_floor(tile_of(beside))) beside.x -= TILE;
  Vec2 pushed = ground.collide(beside, 14);
  // The edge is at beside.x + 5, and a body of radius 14 has to end 14 before it, so it moves 9 to
  // the left. A second call finds it just touching and leaves it there.
  EXPECT_FLOAT_EQ(pushed.x, beside.x + 5 - 14);
  EXPECT_EQ(ground.collide(pushed, 14), pushed);
  EXPECT_TRUE(ground.wall_between(beside - Vec2{20, 0}, beside + Vec2{20, 0}));
  EXPECT_FALSE(ground.wall_between({0, 0}, {200, 0}));

  // From its very middle a square is left to the left; a touch from outside moves nobody.
  EXPECT_EQ(push_rect({5, 5}, 2, {0, 0, 10, 10}), (Vec2{-2, 5}));
  // At x = 12 with radius 2 the body touches the edge at 10 without overlapping it.
  EXPECT_EQ(push_rect({12, 5}, 2, {0, 0, 10, 10}), (Vec2{12, 5}));
}

TEST(Ground, LakesHoldWhatTheBiomeHas) {
  Ground ground(3);
  Vec2 lake = middle_of(find_tile(ground, Terrain::liquid));
  EXPECT_EQ(ground.liquid_at(lake), Liquid::water);
  // The biome changes what fills the lake, not where the lake is, so the same point is asked
  // again.
  ground.set_biome(2);
  EXPECT_EQ(ground.liquid_at(lake), Liquid::lava);
  EXPECT_EQ(ground.liquid_at({0, 0}), Liquid::none);
}

// Lava only hurts where it is painted.
TEST(Ground, LakesHaveRoundCorners) {
  Ground ground(3);
  auto wet = [&](int x, int y) { return ground.terrain({x, y}) == Terrain::liquid; };
  int corners = 0;
  for (Tile t : square({-60, -60}, 120)) {
    // Keeps wet tiles whose left, upper and upper left neighbours are all dry: the upper left
    // corners of lakes.
    if (!wet(t.x, t.y) || wet(t.x - 1, t.y) || wet(t.x, t.y - 1) || wet(t.x - 1, t.y - 1)) continue;
    Vec2 corner = Vec2{float(t.x), float(t.y)} * TILE;
    // The tile counts as liquid as a whole, yet close to its outer corner there is dry ground; 28
    // pixels in it is wet.
    EXPECT_EQ(ground.liquid_at(corner + Vec2{6, 6}), Liquid::none);
    EXPECT_EQ(ground.liquid_at(corner + Vec2{28, 28}), Liquid::water);
    ++corners;
  }
  EXPECT_GT(corners, 10);
}

// Pixel by pixel, around a lake.
TEST(Ground, IsWetWhereItIsPaintedWet) {
  Ground ground(3);
  const BiomePalette& c = ground.look().palette;
  Tile lake = find_tile(ground, Terrain::liquid);
  int shores = 0, wrong = 0;
  for (Tile tile : square({lake.x - 12, lake.y - 12}, 24)) {
    Pixels painted(TILE_PIXELS, TILE_PIXELS);
    paint_tile(painted, 0, 0, ground, tile);
    for (int y = 0; y < TILE_PIXELS; ++y)
      for (int x = 0; x < TILE_PIXELS; ++x) {
        // The middle of the painted pixel, not its corner. GROUND_SCALE turns painted pixels into
        // the world's, in which depth is asked.
        Vec2 pixel{float(tile.x * TILE_PIXELS + x) + 0.5f, float(tile.y * TILE_PIXELS + y) + 0.5f};
        float depth = ground.depth(pixel * GROUND_SCALE);
        // Looks at the narrow band along the shore, where painting and depth could disagree. Walls
        // are left out because rock is painted over the ground.
        if (std::abs(depth) > 2 || ground.terrain(tile_of(pixel * GROUND_SCALE)) == Terrain::wall)
          continue;
        Rgba colour = painted.at(x, y);
        auto is = [&](Rgba tone) {  // also in the shadow of a cliff
          return colour == tone || colour == darker(tone, 13) || colour == darker(tone, 10);
        };
        bool wet = is(c.foam) || is(c.liquid_light) || is(c.liquid);
        wrong += wet != (depth > 0);
        ++shores;
      }
  }
  EXPECT_GT(shores, 500);
  // One pixel in fifty may differ; the band lies right on the border, where the two need not agree
  // exactly.
  EXPECT_LT(wrong, shores / 50);
}

TEST(Ground, TakesInWhoWadesPixelByPixelAndCarriesNobodyWithWings) {
  struct Case {
    Type type;
    bool hovers;
    int sinks;
    bool rises;
  };
  Ground ground(3);
  Tile lake = find_tile(ground, Terrain::liquid);
  while (ground.depth(middle_of(lake)) < 7) ++lake.x;
  // In order: the second type, whether it hovers, how many pixels it sinks in deep water, and
  // whether it rises. Being of the water type spares nobody from sinking.
  for (const Case& c : {Case{Type::fire, false, 5, false},
                        {Type::water, false, 5, false},
                        {Type::flying, false, 0, true},
                        {Type::ghost, true, 0, false}}) {
    Species species;
    species.types = {Type::normal, c.type};
    species.hovers = c.hovers;
    species.shadow = 2;
    species.sheets.fill({32, 32, 16, 28, 2, 8, {}});
    Creature creature = make_creature(species);
    int sunk = 0;
    // Taken before it first stands on the ground, as the height to compare with at the end.
    float dry = height_above_ground(creature), high = dry;
    // Walks four tiles to the right into the lake, two world pixels a step, so that sinking and
    // rising are seen from the shore to the deep.
    for (creature.at = middle_of(lake) - Vec2{4 * TILE, 0}; creature.at.x < middle_of(lake).x;
         creature.at.x += 2) {
      stand_on(creature, ground);
      // At most one pixel more or less from step to step, otherwise the body would visibly jump at
      // the shore.
      EXPECT_LE(std::abs(sunk_pixels(creature) - sunk), 1);
      EXPECT_NEAR(height_above_ground(creature), high, 3);
      sunk = sunk_pixels(creature);
      high = height_above_ground(creature);
    }
    EXPECT_EQ(sunk, c.sinks) << int(c.type);
    EXPECT_EQ(high > dry + 5, c.rises) << int(c.type);
    creature.clip = Clip::faint;
    // The last of the sheet's two frames: once it has fallen, even one with wings or one that
    // hovers lies 5 pixels deep.
    creature.frame = 1;
    EXPECT_EQ(sunk_pixels(creature), 5);
  }
}

TEST(Footing, SparesWhoIsAtHome) {
  Footing burning = player_footing(Liquid::lava, {Type::water, Type::none});
  EXPECT_FLOAT_EQ(burning.speed, 0.85f);
  EXPECT_FLOAT_EQ(burning.period, 0.5f);
  // One type that is at home is enough, even as the second: lava then makes faster instead of
  // slower.
  Footing home = player_footing(Liquid::lava, {Type::rock, Type::fire});
  EXPECT_FLOAT_EQ(home.speed, 1.12f);
  EXPECT_EQ(home.period, 0);
  // Wild creatures with wings cross water only.
  EXPECT_EQ(enemy_footing(Liquid::water, {Type::flying, Type::none}).speed, 1);
  EXPECT_GT(enemy_footing(Liquid::lava, {Type::flying, Type::none}).period, 0);
}

// The collision of a rock matches its picture.
TEST(Rocks, LookAsWideAsTheyAre) {
  constexpr int CORNER = 6, WORN = 2;
  Random random(5);
  for (int attempt = 0; attempt < 300; ++attempt) {
    TilesAround rocks;
    // Five bits for each of five rows: the tile in the middle and two neighbours in every
    // direction, at random.
    for (uint32_t& row : rocks) row = uint32_t(random.below(32));
    // Bit 2 of row 2 is the tile itself. The shift binds more tightly than the &.
    bool here = rocks[2] >> 2 & 1;
    RockShape shape(rocks, attempt, -attempt);
    for (int y = 0; y < TILE_PIXELS; ++y)
      for (int x = 0; x < TILE_PIXELS; ++x) {
        int side = std::min(x, TILE_PIXELS - 1 - x), end = std::min(y, TILE_PIXELS - 1 - y);
        // Skips where rocks may be worn: the corners and a rim of two pixels. Pixel (2, 2) has the
        // sum 4 and is skipped; (3, 3) has 6 and must be rock exactly if the tile is, whatever its
        // neighbours are.
        if (side + end < CORNER || std::min(side, end) < WORN) continue;
        ASSERT_EQ(shape.at(x, y), here) << attempt << ": " << x << " " << y;
      }
  }
}

TEST(Rocks, StandAloneWithRoundCornersAndAFaceBelow) {
  // Only the middle bit is set, so there is no neighbour to join with and all corners are rounded.
  RockShape shape({0, 0, 1 << 2, 0, 0}, 3, 4);
  EXPECT_FALSE(shape.at(1, 0));
  EXPECT_FALSE(shape.at(TILE_PIXELS - 1, TILE_PIXELS - 1));
  EXPECT_TRUE(shape.at(8, TILE_PIXELS - 1));
  // The shape can be asked beyond its own tile; the row below belongs to the next one and is free.
  EXPECT_FALSE(shape.at(8, TILE_PIXELS));

  CliffPictures cliff = paint_cliff(biome(0).palette, biome(0).cliff);
  Pixels tile(TILE_PIXELS, TILE_PIXELS);
  paint_rocks({tile, 0, 0, 0, 0}, shape, cliff, Mottling(0, 0, 0));
  EXPECT_EQ(tile.at(0, 0).a, 0) << "the floor shows";
  // The face takes up the lowest FACE_HEIGHT rows, and its first row has the colour of the rim.
  EXPECT_EQ(tile.at(8, TILE_PIXELS - FACE_HEIGHT), cliff.rim);
}

TEST(Rocks, StandOutFromTheFloorInEveryBiome) {
  // Green counts most and blue least, roughly as the eye sees them; the weights add up to 10, so
  // the result stays within 0 to 255.
  auto brightness = [](Rgba c) { return (3 * c.r + 6 * c.g + c.b) / 10; };
  for (int i = 0; i < BIOME_COUNT; ++i) {
    const GroundStyle& style = ground_style(i);
    const CliffPictures& cliff = style.cliff;
    int floor = brightness(style.floor[0][Mottling::MIDDLE_LEVEL]);
    EXPECT_GE(std::abs(brightness(cliff.tones[1]) - floor), 15) << biome(i).key;
    // The rim is to be 40 brighter than the floor, but no more than 190 is asked for: with a floor
    // of 170 that is 190, not 210.
    EXPECT_GE(brightness(cliff.rim), std::min(floor + 40, 190)) << biome(i).key;
  }
}

// The next run is prepared while the backdrop of the menu is drawn.
TEST(GroundStyles, ArePaintedOnceOnManyCores) {
  // Has its full size before the threads start and is not resized while they run, so each can
  // write to its own array without a lock.
  std::vector<std::array<const GroundStyle*, BIOME_COUNT>> found(8);
  std::vector<std::thread> cores;
  for (auto& styles : found)
    cores.emplace_back([&styles] {
      for (int i = 0; i < BIOME_COUNT; ++i) styles[size_t(i)] = &ground_style(i);
    });
  // All have to be done before the results are read.
  for (std::thread& core : cores) core.join();
  // Addresses are compared, not contents: the same pointer in all eight shows that they share one
  // painted style per biome.
  for (const auto& styles : found) EXPECT_EQ(styles, found[0]);
}

// Paths never lead into a wall.
TEST(Footpaths, EndBeforeRocksAndLakes) {
  Ground ground(5);
  const GroundStyle& style = ground_style(ground.biome());
  auto is_path = [&](Rgba colour) {
    return colour == style.dirt[Mottling::MIDDLE_LEVEL] || colour == style.dirt_rim;
  };
  // A fifth of the tile's pixels; more than that counts as a path.
  constexpr int MANY = TILE_PIXELS * TILE_PIXELS / 5;
  int paths = 0;
  for (Tile tile : square({-50, -50}, 100)) {
    if (!ground.is_floor(tile)) continue;
    int blocked = 0;
    // The tile itself is among the nine but is floor by now, so this counts blocked neighbours.
    for (Tile near : square({tile.x - 1, tile.y - 1}, 3)) blocked += !ground.is_floor(near);
    Pixels pixels(TILE_PIXELS, TILE_PIXELS);
    paint_tile(pixels, 0, 0, ground, tile);
    auto count = std::count_if(pixels.data.begin(), pixels.data.end(), is_path);
    paths += count > MANY;
    // With three or more blocked neighbours the tile must not be much of a path; with fewer
    // anything goes.
    EXPECT_TRUE(blocked < 3 || count < MANY) << tile.x << " " << tile.y;
  }
  EXPECT_GT(paths, 100);
}

// On open ground colours change no more often from tile to tile than within one.
TEST(Tiles, ShowNoBorders) {
  constexpr int SIDE = 48;
  for (int i : {0, 1, 8}) {
    Ground ground(6);
    ground.set_biome(i, true);
    // All tiles go into one picture, so that pixels on both sides of a border can be compared.
    Pixels all(SIDE * TILE_PIXELS, SIDE * TILE_PIXELS);
    for (Tile tile : square({0, 0}, SIDE))
      paint_tile(all, tile.x * TILE_PIXELS, tile.y * TILE_PIXELS, ground, tile);
    int across[TILE_PIXELS] = {}, down[TILE_PIXELS] = {};
    // Leaves out the outermost tiles, which keeps x - 1 and y - 1 inside the picture.
    for (Tile tile : square({1, 1}, SIDE - 2)) {
      std::vector<Tile> near = square({tile.x - 2, tile.y - 2}, 5);
      // Two tiles around must be floor as well, as shores and rocks change colours for reasons of
      // their own.
      if (!std::all_of(near.begin(), near.end(), [&](Tile t) { return ground.is_floor(t); }))
        continue;
      for (int y = tile.y * TILE_PIXELS; y < (tile.y + 1) * TILE_PIXELS; ++y)
        for (int x = tile.x * TILE_PIXELS; x < (tile.x + 1) * TILE_PIXELS; ++x) {
          // Counts changes of colour towards the left neighbour, by column within the tile. In
          // column 0 that neighbour belongs to another tile, so a visible border would show up as
          // a higher count there.
          across[x % TILE_PIXELS] += !(all.at(x, y) == all.at(x - 1, y));
          down[y % TILE_PIXELS] += !(all.at(x, y) == all.at(x, y - 1));
        }
    }
    // Enough changes for the comparison below to mean something; with hardly any, 15 percent would
    // be chance.
    EXPECT_GT(across[TILE_PIXELS / 2], 1000);
    EXPECT_LT(across[0], 1.15 * across[TILE_PIXELS / 2]) << biome(i).key;
    EXPECT_LT(down[0], 1.15 * down[TILE_PIXELS / 2]) << biome(i).key;
  }
}

// Along a line into a lake: floor, the dark shore, foam, and deep in the middle.
TEST(Tiles, GoFromTheShoreIntoTheDeep) {
  Ground ground(3);
  Tile lake = find_tile(ground, Terrain::liquid);
  while (ground.terrain({lake.x - 1, lake.y}) == Terrain::liquid) --lake.x;
  const BiomePalette& c = ground.look().palette;
  // The land tile on the left and the first tile of the lake on the right, in one picture, so that
  // the shore may lie on either side of their border.
  Pixels both(2 * TILE_PIXELS, TILE_PIXELS);
  paint_tile(both, 0, 0, ground, {lake.x - 1, lake.y});
  paint_tile(both, TILE_PIXELS, 0, ground, lake);
  constexpr int MIDDLE = TILE_PIXELS / 2;
  // Moves right along the middle row to the first pixel in the colour of the shore; the test fails
  // if the picture ends before that.
  int shore = 0;
  while (!(both.get(shore, MIDDLE) == c.shore)) ASSERT_LT(++shore, both.w);
  EXPECT_EQ(both.at(shore + 1, MIDDLE), c.foam);
  // The border between the tiles is at x = TILE_PIXELS, and the painted shore may be two pixels
  // off.
  EXPECT_NEAR(shore, TILE_PIXELS, 2);
}

TEST(Biomes, AreTranslatedToEnglish) {
  // The path is relative, so the test has to run from the directory that holds data.
  auto english = nlohmann::json::parse(read_file("data/lang_en.json").bytes);
  auto expect = [&](std::string_view text) {
    // The texts themselves are the keys, so changing a name or description also needs a new key in
    // the table.
    EXPECT_TRUE(english.contains(std::string(text))) << text;
  };
  expect("Invocando");
  for (int i = 0; i < ALL_BIOME_COUNT; ++i) expect(biome(i).name);
  for (int i = 0; i < POWER_COUNT; ++i) {
    expect(row_of(Power(i)).name);
    expect(row_of(Power(i)).description);
  }
}
