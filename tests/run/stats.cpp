/*
 * Checks the numbers that a run derives from its build, such as attack, speed, cooldown, spared
 * damage and the reach of moves. Most tests start a run with the round figures of RunTest, write
 * levels, items, perks or kills straight into it, and ask for the value again. Such writes show in
 * the next answer without a step of the run between. The test of bought upgrades goes another way:
 * it raises levels in the save and starts a new run after each one, since upgrades are felt
 * through start_run.
 */
#include "engine/contains.h"
#include "run/results/deeds.h"
#include "run/trial.h"

class StatsOfRun : public RunTest {
 protected:
  // Writes the level and nothing else, so a test can also lower it again. What raise_boost does at
  // once, such as filling up health, does not happen here.
  void level(Boost boost, int level) { run->build->boosts[boost] = level; }
};

TEST_F(StatsOfRun, AreThoseOfTheSpeciesAtFirst) {
  begin();
  EXPECT_FLOAT_EQ(attack_power(*run), 1);
  EXPECT_FLOAT_EQ(walking_speed(*run), 100);
  EXPECT_FLOAT_EQ(cooldown_factor(*run), 0.9f);
  EXPECT_FLOAT_EQ(damage_reduction(*run), 0);
  EXPECT_FLOAT_EQ(regen(*run), 0);
  EXPECT_FLOAT_EQ(magnet(*run), 78);
  // One product stands for four checks: factors that are each 1 at first multiply to 1.
  EXPECT_FLOAT_EQ(xp_factor(*run) * size_factor(*run) * status_factor(*run) * coin_boost(*run), 1);
}

TEST_F(StatsOfRun, BoostsAreWorthLessAndLess) {
  begin();
  struct Row {
    Boost boost;
    std::function<float(const Run&)> value;
    std::array<float, 6> at;  // levels 0 to 5
  };
  const Row rows[] = {
      {Boost::mult, extra_bullets, {0, 1, 1, 2, 2, 2}},
      {Boost::pierce, extra_pierce, {0, 1, 1, 2, 2, 3}},
      {Boost::amp, status_factor, {1, 1.111f, 1.207f, 1.290f, 1.361f, 1.422f}},
      {Boost::lens, crit_chance, {0, 0.03f, 0.06f, 0.09f, 0.118f, 0.142f}},
      {Boost::fang, life_steal, {0, 0.04f, 0.08f, 0.12f, 0.154f, 0.180f}},
      {Boost::edge, crit_damage, {1.5f, 1.615f, 1.722f, 1.820f, 1.911f, 1.995f}},
      {Boost::double_strike, double_strike_chance, {0, 0.056f, 0.105f, 0.148f, 0.186f, 0.219f}},
      {Boost::treasure, coin_boost, {1, 1.077f, 1.148f, 1.213f, 1.274f, 1.330f}},
      {Boost::atk, attack_power, {1, 1.1f, 1.21f, 1.331f, 1.464f, 1.611f}},
      {Boost::def, damage_reduction, {0, 0.06f, 0.12f, 0.18f, 0.24f, 0.3f}},
  };
  for (const Row& row : rows) {
    for (int i = 0; i < 6; ++i) {
      level(row.boost, i);
      // The table is rounded to three decimals. Five levels of atk give 1.1 to the fifth power,
      // 1.61051, which stands there as 1.611, so the tolerance has to be a little above 0.0005.
      EXPECT_NEAR(row.value(*run), row.at[size_t(i)], 0.0006f) << int(row.boost) << " at " << i;
    }
    // The inner loop ends at level 5. Left in the build, that level could change the values of
    // later rows.
    level(row.boost, 0);
  }
}

TEST_F(StatsOfRun, SomeBoostsHelpAtOnce) {
  begin();
  hurt_player(*run, {60});
  // The hit leaves 40 of 100. Boost::hp adds 20 to both health and maximum, giving 60 of 120, and
  // Boost::heal then gives 54, which is 45% of 120.
  raise_boost(*run, Boost::hp);
  EXPECT_EQ(player().health.hp(), 60);
  EXPECT_EQ(player().health.max(), 120);
  raise_boost(*run, Boost::heal);
  EXPECT_NEAR(player().health.hp(), 114, 0.01);
}

// Only "Scrivel" waits for a choice of the player.
TEST_F(StatsOfRun, EveryLevelThatIsBoughtIsFelt) {
  // Calls start_run directly, because begin() would put health back to 100 and overwrite the
  // species' numbers, hiding what an upgrade adds to them.
  auto felt = [this] {
    run = start_run(setup, 1);
    const Perks& perks = run->build->perks;
    return std::vector<double>{player().health.max(),
                               attack_power(*run),
                               walking_speed(*run),
                               cooldown_factor(*run),
                               damage_reduction(*run),
                               regen(*run),
                               magnet(*run),
                               xp_factor(*run),
                               crit_chance(*run),
                               size_factor(*run),
                               perks.coins,
                               double(perks.items),
                               double(run->slots->all.size()),
                               double(perks.bans),
                               double(slot_limit(*run)),
                               double(run->defence->revives),
                               double(perks.rerolls)};
  };
  for (int i = 0; i < UPGRADE_COUNT; ++i) {
    const Upgrade upgrade = Upgrade(i);
    if (upgrade == Upgrade::start_move) continue;
    int& level = change_save().upgrades[setup.species][upgrade];
    // Upgrades tried earlier keep their highest level in the save, so the first sample is taken
    // anew for each upgrade. Then each level is compared with the one before it, and a change in a
    // single number is enough.
    for (std::vector<double> before = felt(); level < row_of(upgrade).max;) {
      ++level;
      const std::vector<double> now = felt();
      EXPECT_NE(now, before) << row_of(upgrade).id << " " << level;
      before = now;
    }
  }
}

