/*
 * Checks the enemies of a run: how many come and how strong, which kinds suit a biome, how they
 * walk and how bosses behave. Most tests begin without adaptive difficulty, place enemies relative
 * to the player, let time pass and measure places, health or lines. Some reach into the roster,
 * the spawner or a boss's brain to hold everything still but the one thing in question. The
 * player's moves are often taken away, so that nothing is felled or pushed by them.
 */
#include <set>

#include "content/roles.h"
#include "engine/contains.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/warning.h"
#include "run/enemies/boss.h"
#include "run/enemies/enemy_shots.h"
#include "run/enemies/roster.h"
#include "run/notices.h"
#include "run/trial.h"
#include "run/world/biome_cycle.h"
#include "run/world/day_night.h"
#include "stage/world.h"

class Horde : public RunTest {
 protected:
  void begin_calmly(Mode mode = Mode::normal) {
    change_save().settings.adaptive = false;  // without adaptive difficulty
    begin(mode);
  }
  // A million health outlasts whatever happens in a test, so the reference stays good until the
  // enemy is finished off or cleared away.
  Enemy& one(Behaviour behaviour, Vec2 from_player, float damage = 10, bool boss = false) {
    const Species& kind = *find_species(roles().default_species);
    return make_enemy(
        *run,
        {.species = &kind, .behaviour = behaviour, .health = 1e6f, .speed = 60, .damage = damage},
        player().body.at + from_player, {}, EnemyRole::wild, boss);
  }
  // Minions are left out of the count.
  int alive() {
    int count = 0;
    run->enemies->alive.each([&](const Enemy& e) { count += e.role != EnemyRole::minion; });
    return count;
  }
};

TEST_F(Horde, GrowsWithTime) {
  begin_calmly();
  // Tier 0 gets a single kind with known numbers, so that the results can be foretold: 17 health
  // become 56, 6 damage 14.4 and 4 experience 22.
  run->roster->tiers[0].cast = {
      {.species = &all_species()[0], .health = 17, .speed = 56, .damage = 6, .experience = 4}};
  for (std::vector<EnemyDef>& natives : run->roster->tiers[0].natives) natives.clear();
  // No key matches -1, so the list of candidates is made anew from the changed tier.
  run->roster->candidates_key = -1;
  run->slots->all = {{}};
  Enemy& first = spawn_one(*run);
  EXPECT_EQ(first.health.max(), 56);
  EXPECT_NEAR(first.damage, 14.4f, 0.01f);
  EXPECT_EQ(first.experience, 22);
  while (alive() < 54) spawn_one(*run);
  // With 54 there already, the next one is stronger instead: 1.6 × 56 is about 90 health, and 1.6
  // × 22 gives 35 experience.
  const Enemy& late = spawn_one(*run);  // it would not be noticed in the crowd
  EXPECT_NEAR(late.health.max(), 1.6 * 56, 1);
  EXPECT_EQ(late.experience, 35);

  // So many come in ten seconds without a boss, by the minute.
  struct Case {
    double t;
    float rate;
  };
  for (Case c : {Case{0, 0.408f}, {240, 1.80f}, {600, 5.15f}}) {
    run->enemies->alive.clear();
    run->run_time = c.t;
    // Neither the crowd nor a boss may disturb the count: the player can't fall, and all bosses
    // pass for having come.
    player().health.begin(1e9);
    run->spawner->owed = 0;
    run->spawner->bosses = BOSS_SLOT_COUNT;
    play(5);
    // The part of an enemy that is still owed is counted in. At 240 seconds that makes 5 × 1.80 =
    // 9, give or take 0.58.
    EXPECT_NEAR(float(alive()) + run->spawner->owed, 5 * c.rate, 0.4f + 0.1f * c.rate) << c.t;
    run->spawner->owed = -1e9f;
  }
}

