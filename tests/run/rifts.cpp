/*
 * Covers rifts and dens from the opening of the portal to the way back out, with the rewards, the
 * strength of the bosses and the finale after an hour. Most tests enter with go_through and beat
 * the boss with win or finish_off, then play on past the moment at which the player is let out.
 * Others set the timers in rifts() and call update_rifts directly, so that many openings can be
 * tried without playing. Boss health depends on run_time and on recent_damage, so these are set
 * before entering.
 */
#include "run/events/rifts.h"

#include "progress/collection.h"
#include "run/combat/enemy_damage.h"
#include "run/ending.h"
#include "run/events/map_events.h"
#include "run/events/rift_fight.h"
#include "run/judgment/judgment.h"
#include "run/owed.h"
#include "run/player/purse.h"
#include "run/powers/giant.h"
#include "run/powers/super_might.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/results/tally.h"
#include "run/trial.h"
#include "run/world/halloween.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/world.h"

class RiftsTest : public RunTest {
 protected:
  Rifts& rifts() { return *run->map_events->rifts; }
  // Takes open_rift or open_den. The portal gets 1.1 seconds before the player is put on it, and
  // the next 0.1 must bring the player inside. A failed ASSERT leaves just this helper, and the
  // calling test goes on.
  void go_through(void (*open)(Run&)) {
    open(*run);
    ASSERT_TRUE(is_portal_open(*run));
    play(1.1f);
    player().body.at = rifts().portal->at;
    play(0.1f);
    ASSERT_TRUE(is_inside(*run));
    EXPECT_TRUE(boss().boss);
  }
  // Nothing that asks the player to choose.
  void win() {
    player().invuln = 100;
    finish_off(*run, boss());
    // Items are taken away because collecting one would open cards and halt the play that follows.
    run->pickups->all.each([&](Pickup& one) {
      if (one.kind == PickupKind::item) run->pickups->all.remove(one);
    });
  }
  // Counts on the boss being the first enemy alive, so it is meant for use after entering.
  Enemy& boss() { return *run->enemies->alive[0]; }
};

TEST_F(RiftsTest, LeadToALegend) {
  begin();
  run->run_time = 600;
  run->halloween->on = true;
  Vec2 from = player().body.at;
  go_through(open_rift);
  EXPECT_FALSE(is_portal_open(*run));
  EXPECT_TRUE(boss().def.species->legendary);
  EXPECT_FALSE(blocked(*run, player().body.at, player().body.radius));
  win();
  EXPECT_EQ(saved().legends.size(), 1u);
  EXPECT_EQ(times(*run, Deed::rift_won), 1);
  // The player stays inside for about five seconds after the win: still there at 4.9, outside at
  // 5.1. The coins have to arrive within that time.
  play(4.9f);
  EXPECT_TRUE(is_inside(*run));
  EXPECT_GT(run->purse->coins, 0);  // all of it came
  EXPECT_EQ(run->purse->candy, 6);
  play(0.2f);
  EXPECT_FALSE(is_inside(*run));
  EXPECT_LT(distance(player().body.at, from), 700);
}

TEST_F(RiftsTest, BringABondWhereThereIsSomethingToBond) {
  for (bool two : {false, true}) {
    begin();
    if (two) learn(*run, new_move(*run, "water-bolt"));
    go_through(open_rift);
    win();
    play(1.3f);
    EXPECT_EQ(phase(*run) == Phase::choosing, two);
    // Nothing may stay owed in either case: with two moves the cards have opened, with one the
    // bond is dropped.
    EXPECT_EQ((*run->owed)[Choice::bond], 0);
  }
}

TEST_F(RiftsTest, HideGiantsInDens) {
  begin();
  run->run_time = 300;
  EXPECT_FALSE(giant_state(*run).shown);
  // With a wait of 100 still to go, the giant can be ready after the fight only because the den
  // was won.
  run->giant->wait = 100;
  go_through(open_den);
  EXPECT_FALSE(boss().def.species->legendary);
  finish_off(*run, boss());
  EXPECT_TRUE(giant_state(*run).ready);
  EXPECT_EQ(saved().stats[Stat::dens_won], 1);
  EXPECT_TRUE(saved().legends.empty());
}

