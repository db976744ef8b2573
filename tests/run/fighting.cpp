/*
 * Checks what blows, statuses, zones, shots and whole moves do to enemies and to the player during
 * a run. A test calls begin() for a fresh run, puts dummies at offsets from the player, acts on
 * them through strike(), hurt_enemy(), afflict() or the move slots, lets time pass with play() or
 * step_run(), and then reads lost() or a health. begin() has to come first, because moves and
 * enemies belong to the run it sets up. Where only one effect may hurt, the slots are set to a
 * single empty one so that no other attack joins in.
 */
#include "run/combat/enemy_damage.h"
#include "run/combat/fields.h"
#include "run/combat/shots.h"
#include "run/combat/targets.h"
#include "run/combat/warning.h"
#include "run/combat/zones.h"
#include "run/enemies/specials.h"
#include "run/moves/attack.h"
#include "run/results/tally.h"
#include "run/trial.h"
#include "run/world/pickups.h"

class Fighting : public RunTest {
 protected:
  // With 100 as the usual damage, the losses expected below read as percentages.
  static Blow blow(Type type, float damage = 100) { return {.type = type, .damage = damage}; }
};

TEST_F(Fighting, AHitIsWorthWhatTypesItemsAndStateMakeOfIt) {
  begin();
  // Gives back a function that puts the item into the first place later, when the case is tried.
  // The item is captured by value because that function outlives this call.
  auto hold = [&](HeldItem item) { return [this, item](Enemy&) { run->build->items[0] = item; }; };
  struct Case {
    const char* name;
    Type attack;
    std::array<Type, 2> types;
    // Prepares the enemy or the build just before the blow; empty where there is nothing to
    // prepare.
    std::function<void(Enemy&)> with;
    double lost;
  };
  using enum Type;
  // One strong type makes 100 * 1.6 = 160. Two would make 256 and are cut to 240, while a strong
  // and a weak one make 100 * 1.6 * 0.6 = 96. The glove adds a quarter to a strong hit, 160 * 1.25
  // = 200, and the fire item gives 15 per cent to fire but nothing to water.
  const Case cases[] = {
      {"plain", fire, {normal, none}, {}, 100},
      {"strong", fire, {grass, none}, {}, 160},
      {"never above 2.4", fire, {grass, steel}, {}, 240},
      {"strong and weak", fire, {grass, water}, {}, 96},
      {"never nothing", normal, {ghost, none}, {}, 30},
      {"frozen", fire, {normal, none}, [](Enemy& e) { e.ailments.left[Status::freeze] = 1; }, 125},
      {"paralysed",
       electric,
       {normal, none},
       [](Enemy& e) { e.ailments.left[Status::para] = 1; },
       135},
      {"asleep", fire, {normal, none}, [](Enemy& e) { e.ailments.left[Status::sleep] = 1; }, 130},
      {"item of the type", fire, {normal, none}, hold(HeldItem::ti_fire), 115},
      {"and already on fire",
       fire,
       {normal, none},
       [&](Enemy& e) { run->build->items[0] = HeldItem::ti_fire, add_burn(e, 1); },
       132},
      {"of another type", water, {normal, none}, hold(HeldItem::ti_fire), 100},
      {"super-effective", fire, {grass, none}, hold(HeldItem::exploitglove), 200},
  };
  for (const Case& c : cases) {
    // The cases share one run, so an item left from the case before would change the next result.
    run->build->items = {HeldItem::none, HeldItem::none, HeldItem::none};
    Enemy& enemy = dummy({50, 0}, c.types[0], c.types[1]);
    if (c.with) c.with(enemy);
    strike(*run, enemy, blow(c.attack), {1, 0});
    // The margin leaves room for losses that are rounded to whole points.
    EXPECT_NEAR(lost(enemy), c.lost, 0.6) << c.name;
  }
}

