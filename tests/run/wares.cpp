/*
 * Checks wares by their effect on a run: a figure is measured without the ware and again with it,
 * or counted over many tries where luck decides. All tests share the fixture's run, and its
 * helpers make dummies, strike them, hurt the player and add up what was lost, healed or dropped.
 * Measuring changes that run, so start_over() has to come before every measurement in the tables.
 * The later tests follow the trade: prices, refusals, changed offers and wares that run out.
 */
#include "run/player/wares.h"

#include "run/combat/enemy_damage.h"
#include "run/events/map_events.h"
#include "run/events/trade.h"
#include "run/player/purse.h"
#include "run/trial.h"
#include "run/world/drops.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"
#include "stage/world.h"

class WaresTest : public RunTest {
 protected:
  void SetUp() override { begin(); }

  // As if nothing had happened, but for this one that was bought.
  void start_over() {
    *run->wares = {};
    *run->purse = {};
    // Whatever an earlier measurement left behind would count in the next one: coins() adds up all
    // coins lying about, and dummies would pile up.
    run->enemies->alive.clear();
    run->pickups->all.clear();
    player().health.begin(100);
    player().invuln = 0;
  }
  // The damage of a hit of 100 to an enemy with this share of its 1000 health.
  double hit(double share = 0.5, bool boss = false) {
    Enemy& enemy = dummy({200, 0}, Type::normal, Type::none, boss);
    return hit(enemy, share);
  }
  double hit(Enemy& enemy, double share) {
    // Health is set anew for each hit, so the result is the loss from this strike alone. A killing
    // blow yields what was left: with a share of 0.15 that is 150 at most.
    enemy.health.begin(1000 * share, 1000);
    strike(*run, enemy, {.damage = 100}, {});
    return 1000 * share - enemy.health.hp();
  }
  // The second hit meets the same enemy with its health refilled, which tells "first hit" apart
  // from "high health".
  double hit_again() {
    Enemy& enemy = dummy({200, 0});
    hit(enemy, 0.5);
    return hit(enemy, 0.5);
  }
  void hurt(float amount = 10) {
    // Time in which the player cannot be hurt may remain from the last hit and would swallow this
    // one.
    player().invuln = 0;
    hurt_player(*run, {.amount = amount, .ignores_reduction = true});
  }
  // Health that came back.
  double healed(const std::function<void()>& by) {
    // Starts at 50 of 100, which leaves room for 50. Healing beyond that would not show.
    player().health.begin(50, 100);
    by();
    return player().health.hp() - 50;
  }
  void fell(int count, bool boss = false) {
    for (int i = 0; i < count; ++i)
      finish_off(*run, dummy({900, 0}, Type::normal, Type::none, boss));
  }
  double coins() {
    double sum = 0;
    // Counts coins still lying on the ground, not those in the purse.
    run->pickups->all.each([&](const Pickup& one) {
      if (one.kind == PickupKind::coin) sum += one.value;
    });
    return sum;
  }
};

