// What stands in the world, and how it is kept alive around a walker.

#include "stage/world.h"

#include <gtest/gtest.h>

#include "engine/atlas.h"
#include "engine/gpu.h"
#include "engine/window.h"
#include "stage/scenery.h"

namespace {

constexpr float FRAME = 1 / 60.f;

std::vector<const Prop*> all_props(const World& world) {
  std::vector<const Prop*> all;
  // A slot can be empty, so the number of slots may be larger than the number of props.
  for (int i = 0; i < world.props.size(); ++i)
    if (const Prop* prop = world.props[i]) all.push_back(prop);
  return all;
}

int count(const World& world, PropKind kind) {
  int found = 0;
  for (const Prop* prop : all_props(world)) found += prop->kind == kind;
  return found;
}

// Without a screen, but with a graphics card that draws.
class DrawnWorld : public testing::Test {
 protected:
  static constexpr int SIDE = 200;
  static constexpr Rgba WHITE{255, 255, 255, 255};
  void SetUp() override {
    ASSERT_TRUE(open_window({"test", SIDE, SIDE, true, false})) << window_fault();
    ASSERT_TRUE(gpu.open());
  }
  // Undoes SetUp in reverse order: the graphics card goes first, then the window.
  void TearDown() override {
    gpu.close();
    close_window();
  }
  // What `draw` adds to a white picture whose middle is there.
  template <class Draw>
  Pixels show(Vec2 middle, Draw draw) {
    canvas.begin(SIDE, SIDE, 1, colour_of(WHITE));
    // Puts `middle` at pixel 100, 100, so that rows below 100 in number lie above that place.
    canvas.move(Vec2{SIDE, SIDE} / 2 - middle);
    draw();
    return gpu.capture(canvas);
  }
  Gpu gpu;
  Canvas canvas;
};

}  // namespace

TEST(World, IsTheSameWhicheverWayOneCame) {
  Vec2 goal{5000, 5000};
  auto around = [&](const World& world) {
    std::vector<Vec2> stands;
    // One chunk near the goal and its four neighbours, in a fixed order. Two lists are equal only
    // if the same things stand at the same places and in the same order within their chunks.
    for (Tile at : {Tile{6, 6}, {5, 6}, {7, 6}, {6, 5}, {6, 7}}) {
      for (Handle<Prop> prop : world.chunk(at)->props) stands.push_back(world.props.get(prop)->at);
      for (const GrassTuft& tuft : world.chunk(at)->grass) stands.push_back(tuft.foot);
    }
    return stands;
  };
  for (int seed = 0; seed < 8; ++seed) {
    World appeared(seed);
    appeared.fill(goal);
    std::vector<Vec2> expected = around(appeared);
    EXPECT_GT(expected.size(), 30u);
    for (int frames_a_second : {30, 60, 144}) {
      // The frame rate also serves as an angle in radians, so that each walker comes from another
      // direction, 4000 pixels away.
      Vec2 from = goal + from_angle(float(frames_a_second)) * 4000;
      World walked(seed);
      walked.fill(from);
      // The walk takes 8 * 30 = 240 steps of about 16.7 pixels or 8 * 144 = 1152 of about 3.5. The
      // last one ends exactly at the goal, because `<=` lets the share reach 1.
      for (int i = 0; i <= 8 * frames_a_second; ++i)
        walked.follow(mix(from, goal, float(i) / float(8 * frames_a_second)), FRAME);
      EXPECT_EQ(around(walked), expected) << seed << " at " << frames_a_second;
    }
  }
}

TEST(World, HidesNothingBehindTrees) {
  for (int seed = 0; seed < 20; ++seed) {
    World world(seed);
    world.fill({5000, 5000});
    for (const Prop* tree : all_props(world))
      for (const Prop* find : all_props(world)) {
        if (tree->kind != PropKind::tree || find->is_solid()) continue;
        Vec2 from = find->at - tree->at;
        // y grows downwards, so this box reaches from 110 above the foot of the tree to 50 below
        // it. A find 30 aside and 100 above would fail, one 40 aside passes.
        EXPECT_FALSE(std::abs(from.x) < 38 && from.y > -110 && from.y < 50);
      }
  }
}