TEST_F(Fighting, ItemsAndBoostsAddToWhatAHitCarries) {
  begin();
  run->build->items = {HeldItem::ti_fighting, HeldItem::ti_water, HeldItem::ti_poison};
  // A dummy for each blow, so that no effect of one is mixed with that of another.
  Enemy &pushed = dummy({50, 0}), &slowed = dummy({50, 0}), &poisoned = dummy({50, 0});
  strike(*run, pushed, {.type = Type::fighting, .damage = 1, .push = 100}, {1, 0});
  EXPECT_FLOAT_EQ(pushed.push.x, 140);
  // The blow itself carries no slowness, so the quarter comes from the item alone. In the two
  // other blows the item adds to what is there: 100 becomes 140 and one dose of poison becomes
  // two.
  strike(*run, slowed, {.type = Type::water, .damage = 1}, {1, 0});
  EXPECT_FLOAT_EQ(slowed.ailments.slow, 0.25f);
  strike(*run, poisoned, {.type = Type::poison, .damage = 1, .effects = {.poison = 1}}, {1, 0});
  EXPECT_EQ(poisoned.ailments.poison, 2);

  run->build->boosts[Boost::amp] = 30;
  int asleep = 0, on_fire = 0;
  // Chance decides here, so a hundred fresh enemies are struck and the sums compared with a margin
  // of 10.
  for (int i = 0; i < 100; ++i) {
    Enemy& enemy = dummy({50, 0});
    strike(*run, enemy,
           {.damage = 1, .effects = {.burn = 1, .status = Status::sleep, .chance = 0.5f}}, {1, 0});
    asleep += enemy.ailments.has(Status::sleep);
    on_fire += enemy.ailments.burn;
  }
  // The boost raises the chance of sleep, 0.5, by the status factor. Burns don't depend on that
  // chance: one each makes 100 in all before the factor.
  EXPECT_NEAR(asleep, 50 * status_factor(*run), 10);
  EXPECT_NEAR(on_fire, 100 * status_factor(*run), 10);
}

TEST_F(Fighting, ShieldsSoakAndFallsAreCountedOnce) {
  begin();
  PlayerMove& move = *active_group(*run).front();
  Enemy& enemy = dummy({50, 0});
  // The shield takes the first 20 whole and has 10 left for the blow of 25, so that 15 get through
  // to the health.
  give_shield(enemy, 30, 0);
  hurt_enemy(*run, enemy, {.amount = 20, .move = &move});
  EXPECT_EQ(lost(enemy), 0);
  hurt_enemy(*run, enemy, {.amount = 25, .move = &move});
  EXPECT_EQ(lost(enemy), 15);
  // Even a tiny blow costs a whole point: 15 + 1 = 16.
  hurt_enemy(*run, enemy, {.amount = 0.3, .move = &move});
  EXPECT_EQ(lost(enemy), 16);
  hurt_enemy(*run, enemy, {.amount = 5000, .move = &move});
  // The second deadly blow meets an enemy that has already fallen. It must add no damage, no
  // second kill and no second pickup, which the counts below make sure of.
  hurt_enemy(*run, enemy, {.amount = 5000, .move = &move});
  // The 1000 are 15 + 1 + 984. What the shield soaked up isn't credited, or it would be 1030.
  EXPECT_EQ(dealt_by(*run, move).damage, 1000);  // no more than there was
  EXPECT_EQ(dealt_by(*run, move).kills, 1);
  EXPECT_EQ(run->enemies->alive.alive(), 0);
  EXPECT_EQ(run->enemies->fallen.alive(), 1);
  EXPECT_EQ(run->pickups->all.alive(), 1);
}

