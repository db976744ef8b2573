#include "stage/backdrop.h"

#include <gtest/gtest.h>

#include <set>

#include "content/painted.h"
#include "content/roles.h"
#include "engine/contains.h"

namespace {

constexpr float FRAME = 1 / 30.f;

void pass(Backdrop& land, float seconds) {
  for (float t = 0; t < seconds; t += FRAME) {
    land.step(FRAME);
    finish_pictures();
  }
}

std::multiset<const Species*> who(const Backdrop& land) {
  std::multiset<const Species*> all;
  for (const Wanderer& one : land.wanderers().all()) all.insert(one.body.species);
  return all;
}

const Wanderer* find(const Backdrop& land, const Species& species) {
  for (const Wanderer& one : land.wanderers().all())
    if (one.body.species == &species) return &one;
  return nullptr;
}

using BackdropTest = PaintedTest;

}  // namespace

TEST_F(BackdropTest, IsPeopledHoweverFarItHasGlided) {
  for (uint64_t seed : {1, 2, 3}) {
    Backdrop land(seed, false);
    std::set<int> lands;
    for (int i = 0; i < 20; ++i) {
      pass(land, 5);
      lands.insert(land.world().ground.biome());
      EXPECT_GE(who(land).size(), 15u) << seed << " after " << 5 * (i + 1) << " s";
      EXPECT_LE(who(land).size(), 20u);
      for (const Wanderer& one : land.wanderers().all()) {
        EXPECT_FALSE(stops(land.world().ground.terrain(tile_of(one.body.at))));
        bool burns = land.world().ground.liquid_at(one.body.at) == Liquid::lava;
        const Species& species = *one.body.species;
        EXPECT_TRUE(!burns || species.has(Type::fire) || species.has(Type::flying)) << species.name;
      }
    }
    EXPECT_EQ(lands, (std::set{0, 1, 2}));
  }
}

TEST_F(BackdropTest, BelongsToTheGhostsAtHalloween) {
  Backdrop land(5, false);
  pass(land, 1);
  auto before = who(land);
  land.set_halloween(false);
  EXPECT_EQ(who(land), before) << "nothing has changed";
  land.set_halloween(true);
  land.step(FRAME);
  EXPECT_GE(who(land).size(), 15u);
  for (const Species* species : who(land)) EXPECT_TRUE(species->has(Type::ghost));
  land.set_halloween(false);
  land.step(FRAME);
  for (const Species* species : who(land))
    EXPECT_TRUE(contains(roles().menu_backdrop, species->number));
}

TEST_F(BackdropTest, PlaysASceneAtAClearing) {
  const std::vector<int>& starters = roles().starters;
  const Species &near = *find_species(starters[3]), &gone = *find_species(starters[4]),
                &found = *find_species(starters[5]);
  for (uint64_t seed : {1, 2, 3, 4}) {
    Backdrop land(seed, false);
    pass(land, 3);
    land.open_scene({400, 300});
    pass(land, 6);
    ASSERT_TRUE(land.is_at_scene());
    Vec2 middle = land.centre();
    EXPECT_FALSE(land.world().is_blocked(middle, 20)) << seed;

    land.call(near, {300, 100});
    land.call(gone, {-300, 100});
    pass(land, 12);
    ASSERT_TRUE(find(land, near) && find(land, gone));
    EXPECT_GT(find(land, near)->body.at.x, middle.x + 150) << seed;
    EXPECT_LT(find(land, gone)->body.at.x, middle.x - 150) << seed;

    land.send_away(gone);
    land.step_out(found);
    pass(land, 12);
    EXPECT_FALSE(find(land, gone)) << seed;
    EXPECT_LT(distance(find(land, found)->body.at, middle), 60) << seed;
    for (const Wanderer& one : land.wanderers().all())
      EXPECT_TRUE(one.called || distance(one.body.at, middle) > 60) << one.body.species->name;

    land.close_scene();
    pass(land, 15);
    EXPECT_FALSE(find(land, found) && find(land, found)->called) << seed;
    EXPECT_GT(distance(land.centre(), middle), 200);
  }
}
