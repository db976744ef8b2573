/*
 * Challenges are played inside real runs here: their goals must be reachable, their rules must
 * hold, and winning must pay once. begin_challenge starts a run with a given id, small helpers
 * cause single events such as a fall or a status, and step_towards picks the helper that suits a
 * goal. The run counts these events in challenge->progress, and the result is judged while time
 * passes, so tests call play before they look at the ending. The save carries over between runs
 * within a test, which matters for the coins.
 */
#include "run/challenge.h"

#include "progress/challenges.h"
#include "run/cards/cards.h"
#include "run/cards/levels.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/later.h"
#include "run/combat/strike.h"
#include "run/ending.h"
#include "run/player/purse.h"
#include "run/results/record.h"
#include "run/trial.h"
#include "run/world/finds.h"
#include "run/world/pickups.h"

class ChallengeInARun : public RunTest {
 protected:
  void begin_challenge(int id) {
    setup.modifiers = {Modifier::slow};  // left in the menu
    setup.challenge = {"d:2026-12-25:0", id};
    begin(Mode::chal);
  }
  // Standing 3000 away with no speed and no damage, it neither harms the player nor gets in the
  // way, so only what the test does to it counts.
  Enemy& one(double health = 1000, bool boss = false) {
    EnemyDef def{.species = &all_species()[0], .health = float(health), .speed = 0, .damage = 0};
    return make_enemy(*run, def, player().body.at + Vec2{3000, 0}, {}, EnemyRole::wild, boss);
  }
  double reached(ChallengeGoal goal) { return run->challenge->progress[goal]; }
  PlayerMove& move() { return *run->slots->all[0][0]; }

  // One health against one damage: the blow fells it, and the fall is credited to the given move.
  void fell_with(MoveId id) {
    hurt_enemy(*run, one(1), {.amount = 1, .move = &::new_move(*run, id)});
  }
  void fell_suffering(Status status) {
    Enemy& enemy = one();
    // The status must be there before the enemy falls, or the fall wouldn't count as one under a
    // status.
    afflict(*run, enemy, status);
    finish_off(*run, enemy);
  }
  void strike_once(const HitEffects& effects = {}) {
    strike(*run, one(), {.move = &move(), .damage = 1, .effects = effects}, {});
  }
  // Takes an attack of another type, if the cards of a level offer one.
  void learn_another_type() {
    auto known = [&](Type type) {
      return std::any_of(run->slots->all.begin(), run->slots->all.end(),
                         [&](const auto& slot) { return row_of(slot[0]->id).type == type; });
    };
    offer_level(*run);
    // The offer is taken out of the run before a card is used, which closes it and keeps the cards
    // alive while take changes the run. If no card fits, nothing is learned and a later round
    // tries again.
    const std::vector<Card> cards = std::exchange(run->cards->offer, {}).cards;
    for (const Card& card : cards)
      if (card.kind == CardKind::new_move && row_of(card.move).kind != MoveKind::buff &&
          !known(row_of(card.move).type))
        return card.take(*run);
  }
  void learn_another() { learn(*run, ::new_move(*run, "water-bolt", TOP_LEVEL)); }
  void bond_two() {
    while (run->slots->all.size() < 2) learn_another();
    bond(*run, *run->slots->all[0][0], *run->slots->all[1][0]);
  }
  // What brings a player nearer to the goal, as it happens in a run.
  void step_towards(const Asked& asked);
};

void ChallengeInARun::step_towards(const Asked& asked) {
  using enum ChallengeGoal;
  switch (asked.goal) {
    case survive:
    case survive_full:
    case nodmg:
      // Jumps a minute ahead; the single step after it lets the run notice the new time.
      run->run_time += 60;
      return play(1 / 60.f);
    case minutes_walked:
      run->run_time += 60;
      // Walked minutes count only if the player has moved, so the place changes in the same step
      // as the clock.
      player().body.at.x += 1;
      return play(1 / 60.f);
    case kills:
      return finish_off(*run, one());
    case bosses:
    case boss_clean:
      return finish_off(*run, one(100, true));
    case crits:
      run->build->perks.crit = 1;
      return strike_once();
    case kills_status:
    case kills_cc:
    case freeze_n:
      return fell_suffering(Status::freeze);
    case para_n:
      return fell_suffering(Status::para);
    case infat_n:
      return fell_suffering(Status::charm);
    case burn_n:
      return strike_once({.burn = 1});
    case poison_n:
      return strike_once({.poison = 1});
    case multi_status_n:
      return strike_once({.burn = 1, .poison = 1});
    case kinds:
      strike_once({.burn = 1, .poison = 1});
      // With burn and poison from the blow before, this makes five different statuses.
      for (Status status : {Status::freeze, Status::para, Status::sleep}) fell_suffering(status);
      return;
    case evolves:
      return evolve(*run, ::new_move(*run, "fire-bolt", TOP_LEVEL));
    case bonded:
      return bond_two();
    case kills_proj:
      return fell_with("water-bolt");
    case kills_melee:
      return fell_with("bug-nip");
    case kills_aoe:
      return fell_with("fairy-nova");
    case kills_type:
      return fell_with(start_move(asked.type));
    case types_10:
    case types_20:
      learn_another_type();
      // Each known move fells one enemy, so the count of types grows with each new type learned.
      for (const auto& slot : run->slots->all) fell_with(slot[0]->id);
      return;
    case upgrades:
      for (Boost boost : {Boost::spd, Boost::def}) raise_boost(*run, boost);
      return;
    case pierce3:
      // Three enemies are hit within one step, which then ends and closes the count.
      for (int i = 0; i < 3; ++i) strike_once();
      return play(1 / 60.f);
    case coins:
    case coins_end:
      return collect(*run, PickupKind::coin, 10);
    case loot:
      return collect(*run, PickupKind::heal, 1);
    case equipped:
      return learn_another();
    case capsules:  // before the run
    case new_move:
      return;
    default:
      // A goal without a way to reach it fails with its name instead of just using up the rounds.
      ADD_FAILURE() << text_of(asked.goal) << " isn't counted";
  }
}

