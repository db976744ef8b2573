/*
 * Plays runs with companions and checks who is in control, who takes the blows and when the run
 * ends. In a team, members take the player's place one after another; in coop, a partner walks
 * beside the player, carries it when it falls and can be steered by a second gamepad. Tests begin
 * a run, send input as text or strike with hurt_player, let time pass with play and then look at
 * the same run. A switch leaves the player invulnerable for a while, so invuln is set to 0 where
 * the next blow has to count.
 */
#include "progress/collection.h"
#include "run/camera.h"
#include "run/owed.h"
#include "run/player/partner.h"
#include "run/player/team.h"
#include "run/results/tally.h"
#include "run/stick.h"
#include "run/trial.h"

class Companions : public RunTest {
 protected:
  // The save has to name the team before begin, because the run takes its members from there. The
  // player's health then starts at the first member's own maximum, so that a test can tell a bonus
  // apart from it.
  void begin_team_of_three() {
    for (int number : {10, 11, 12}) add_owned(number);
    change_save().team = {10, 11, 12};
    begin(Mode::team);
    player().health.begin(run->team->members[0].health.max());
  }
  int playing() const { return run->player->body.species->number; }
};

TEST_F(Companions, TakeTurnsInATeam) {
  begin_team_of_three();
  // Five health are left, under a maximum 40 above the member's own. The switch must put the same
  // 40 on top of the second member's maximum, while the first one rests with its 5 and recovers
  // from there.
  player().health.begin(5, player().health.max() + 40);
  // Kept to show after a full circle that the first member gets back the very same move, with the
  // level gained here.
  PlayerMove* first = run->slots->all[0][0];
  level_up_move(*first);

  send("key_down Tab");
  EXPECT_EQ(playing(), 11);
  EXPECT_EQ(player().health.max(), run->team->members[1].health.max() + 40);
  EXPECT_GE(player().invuln, 1);
  send("key_down Tab");  // too soon
  EXPECT_EQ(playing(), 11);
  // The second Tab came too soon and changed nothing; 3.1 seconds later a switch is allowed again.
  play(3.1f);
  EXPECT_GT(run->team->members[0].health.hp(), 5);
  send("touch_down 1190 560");  // the button
  EXPECT_EQ(playing(), 12);
  play(3.1f);
  send("key_down Tab");
  EXPECT_EQ(playing(), 10);
  EXPECT_EQ(run->slots->all[0][0], first);
  EXPECT_EQ(first->level, 2);
}

TEST_F(Companions, LeaveTheScreenToWhoIsAlone) {
  begin(Mode::team);
  ASSERT_EQ(run->team->members.size(), 1u);
  send("touch_down 1190 560");  // where the button would be
  // With one member there is nobody to switch to, so the point that is a button in a team of three
  // belongs to the stick, which now follows finger 0.
  EXPECT_EQ(run->stick->finger, 0);
}

TEST_F(Companions, StepInForWhoFaints) {
  begin_team_of_three();
  // Member 10 is out first, so two fatal blows bring 11 and then 12, and the run goes on.
  for (int next : {11, 12}) {
    player().invuln = 0;
    hurt_player(*run, {1000});
    EXPECT_EQ(playing(), next);
    EXPECT_FALSE(has_ended(*run));
  }
  player().invuln = 0;
  play(1);
  EXPECT_TRUE(run->team->members[0].health.fallen());  // fainted members don't recover
  player().invuln = 0;
  // Nobody is left to step in for the third member, so this blow ends the run.
  hurt_player(*run, {1000});
  EXPECT_TRUE(has_ended(*run));
}

TEST_F(Companions, CarryTheFallenPlayer) {
  begin(Mode::coop);
  hurt_player(*run, {1000});
  EXPECT_TRUE(is_down(*run));
  // With the player down, the partner takes the damage.
  hurt_player(*run, {50});
  EXPECT_FLOAT_EQ(run->partner->health.hp(), 60);
  // Steering still works while the player is carried: it moves on, and both bodies share exactly
  // one place.
  send("pad_added pad 0\npad_axis 0 1 pad 1");
  play(1);
  EXPECT_GT(player().velocity.x, 50);
  EXPECT_EQ(player().body.at, run->partner->body.at);
  // The choice is owed while the player is down and has to wait. After 1 + 18 seconds it still
  // lies there; at 20.1 it is up with 50 health, and only then does the choice open.
  owe(*run, Choice::level);
  play(18);
  EXPECT_TRUE(is_down(*run));
  EXPECT_EQ(phase(*run), Phase::playing) << "a card that heals would be lost";
  play(1.1f);
  EXPECT_FALSE(is_down(*run));
  EXPECT_FLOAT_EQ(player().health.hp(), 50);
  EXPECT_EQ(phase(*run), Phase::choosing);

  player().invuln = 0;
  // The first blow fells the player and the second the partner, with no time between them for
  // getting up.
  hurt_player(*run, {1000});
  hurt_player(*run, {1000});
  EXPECT_TRUE(has_ended(*run));
  EXPECT_FALSE(is_down(*run)) << "it is seen where it lies";
}