// The ring of an altar of legends is wide, and its branches are high.
TEST(World, GivesAltarsRoom) {
  int legends = 0;
  for (int seed = 0; seed < 60; ++seed) {
    World world(seed);
    world.fill({5000, 5000});
    for (const Prop* altar : all_props(world)) {
      if (altar->kind != PropKind::altar) continue;
      legends += altar->legend;
      // Around an altar of legends the room reaches from 190 above to 85 below and 100 to either
      // side; around others it is 56 by 72 and ends 2 below the foot.
      Rect room = altar->legend ? Rect{-100, -190, 200, 275} : Rect{-28, -70, 56, 72};
      room = room.moved(altar->at);
      for (const Prop* other : all_props(world))
        EXPECT_TRUE(other == altar || !room.has(other->at)) << seed;
      // Only the four corners of the room are looked up in the ground.
      for (float x : {room.x, room.right()})
        for (float y : {room.y, room.bottom()})
          EXPECT_TRUE(world.ground.is_floor(tile_of({x, y}))) << seed;
    }
  }
  // Without enough altars of legends among the 60 worlds, the wide room would hardly have been put
  // to the test.
  EXPECT_GT(legends, 10);
}

TEST(World, HasSomethingToSeeWhereEveryoneBegins) {
  constexpr Rect VIEW{-400, -225, 800, 450};
  for (int seed = 0; seed < 200; ++seed) {
    World world(seed);
    world.fill({});
    int solid = 0;
    size_t grass = 0;
    for (const Prop* prop : all_props(world)) {
      solid += prop->is_solid() && VIEW.has(prop->at);
      // This holds for props of every kind, also outside the view, while grass may grow right at
      // the start.
      EXPECT_GE(length(prop->at), 200) << seed << ": in the way";
    }
    // These four chunks meet at the origin, which is the middle of the view, so the grass of all
    // four can be in sight.
    for (Tile at : {Tile{-1, -1}, {0, -1}, {-1, 0}, {0, 0}})
      for (const GrassTuft& tuft : world.chunk(at)->grass) grass += VIEW.has(tuft.foot);
    EXPECT_GE(solid, 2) << seed;
    EXPECT_GE(grass, 5u) << seed;
  }
}

TEST(World, HasNoFindsForTheMenu) {
  // This takes away chests, springs and altars, but leaves traps and trees.
  World world(5, {.any = false});
  world.fill({5000, 5000});
  EXPECT_EQ(count(world, PropKind::chest), 0);
  EXPECT_EQ(count(world, PropKind::spring), 0);
  EXPECT_EQ(count(world, PropKind::altar), 0);
  EXPECT_GT(count(world, PropKind::trap), 0);
  EXPECT_GT(count(world, PropKind::tree), 0);
}

TEST(World, TreesStopBodiesAndSpringsOnlyWildOnes) {
  World world(5);
  world.fill({5000, 5000});
  for (const Prop* prop : all_props(world)) {
    if (prop->kind == PropKind::tree && chunk_of(prop->at) == chunk_of(Vec2{5000, 5000})) {
      // Starting 3 pixels beside the middle gives the push a direction. The body of radius 10 must
      // end just where the two circles touch.
      Vec2 pushed = world.collide(prop->at + Vec2{3, 0}, 10);
      EXPECT_NEAR(distance(pushed, prop->at), prop->radius + 10, 0.01f);
      EXPECT_TRUE(world.is_blocked(prop->at, 10));
    }
    if (prop->kind == PropKind::spring) {
      // collide() leaves a body standing in a spring. Only push_from_springs() moves it, here from
      // 1 below the middle straight on to 19 below.
      EXPECT_EQ(world.collide(prop->at, 2), prop->at);
      EXPECT_EQ(world.push_from_springs(prop->at + Vec2{0, 1}), (prop->at + Vec2{0, 19}));
    }
  }
  Random random(1);
  Vec2 free = world.free_spot({5000, 5000}, 20, random);
  EXPECT_FALSE(world.is_blocked(free, 20));
}

TEST(World, LetsNobodyIntoRocksHoweverFarAStepIs) {
  for (float step : {2.f, 25.f, 50.f}) {
    int stopped = 0;
    for (int eighth = 0; eighth < 8; ++eighth) {
      World world(3);
      // The extra 0.1 radians turn the eight directions away from the rows, columns and diagonals
      // of the tiles.
      Vec2 at, by = from_angle(float(eighth) * PI / 4 + 0.1f) * step;
      world.fill(at);
      // `gone` counts the way asked for, not the way covered, so a walker held by rocks still
      // comes to an end: after 1500 steps of 2 or 60 steps of 50.
      for (float gone = 0; gone < 3000; gone += step) {
        Vec2 last = at;
        at = world.walk(at, by, 11);
        world.follow(at, FRAME);
        // A step that covers less than half its length counts as stopped. If that hardly ever
        // happened, the walks would have met no rocks and proved nothing.
        stopped += distance(at, last) < step / 2;
        // Places along the step are looked at too, since a long one could end on free ground
        // behind the rock it has crossed.
        for (float part : {0.25f, 0.5f, 0.75f, 1.f})
          ASSERT_NE(world.ground.terrain(tile_of(mix(last, at, part))), Terrain::wall) << step;
      }
    }
    EXPECT_GT(stopped, 10) << step;
  }
}