TEST_F(ChallengeInARun, CanAlwaysBeWonUnlessItIsLocked) {
  change_save().capsule_moves = {"electric-stun-waves"};
  for (const Challenge& challenge : all_challenges()) {
    if (challenge.is_locked()) continue;
    SCOPED_TRACE(challenge.title);
    begin_challenge(challenge.id);
    for (int round = 0; round < 200 && !has_ended(*run); ++round) {
      for (const Asked& asked : challenge.asks())
        for (int i = is_time(asked.goal) ? asked.target - 1 : 0; i < asked.target; ++i)
          if (!run->challenge->progress.has(asked)) step_towards(asked);
      run->enemies->alive.clear();
      // Nothing may fell the player while the run takes its 0.42 seconds to notice a victory.
      protect(*run, 1000);
      play(0.42f);
    }
    EXPECT_TRUE(run->ending->words.victory);
  }
}

TEST_F(ChallengeInARun, EndsAsSoonAsItIsWonAndPaysOnce) {
  for (bool first : {true, false}) {
    begin_challenge(11);  // 150 enemies
    int coins = saved().capsule_coins;
    play(1);
    for (int i = 0; i < 150; ++i) finish_off(*run, one());
    EXPECT_FALSE(has_ended(*run));
    play(0.42f);
    EXPECT_TRUE(has_ended(*run));
    // The bool adds one coin the first time and none the second, when the save already knows the
    // victory.
    EXPECT_EQ(saved().capsule_coins, coins + first);
    EXPECT_FALSE(run->ending->words.title.empty());
    EXPECT_NE(run->ending->words.line.find(first ? "1 " : " ya "), std::string::npos);
    play(1);
    EXPECT_FALSE(run->record->summary->run.dead);
  }
}

TEST_F(ChallengeInARun, IsLostWhenTheTimeIsUpOrThePlayerFalls) {
  int coins = saved().capsule_coins;
  begin_challenge(11);
  run->run_time = CHALLENGE_SECONDS - 1;
  protect(*run, 100);
  play(1.5f);
  // Surviving isn't winning: the time is up, but the 150 enemies were not beaten, so no coin
  // comes.
  EXPECT_TRUE(run->ending->survived);
  EXPECT_EQ(saved().capsule_coins, coins);

  begin_challenge(2);  // to stand to the end: it faints in the last moment
  run->run_time = CHALLENGE_SECONDS - 0.01;
  // Due at once, the blow lands in the very steps that carry the run past its end. Falling then
  // must still lose.
  later(*run, 0, [](Run& r) { hurt_player(r, {1e6f}); });
  play(0.1f);
  EXPECT_TRUE(has_ended(*run));
  EXPECT_EQ(saved().capsule_coins, coins);

  begin_challenge(1);  // three minutes
  run->run_time = 179.9;
  hurt_player(*run, {1e6f});
  // The clock would pass 180 during this second, but the player fell at 179.9 and gets nothing for
  // it.
  play(1);
  EXPECT_FALSE(run->ending->survived);
  EXPECT_EQ(saved().capsule_coins, coins);
}