TEST_F(RiftsTest, AreSeldomDensInstead) {
  begin(Mode::daily);
  constexpr int TIMES = 400;
  // At 119 seconds no den may open. At 130 one in twenty is expected, 400 / 20 = 20, and the
  // tolerance of 0.8 * 20 = 16 accepts 4 to 36. For the first pair the tolerance is 0, so a single
  // den fails it.
  for (auto [time, dens] : {std::pair{119, 0}, {130, TIMES / 20}}) {
    run->run_time = time;
    int opened = 0;
    for (int i = 0; i < TIMES; ++i) {
      rifts().next_t = 0;
      rifts().missed = -9;  // no ordinary one
      update_rifts(*run, 0.1f);
      opened += is_portal_open(*run);
      // Removes the portal, so that each try starts with none open and is counted by itself.
      rifts().portal.reset();
    }
    EXPECT_NEAR(opened, dens, 0.8 * dens) << time;
  }
}

TEST_F(RiftsTest, RewardNobodyWhoLies) {
  begin();
  go_through(open_rift);
  // Takes away any protection left from entering, so that the blow really brings the player down
  // before the boss falls.
  player().invuln = 0;
  hurt_player(*run, {1e6f});
  finish_off(*run, boss());
  EXPECT_EQ(times(*run, Deed::rift_won), 0);
  EXPECT_EQ(run->pickups->all.alive(), 0);
  play(8);
  EXPECT_FALSE(is_inside(*run));
}

TEST_F(RiftsTest, LetGoOfThePlayerWhenTheBossIsGone) {
  begin();
  go_through(open_rift);
  // The boss leaves without being beaten. The player must still get out, as no win will ever come.
  send_away(*run, boss());
  play(1.5f);
  EXPECT_FALSE(is_inside(*run));
}

TEST_F(RiftsTest, OpenAfterFiveTimesAtTheLatestAndCloseAgain) {
  for (int seed = 0; seed < 8; ++seed) {
    begin(Mode::daily);
    run->rng.reseed(uint64_t(seed));
    run->run_time = 60;
    int times = 0;
    // The limit of 9 lies above the 5 that are allowed, so a portal that comes late fails the
    // check below instead of looping forever.
    while (!is_portal_open(*run) && times < 9) {
      rifts().next_t = 0;
      update_rifts(*run, 0.1f);
      ++times;
    }
    EXPECT_LE(times, 5);
    float far = distance(rifts().portal->at, player().body.at);
    EXPECT_TRUE(far > 200 && far < 780) << far;
    update_rifts(*run, 44.8f);
    EXPECT_TRUE(is_portal_open(*run));
    // Keeps a new portal from opening in the very update that closes this one. It is still open
    // after 44.8 seconds and gone 0.3 later.
    rifts().next_t = 99;
    update_rifts(*run, 0.3f);
    EXPECT_FALSE(is_portal_open(*run));
  }
}

TEST_F(RiftsTest, AreAsHardForWhoHasJustBegun) {
  for (double seconds : {60.0, 200.0}) {
    begin();
    run->run_time = seconds;
    run->recent_damage->focused.fill(50);
    go_through(open_rift);
    // With so little damage measured, time alone sets the health: 3740 at 60 seconds and 5000 at
    // 200. Entering takes 1.2 seconds, worth about 11 health, which the tolerance of 20 covers.
    EXPECT_NEAR(boss().health.max(), 3200 + 9 * seconds, 20);
  }
}

// By it they choose the health of the last ones.
TEST_F(RiftsTest, MeasureThePlayerByItsOwnMovesAlone) {
  struct Source {
    const char* name;
    std::function<void(Enemy&)> hurts;
    bool counts = false;
    Mode mode = Mode::normal;
  };
  // Every source here hurts the enemy, but just the player's own move may raise focused_dps. The
  // partner has nothing to do by hand, since coop brings one who strikes.
  const Source SOURCES[] = {
      {"move", [&](Enemy& enemy) { strike(*run, enemy, new_move(*run, "fire-bolt"), 1, {}); },
       true},
      {"bomb", [&](Enemy&) { collect(*run, PickupKind::bomb, 1); }},
      {"poison", [](Enemy& enemy) { add_poison(enemy, 6); }},
      {"confused enemy",
       [&](Enemy&) {
         afflict(*run, dummy({120, 0}), Status::conf);
       }},
      {"super move",
       [&](Enemy& enemy) {
         Might might = might_of(*run, Type::fire);
         hit(*run, might, enemy, {.factor = 1}, {});
       }},
      {"partner", [](Enemy&) {}, false, Mode::coop},
  };
  for (const Source& source : SOURCES) {
    SCOPED_TRACE(source.name);
    begin(source.mode);
    // One empty slot keeps the player's own moves from striking and spoiling the measurement.
    run->slots->all = {{}};
    Enemy& enemy = dummy({100, 0}, Type::normal, Type::none, true);
    source.hurts(enemy);
    play(1.1f);
    // Makes sure that the source did harm, as a focused_dps of zero would prove nothing otherwise.
    EXPECT_GT(lost(enemy), 0);
    EXPECT_EQ(focused_dps(*run) > 0, source.counts);
  }
}

