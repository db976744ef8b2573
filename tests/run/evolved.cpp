/*
 * Tries the gifts that evolved moves have, mostly by calling use_gift with a cast made by hand.
 * The move's wait is set to 5 before, and one below 1 afterwards shows that the gift let it come
 * again at once. Damage is read from the tally of the move.
 */
#include "run/moves/evolved_gifts.h"
#include "run/results/tally.h"
#include "run/trial.h"

class Evolved : public RunTest {
 protected:
  PlayerMove& evolved(MoveId id, bool alt = false) {
    PlayerMove& move = new_move(*run, id, TOP_LEVEL);
    evolve(*run, move, alt);
    return move;
  }
  Cast cast(PlayerMove& move) {
    return {.move = &move, .from = player().body.at, .aim = 0, .radius = 50, .arc = 1};
  }
};

TEST_F(Evolved, EveryGiftDoesWhatItIsFor) {
  int gifts = 0;
  for (auto rows : {STROKE_GIFTS, PLACE_GIFTS, SHOT_GIFTS, GROUND_GIFTS})
    for (const GiftRow& row : rows) {
      begin();
      run->slots->all = {{}};
      player().health.begin(50, 100);
      PlayerMove& move = evolved(row.move, row.alt);
      ASSERT_EQ(gift_of(move), &row) << id_of(row.move);
      constexpr int AROUND = 14;  // no mine lies between two of them
      // Neighbours on this circle are about 31 apart.
      for (int i = 0; i < AROUND; ++i) dummy(from_angle(TAU * float(i) / AROUND) * 70);
      play(0.1f);  // the player looks around
      move.wait = 5;
      const float damage = move.numbers[Num::dmg];
      use_gift(*run, cast(move));
      // A gift may strike with other numbers, but must put the move's own back.
      EXPECT_EQ(move.numbers[Num::dmg], damage) << id_of(row.move);
      bool again = move.wait < 1;
      play(4);
      // A gift either deals damage within 4 seconds or makes its move ready again.
      EXPECT_TRUE(dealt_by(*run, move).damage > 0 || again) << id_of(row.move) << " " << row.alt;
      ++gifts;
    }
  // Shows that all tables were walked through; a new gift has to raise it.
  EXPECT_EQ(gifts, 129);
}

TEST_F(Evolved, AGiftRestsAndWaitsForSomebodyNear) {
  begin();
  run->slots->all = {{}};
  PlayerMove& move = evolved("psychic-nova");
  auto used = [&] {
    move.wait = 5;
    use_gift(*run, cast(move));
    return move.wait < 1;
  };
  // At 385 nobody is near enough, at 375 somebody is. The failed try starts no rest, but after a
  // use the gift rests for more than 2.3 and at most 2.5 seconds.
  Enemy& enemy = dummy({385, 0});
  play(0.1f);
  EXPECT_FALSE(used());
  enemy.body.at.x -= 10;
  play(0.1f);
  EXPECT_TRUE(used());
  play(2.3f);
  EXPECT_FALSE(used());
  play(0.2f);
  EXPECT_TRUE(used());
}

TEST_F(Evolved, AHailOfFistsIsAsStrongOnSlowDevices) {
  auto dealt = [&](int frames_a_second) {
    begin();
    PlayerMove& fists = evolved("fighting-blow");
    run->slots->all = {{&fists}};
    Enemy& enemy = dummy({60, 0});
    toughen(enemy, 1e6);
    // Always 20 seconds, in 200 or 2400 steps. Blows that fall within one long step must not be
    // lost, so the damage may differ by 15 in 100 at most.
    for (int i = 0; i < 20 * frames_a_second; ++i) {
      enemy.body.at = player().body.at + Vec2{60, 0};  // however it is pushed
      step_run(*run, 1 / float(frames_a_second));
    }
    return dealt_by(*run, fists).damage;
  };
  EXPECT_NEAR(dealt(10) / dealt(120), 1, 0.15);
}

TEST_F(Evolved, MovesLoseTheirGiftsInAFusion) {
  begin();
  Enemy& enemy = dummy({60, 0});
  toughen(enemy, 100);
  PlayerMove &fists = evolved("fighting-blow"), &nova = evolved("psychic-nova");
  run->slots->all = {{&fists, &nova}};
  fuse(*run, 0);
  play(1);
  EXPECT_EQ(fists.strokes, 0);  // a blow now and then, no hail of them
  // Nova still deals damage in the fusion, but its gift was never used.
  EXPECT_EQ(nova.gift_at, 0);
  EXPECT_GT(dealt_by(*run, nova).damage, 0);
}