TEST_F(StatsOfRun, SparesNeverMoreThanFourFifths) {
  begin();
  level(Boost::def, 12);
  // Twelve levels at 0.06 would come to 0.72, but the boost stops at 0.7. Items can still lift the
  // sum above that, here to 0.8.
  EXPECT_FLOAT_EQ(damage_reduction(*run), 0.7f);
  run->build->items = {HeldItem::bulwarkcoat, HeldItem::ti_rock, HeldItem::none};
  EXPECT_FLOAT_EQ(damage_reduction(*run), 0.8f);
}

TEST_F(StatsOfRun, AddUp) {
  ability.fx.dmg = 0.1f;
  begin();
  run->build->items = {HeldItem::lockedband, HeldItem::sprintwrap, HeldItem::tablescraps};
  run->setup.modifiers = {Modifier::slow};
  run->build->perks.cd = 0.7f;
  // Three buffs of 0.2 meet a limit of 2, so attack gains 1 + 2 * 0.2 = 1.4. The one of 2 seconds
  // must be among those kept, or nothing would be left after 1.5 seconds.
  for (float seconds : {0.5f, 2.f, 1.f}) add_buff(*run, Buff::atk, 0.2f, seconds, 2);
  EXPECT_FLOAT_EQ(attack_power(*run), 1.4f * 1.1f * 1.4f);
  EXPECT_FLOAT_EQ(walking_speed(*run), 100 * 1.35f * 0.8f);
  EXPECT_FLOAT_EQ(cooldown_factor(*run), 0.9f * 0.7f);
  EXPECT_FLOAT_EQ(regen(*run), 1.5f);
  play(1.5f);
  EXPECT_FLOAT_EQ(attack_power(*run), 1.4f * 1.1f * 1.2f);  // one of the buffs has run out
}

TEST_F(StatsOfRun, GrowWithTheKillsOfWhoGathersMomentum) {
  ability.fx.momentum = 0.02f, ability.fx.momentum_cap = 0.2f;
  begin();
  struct Case {
    int kills;
    float attack;
  };
  // Every 40 kills add 0.02: 39 give nothing yet, 400 give ten steps and reach the cap of 0.2, and
  // 900 add no more.
  for (Case c : {Case{39, 1}, {40, 1.02f}, {400, 1.2f}, {900, 1.2f}}) {
    run->deeds->times[Deed::creature_felled] = c.kills;
    EXPECT_FLOAT_EQ(attack_power(*run), c.attack) << c.kills;
  }
}

TEST_F(StatsOfRun, ReachMoves) {
  begin();
  PlayerMove &bolt = new_move(*run, "fire-bolt"), &orbit = new_move(*run, "fire-orbit");
  bolt.numbers[Num::count] = 15;
  level(Boost::mult, 3);
  // Three levels of mult add 2 bullets, but 15 + 2 is held at 16.
  EXPECT_EQ(number(*run, bolt, Num::count), 16);
  orbit.numbers[Num::radius] = 50;
  run->build->perks.size = 1.4f;
  // A size of 1.4 counts as only 1.2 for the radius: 50 becomes 60, not 70. The item multiplies by
  // 1.2 again, which makes 72.
  EXPECT_FLOAT_EQ(number(*run, orbit, Num::radius), 60);
  run->build->items[0] = HeldItem::reachprism;
  EXPECT_FLOAT_EQ(number(*run, orbit, Num::radius), 72);
  // Boost::mult is still at level 3 here, yet it adds nothing to the count of this move.
  EXPECT_EQ(number(*run, orbit, Num::count), orbit.numbers[Num::count]);
}

TEST_F(StatsOfRun, CountAnItemOfAFamilyWhileOneOfItPlays) {
  begin();
  for (int number : {roles().sparkbauble.back(), roles().bonecudgel.back()}) {
    // The body of the player points at this species, so the new number counts at once.
    species.number = number;
    EXPECT_EQ(item_works(*run, HeldItem::sparkbauble), contains(roles().sparkbauble, number));
    EXPECT_EQ(item_works(*run, HeldItem::bonecudgel), contains(roles().bonecudgel, number));
    EXPECT_TRUE(item_works(*run, HeldItem::bigorb));
  }
  EXPECT_FALSE(item_works(*run, HeldItem::none));
}