TEST_F(Companions, ObeyASecondGamepadAsLongAsItIsThere) {
  begin(Mode::coop);
  Vec2 start = run->partner->body.at;
  send("pad_added pad 0\npad_added pad 1\npad_axis 0 1 pad 1");
  play(0.5f);
  EXPECT_EQ(player().velocity, Vec2());
  // About 118 a second for half a second, while the player, whose own pad is at rest, doesn't
  // move.
  EXPECT_NEAR(run->partner->body.at.x - start.x, 59, 3);
  // A second slot gives the button something to switch to: from pad 1 it must leave the active
  // slot at 0, from pad 0 it goes on to 1.
  run->slots->all.push_back({&new_move(*run, "fire-nova")});
  send("pad_down 10 pad 1");
  EXPECT_EQ(run->slots->active, 0) << "these are the player's moves";
  send("pad_down 10 pad 0");
  EXPECT_EQ(run->slots->active, 1);
  // Losing a pad pauses the run, so the test has to lift the pause before time can pass.
  send("pad_removed pad 1\npad_axis 0 1 pad 0");
  EXPECT_TRUE(run->paused);
  run->paused = false;
  play(4);
  EXPECT_GT(player().velocity.x, 50);
  EXPECT_LT(distance(run->partner->body.at, player().body.at), 200);  // it follows again
}

TEST_F(Companions, KeepTheirCreaturesWhenGamepadsAreLost) {
  begin(Mode::coop);
  send("pad_added pad 0\npad_added pad 1");
  // Tells whom a pad steers by watching only the player: if it doesn't walk, the answer is the
  // partner. The axis goes back to 0 for 0.3 seconds so that the next question starts from a
  // standstill.
  auto steers = [&](int pad) {
    const std::string end = " pad " + std::to_string(pad);
    run->paused = false;
    send("pad_axis 0 1" + end);
    play(0.3f);
    const bool player_walks = player().velocity.x > 50;
    send("pad_axis 0 0" + end);
    play(0.3f);
    return player_walks ? "player" : "partner";
  };
  // The pad that stays keeps its creature: without pad 0, pad 1 still steers the partner and
  // doesn't take over the player. When the lost one returns, both have their old roles.
  for (int lost : {0, 1, 0}) {
    send("pad_removed pad " + std::to_string(lost));
    EXPECT_STREQ(steers(1 - lost), lost == 0 ? "partner" : "player");
    send("pad_added pad " + std::to_string(lost));
    EXPECT_STREQ(steers(0), "player");
    EXPECT_STREQ(steers(1), "partner");
  }
  send("pad_removed pad 0\npad_removed pad 1\npad_added pad 0");
  EXPECT_STREQ(steers(0), "player") << "whoever returns first";
}

TEST_F(Companions, StayInThePicture) {
  begin(Mode::coop);
  send("pad_added pad 0\npad_added pad 1");
  const Creature& partner = run->partner->body;
  // Two opposite corners are enough for the whole body; the half unit allows for rounding.
  auto is_seen = [&] {
    const Rect seen = in_sight(*run).grown(0.5f), body = extent(partner);
    return seen.has(body.at()) && seen.has({body.right(), body.bottom()});
  };
  for (const char* way :
       {"pad_axis 0 1 pad 1", "pad_axis 1 1 pad 1", "pad_axis 0 -1 pad 1", "pad_axis 1 -1 pad 1"}) {
    send(way);
    // Eight seconds for each way, looked at every tenth, so that even a short slip out of the
    // picture is found. An axis keeps its value until it is sent again, so the later ways are
    // diagonal.
    for (int i = 0; i < 80; ++i) {
      play(0.1f);
      ASSERT_TRUE(is_seen()) << way << " " << i;
    }
  }
  EXPECT_GT(distance(partner.at, player().body.at), 200);
  EXPECT_EQ(partner.clip, Clip::idle) << "it pushes against the edge";

  // The player walks away from a partner that stands still: the edge of the screen pushes it along,
  // around obstacles.
  send("pad_axis 0 0 pad 1\npad_axis 1 0 pad 1\npad_axis 0 1 pad 0");
  for (int i = 0; i < 200; ++i) {
    play(0.1f);
    Vec2 out = partner.at - player().body.at;
    ASSERT_LT(length(out), 520) << i;
  }
  // Shows that the player really got away, as the distance would also stay small if it were stuck.
  EXPECT_GT(player().body.at.x, 700);
}

TEST_F(Companions, FightBesideThePlayer) {
  begin(Mode::coop);
  // The player has no moves, so any damage comes from the partner.
  run->slots->all = {{}};
  Enemy& enemy = make_enemy(*run, {.species = &species, .health = 1000, .speed = 0, .damage = 0},
                            player().body.at + Vec2{200, 0});
  play(3);
  EXPECT_LT(enemy.health.hp(), 1000);
  EXPECT_GT(run->tally->allies.damage, 0);
  // What the partner deals is booked under allies, not under the move it uses.
  EXPECT_EQ(dealt_by(*run, *run->partner->move).damage, 0) << "the player may know it, too";
}