TEST(World, LetsNobodySlipBetweenRocksThatTouchAtACorner) {
  constexpr float SMALLEST_RADIUS = 5.3f, FAST = 9;  // pixels, in a long frame
  int corners = 0;
  for (int seed = 0; seed < 10; ++seed) {
    World world(seed);
    auto rock = [&](int x, int y) { return stops(world.ground.terrain({x, y})); };
    for (int y = -60; y < 60; ++y)
      for (int x = -60; x < 60; ++x) {
        // Looks for rocks at the upper left and lower right of a square of four tiles whose other
        // two are open, so that the rocks touch only at the corner in the middle.
        if (!rock(x, y) || rock(x + 1, y) || rock(x, y + 1) || !rock(x + 1, y + 1)) continue;
        ++corners;
        // Half a tile on from the middle of the upper left rock lies the shared corner. The way
        // leads through it from the open tile at the upper right to the one at the lower left.
        const Vec2 corner = middle_of({x, y}) + Vec2{TILE, TILE} / 2, way = direction({-1, 1});
        // Starting 18 to 26 pixels away, one pixel apart, lets steps of 9 meet the corner in every
        // phase: from 18 the second step would land right on it, from 22 it would end 4 before it.
        for (float from = 2 * FAST; from < 3 * FAST; ++from) {
          Vec2 at = corner - way * from;
          for (int i = 0; i < 8; ++i) at = world.walk(at, way * FAST, SMALLEST_RADIUS);
          // The product is negative as long as the body is on the side it came from. Unhindered,
          // its 8 steps would make 72 pixels and carry it well past the corner.
          ASSERT_LT(dot(at - corner, way), 0) << x << " " << y;
        }
      }
  }
  EXPECT_GT(corners, 10);
}

TEST(World, RingsOfLegendsHaveOneGap) {
  for (int seed = 0; seed < 200; ++seed) {
    World world(seed);
    world.fill({9000, 9000});
    for (const Prop* altar : all_props(world)) {
      if (!altar->legend) continue;
      auto walk = [&](Vec2 from) {  // to the altar, step by step
        Vec2 at = altar->at + from;
        // 200 steps of 3 are far more than the way needs, so whoever is not there by the end was
        // held back. Near the altar the steps go back and forth across it, hence the 5 pixels
        // allowed below.
        for (int i = 0; i < 200; ++i) at = world.collide(at + direction(altar->at - at) * 3, 8);
        return distance(at, altar->at);
      };
      // The gap is below the altar; from above and from the left the ring must hold a body of
      // radius 8.
      EXPECT_LT(walk({0, 105}), 5);
      EXPECT_GT(walk({0, -105}), 30);
      EXPECT_GT(walk({-125, 0}), 30);
      // One ring is enough, so the failure at the end is reached only if none of the 200 worlds
      // has an altar of legends here.
      return;
    }
  }
  FAIL() << "no altar of legends anywhere";
}

TEST(World, LetsGoOfFindsAndGrass) {
  World world(8);
  world.fill({5000, 5000});
  Prop* chest = nullptr;
  for (int i = 0; i < world.props.size() && !chest; ++i)
    if (world.props[i]->kind == PropKind::chest) chest = world.props[i];
  ASSERT_TRUE(chest);
  Vec2 at = chest->at;
  // The handle can be asked later whether the chest still exists, which the bare pointer cannot
  // tell.
  Handle<Prop> handle = world.props.handle(*chest);
  world.despawn(*chest, 0.5f, 0.3f);
  // A chest that is going must no longer be found, although its handle stays good until it has
  // faded.
  world.each_find_near(at, [&](Prop& prop) { EXPECT_NE(&prop, chest); });
  EXPECT_TRUE(world.props.get(handle)) << "still fading";
  // 40 frames make two thirds of a second, after which the handle must lead to nothing.
  for (int i = 0; i < 40; ++i) world.follow({5000, 5000}, FRAME);
  EXPECT_FALSE(world.props.get(handle));

  std::vector<Vec2> cut;
  world.cut_grass({5000, 5000}, 700, cut);
  ASSERT_FALSE(cut.empty());
  for (Vec2 foot : cut) EXPECT_LE(distance(foot, {5000, 5000}), 700);
  cut.clear();
  world.cut_grass({5000, 5000}, 700, cut);
  EXPECT_TRUE(cut.empty());
}

