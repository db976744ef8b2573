/*
 * Lets the ground of a biome strike and checks whom it hurts, how much and when it keeps quiet.
 * enter chooses the biome, threaten forces a warning and moves it under the player, and wait lets
 * it strike. wait updates only the hazards, so nobody walks, fights or spawns meanwhile.
 */
#include "run/world/biome_hazards.h"

#include "content/roles.h"
#include "run/enemies/enemy.h"
#include "run/enemies/roster.h"
#include "run/trial.h"
#include "stage/biomes.h"
#include "stage/world.h"

namespace {

struct BiomeHazardsTest : RunTest {
  // As if the player had walked there.
  void enter(int biome) {
    begin();
    run->world->ground.set_biome(biome, true);
    run->biome_hazards->next_t = 0;
  }
  // The ground threatens, right under the player's feet.
  void threaten() {
    // One update need not bring a warning, so it is tried up to 50 times, with the countdown run
    // out anew each time.
    for (int i = 0; i < 50 && run->biome_hazards->strikes_in <= 0; ++i) {
      run->biome_hazards->next_t = 0;
      update_biome_hazards(*run, 0.001f);
    }
    ASSERT_GT(run->biome_hazards->strikes_in, 1.4f);
    run->biome_hazards->at = player().body.at;
  }
  void wait(float seconds) {
    for (int i = 0; i < int(seconds * 100); ++i) update_biome_hazards(*run, 0.01f);
  }
};

TEST_F(BiomeHazardsTest, StrikeAfterAWarningWhoeverIsNotOfTheirKind) {
  struct Case {
    std::string_view biome;
    Type type;
    double at_once, later;
  };
  // A strike takes 7 of 100. Fire and poison take 6 more over the next seconds, ice and electric
  // nothing more; a fitting type is spared altogether.
  const Case cases[] = {
      {"fire", Type::normal, 93, 87},       {"fire", Type::fire, 100, 100},
      {"poison", Type::normal, 93, 87},     {"poison", Type::steel, 100, 100},
      {"ice", Type::normal, 93, 93},        {"electric", Type::normal, 93, 93},
      {"electric", Type::ground, 100, 100},
  };
  for (const Case& c : cases) {
    enter(biome_of(c.biome));
    species.types = {c.type, Type::none};
    threaten();
    player().invuln = 9;  // it doesn't help
    // Nothing may happen 1.4 seconds into the warning; at 1.6 the strike has come.
    wait(1.4f);
    EXPECT_EQ(player().health.hp(), 100) << c.biome;
    wait(0.2f);
    EXPECT_NEAR(player().health.hp(), c.at_once, 0.01) << c.biome;
    EXPECT_EQ(player().holds[Hold::slow] > 0, c.biome == "ice");
    wait(5);
    EXPECT_NEAR(player().health.hp(), c.later, 0.01) << c.biome;
  }
}

TEST_F(BiomeHazardsTest, HurtEnemiesButNoBosses) {
  enter(biome_of("fire"));
  Species own = *find_species(roles().default_species);
  own.types = {Type::normal, Type::none};
  auto stand = [&](bool boss) -> Enemy& {
    return make_enemy(*run, {.species = &own, .health = 1000, .speed = 0, .damage = 0},
                      player().body.at + Vec2{40, 0}, {}, EnemyRole::wild, boss);
  };
  Enemy& enemy = stand(false);
  threaten();
  // The boss must come after the warning, since no new one begins while a boss is there.
  Enemy& boss = stand(true);
  // Compared with its own start, as a boss need not have the 1000 asked for.
  double whole = boss.health.hp();
  wait(1.6f);
  EXPECT_EQ(enemy.health.hp(), 970);
  EXPECT_EQ(enemy.ailments.burn, 1);
  EXPECT_EQ(boss.health.hp(), whole);
}

TEST_F(BiomeHazardsTest, KeepQuietInMildBiomesAndWhileABossIsThere) {
  enter(0);
  run->biome_hazards->next_t = 0.5f;
  wait(20);
  // The countdown stands still, rather than running out and being ignored.
  EXPECT_EQ(run->biome_hazards->next_t, 0.5f);
  run->world->ground.set_biome(biome_of("ice"), true);
  Enemy& boss = spawn_boss(*run, run->roster->bosses[0], 300);
  wait(20);
  EXPECT_EQ(run->biome_hazards->next_t, 0.5f);
  run->enemies->alive.remove(boss);
  // Outlasts the 0.5 seconds that were left, so a new and longer countdown must have begun.
  wait(0.6f);
  EXPECT_GT(run->biome_hazards->next_t, 8);
}

}  // namespace
