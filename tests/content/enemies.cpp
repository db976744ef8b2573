/*
 * Pins the numbers that enemies and bosses get from a species, its tier or its boss slot. `wild`
 * supplies a species with chosen base values and a wanted behaviour, which `enemy_of` and
 * `boss_of` turn into the figures compared here. The last test checks how candidates are narrowed
 * to one type.
 */
#include "content/enemies.h"

#include "painted.h"

using Enemies = PaintedTest;

namespace {

// One with such base values that fights like this.
Species wild(float base_health, float base_speed, Behaviour behaviour) {
  // Works on a copy, so the list of species stays as it is. The values are set before the
  // behaviour is asked for, because it depends on them. A base health of 200 gives 160 and a base
  // speed of 40 gives 94.8.
  for (Species species : all_species()) {
    species.health = 70 + 0.45f * base_health;
    species.speed = 78 + 0.42f * base_speed;
    if (behaviour_of(species) == behaviour) return species;
  }
  return {};
}

}  // namespace

TEST_F(Enemies, GetTheirNumbersFromTheTierAndTheirBody) {
  Species tank = wild(200, 40, Behaviour::tank);
  EnemyDef def = enemy_of(tank, 0);
  EXPECT_EQ(def.health, 41);
  EXPECT_EQ(def.speed, 35);
  EXPECT_EQ(def.damage, 7);
  EXPECT_EQ(def.experience, 5);

  EXPECT_EQ(enemy_of(wild(60, 60, Behaviour::chase), 1).damage, 9);
  Species bomber = wild(65, 65, Behaviour::bomber);  // factors of 1
  def = enemy_of(bomber, 1);
  EXPECT_EQ(def.health, 26);
  EXPECT_EQ(def.speed, 78);

  Species archer = wild(60, 60, Behaviour::ranged);
  def = enemy_of(archer, 3);
  EXPECT_NEAR(def.shot_wait, 1.75f, 0.001f);
  EXPECT_EQ(def.range, 208);
  EXPECT_EQ(def.shot_damage, 11);

  Species zoner = wild(60, 60, Behaviour::zoner);
  EXPECT_EQ(enemy_of(zoner, 5).zones, 3);
  EXPECT_NEAR(enemy_of(zoner, 5).shot_wait, 3.6f, 0.001f);
  Species fan = wild(60, 60, Behaviour::fan);
  EXPECT_EQ(enemy_of(fan, 1).fan, 3);
  EXPECT_EQ(enemy_of(fan, 2).fan, 5);
}

TEST_F(Enemies, ThatComeByTheClockAreStronger) {
  struct {
    float health, damage, shot_damage;
  } bosses[] = {{1890, 41, 19}, {4320, 50, 23}, {7560, 58, 26}, {12150, 67, 31}, {21600, 82, 37}};
  Species quick = wild(60, 91, Behaviour::chase);
  // The expected rows stand in the order of BOSS_SLOTS, and there must be one for each slot.
  for (size_t i = 0; i < BOSS_SLOTS.size(); ++i) {
    EnemyDef boss = boss_of(quick, BOSS_SLOTS[i]);
    EXPECT_EQ(boss.health, bosses[i].health);
    EXPECT_EQ(boss.damage, bosses[i].damage);
    EXPECT_EQ(boss.shot_damage, bosses[i].shot_damage);
    // A chaser of base speed 91 charges as a boss, while one of 89 goes on chasing. A ranged one
    // keeps its behaviour even at 91.
    EXPECT_EQ(boss.behaviour, Behaviour::charger);
    EXPECT_EQ(boss.speed, 86);
  }
  EXPECT_EQ(boss_behaviour(wild(60, 89, Behaviour::chase)), Behaviour::chase);
  EXPECT_EQ(boss_behaviour(wild(60, 91, Behaviour::ranged)), Behaviour::ranged);
  EXPECT_EQ(boss_speed(wild(60, 130, Behaviour::chase)), 100);
}

TEST_F(Enemies, OfOneTypeComeAloneWhereThereAreAny) {
  for (int tier = 0; tier < TIER_COUNT; ++tier) {
    auto all = candidates(tier), fiery = candidates(tier, Type::fire);
    EXPECT_GE(all.size(), size_t(SPECIES_PER_TIER));
    ASSERT_FALSE(fiery.empty());
    bool any = false;
    for (const Species* species : all) any = any || species->has(Type::fire);
    // If the tier has fire species, only those may come. If it has none, others stand in, so the
    // list is never empty.
    for (const Species* species : fiery) EXPECT_EQ(species->has(Type::fire), any);
  }
}