// Also on the border between two chunks.
TEST(World, FindsEveryTuftWhereItStands) {
  for (int seed = 0; seed < 5; ++seed) {
    World world(seed);
    world.fill({5000, 5000});
    for (int i = 0; i < 9; ++i) {
      // This is a copy, because cut_grass() takes tufts out of the chunk while the loop is still
      // going through them.
      std::vector<GrassTuft> grass = world.chunk({5 + i % 3, 5 + i / 3})->grass;
      for (const GrassTuft& tuft : grass) {
        std::vector<Vec2> cut;
        world.cut_grass(tuft.foot, 1, cut);
        // Exactly one tuft must come back, so no two may stand within a pixel of each other
        // either.
        ASSERT_EQ(cut, std::vector{tuft.foot}) << seed;
      }
    }
  }
}

TEST_F(DrawnWorld, GrassCoversFeetAndNoMore) {
  World world(8);
  world.fill({5000, 5000});
  Vec2 tuft;
  for (int y = 5; y < 8; ++y)
    for (int x = 5; x < 8; ++x)
      if (const Chunk* chunk = world.chunk({x, y}); !chunk->grass.empty())
        tuft = chunk->grass[chunk->grass.size() / 2].foot;
  Species species;
  Creature walker = make_creature(species);
  walker.body_height = 60;
  int covers = 0;
  // The walker stands from 10 pixels before the tuft to 30 behind it; a smaller y is further back.
  for (float behind : {-10.f, 0.f, 15.f, 30.f}) {
    walker.at = tuft - Vec2{0, behind};
    Pixels shown = show(walker.at, [&] { draw_grass_before(canvas, world, walker); });
    for (int y = 0; y < SIDE; ++y)
      for (int x = 80; x < 120; ++x) {
        if (shown.at(x, y) == WHITE) continue;
        // The feet are at row 100. Grass may reach 15 pixels above them, a quarter of the body
        // height of 60, and no higher.
        ASSERT_GE(y, 100 - 15) << behind;
        covers += y < 100;
      }
  }
  EXPECT_GT(covers, 200);
}

TEST_F(DrawnWorld, TreesCoverWhoIsBehindThemHalf) {
  World world(8);
  world.fill({5000, 5000});
  const Prop* tree = nullptr;
  for (const Prop* prop : all_props(world))
    if (prop->kind == PropKind::tree) tree = prop;
  ASSERT_TRUE(tree);
  Species species;
  species.sheets.fill({32, 32, 16, 28, 1, 8, {}});
  Creature walker = make_creature(species);
  for (float behind : {30.f, -30.f}) {
    walker.at = tree->at - Vec2{0, behind};
    Pixels shown = show(walker.at, [&] { draw_trees_before(canvas, world, walker); });
    auto covered = std::count_if(shown.data.begin(), shown.data.end(),
                                 [](Rgba pixel) { return pixel != WHITE; });
    // Behind the tree more than 500 pixels must be covered. Thirty pixels in front of it, no more
    // than that may be.
    EXPECT_EQ(covered > 500, behind > 0);
    for (Rgba pixel : shown.data) ASSERT_GT(pixel.r, 90) << "it must shine through";
  }
}

// Far and fast, through one biome after another, seen from high above: the background, which is
// white, must never show.
TEST_F(DrawnWorld, HasNoHolesHoweverFarOneWalks) {
  World world(12);
  Vec2 at;
  world.fill(at);
  int most_props = 0, pages_early = 0;
  for (int frame = 0; frame < 3000; ++frame) {
    at += {12, 5};  // 780 a second
    // The biome changes at frames 100, 600, 1100 and so on, six times in all, while the walker
    // covers 39,000 pixels.
    if (frame % 500 == 100) world.ground.set_biome(world.ground.biome() + 1);
    world.follow(at, FRAME);
    // At a scale of 0.05 these 64 by 36 pixels show 1280 by 720 of the world.
    canvas.begin(64, 36, 0.05f, colour_of(WHITE));
    Camera camera{at};
    camera.look(canvas);
    draw_world(canvas, world, camera.view(canvas));
    canvas.pop();
    most_props = std::max(most_props, world.props.size());
    // Three changes of biome have passed by now. The three that follow must not add a page to the
    // atlas, or it would grow for as long as one plays.
    if (frame == 1200) pages_early = Atlas::get().pages();
    // Every frame is drawn, but only each twentieth is captured and searched for holes.
    if (frame % 20) continue;
    Pixels shown = gpu.capture(canvas);
    for (Rgba pixel : shown.data) ASSERT_NE(pixel, WHITE) << frame;
    Tile here = chunk_of(at);
    for (int y = -1; y <= 1; ++y)
      for (int x = -1; x <= 1; ++x) ASSERT_TRUE(world.chunk({here.x + x, here.y + y})) << frame;
  }
  // The slots must be used again once props are left behind; otherwise their number would grow
  // with the way.
  EXPECT_LT(most_props, 500);
  EXPECT_EQ(Atlas::get().pages(), pages_early);
}
