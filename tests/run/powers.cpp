/*
 * Checks the two great powers, super moves and growing into a giant: how they are earned, what
 * they do, how they share time and screen with the rest of the run, and how they end. begin_ready
 * sets up a run in which both can be used at once, keys or direct calls start them, and play
 * carries them through. A super move is first announced while the run's clock stands still, and
 * then rages for its duration. Effects are read from the living enemies, the player and the tally,
 * where damage by powers goes under others.
 */
#include "content/powers.h"
#include "progress/save.h"
#include "run/ending.h"
#include "run/notices.h"
#include "run/owed.h"
#include "run/player/partner.h"
#include "run/player/team.h"
#include "run/powers/giant.h"
#include "run/results/tally.h"
#include "run/trial.h"
#include "run/world/terrain.h"

// Gives tests a run with the powers ready and ways to count enemies by what has happened to them.
class Powers : public RunTest {
 protected:
  static constexpr float ANNOUNCED = 2.25f;  // and a little more, in seconds

  // The save is changed before begin and the run after it. The type is set by hand, so that a test
  // need not earn it, and the clock is put to the moment from which powers may be used.
  void begin_ready(Type type = Type::fire, Mode mode = Mode::normal) {
    change_save().stats[Stat::dens_won] = 1;
    change_save().settings.adaptive = false;
    begin(mode);
    run->slots->all = {{}};  // only the powers strike
    run->super_move->type = type;
    run->run_time = POWERS_START;
  }
  int count(const std::function<bool(const Enemy&)>& which) {
    int found = 0;
    run->enemies->alive.each([&](const Enemy& enemy) { found += which(enemy); });
    return found;
  }
  // Counts living enemies that have lost health. The dead drop out of alive, so a test that counts
  // must give its enemies enough health to stay.
  int struck() {
    return count([](const Enemy& enemy) { return enemy.health.share() < 1; });
  }
  int suffering(Status status) {
    return count([&](const Enemy& enemy) { return enemy.ailments.has(status); });
  }
  int poisoned() {
    return count([](const Enemy& enemy) { return enemy.ailments.poison > 0; });
  }
  // Measures from the centre of the super move, not from the player.
  int within(float far) {
    Vec2 centre = run->super_move->use.centre;
    return count([&](const Enemy& enemy) { return distance(enemy.body.at, centre) < far; });
  }
};