TEST_F(Fighting, StatusesFollowTheirRules) {
  begin();
  // The last argument makes a boss, for which other rules hold further down.
  Enemy &enemy = dummy({300, 0}), &boss = dummy({300, 100}, Type::normal, Type::none, true);
  auto left = [](const Enemy& e, Status status) { return e.ailments.left[status]; };
  using enum Status;

  afflict(*run, enemy, conf);
  // Freezing takes the place of the confusion, whose time goes back to 0.
  afflict(*run, enemy, freeze);
  EXPECT_FLOAT_EQ(left(enemy, freeze), 1.8f);
  EXPECT_EQ(left(enemy, conf), 0);
  afflict(*run, enemy, conf);
  EXPECT_EQ(left(enemy, conf), 0);  // frozen enemies ignore it
  afflict(*run, enemy, freeze, 0.1f);
  EXPECT_FLOAT_EQ(left(enemy, freeze), 1.8f);  // never shorter
  // The number given isn't the time that results: 1.8 leads to 32 here. Charm also ends the
  // freeze, though confusion could not.
  afflict(*run, enemy, charm, 1.8f);
  EXPECT_FLOAT_EQ(left(enemy, charm), 32);
  EXPECT_EQ(left(enemy, freeze), 0);

  afflict(*run, boss, charm);
  EXPECT_EQ(left(boss, charm), 0);
  afflict(*run, boss, freeze);
  // A boss is held for 0.35 of the usual time: 1.8 * 0.35 = 0.63.
  EXPECT_NEAR(left(boss, freeze), 0.63f, 0.001f);
  afflict(*run, boss, para);
  EXPECT_EQ(left(boss, para), 0);  // it shrugs everything off for a while

  enemy.damage = 20;
  add_burn(enemy, 3);
  // Burns stack up to 8, so 3 + 30 stay at 8.
  add_burn(enemy, 30);
  EXPECT_EQ(enemy.ailments.burn, 8);
  // Burning takes a quarter off the damage, 20 * 0.75 = 15. It is worked out anew when asked for,
  // so it follows the later change to 40 and gives 30, and the full 40 is back once the fire is
  // out.
  EXPECT_EQ(damage_now(enemy), 15);
  enemy.damage = 40;  // it may grow meanwhile
  EXPECT_EQ(damage_now(enemy), 30);
  run->slots->all = {{}};  // no other attacks
  play(3.2f);
  EXPECT_EQ(enemy.ailments.burn, 0);
  EXPECT_EQ(damage_now(enemy), 40);
  // has() must also answer for statuses that are counted in stacks instead of timed. The burn
  // given here is still needed for the fuse below.
  for (Status stacked : {burn, poison}) {
    EXPECT_FALSE(enemy.ailments.has(stacked));
    afflict(*run, enemy, stacked);
    EXPECT_TRUE(enemy.ailments.has(stacked));
  }
  add_slow(enemy, 0.5f, 1);
  // The stronger slowness and the longer time are kept separately: 0.5 from the first call, 5 from
  // the second.
  add_slow(enemy, 0.2f, 5);
  EXPECT_FLOAT_EQ(enemy.ailments.slow, 0.5f);
  EXPECT_FLOAT_EQ(enemy.ailments.slow_t, 5);

  // The enemy's damage is 40 and the fire makes it 30, so the warning has to carry 1.4 * 30 = 42.
  light_fuse(*run, enemy);  // while it burns
  EXPECT_FLOAT_EQ(run->warnings->all[0]->harm.amount, 1.4f * 30);
}

TEST_F(Fighting, WhatLastsHurtsAsMuchAtAnyFrameRate) {
  struct Case {
    const char* name;
    // Starts what is to be measured. It is called anew for each frame rate, because begin() has
    // replaced the run by then.
    std::function<void(Enemy&, PlayerMove&)> begin;
  };
  // The lasting effects are given 9 seconds, more than the 7.7 that are played, so none ends early
  // and the frame rate can't shift its end into the measurement.
  const Case cases[] = {
      {"burning ground",
       [&](Enemy& enemy, PlayerMove& move) {
         add_zone(*run, move, enemy.body.at, {.life = 9, .interval = 0.28f});
       }},
      {"roots", [&](Enemy& enemy, PlayerMove& move) { add_leech(*run, move, enemy, 9); }},
      {"fire", [](Enemy& enemy, PlayerMove&) { add_burn(enemy, 3), enemy.ailments.burn_t = 9; }},
      {"poison",
       [](Enemy& enemy, PlayerMove&) { add_poison(enemy, 3), enemy.ailments.poison_t = 9; }},
      {"a quick move", [&](Enemy&, PlayerMove& move) { run->slots->all = {{&move}}; }}};
  for (const Case& c : cases) {
    double at_60 = 0;
    // 60 comes first because its result is the measure for the other rates.
    for (int rate : {60, 20, 30, 120}) {
      begin();
      run->slots->all = {{}};
      Enemy& enemy = dummy({60, 0});
      // Far more health than can be lost, since an enemy that falls would cap the damage.
      enemy.health.begin(1e6);
      c.begin(enemy, new_move(*run, "electric-dart"));
      // 7.7 seconds in whole steps at each of the rates, such as 77 * 20 / 10 = 154 steps at 20
      // frames a second.
      for (int i = 0; i < 77 * rate / 10; ++i) step_run(*run, 1 / float(rate));
      double lost = 1e6 - enemy.health.hp();
      if (rate == 60) at_60 = lost;
      EXPECT_GT(lost, 0) << c.name;
      EXPECT_NEAR(lost, at_60, 0.05 * at_60) << c.name << " at " << rate;
    }
  }
}