TEST_F(WaresTest, DoWhatTheySay) {
  struct Row {
    Ware ware;
    // The expected figures, first for a run without wares and then with one copy.
    double without, with;
    std::function<double()> measure;
  };
  using enum Ware;
  // Passes the whole time in one step and to the wares alone, so nothing else in the run moves on.
  auto wait = [this](float seconds) { return [this, seconds] { update_wares(*run, seconds); }; };
  // What those near the player lose.
  auto near = [this](const std::function<void()>& when, float far = 50) {
    // The lambda outlives this call, so it has to copy when and far. References to them would
    // dangle by the time a row is measured.
    return [=, this] {
      // The dummy must stand there before when() runs, or the ware would find nobody to hit.
      Enemy& enemy = dummy({far, 0}, Type::normal, Type::none, true);
      when();
      return lost(enemy);
    };
  };
  const Row ROWS[] = {
      {swiftboots, 100, 110, [&] { return walking_speed(*run); }},
      {sandglass, 0.9, 0.846, [&] { return cooldown_factor(*run); }},
      {shellplate, 0, 0.05, [&] { return damage_reduction(*run); }},
      {notebook, 1, 1.08, [&] { return xp_factor(*run); }},
      {magnetite, 78, 93.6, [&] { return magnet(*run); }},
      {expandlens, 1, 1.1, [&] { return size_factor(*run); }},
      {hexing, 1, 1.08, [&] { return ware_status(*run); }},
      {mystic, 1, 1.1, [&] { return ware_damage_over_time(*run); }},
      {infinity, 100, 112, [&] { return hit(); }},
      {echo, 100, 120, [&] { return hit(); }},
      {opener, 100, 140, [&] { return hit(); }},
      {opener, 100, 100, [&] { return hit_again() + hit(0.5, true) - 100; }},
      {ember, 100, 108, [&] { return hit(0.35); }},
      {warhorn, 100, 108, [&] { return hit(0.8); }},
      {shatter, 100, 110, [&] { return hit(0.5, true); }},
      {berserk, 100, 110,
       [&] {
         // 40 of 100 health, as this ware is tried on a wounded player.
         player().health.begin(40, 100);
         return hit();
       }},
      {executioner, 100, 150, [&] { return hit(0.15); }},
      {executioner, 100, 100, [&] { return hit(0.15, true); }},
      {dragonfire, 2500, 2580,
       [&] {
         double sum = 0;
         // Every hit goes to a new dummy. 25 plain hits make 2500, and the ware adds 80 over all
         // of them, which is well above the tolerance of about 26.
         for (int i = 0; i < 25; ++i) {
           run->enemies->alive.clear();
           sum += hit();
         }
         return sum;
       }},
      {canteen, 0, 12, [&] { return healed(wait(45)); }},
      {aurora, 0, 15, [&] { return healed(wait(30)); }},
      {sprout, 0, 4, [&] { return healed([&] { fell(15); }); }},
      {bloodstone, 0, 2, [&] { return healed([&] { fell(10); }); }},
      {veil, 0, 1.2,
       [&] {
         update_wares(*run, 25);
         return player().invuln;
       }},
      {thornscarf, 0, 17, near([&] { hurt(); })},
      {starfall, 0, 88, near(wait(30), 400)},
      {comet, 0, 165, near(wait(20), 500)},
      {chrono, 0, 0.6,
       [&] {
         Enemy& enemy = dummy({300, 0});
         update_wares(*run, 40);
         return enemy.ailments.slow;
       }},
      {gustback, 100, 210,
       [&] {
         Enemy& enemy = dummy({100, 0});
         enemy.flying = true;
         hurt();
         // Two seconds in small steps let the push play out: from 100 away to 210.
         for (int i = 0; i < 120; ++i) drift(*run, enemy, {}, 1 / 60.f);
         return distance(enemy.body.at, player_at(*run));
       }},
      {afterimage, 100, 135,
       [&] {
         hurt();
         return walking_speed(*run);
       }},
      {tailwind, 100, 125,
       [&] {
         fell(1);
         return walking_speed(*run);
       }},
      {drum, 0.9, 0.9 / 1.15,
       [&] {
         fell(10);
         return cooldown_factor(*run);
       }},
      {coinpurse, 50, 130,
       [&] {
         fell(1, true);
         return coins();
       }},
      {crown, 200, 680,
       [&] {
         fell(4, true);
         return coins();
       }},
      {dice, 0, 1,
       [&] {
         int items = 0;
         // Compared with a tolerance because the roll is a float. Of 30 rolls exactly one may give
         // 0.85, so the ware works once and is then used up.
         for (int i = 0; i < 30; ++i) items += std::abs(roll_chest(*run) - 0.85f) < 1e-6f;
         return items;
       }},
      {seal, 210, 189, [&] { return price_of(*run, sandglass); }},
      {tmap, 1, 1.25, [&] { return run->world->finds.chests; }},
  };
  for (const Row& row : ROWS) {
    SCOPED_TRACE(row_of(row.ware).id);
    start_over();
    // One percent of leeway, and 1e-4 on top for the rows that expect 0, where one percent would
    // be nothing.
    EXPECT_NEAR(row.measure(), row.without, 0.01 * row.without + 1e-4);
    start_over();
    add_ware(*run, row.ware);
    EXPECT_NEAR(row.measure(), row.with, 0.01 * row.with + 1e-4);
  }
  // None may be sold that does nothing.
  constexpr Ware TRIED_BELOW[] = {ribbon, mirror, binding, fortune, luckycharm, royal};
  // Goes through every ware there is, so a new one fails here until it gets a row above or a test
  // of its own and a place in the list.
  for (int i = 0; i < WARE_COUNT; ++i)
    EXPECT_TRUE(std::ranges::count(TRIED_BELOW, Ware(i)) ||
                std::ranges::count(ROWS, Ware(i), &Row::ware))
        << row_of(Ware(i)).id << " lacks a row";
}

TEST_F(WaresTest, AnswerInsideAsWellButBeginNothing) {
  static constexpr Interior CAVE{};
  // The slots are blanked so that the player's own moves do not add to what the dummy loses.
  run->slots->all = {{}};
  for (Ware ware : {Ware::thornscarf, Ware::comet}) add_ware(*run, ware);
  enter(*run, CAVE, std::make_unique<World>(Arena("normal", 1)), {});
  play(0.1f);
  Enemy& enemy = dummy({50, 0});
  // Six hurts with 4.1 s after each make 24.6 s, longer than the 20 s after which the comet falls
  // outside. Exactly 6 x 17 therefore means that the scarf answered each time and no comet came.
  for (int i = 0; i < 6; ++i, play(4.1f)) hurt(1);
  EXPECT_EQ(lost(enemy), 6 * 17);
}