TEST_F(Powers, EachSuperMoveDoesWhatItIsFor) {
  constexpr int CROWD = 14;
  // Set anew in each case before does() is called; the lambda for fighting reads it through the
  // reference.
  Enemy* strongest = nullptr;
  auto came = [&] { return distance(player().body.at, run->super_move->use.centre); };
  // The player starts each case at 50, so more than 55 means that the move has healed.
  auto healed = [&] { return player().health.hp() > 55; };
  struct Case {
    Type type;
    float at;  // seconds since it began to rage
    std::function<bool()> does;
  };
  using enum Type;
  // The moment is part of the check: ice is looked at after 1 second, when the whole crowd is
  // frozen but nobody is struck yet, though the move must have hurt someone by its end.
  const Case cases[] = {
      {normal, 0.6f, [&] { return came() > 100 && struck() > 0; }},
      {fire, 4, [&] { return struck() > CROWD / 2; }},
      {water, 2.8f, [&] { return within(150) == CROWD; }},
      {electric, 1.4f, [&] { return suffering(Status::para) > CROWD / 2; }},
      {grass, 3.5f, [&] { return struck() == CROWD && healed(); }},
      {ice, 1, [&] { return suffering(Status::freeze) == CROWD && struck() == 0; }},
      {fighting, 2.4f, [&] { return strongest->health.share() < 1 && struck() == 1; }},
      {poison, 2, [&] { return poisoned() > 0; }},
      {ground, 2.5f, [&] { return struck() > CROWD / 2; }},
      {flying, 1, [&] { return is_aloft(*run) && struck() == 0; }},
      {psychic, 1, [&] { return suffering(Status::conf) == CROWD; }},
      {bug, 3, [&] { return poisoned() > CROWD / 2; }},
      {rock, 1.9f, [&] { return struck() > CROWD / 2; }},
      {ghost, 3, [&] { return struck() == CROWD && healed(); }},
      {dragon, 2, [&] { return struck() == CROWD; }},
      {dark, 2.7f, [&] { return within(160) == CROWD; }},
      {steel, 2.1f, [&] { return came() < 300 && struck() > CROWD / 3; }},
      {fairy, 1, [&] { return suffering(Status::sleep) == CROWD; }},
  };
  for (const Case& c : cases) {
    begin_ready(c.type);
    player().health.begin(50, 100);
    for (int i = 0; i < CROWD; ++i) {
      // A spiral: 2.4 radians further each time, from 80 to 262 away, so the crowd stands on every
      // side at different distances.
      Vec2 at = from_angle(2.4f * float(i)) * (80 + 14 * float(i));
      Enemy& enemy = dummy(at);
      // The eighth has twice the health of the others, which makes it the one that fighting must
      // pick.
      toughen(enemy, i == CROWD / 2 ? 2000 : 1000);
      if (i == CROWD / 2) strongest = &enemy;
    }
    send("key_down Z");
    play(ANNOUNCED + c.at);
    EXPECT_TRUE(c.does()) << id_of(c.type);

    // Strikes in the middle of the move with far more than the player has. That the health is
    // still at least 50 afterwards shows that nothing gets through, not even what ignores
    // invulnerability.
    hurt_player(*run, {.amount = 1000, .ignores_invulnerability = true});
    play(super_spec_of(c.type).duration - c.at);
    EXPECT_GT(struck(), 0) << id_of(c.type);
    EXPECT_GT(run->tally->others.damage, 0) << id_of(c.type);
    EXPECT_GE(player().health.hp(), 50) << id_of(c.type);
    EXPECT_GT(player().invuln, 0.6f) << id_of(c.type);  // for a moment after it, too
    EXPECT_FALSE(is_super_running(*run) || is_carried(*run)) << id_of(c.type);
    EXPECT_EQ(player().body.lift, 0) << id_of(c.type);
    Vec2 here = player().body.at;
    // free_spot gives back the same place if it is free, so a move that carries the player must
    // not set it down inside an obstacle.
    EXPECT_EQ(free_spot(*run, here, player().body.radius * BODY_SHARE), here) << id_of(c.type);
  }
}

TEST_F(Powers, AnAvalancheRollsBackAndHitsOnceInPassing) {
  begin_ready(Type::rock);
  Enemy& enemy = dummy({100, 0});
  toughen(enemy, 1e6);
  enemy.scripted = true;  // no push moves it
  send("key_down Z");
  int hits = 0;
  std::vector<float> ways;
  for (int i = 0; i < int(60 * (ANNOUNCED + 3.9f)); ++i) {
    // Health is compared frame by frame, so each passing counts as one hit: one on the way out and
    // one on the way back.
    const double before = enemy.health.hp();
    play(1 / 60.f);
    hits += enemy.health.hp() < before;
    // Filled anew in each frame, so after the loop it holds the directions of the last one.
    ways.clear();
    for (const SuperObject& roll : run->super_move->use.objects) ways.push_back(roll.angle);
  }
  EXPECT_EQ(hits, 2);
  ASSERT_EQ(ways.size(), 2u);
  // A product of -1 means that the two roll in opposite directions.
  EXPECT_NEAR(dot(from_angle(ways[0]), from_angle(ways[1])), -1, 0.001);
}

TEST_F(Powers, HoldsWhomItPummelsOnAnyDevice) {
  // Pushes the held enemy during the move and tells how far it drifts in one second at the given
  // frame rate.
  auto pushed = [&](int frames_a_second) {
    begin_ready(Type::fighting);
    Enemy& enemy = dummy({100, 0});
    toughen(enemy, 1000);
    send("key_down Z");
    play(ANNOUNCED + 1);
    Vec2 stood = enemy.body.at;
    enemy.push = {300, 0};
    // Steps the run directly, because here the length of a step is what is being tested.
    for (int i = 0; i < frames_a_second; ++i) step_run(*run, 1 / float(frames_a_second));
    return distance(enemy.body.at, stood);
  };
  // A hold applied once per frame would let the enemy slip much further at 20 frames than at 120;
  // up to three times as far is accepted.
  EXPECT_LT(pushed(20), 3 * pushed(120));
}