TEST_F(Horde, HasACastForEachTierAndFiveBosses) {
  for (Mode mode : {Mode::normal, Mode::type}) {
    begin_calmly(mode);
    // A set drops doubles, so its size proves that no boss comes twice.
    std::set<const Species*> bosses;
    for (const EnemyDef& boss : run->roster->bosses) bosses.insert(boss.species);
    EXPECT_EQ(bosses.size(), size_t(BOSS_SLOT_COUNT));
    for (const Roster::Tier& tier : run->roster->tiers) {
      EXPECT_FALSE(tier.cast.empty());
      EXPECT_LE(std::count_if(tier.cast.begin(), tier.cast.end(),
                              [](const EnemyDef& d) { return d.behaviour == Behaviour::runner; }),
                1);
    }
  }
}

TEST_F(Horde, IsAtHomeInItsBiome) {
  begin_calmly();
  struct Case {
    int biome;
    std::array<Type, 2> types;
  };
  using enum Type;
  constexpr double SECONDS = 330;  // the first tier has grown rare, and the fifth hasn't come
  for (Case c : {Case{0, {bug, grass}},
                 {1, {rock, ground}},
                 {2, {fire, fire}},
                 {5, {water, water}},
                 {20, {fairy, fairy}}}) {
    run->biome_cycle->current = c.biome;
    const std::vector<Roster::Candidate>& candidates = spawn_candidates(*run, SECONDS);
    size_t there = 0;
    for (int tier = 0; tier < 4; ++tier) {
      const Roster::Tier& of = run->roster->tiers[size_t(tier)];
      const std::vector<EnemyDef>& natives = of.natives[c.biome];
      // Every definition must be among the candidates, found by its address, and natives must be
      // at home in the biome. In biome 1, cave natives are at home whatever their types.
      auto check = [&](const EnemyDef& def, bool native) {
        const Species& who = *def.species;
        bool home = who.has(c.types[0]) || who.has(c.types[1]) ||
                    (c.biome == 1 && contains(roles().cave_natives, who.number));
        EXPECT_TRUE(home || !native) << who.name;
        auto found = std::find_if(candidates.begin(), candidates.end(),
                                  [&](const Roster::Candidate& one) { return one.def == &def; });
        ASSERT_NE(found, candidates.end()) << who.name;
        // The first tier weighs 3 and the later ones 10. At home that becomes 4.8, rounded to 5,
        // or 16, before the hour of the day is counted in.
        double weight = (tier == 0 ? 3 : 10) * (home ? 1.6 : 1) * double(at_this_hour(*run, who));
        EXPECT_EQ(found->weight, std::lround(weight)) << who.name;
      };
      for (const EnemyDef& def : of.cast) check(def, false);
      for (const EnemyDef& def : natives) check(def, true);
      EXPECT_LE(natives.size(), 2u);
      there += of.cast.size() + natives.size();
    }
    // Nothing else may be among the candidates, such as natives of another biome.
    EXPECT_EQ(candidates.size(), there);
  }
}

TEST_F(Horde, HurtsByTouchButNotWhileItAppears) {
  begin_calmly();
  run->slots->all = {{}};
  one(Behaviour::chase, {5, 0});
  // It touches the player from the start, yet does no harm for a quarter of a second. At 0.45
  // seconds it has hurt just once, by 10.
  play(0.25f);
  EXPECT_EQ(player().health.hp(), 100);
  play(0.2f);
  EXPECT_EQ(player().health.hp(), 90);
}

TEST_F(Horde, BossesAnnounceWhatTheyDo) {
  begin_calmly();
  run->slots->all = {{}};
  Enemy& boss = one(Behaviour::chase, {90, 0}, 10, true);
  std::set<BossAttack> seen;
  double hurt = 0;
  for (int i = 0; i < 60 * 90; ++i) {
    // Filled up before every frame, so that health below 100 means a blow in this very frame.
    player().health.begin(100);
    // Looked at before the step, because a warning may be gone once its blow has landed.
    bool warned = run->warnings->all.alive() > 0 || run->enemy_shots->flying.alive() > 0;
    play(1 / 60.f);
    if (boss.brain.attack != BossAttack::none) seen.insert(boss.brain.attack);
    // Only its touch comes without a sign.
    bool touched = boss.touch_wait > 0.5f;
    if (player().health.hp() < 100 && !warned && !touched) ++hurt;
  }
  EXPECT_EQ(hurt, 0);
  EXPECT_GE(seen.size(), 3u);  // a leap is no attack of the brain's own
  EXPECT_LE(seen.size(), 4u);
}