TEST_F(RiftsTest, GrowHarderWithTime) {
  Species quick = species = playable_species(1);
  // Far quicker than a legend may be: the 500 must come out as 105.
  quick.speed = 500;
  EnemyDef legend = rift_legend(quick, 600), giant = den_giant(quick, 600);
  // 3200 + 9 * 600, the same growth with time as in AreAsHardForWhoHasJustBegun.
  EXPECT_EQ(legend.health, 8600);
  EXPECT_EQ(legend.damage, 66);
  EXPECT_EQ(legend.shot_damage, 33);
  EXPECT_EQ(legend.experience, 1220);
  EXPECT_EQ(legend.speed, 105);
  EXPECT_EQ(giant.health, 7200);
  EXPECT_EQ(giant.experience, 980);
}

TEST_F(RiftsTest, EndARunAfterAnHour) {
  begin();
  run->run_time = 3600;
  // Marks everything of the director as done and the judgment as over, so that the last portal has
  // nothing to wait for.
  run->director->done.fill(true);
  run->map_events->judgment->stage = Judgment::over;
  // Opens nothing itself: after an hour the portal has to come on its own within 1.1 seconds.
  auto go_in = [&] {
    play(1.1f);
    ASSERT_TRUE(is_portal_open(*run));
    player().body.at = rifts().portal->at;
    play(0.1f);
    ASSERT_EQ(boss().def.species->number, roles().rift_finale);
  };
  run->recent_damage->focused.fill(1e4);
  go_in();
  // At least 60 seconds' worth of the 1e4 damage filled in above, so a strong player does not end
  // the finale at once.
  EXPECT_GE(boss().health.max(), 6e5);
  EXPECT_TRUE(std::isinf(seconds_to_win(*run)));
  // Being thrown out does not lose the finale. No portal is there after 62 seconds, but one is
  // back a few seconds later.
  expel(*run);
  play(62);
  EXPECT_FALSE(is_portal_open(*run));
  play(4);
  go_in();
  win();
  owe(*run, Choice::level);  // too late for cards
  play(1);
  EXPECT_EQ(phase(*run), Phase::playing);
  drop(*run, PickupKind::ticket, player().body.at + Vec2{0, 900}, 9);  // still lies there …
  const int tickets = run->purse->tickets;
  play(3.9f);
  // Two tickets more are tolerated from elsewhere, which still shows that the nine far away have
  // not come.
  EXPECT_LE(run->purse->tickets, tickets + 2);
  EXPECT_FALSE(has_ended(*run));
  play(0.2f);
  EXPECT_GE(run->purse->tickets, tickets + 9);  // … and comes in the end, however far it is
  EXPECT_TRUE(run->ending->survived);
  EXPECT_FALSE(run->visit);  // the map is seen behind the last words
  EXPECT_EQ(saved().stats[Stat::nocthar_kills], 1);
}

TEST_F(RiftsTest, AreRacedForInEightMinutes) {
  begin(Mode::rifts);
  go_through(open_rift);
  // Eight minutes are 480 seconds, so time is already up. The run goes on while the player is
  // inside and ends on leaving, which lets the rift just won count.
  run->run_time = 490;
  play(1);
  EXPECT_FALSE(has_ended(*run));  // not inside
  win();
  play(5.1f);
  EXPECT_TRUE(run->ending->survived);  // no rest outside
  finish_run(*run);
  EXPECT_EQ(saved().rifts_best, 1);
  EXPECT_EQ(saved().stats[Stat::rifts_best], 1);
}