TEST_F(Powers, TheWorldHoldsItsBreathForASuperMove) {
  begin_ready(Type::ice);
  run->run_time = POWERS_START - 1;
  send("key_down Z");
  EXPECT_EQ(phase(*run), Phase::playing);  // too early
  play(1.1f);
  send("pad_down 3");
  EXPECT_EQ(phase(*run), Phase::cinematic);
  double began = run->run_time;
  play(1);
  // Growing is refused during the announcement, while the pause key works.
  send("key_down C\nkey_down P");
  EXPECT_EQ(phase(*run), Phase::paused);
  // These five seconds must not count towards the announcement, which goes on where it stopped.
  play(5);
  run->paused = false;
  EXPECT_FALSE(is_giant(*run));
  EXPECT_EQ(run->run_time, began);
  play(1.3f);
  send("key_down C");  // both at once are worth seeing
  EXPECT_TRUE(is_giant(*run));
  owe(*run, Choice::level);  // cards wait for its end
  play(2);
  EXPECT_EQ(phase(*run), Phase::playing);
  play(2);
  EXPECT_EQ(phase(*run), Phase::choosing);
  play(1);
  send("key_down 1");
  EXPECT_FALSE(super_state(*run).ready);
  EXPECT_NEAR(super_state(*run).wait, 240, 1);
  // Shortens the wait of 240 seconds by hand to see it run out.
  run->super_move->wait = 0.5f;
  play(1);
  EXPECT_TRUE(super_state(*run).ready);
}

TEST_F(Powers, AreEarned) {
  begin();
  run->run_time = POWERS_START;
  EXPECT_FALSE(super_state(*run).shown || giant_state(*run).shown);
  change_save().stats[defeated_of(Type::fire)] = 250;
  change_save().stats[Stat::dens_won] = 1;
  for (const Species& other : all_species())
    if (other.types[0] == Type::fire) setup.species = other.number;
  // Begins again, because the new species has to be in the setup when the run starts.
  begin();
  run->run_time = POWERS_START;
  EXPECT_TRUE(super_state(*run).ready && giant_state(*run).ready);
}

TEST_F(Powers, TakeOnlySoMuchFromABoss) {
  begin_ready(Type::dragon);
  Enemy& boss = dummy({60, 0}, Type::normal, Type::none, true);
  Might might{.type = Type::dragon, .damage = 100};
  // Twenty hits of 100 would be 2000, but one Might may take only 280 from a boss. What it has
  // taken is kept in the Might, so the same one is passed each time; the next one starts afresh
  // and adds its full 100.
  for (int i = 0; i < 20; ++i) hit(*run, might, boss, {.factor = 1}, {});
  EXPECT_NEAR(lost(boss), 280, 0.01);
  EXPECT_NEAR(run->tally->others.damage, 280, 0.01);
  Might next{.type = Type::dragon, .damage = 100};
  hit(*run, next, boss, {.factor = 1}, {});
  EXPECT_NEAR(lost(boss), 380, 0.01);
  hit(*run, next, boss, {.factor = 100}, {});  // what kills it stands
  EXPECT_EQ(run->enemies->alive.alive(), 0);
}

