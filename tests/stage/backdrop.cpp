/*
 * Runs the menu's backdrop through simulated time and looks at who wanders there, where they stand
 * and how a scene is played. The tests move time on with pass(), then read the population through
 * who() and find(), which look at the list of wanderers anew. A scene has an order: open it, let
 * the view arrive, call creatures or send them away, let them walk, and close it. What is checked
 * are bounds and sides rather than exact places, over several seeds.
 */
#include "stage/backdrop.h"

#include <gtest/gtest.h>

#include <set>

#include "content/painted.h"
#include "content/roles.h"
#include "engine/contains.h"
#include "engine/window.h"

namespace {

constexpr float FRAME = 1 / 30.f;

// Goes in steps of a thirtieth of a second, about 150 for five seconds, and finishes pending
// pictures after each step so that the outcome does not hang on how fast they are painted.
void pass(Backdrop& backdrop, float seconds) {
  for (float t = 0; t < seconds; t += FRAME) {
    backdrop.step(FRAME);
    finish_pictures();
  }
}

// Species are compared by address, and duplicates are kept: two populations are equal only if each
// species occurs equally often, in whatever order.
std::multiset<const Species*> who(const Backdrop& backdrop) {
  std::multiset<const Species*> all;
  for (const Wanderer& one : backdrop.wanderers().all()) all.insert(one.body.species);
  return all;
}

// Gives the first of that species, or null if there is none. The tests ask again after every pass
// instead of keeping the pointer while wanderers come and go.
const Wanderer* find(const Backdrop& backdrop, const Species& species) {
  for (const Wanderer& one : backdrop.wanderers().all())
    if (one.body.species == &species) return &one;
  return nullptr;
}

struct BackdropTest : PaintedTest {
  BackdropTest() { view() = {}; }  // the larger it is, the farther off creatures wait
};

}  // namespace

TEST_F(BackdropTest, IsPeopledHoweverFarItHasGlided) {
  for (uint64_t seed : {1, 2, 3}) {
    Backdrop backdrop(seed, false);
    std::set<int> biomes;
    for (int i = 0; i < 20; ++i) {
      pass(backdrop, 5);
      biomes.insert(backdrop.world().ground.biome());
      EXPECT_GE(who(backdrop).size(), 15u) << seed << " after " << 5 * (i + 1) << " s";
      EXPECT_LE(who(backdrop).size(), 20u);
      for (const Wanderer& one : backdrop.wanderers().all()) {
        EXPECT_FALSE(stops(backdrop.world().ground.terrain(tile_of(one.body.at))));
        // Lava is allowed to those with the fire or flying type only; on other ground the check
        // below holds for anyone.
        bool burns = backdrop.world().ground.liquid_at(one.body.at) == Liquid::lava;
        const Species& species = *one.body.species;
        EXPECT_TRUE(!burns || species.has(Type::fire) || species.has(Type::flying)) << species.name;
      }
    }
    // Sampled every five seconds for 100 seconds: the glide must come through all three biomes and
    // no other.
    EXPECT_EQ(biomes, (std::set{0, 1, 2}));
  }
}

TEST_F(BackdropTest, BelongsToTheGhostsAtHalloween) {
  Backdrop backdrop(5, false);
  pass(backdrop, 1);
  auto before = who(backdrop);
  backdrop.set_halloween(false);
  EXPECT_EQ(who(backdrop), before) << "nothing has changed";
  backdrop.set_halloween(true);
  // A single step has to exchange the whole population; nobody is left to wander off first.
  backdrop.step(FRAME);
  EXPECT_GE(who(backdrop).size(), 15u);
  for (const Species* species : who(backdrop)) EXPECT_TRUE(species->has(Type::ghost));
  backdrop.set_halloween(false);
  backdrop.step(FRAME);
  for (const Species* species : who(backdrop))
    EXPECT_TRUE(contains(roles().menu_backdrop, species->number));
}

TEST_F(BackdropTest, PlaysASceneAtAClearing) {
  const std::vector<int>& starters = roles().starters;
  const Species &near = *find_species(starters[3]), &gone = *find_species(starters[4]),
                &found = *find_species(starters[5]);
  for (uint64_t seed : {1, 2, 3, 4}) {
    Backdrop backdrop(seed, false);
    pass(backdrop, 3);
    backdrop.open_scene({400, 300});
    pass(backdrop, 6);
    // Six seconds must be enough to reach the clearing. The centre is read after that, because
    // before it the view still glides.
    ASSERT_TRUE(backdrop.is_at_scene());
    Vec2 middle = backdrop.centre();
    EXPECT_FALSE(backdrop.world().is_blocked(middle, 20)) << seed;

    backdrop.call(near, {300, 100});
    backdrop.call(gone, {-300, 100});
    pass(backdrop, 12);
    ASSERT_TRUE(find(backdrop, near) && find(backdrop, gone));
    // Half of the 300 asked for is enough, since creatures need not stand on the exact spot.
    EXPECT_GT(find(backdrop, near)->body.at.x, middle.x + 150) << seed;
    EXPECT_LT(find(backdrop, gone)->body.at.x, middle.x - 150) << seed;

    backdrop.send_away(gone);
    backdrop.step_out(found);
    pass(backdrop, 12);
    EXPECT_FALSE(find(backdrop, gone)) << seed;
    EXPECT_LT(distance(find(backdrop, found)->body.at, middle), 60) << seed;
    // Wanderers that were not called keep out of the middle, where the one that stepped out
    // stands.
    for (const Wanderer& one : backdrop.wanderers().all())
      EXPECT_TRUE(one.called || distance(one.body.at, middle) > 60) << one.body.species->name;

    backdrop.close_scene();
    pass(backdrop, 15);
    // It may have left or may still be about, but then as an ordinary wanderer that is no longer
    // called.
    EXPECT_FALSE(find(backdrop, found) && find(backdrop, found)->called) << seed;
    EXPECT_GT(distance(backdrop.centre(), middle), 200);
  }
}