TEST_F(Fighting, ABurningPatchStrikesTwiceASecond) {
  for (int rate : {120, 60, 30, 10}) {
    begin();
    run->slots->all = {{}};
    Enemy& enemy = dummy({60, 0});
    // It burns for 3 seconds, which at two strikes a second makes 6. The 4 seconds played also
    // show that nothing strikes after its end.
    add_field(*run, FieldKind::patch, new_move(*run, "steel-talon"), enemy.body.at).life = 3;
    int strikes = 0;
    for (int i = 0; i < 4 * rate; ++i) {
      double before = lost(enemy);
      step_run(*run, 1 / float(rate));
      // Counts steps in which health was lost, not points, so two strikes within one step would
      // show up as one too few.
      strikes += lost(enemy) > before;
    }
    EXPECT_EQ(strikes, 6) << rate;
  }
}

TEST_F(Fighting, ATurretShootsHoweverOftenItIsReplaced) {
  begin();
  PlayerMove& sentry = new_move(*run, "fire-sentry");
  // With so short a cooldown new turrets keep taking the place of old ones, and the shots must not
  // start their wait over each time.
  sentry.numbers[Num::cd] = 0.2f;  // less than a turret needs for its first shot
  run->slots->all = {{&sentry}};
  Enemy& enemy = dummy({100, 0});
  play(6);
  EXPECT_GT(lost(enemy), 100);
}

TEST_F(Fighting, AStatusColoursWhomItHoldsForAWhile) {
  begin();
  run->slots->all = {{}};
  constexpr Colour OWN{1.2f, 0.8f, 0.9f};
  Enemy& enemy = dummy({300, 0});
  // The status may change only what tint_of() makes of this colour. Were it written into the body,
  // the enemy's own colour couldn't come back after the 5 seconds.
  enemy.body.tint = OWN;
  afflict(*run, enemy, Status::freeze);
  play(0.1f);
  EXPECT_NE(tint_of(enemy), OWN);
  play(5);
  EXPECT_EQ(tint_of(enemy), OWN);
}

TEST_F(Fighting, ShotsHitWhatTheyPassAndEndWhereTheyShould) {
  begin();
  run->slots->all = {{}};
  PlayerMove& move = new_move(*run, "fire-bolt");
  // At 20000 pixels a second the shot covers about 333 in one frame, past the last enemy at 180.
  // Hits therefore have to be found along the way and in order: it goes through the first, ends in
  // the second and never reaches the third.
  Enemy *near = &dummy({100, 0}), *middle = &dummy({140, 0}), *far = &dummy({180, 0});
  // So quick that a frame takes it past all three.
  launch(*run, move, player().body.at, {20000, 0}, 1, 1);
  play(1 / 60.f);
  EXPECT_GT(lost(*near), 0);
  EXPECT_GT(lost(*middle), 0);
  EXPECT_EQ(lost(*far), 0);
  EXPECT_EQ(run->shots->flying.alive(), 0);

  // Nothing is flying any more, so the count starts at 0; the last five launches find the limit
  // reached and must not raise it.
  for (int i = 0; i < MAX_SHOTS + 5; ++i) launch(*run, move, player().body.at, {0, -1}, 9, 0);
  EXPECT_EQ(run->shots->flying.alive(), MAX_SHOTS);
}

TEST_F(Fighting, TargetsComeInOrderOfDistance) {
  begin();
  // Placed out of order on purpose. Of these, 300 is just within the range and 301 just outside,
  // so asking for five brings four.
  for (float far : {100, 250, 300, 301, 50}) dummy({0, far});
  Vec2 here = player().body.at;
  Targets three = nearest(*run, 3, here, 300);
  ASSERT_EQ(three.count, 3);
  EXPECT_FLOAT_EQ(distance(three[0].body.at, here), 50);
  EXPECT_FLOAT_EQ(distance(three[2].body.at, here), 250);
  EXPECT_EQ(nearest(*run, 5, here, 300).count, 4);
}