TEST_F(Horde, TheFuryOfABossEndsWithIt) {
  begin_calmly();
  Enemy& boss = one(Behaviour::chase, {300, 0}, 0, true);
  const std::string fury(fury_of(boss));
  // Leaves 40 of 100 parts of its health, few enough for the fury and its line.
  boss.health.hit(6e5);
  play(0.1f);
  EXPECT_EQ(said(*run), fury);
  finish_off(*run, boss);
  EXPECT_NE(said(*run), fury);
}

TEST_F(Horde, BossesComeNearAndStandOffInTurn) {
  struct Case {
    Behaviour likes;
    bool off;  // at first, and for longer
  };
  for (Case c : {Case{Behaviour::chase, false}, {Behaviour::ranged, true}}) {
    begin_calmly();
    run->slots->all = {{}};
    Enemy& boss = one(c.likes, {200, 0}, 0, true);
    float since = 0;
    int changes = 0;
    bool off = c.off;
    for (int i = 0; i < 60 * 45; ++i) {
      boss.brain.wait = 9;  // it only walks
      play(1 / 60.f);
      since += 1 / 60.f;
      // The rest of the loop runs only when the boss changes its mind; off is then the habit that
      // has just ended, and the distance must still fit it.
      if (boss.brain.keeps_distance == off) continue;
      float far = distance(boss.body.at, player().body.at);
      EXPECT_EQ(far > 120, off) << far;
      // The habit it likes lasts 6 to 9 seconds and the other 4 to 5, with a tenth to spare. Five
      // changes take at most 9 + 5 + 9 + 5 + 9 = 37 of the 45 seconds.
      EXPECT_GE(since, off == c.off ? 5.9f : 3.9f);
      EXPECT_LE(since, off == c.off ? 9.1f : 5.1f);
      off = !off;
      since = 0;
      ++changes;
    }
    EXPECT_GE(changes, 5);
  }
}

TEST_F(Horde, KeepsUpWithWhoWalksAway) {
  begin_calmly();
  Enemy& left_behind = one(Behaviour::chase, {300, 0});
  player().body.at += {5000, 0};
  // The ground at the new place has to exist before the run goes on there.
  run->world->fill(player().body.at);
  play(0.1f);
  EXPECT_LT(distance(left_behind.body.at, player().body.at), 1000);
}

// Otherwise a full crowd would only trail behind, because no new enemies can spawn.
TEST_F(Horde, WaitsAheadWhenAFullOneTrails) {
  for (bool full : {false, true}) {
    begin_calmly();
    const Enemy& boss = one(Behaviour::chase, {-650, 0}, 0, true);
    // With 65 the crowd is full, with 50 it isn't. All stand behind a player that is heading
    // right.
    for (int i = 0; i < (full ? 65 : 50); ++i) one(Behaviour::chase, {-600, float(5 * i)}, 0);
    player().heading = 0;
    // No time passes, so none walks: whoever is ahead now was put there. The boss stays behind
    // even in a full crowd.
    update_spawner(*run, 0);
    run->enemies->alive.each([&](const Enemy& enemy) {
      const Vec2 to = enemy.body.at - player().body.at;
      EXPECT_EQ(to.x > 0, full && &enemy != &boss) << to.x << " " << to.y;
      EXPECT_FALSE(in_sight(*run).has(enemy.body.at));
    });
  }
}

TEST_F(Horde, FindsItsWayRoundSmallThings) {
  begin_calmly();
  run->slots->all.clear();
  // An altar of legends lies behind a ring of stones that is open on one side.
  std::optional<Vec2> altar;
  // Goes on chunk by chunk until the world has made an altar with a ring.
  for (int x = 0; !altar; x += int(CHUNK)) {
    run->world->fill({float(x), 0});
    run->world->each_chunk({float(x) - 2 * CHUNK, -2 * CHUNK}, {float(x) + 2 * CHUNK, 2 * CHUNK},
                           [&](const Chunk& chunk) {
                             for (const Obstacle& o : chunk.obstacles)
                               if (o.ring) altar = o.at;
                           });
  }
  player().body.at = *altar;
  run->world->fill(*altar);
  // Marked as used so that the player can stand there without setting anything off.
  run->world->each_find_near(*altar, [](Prop& prop) { prop.used = true; });
  // Starts from four sides, most of them closed, and gives each walker 12 seconds for 160. The one
  // before is removed so that it can't stand in the way.
  for (float way : {PI, -2.5f, -PI / 2, -0.5f}) {
    const Enemy& walker = one(Behaviour::chase, from_angle(way) * 160, 0);
    for (int i = 0; i < 12 && distance(walker.body.at, *altar) > 40; ++i) play(1);
    EXPECT_LT(distance(walker.body.at, *altar), 40) << way;
    run->enemies->alive.clear();
  }
}

