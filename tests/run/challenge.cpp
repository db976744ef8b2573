#include "run/challenge.h"

#include "progress/challenges.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/later.h"
#include "run/combat/strike.h"
#include "run/ending.h"
#include "run/player/purse.h"
#include "run/trial.h"

class ChallengeInARun : public RunTest {
 protected:
  void begin_challenge(int id) {
    setup.mods = {Modifier::slow};  // left in the menu
    setup.challenge = {"d:2026-12-25:0", id, 'd', false};
    begin(Mode::chal);
  }
  Enemy& one(double health = 1000, bool boss = false) {
    EnemyDef def{.species = &all_species()[0], .health = float(health), .speed = 0, .damage = 0};
    return make_enemy(*run, def, player().body.at + Vec2{3000, 0}, {}, EnemyRole::wild, boss);
  }
  double reached(Goal goal) { return run->challenge->progress[goal]; }
  PlayerMove& move() { return *run->slots->all[0][0]; }
};

TEST_F(ChallengeInARun, EndsAsSoonAsItIsWonAndPaysOnce) {
  for (bool first : {true, false}) {
    begin_challenge(11);  // 150 enemies
    int coins = saved().gcoins;
    play(1);
    for (int i = 0; i < 150; ++i) finish_off(*run, one());
    EXPECT_FALSE(player().dead);
    play(0.42f);
    EXPECT_TRUE(player().dead);
    EXPECT_EQ(saved().gcoins, coins + first);
    EXPECT_FALSE(run->ending->words.title.empty());
    EXPECT_NE(run->ending->words.line.find(first ? "1 " : " ya "), std::string::npos);
    play(1);
    EXPECT_FALSE(handover().last_run->run.dead);
  }
}

TEST_F(ChallengeInARun, IsLostWhenTheTimeIsUpOrThePlayerFalls) {
  int coins = saved().gcoins;
  begin_challenge(11);
  run->run_time = CHALLENGE_SECONDS - 1;
  protect(*run, 100);
  play(1.5f);
  EXPECT_TRUE(run->ending->timeup);
  EXPECT_EQ(saved().gcoins, coins);

  begin_challenge(2);  // to stand to the end: it faints in the last moment
  run->run_time = CHALLENGE_SECONDS - 0.01;
  later(*run, 0, [](Run& r) { hurt_player(r, {1e6f}); });
  play(0.1f);
  EXPECT_TRUE(player().dead);
  EXPECT_EQ(saved().gcoins, coins);

  begin_challenge(1);  // three minutes
  run->run_time = 179.9;
  hurt_player(*run, {1e6f});
  play(1);
  EXPECT_FALSE(run->ending->timeup);
  EXPECT_EQ(saved().gcoins, coins);
}

TEST_F(ChallengeInARun, RulesHoldAtEveryDoor) {
  change_save().pup[setup.dex][Upgrade::second_move] = 1;
  struct Case {
    int id;
    double health;
    int slots, mods;
  };
  for (Case c : {Case{82, 0, 4, 1}, {70, 1, 4, 1}, {40, 0, 1, 0}, {83, 0, 2, 0}, {99, 0, 4, 0}}) {
    setup.challenge = {"p", c.id};
    setup.mode = Mode::chal;
    run = start_run(setup, 1);
    EXPECT_EQ(slot_limit(*run), c.slots) << c.id;
    EXPECT_LE(int(run->slots->all.size()), c.slots) << c.id;
    EXPECT_EQ(run->setup.mods.size(), c.mods) << c.id;
    if (c.health > 0) {
      EXPECT_EQ(player().health.max(), c.health);
      raise_boost(*run, Boost::hp);
      play(0.1f);
      EXPECT_EQ(player().health.hp(), c.health);
    }
    EXPECT_EQ(spd(*run) == 0, c.id == 99);
    if (c.mods == 0) continue;
    player().health.hit(0.5);
    EXPECT_EQ(heal_real(*run, 1), 0);
  }
}

TEST_F(ChallengeInARun, CreditsTheMoveThatHitLast) {
  begin_challenge(13);
  Enemy& enemy = one(1e6);
  strike(*run, enemy, move(), 1, {});
  add_poison(enemy, 6);
  enemy.health.begin(1, 1e6);
  play(1);
  EXPECT_EQ(run->challenge->progress.kills_by_type[Type::fire], 1);
  EXPECT_EQ(reached(Goal::kills_proj), 1);
  EXPECT_EQ(reached(Goal::kills_status), 1);
  EXPECT_EQ(reached(Goal::kills_cc), 0);
}

TEST_F(ChallengeInARun, CallsABossCleanOnlyIfNothingHurtThePlayer) {
  begin_challenge(13);
  play(1);
  player().health.hit(1);  // before it came
  play(0.1f);
  finish_off(*run, one(100, true));
  EXPECT_EQ(reached(Goal::boss_clean), 1);
  Enemy& boss = one(100, true);
  play(0.1f);
  player().health.hit(1);  // whatever it was
  heal_real(*run, 1);
  finish_off(*run, boss);
  EXPECT_EQ(reached(Goal::bosses), 2);
  EXPECT_EQ(reached(Goal::boss_clean), 1);
}

TEST_F(ChallengeInARun, CountsAnAttackThatHitsThreeOnce) {
  begin_challenge(13);
  auto hit = [&](int count) {
    for (int i = 0; i < count; ++i) strike(*run, one(1e6), move(), 1, {});
    play(1 / 60.f);
  };
  hit(2);
  hit(2);
  EXPECT_EQ(reached(Goal::pierce3), 0);
  hit(7);
  EXPECT_EQ(reached(Goal::pierce3), 1);
}

TEST_F(ChallengeInARun, CountsEachEnemyOnceForEachStatus) {
  for (int id : {13, 87}) {  // the second one counts no statuses
    begin_challenge(id);
    Enemy& enemy = one();
    for (int i = 0; i < 2; ++i) {
      note_status(*run, enemy, Status::burn);
      afflict(*run, enemy, Status::freeze);
    }
    double counts = id == 13;
    EXPECT_EQ(reached(Goal::burn_n), counts);
    EXPECT_EQ(reached(Goal::freeze_n), counts);
    EXPECT_EQ(reached(Goal::kinds), 2 * counts);
    EXPECT_EQ(reached(Goal::multi_status_n), counts);
  }
}

TEST_F(ChallengeInARun, WithoutADefinitionIsAPlainRun) {
  begin_challenge(4711);
  run->run_time = CHALLENGE_SECONDS + 1;
  protect(*run, 100);
  play(1);
  EXPECT_FALSE(player().dead);
}