TEST_F(Fighting, AWaveHitsEachOnceAndAZoneAgainAndAgain) {
  begin();
  run->slots->all = {{}};
  PlayerMove& move = new_move(*run, "fire-nova");
  Enemy &in_wave = dummy({100, 0}), &in_zone = dummy({0, 400});
  // What one strike of the move is worth, as the unit for both results.
  double blow = double(blow_of(*run, move).damage);
  // The wave ends at 140 and the zone lies 400 away with a radius of 30, so each enemy meets only
  // one of the two.
  add_wave(*run, move, {.from = 8, .to = 140, .duration = 0.42f, .half_width = 14});
  // Strikes half a second apart fit five times into 2.2 seconds, the first coming near the start:
  // about 0, 0.5, 1, 1.5 and 2.
  add_zone(*run, move, in_zone.body.at, {.radius = 30, .life = 2.2f, .interval = 0.5f});
  play(2.5f);
  // The move also sets its targets on fire, so the losses may differ from whole strikes by this
  // much.
  double burns = 60;  // at most
  EXPECT_NEAR(lost(in_wave), blow, burns);
  EXPECT_NEAR(lost(in_zone), 5 * blow, burns);
}

TEST_F(Fighting, AMarkedPlaceStrikesOnceAndWaitsForItsAttacker) {
  begin();
  Enemy& attacker = dummy({300, 0});
  Warning blow{.area = disc(player().body.at, 40),
               .delay = 1,
               .harm = {.amount = 10},
               .attacker = run->enemies->alive.handle(attacker)};
  warn(*run, blow);
  afflict(*run, attacker, Status::sleep);
  // Longer than the delay of 1 second, so the strike would have come if the attacker's sleep
  // didn't hold it up.
  play(1.5f);
  EXPECT_EQ(player().health.hp(), 100);
  wake_up(*run, attacker);
  play(1.5f);
  EXPECT_EQ(player().health.hp(), 90);

  warn(*run, blow);
  // Confusion holds the strike up as well. After 1.5 seconds, one of which is confused, only half
  // of the delay is over and the health is still 90.
  attacker.ailments.left[Status::conf] = 1;
  play(1.5f);
  EXPECT_EQ(player().health.hp(), 90);
  finish_off(*run, attacker);  // what it has begun strikes all the same
  play(1);
  EXPECT_EQ(player().health.hp(), 80);
}

TEST_F(Fighting, AlliesSpareOnlyTheJudgeAndGetTheirCredit) {
  begin();
  // Both stand on the same spot and both are scripted, so only being a boss can be what spares the
  // judge.
  Enemy &besieger = dummy({300, 0}), &judge = dummy({300, 0}, Type::normal, Type::none, true);
  besieger.scripted = judge.scripted = true;
  // The harm is left empty, so that the area is there for the allies' damage alone, which the
  // tally has to credit to them and not to a move.
  warn(*run, {.area = {.at = besieger.body.at, .reach = 60},
              .delay = 0.1f,
              .harm = {},
              .ally_damage = 100});
  run->slots->all = {{}};
  play(0.2f);
  EXPECT_EQ(lost(besieger), 100);
  EXPECT_EQ(lost(judge), 0);
  EXPECT_EQ(run->tally->allies.damage, 100);
}

// All moves hit an enemy, at level 1, at the top level and evolved.
TEST_F(Fighting, EveryMoveDoesWhatItIsFor) {
  // Stage 0 is level 1, stage 1 the top level, and stage 2 the top level with the evolution on
  // top.
  for (const Move& row : MOVES) {
    for (int stage = 0; stage < 3; ++stage) {
      begin();
      change_save().settings.adaptive = false;
      PlayerMove& move = new_move(*run, row.id, stage ? TOP_LEVEL : 1);
      if (stage == 2) evolve(*run, move);
      run->slots->all = {{&move}};
      // Half of the health is missing, or a healing move would have nothing to show.
      player().health.begin(50, 100);
      constexpr int CROWD = 24;  // they stand in a cross around the player
      for (int i = 0; i < CROWD; ++i) {
        // The four arms are filled in turn, from 8 pixels away up to 8 + 9 * 23 = 215, so that
        // moves of short and of long reach both find somebody.
        Enemy& enemy = dummy(from_angle(PI / 2 * float(i)) * (8 + 9 * float(i)));
        // Moves with this number get a sleeping crowd, without which they might have no effect.
        if (move.numbers[Num::dream] > 0) afflict(*run, enemy, Status::sleep, 9);
      }
      auto has_effect = [&] {
        // Those who fell have left the pool and can't be asked for their losses any more, so a
        // smaller crowd counts as hurt, too. Healing counts only above 51, one point over the
        // start.
        bool hurts = run->enemies->alive.alive()<CROWD, helps = player().health.hp()> 51;
        run->enemies->alive.each([&](const Enemy& enemy) { hurts = hurts || lost(enemy) > 0; });
        for (const BuffStacks& stacks : player().buffs) helps = helps || !stacks.left.empty();
        return hurts || helps;
      };
      constexpr float STEP = 0.1f, LONGEST = 8;  // seconds
      // Looks after every tenth of a second and stops at the first effect, because a short buff
      // could be over again by the end.
      for (float t = 0; t < LONGEST && !has_effect(); t += STEP) play(STEP);
      EXPECT_TRUE(has_effect()) << name_of(row.id) << " " << stage;
    }
  }
}