TEST_F(ChallengeInARun, RulesHoldAtEveryDoor) {
  // The bought upgrade for a second move must yield to the challenge: id 40 allows one slot, and
  // the run may not start with more.
  change_save().upgrades[setup.species][Upgrade::second_move] = 1;
  struct Case {
    int id;
    double health;
    int slots, mods;
  };
  // A health of 0 in the table means that this challenge doesn't fix it, so the check is left out.
  for (Case c : {Case{82, 0, 4, 1}, {70, 1, 4, 1}, {40, 0, 1, 0}, {83, 0, 2, 0}, {99, 0, 4, 0}}) {
    setup.challenge = {"p", c.id};
    setup.mode = Mode::chal;
    run = start_run(setup, 1);
    EXPECT_EQ(slot_limit(*run), c.slots) << c.id;
    EXPECT_LE(int(run->slots->all.size()), c.slots) << c.id;
    EXPECT_EQ(run->setup.modifiers.size(), c.mods) << c.id;
    if (c.health > 0) {
      EXPECT_EQ(player().health.max(), c.health);
      // A fixed health must withstand the boost: with id 70 it stays at 1.
      raise_boost(*run, Boost::hp);
      play(0.1f);
      EXPECT_EQ(player().health.hp(), c.health);
    }
    EXPECT_EQ(walking_speed(*run) == 0, c.id == 99);
    if (c.mods == 0) continue;
    // Half a point leaves even the player with one health alive, so healing has something to
    // restore and must still give 0.
    player().health.hit(0.5);
    EXPECT_EQ(heal_real(*run, 1), 0);
  }
}

TEST_F(ChallengeInARun, CreditsTheMoveThatHitLast) {
  begin_challenge(13);
  Enemy& enemy = one(1e6);
  strike(*run, enemy, move(), 1, {});
  add_poison(enemy, 6);
  // Lowered to one health, the enemy falls to the poison and not to the blow. The fall counts as
  // one under a status and still goes to the type and kind of the move that struck last.
  enemy.health.begin(1, 1e6);
  play(1);
  EXPECT_EQ(run->challenge->progress.kills_by_type[Type::fire], 1);
  EXPECT_EQ(reached(ChallengeGoal::kills_proj), 1);
  EXPECT_EQ(reached(ChallengeGoal::kills_status), 1);
  EXPECT_EQ(reached(ChallengeGoal::kills_cc), 0);
}

TEST_F(ChallengeInARun, CallsABossCleanOnlyIfNothingHurtThePlayer) {
  begin_challenge(13);
  play(1);
  player().health.hit(1);  // before it came
  // The wound must be noted before the boss appears, or it would be held against this fight.
  play(0.1f);
  finish_off(*run, one(100, true));
  EXPECT_EQ(reached(ChallengeGoal::boss_clean), 1);
  Enemy& boss = one(100, true);
  play(0.1f);
  player().health.hit(1);  // whatever it was
  // Healing back to full doesn't undo the wound: this boss counts as beaten, but not as clean.
  heal_real(*run, 1);
  finish_off(*run, boss);
  EXPECT_EQ(reached(ChallengeGoal::bosses), 2);
  EXPECT_EQ(reached(ChallengeGoal::boss_clean), 1);
}

TEST_F(ChallengeInARun, CountsAnAttackThatHitsThreeOnce) {
  begin_challenge(13);
  auto hit = [&](int count) {
    // Each strike meets a new enemy in the same step. Two and two in separate steps don't make
    // three, and seven at once count one time, not twice.
    for (int i = 0; i < count; ++i) strike(*run, one(1e6), move(), 1, {});
    play(1 / 60.f);
  };
  hit(2);
  hit(2);
  EXPECT_EQ(reached(ChallengeGoal::pierce3), 0);
  hit(7);
  EXPECT_EQ(reached(ChallengeGoal::pierce3), 1);
}

TEST_F(ChallengeInARun, CountsEachEnemyOnceForEachStatus) {
  for (int id : {13, 87}) {  // the second one counts no statuses
    begin_challenge(id);
    Enemy& enemy = one();
    // The second pass repeats both statuses on the same enemy and must add nothing: one burn, one
    // freeze, two kinds and one enemy with several.
    for (int i = 0; i < 2; ++i) {
      note_status(*run, enemy, Status::burn);
      afflict(*run, enemy, Status::freeze);
    }
    double counts = id == 13;
    EXPECT_EQ(reached(ChallengeGoal::burn_n), counts);
    EXPECT_EQ(reached(ChallengeGoal::freeze_n), counts);
    EXPECT_EQ(reached(ChallengeGoal::kinds), 2 * counts);
    EXPECT_EQ(reached(ChallengeGoal::multi_status_n), counts);
  }
}

TEST_F(ChallengeInARun, WithoutADefinitionIsAPlainRun) {
  begin_challenge(4711);
  // Already past the limit, where a real challenge would end; an unknown id sets no goal and no
  // end.
  run->run_time = CHALLENGE_SECONDS + 1;
  protect(*run, 100);
  play(1);
  EXPECT_FALSE(has_ended(*run));
}