TEST_F(Horde, ClosesTheRingAroundThePlayer) {
  begin_calmly();
  run->slots->all.clear();
  constexpr int CROWD = 24;
  for (int i = 0; i < CROWD; ++i)  // they all come from one side, in a heap
    one(Behaviour::chase, {220 + 12 * float(i % 6), 12 * float(i / 6)}, 0);
  play(12);
  std::array<int, 4> on_side{};
  float least = INFINITY;
  run->enemies->alive.each([&](const Enemy& enemy) {
    Vec2 from = enemy.body.at - player().body.at;
    // Numbers the quarters around the player from 0 to 3: right of it adds 2, below it adds 1. At
    // least two enemies in each mean that the heap has spread out.
    ++on_side[size_t(2 * (from.x > 0) + (from.y > 0))];
    run->enemies->alive.each([&](const Enemy& other) {
      if (&other != &enemy) least = std::min(least, distance(other.body.at, enemy.body.at));
    });
  });
  for (int there : on_side) EXPECT_GE(there, 2);
  // Closing the ring must not stack them: even the nearest two are more than half a radius apart.
  EXPECT_GT(least, 0.5f * run->enemies->alive[0]->body.radius);
}

TEST_F(Horde, GoesRoundSprings) {
  begin_calmly();
  run->slots->all.clear();
  const Prop* spring = nullptr;
  for (int x = 0; !spring; x += int(CHUNK)) {
    run->world->fill({float(x), 0});
    run->world->each_find_near({float(x), 0}, [&](const Prop& prop) {
      if (prop.kind == PropKind::spring) spring = &prop;
    });
  }
  const Vec2 at = spring->at;
  // The spring lies between them, with the player 70 to its right and the walker 80 to its left.
  player().body.at = at + Vec2{70, 0};
  player().health.begin(1e9);
  const Enemy& walker = one(Behaviour::chase, {-150, 0}, 0);
  for (int i = 0; i < 300; ++i) {
    play(1 / 60.f);
    // The spring is an ellipse, 30 wide and 19 high from its middle. Its rim gives 1, so 0.99 lets
    // the walker touch it but not enter.
    EXPECT_GE(std::hypot((walker.body.at.x - at.x) / 30, (walker.body.at.y - at.y) / 19), 0.99f);
  }
  EXPECT_LT(distance(walker.body.at, player().body.at), 50);
}

// Browsers round their clocks, so that two frames may have the same time.
TEST_F(Horde, StaysWhereItIsWhileNoTimePasses) {
  begin_calmly();
  Enemy& enemy = one(Behaviour::chase, {200, 0});
  step_run(*run, 1 / 60.f);
  const Vec2 at = enemy.body.at;
  // A speed worked out by dividing by this zero could make the place NaN, which equals nothing, so
  // the comparison would fail as well.
  step_run(*run, 0);
  EXPECT_EQ(enemy.body.at, at);
}

TEST_F(Horde, IsTheSameForTheSameSeed) {
  std::vector<float> places[2];
  for (auto& seen : places) {
    setup.mode = Mode::normal;
    // Both runs get seed 5. The places must agree exactly and in the same order, so nothing may
    // depend on chance from elsewhere or be left over from the first run.
    run = start_run(setup, 5);
    play(40);
    run->enemies->alive.each([&](const Enemy& enemy) { seen.push_back(enemy.body.at.x); });
  }
  EXPECT_FALSE(places[0].empty());
  EXPECT_EQ(places[0], places[1]);
}