// Those that count on luck, seen over many tries.
TEST_F(WaresTest, KeepTheirChances) {
  // At a chance of 0.68 the spread over 3000 tries is about 0.0085, so the leeway of 0.03 is some
  // 3.5 times that. Fewer tries would make the test fail by bad luck.
  constexpr int TRIES = 3000;
  struct Row {
    Ware ware;
    int copies;
    double chance;
    std::function<bool()> happens;
  };
  auto fresh = [this]() -> Enemy& {
    // Clearing first keeps slowness from an earlier try out of the count. It also ends the use of
    // the enemy returned before.
    run->enemies->alive.clear();
    return dummy({200, 0});
  };
  const Row ROWS[] = {
      {Ware::ribbon, 3, 0.09, [&] { return dodge(*run); }},
      {Ware::mirror, 1, 0.12, [&] { return hit(fresh(), 0.5) > 101; }},
      {Ware::binding, 1, 0.15,
       [&] {
         Enemy& enemy = fresh();
         hit(enemy, 0.5);
         return enemy.ailments.slow > 0;
       }},
      {Ware::fortune, 1, 0.68, [&] { return roll_chest(*run) > 0.4f; }},
      {Ware::luckycharm, 1, 0.68, [&] { return roll_chest(*run) > 0.4f; }},
  };
  for (const Row& row : ROWS) {
    SCOPED_TRACE(row_of(row.ware).id);
    start_over();
    for (int i = 0; i < row.copies; ++i) add_ware(*run, row.ware);
    int times = 0;
    for (int i = 0; i < TRIES; ++i) times += row.happens();
    EXPECT_NEAR(double(times) / TRIES, row.chance, 0.03);
  }
}

TEST_F(WaresTest, GivesNoMoreCoinsThanPromised) {
  add_ware(*run, Ware::royal);
  add_ware(*run, Ware::royal);
  Enemy& enemy = dummy({200, 0});
  // Far more kills than needed, so that the two copies reach their limit and would overshoot it if
  // there were none.
  for (int i = 0; i < 3000; ++i) wares_after_kill(*run, enemy);
  EXPECT_EQ(run->purse->coins, 300);
}

TEST_F(WaresTest, CostWhatIsWritten) {
  using enum Ware;
  Trade& trade = *run->map_events->trade;
  int& coins = run->purse->coins;
  begin_trade(*run, Merchant::purple);
  EXPECT_EQ(trade.offers.size(), 3u);

  // Set by hand, so that the wares on offer and their prices are known.
  trade.offers = {sandglass, echo, mystic};
  // One coin short of 210. A refusal must leave the coins as they are.
  coins = 209;
  EXPECT_EQ(buy(*run, sandglass), Deal::too_dear);
  EXPECT_EQ(buy(*run, binding), Deal::gone);
  EXPECT_EQ(coins, 209);
  coins = 210;
  EXPECT_EQ(buy(*run, sandglass), Deal::done);
  EXPECT_EQ(coins, 0);
  coins = 5000;  // a second press comes too late
  EXPECT_EQ(buy(*run, sandglass), Deal::sold);
  // One purchase closes the whole trade: echo is on offer and 5000 would pay for it, but it is
  // refused, as is changing the offers.
  EXPECT_EQ(buy(*run, echo), Deal::sold);
  EXPECT_EQ(change_offers(*run), Deal::sold);
  EXPECT_EQ(coins, 5000);
  EXPECT_EQ(copies(*run, sandglass), 1);

  add_ware(*run, seal);
  // A tenth off: 210 x 0.9 = 189.
  EXPECT_EQ(price_of(*run, sandglass), 189);
  // A new trade is open again after the purchase, and its first change costs 50.
  begin_trade(*run, Merchant::purple);
  for (int price : {50, 100, 175, 275, 400, 550, 700, 850}) {
    std::vector<Ware> before = trade.offers;
    EXPECT_EQ(price_of_change(*run), price);
    // Just enough for this change, which leaves 0 and makes the one after the loop too dear.
    coins = price;
    EXPECT_EQ(change_offers(*run), Deal::done);
    EXPECT_EQ(coins, 0);
    for (Ware ware : trade.offers)
      EXPECT_EQ(std::count(before.begin(), before.end(), ware), 0) << row_of(ware).id;
  }
  EXPECT_EQ(change_offers(*run), Deal::too_dear);
}

TEST_F(WaresTest, RunOut) {
  for (Ware ware : wares_of(*run, Merchant::green))
    if (ware != Ware::sprout)
      for (int i = 0; i < row_of(ware).most; ++i) add_ware(*run, ware);
  add_ware(*run, Ware::sprout);  // there is one more of it
  begin_trade(*run, Merchant::green);
  EXPECT_EQ(run->map_events->trade->offers, std::vector{Ware::sprout});
  run->purse->coins = 500;
  // There are coins enough, but nothing else is left to put in place of the sprout.
  EXPECT_EQ(change_offers(*run), Deal::gone);
  EXPECT_EQ(buy(*run, Ware::sprout), Deal::done);
  EXPECT_TRUE(wares_of(*run, Merchant::green).empty());

  add_ware(*run, Ware::dice);  // comes back once it is used
  EXPECT_EQ(wares_of(*run, Merchant::gold).size(), 6u);
  roll_chest(*run);
  EXPECT_EQ(wares_of(*run, Merchant::gold).size(), 7u);
}