TEST_F(Fighting, NoMoveKeepsThePlayerSafeForEver) {
  begin();
  for (const char* id : {"normal-dash", "flying-dive-dash", "dark-blink-strike"}) {
    PlayerMove& move = new_move(*run, find_move(id), TOP_LEVEL);
    player().invuln = 0;
    // Asks for 99 seconds, far more than may be granted. What remains has to stay below 0.6 of the
    // cooldown, which leaves a gap before the move can protect again.
    protect_by(*run, move, 99);
    EXPECT_LT(player().invuln, 0.6f * move.numbers[Num::cd]) << id;
  }
}

TEST_F(Fighting, NoMoveRootsThePlayerForEver) {
  begin();
  // The cooldown is changed so that the move can come again soon, while an enemy that won't fall
  // keeps it busy.
  run->build->perks.cd = 0.2f;
  run->slots->all = {{&new_move(*run, "normal-titan-ray")}};
  dummy({-100, 40}).health.begin(1e9);
  send("key_down A");
  play(3);
  // 195 pixels to the left in 3 seconds, or 65 a second: slowed down, but never held for good.
  EXPECT_NEAR(player().body.at.x, -0.65f * 300, 20);
}

// A slow device plays the same fight.
TEST_F(Fighting, StrikesAsHardAtAnyFrameRate) {
  double taken[2] = {};
  for (int slow : {0, 1}) {
    begin();
    PlayerMove& move = new_move(*run, "fighting-blow", TOP_LEVEL);
    evolve(*run, move);
    run->slots->all = {{&move}};
    Enemy& enemy = dummy({60, 0}, Type::normal, Type::none, true);
    enemy.health.begin(1e9);
    enemy.scripted = true;  // it stands still
    int fps = slow ? 20 : 60;
    // 20 seconds either way, in 1200 steps or in 400.
    for (int i = 0; i < 20 * fps; ++i) step_run(*run, 1.f / float(fps));
    taken[slow] = 1e9 - enemy.health.hp();
  }
  EXPECT_NEAR(taken[1] / taken[0], 1, 0.12);
}

TEST_F(Fighting, ManyKillsBringNoMoreItemsThanAPlayerWantsToChoose) {
  begin();
  struct Row {
    double time;
    int kills, items;  // the latter so far
  };
  int items = 0;
  // The times go up within one run and the item counts are running totals. A thousand kills at
  // once bring one item, 14 seconds later still none, but at 15 a single kill is enough. At 30 the
  // next one isn't due yet, so the gaps grow.
  for (auto [time, kills, expected] : {Row{0, 1000, 1}, {14, 1000, 1}, {15, 1, 2}, {30, 1, 2}}) {
    run->run_time = time;
    for (int i = 0; i < kills; ++i) finish_off(*run, dummy({900, 0}));
    // Counts the items and clears the ground, so that no pickup is counted again in the next row.
    run->pickups->all.each([&](Pickup& one) {
      items += one.kind == PickupKind::item;
      run->pickups->all.remove(one);
    });
    EXPECT_EQ(items, expected) << time;
  }
}

TEST_F(Fighting, ExperienceLiesThereUntilSomebodyComes) {
  begin();
  // The coin lies as far away as the experience, on the other side, to show that the magnet leaves
  // it where it is.
  drop(*run, PickupKind::xp, player().body.at + Vec2{400, 0}, 50);
  drop(*run, PickupKind::coin, player().body.at + Vec2{-400, 0}, 5);
  play(1);
  EXPECT_EQ(run->pickups->all.alive(), 2);
  collect(*run, PickupKind::magnet, 0);  // only experience comes from afar
  play(3);
  EXPECT_EQ(run->pickups->all.alive(), 1);
  EXPECT_GT(player().xp, 0);
}