TEST_F(Powers, AGiantsWordAndOtherTitlesTakeTurns) {
  begin_ready();
  headline(*run, {.title = "one", .seconds = 1});
  play(0.1f);
  become_giant(*run);
  headline(*run, {.title = "two", .seconds = 1});
  play(0.5f);
  // The giant's title waits for the headline that was there first, and the second headline then
  // waits for the giant's.
  EXPECT_FLOAT_EQ(run->giant->title_t, 0);
  play(2);
  EXPECT_EQ(run->notices->headline_t, 0);
  EXPECT_GT(run->giant->title_t, 1);
  play(1.8f);
  EXPECT_GT(run->notices->headline_t, 0);

  begin_ready();
  play(3);  // what is told about the hour
  toast(*run, {.text = "first"});
  play(0.1f);
  become_giant(*run);
  toast(*run, {.text = "second"});
  // Just long enough for the first toast to go; the giant's title comes next, before the second
  // toast.
  play(TOAST_SECONDS);
  EXPECT_EQ(run->notices->toasts.size(), 1u);
  EXPECT_LT(run->giant->title_t, 0.2f);
  play(0.2f);
  const float titled = run->giant->title_t;
  EXPECT_GT(titled, 0);
  EXPECT_EQ(run->notices->toast_t, 0);
  send("key_down Z");  // its name has the screen for itself
  // During the announcement the title's clock stands still and the toast keeps waiting; both go on
  // once it is over.
  play(ANNOUNCED - 0.1f);
  EXPECT_EQ(run->giant->title_t, titled);
  EXPECT_EQ(run->notices->toast_t, 0);
  play(3);
  EXPECT_GT(run->notices->toast_t, 0);
}

TEST_F(Powers, AGiantIsStrongerForAMinute) {
  begin_ready();
  // Taken before growing, so that the factor of 1.3 is checked against this run's own values.
  float strength = attack_power(*run), speed = walking_speed(*run), pace = cooldown_factor(*run);
  Enemy& enemy = dummy({60, 0});
  send("key_down C");
  EXPECT_EQ(player().health.hp(), 130);
  EXPECT_FLOAT_EQ(attack_power(*run), 1.3f * strength);
  EXPECT_FLOAT_EQ(walking_speed(*run), 1.3f * speed);
  EXPECT_FLOAT_EQ(cooldown_factor(*run), pace / 1.3f);
  float radius = player().body.radius, high = player().body.body_height;
  play(3.7f);
  EXPECT_EQ(lost(enemy), 49 + 49 + 94);  // the ground shakes, each third time harder
  EXPECT_FLOAT_EQ(player().body.body_height, 2 * high);
  // Only the height doubles; the radius that counts for contact stays as it was.
  EXPECT_EQ(player().body.radius, radius);

  // Half of the giant's health. Shrinking keeps the share and not the points, so 50 of 100 must
  // remain.
  player().health.begin(65, 130);
  // With the 3.7 seconds before, this makes 59.5: still a giant, and one second later no longer.
  play(55.8f);
  EXPECT_TRUE(is_giant(*run));
  play(1);
  EXPECT_FALSE(is_giant(*run));
  EXPECT_EQ(player().health.hp(), 50);
  EXPECT_EQ(player().health.max(), 100);
  EXPECT_NEAR(giant_state(*run).wait, 240, 1);
  EXPECT_FLOAT_EQ(player().body.body_height, high);
}

TEST_F(Powers, AGiantEndsWithWhoeverItWas) {
  begin_ready(Type::fire, Mode::coop);
  become_giant(*run);
  reset_giant_cooldown(*run);  // a den was won meanwhile
  play(0.3f);
  hurt_player(*run, {.amount = 1000, .ignores_invulnerability = true});
  ASSERT_TRUE(is_down(*run));
  EXPECT_FALSE(is_giant(*run));
  // Ending must not start the long wait again, as the cooldown was reset while the giant was still
  // there.
  EXPECT_EQ(run->giant->wait, 0);
  play(1);
  EXPECT_EQ(player().body.stretch, (Vec2{1, 1}));  // though it had only begun to grow
  EXPECT_EQ(run->partner->health.max(), 100);

  begin_ready();
  become_giant(*run);
  end_run(*run, {"¡TIEMPO!"});
  // The end of the run takes the raised maximum back at once, without another step.
  EXPECT_EQ(player().health.max(), 100);

  begin_ready(Type::normal);
  send("key_down Z");
  play(ANNOUNCED + 0.3f);
  // Ends the run 0.3 seconds into the move, while it would still be under way; both the move and
  // the carrying must stop with it.
  end_run(*run, {"¡TIEMPO!"});
  EXPECT_FALSE(is_super_running(*run) || is_carried(*run));
}
