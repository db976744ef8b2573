/*
 * Tries the three kinds of secrets: stones trodden in order, lanterns lit by a move, and shrines
 * seen at night. hide starts a run with one secret in it, go moves the player and updates the map
 * events alone, and found counts the deeds. Where many placements are needed, the tests empty the
 * list of secrets and call start_secret again and again.
 */
#include "run/events/secrets.h"

#include "run/events/map_events.h"
#include "run/results/deeds.h"
#include "run/trial.h"
#include "run/world/day_night.h"
#include "run/world/terrain.h"
#include "stage/world.h"

namespace {

struct SecretsTest : RunTest {
  Secret& hide(SecretKind kind) {
    begin();
    // Without moves, nothing lights a lantern before the test does so itself.
    run->slots->all.clear();
    for (int i = 0; i < 20 && run->map_events->secrets->all.empty(); ++i) start_secret(*run, kind);
    return run->map_events->secrets->all.at(0);
  }
  void go(Vec2 to) {
    player().body.at = to;
    update_map_events(*run, 0.01f);
  }
  int found() { return times(*run, Deed::secret_found); }
};

TEST_F(SecretsTest, StonesWantTheirOrder) {
  Secret& secret = hide(SecretKind::stones);
  // The number is a place in the order, not an index: with order {2, 0, 1}, step_on(0) goes to the
  // stone at index 1.
  auto step_on = [&](int number) {
    for (int i = 0; i < 3; ++i)
      if (secret.order[size_t(i)] == number) go(place_of_stone(secret, i));
  };
  struct Case {
    int stone, next;
  };
  // A stone trodden too early sends next back to 0, as the 2 does after the first 0. One that has
  // already been trodden changes nothing: 0 again leaves next at 1, and later at 2.
  for (Case c : {Case{2, 0}, {0, 1}, {2, 0}, {0, 1}, {0, 1}, {1, 2}, {0, 2}}) {
    step_on(c.stone);
    EXPECT_EQ(secret.next, c.next) << c.stone;
  }
  EXPECT_EQ(found(), 0);
  step_on(2);
  step_on(2);
  EXPECT_EQ(found(), 1);
}

TEST_F(SecretsTest, StonesLieWhereTheyCanBeSteppedOn) {
  begin();
  auto& all = run->map_events->secrets->all;
  int found = 0;
  for (int i = 0; i < 400; ++i) {
    // Every twentieth try moves to other ground, 1500 from a fixed middle in a new direction, and
    // fills the world there before anything is placed.
    if (i % 20 == 0) {
      player().body.at = Vec2{2500, 0} + from_angle(float(i)) * 1500;
      run->world->fill(player().body.at);
    }
    all.clear();
    // The count is reset along with the list, so that earlier tries do not hold back this one.
    run->map_events->secrets->placed = 0;
    if (!start_secret(*run, SecretKind::stones)) continue;
    ++found;
    for (int stone = 0; stone < 3; ++stone)
      EXPECT_FALSE(blocked(*run, place_of_stone(all[0], stone), 10)) << i;
  }
  // Tries that found no place were skipped, so more than half must have succeeded for the check on
  // the stones to mean something.
  EXPECT_GT(found, 200);
}

TEST_F(SecretsTest, LanternsKnowBothTypesOfAFusedMove) {
  begin();
  run->slots->all = {
      {&fused_move(*run, new_move(*run, "fire-bolt"), new_move(*run, "water-bolt"))}};
  auto& all = run->map_events->secrets->all;
  int fire = 0, water = 0;
  for (int i = 0; i < 200; ++i) {
    all.clear();
    run->map_events->secrets->placed = 0;
    if (!start_secret(*run, SecretKind::lantern)) continue;
    fire += all[0].type == Type::fire;
    water += all[0].type == Type::water;
  }
  // Either half of the fused move must turn up often, not just the one that gives it its id.
  EXPECT_GT(fire, 50);
  EXPECT_GT(water, 50);
}

TEST_F(SecretsTest, LanternsWantAMoveOfTheirType) {
  Secret& secret = hide(SecretKind::lantern);
  secret.type = Type::rock;
  go(secret.at);
  light_lanterns(*run, disc(secret.at, 30), new_move(*run, "fire-bolt"));
  EXPECT_EQ(found(), 0);
  PlayerMove& earth = new_move(*run, "ground-tremor");
  // The disc ends 60 short of the lantern here, 90 - 30, and does not light it. At 40 it ends 10
  // short, which is near enough.
  light_lanterns(*run, disc(secret.at + Vec2{90, 0}, 30), earth);
  EXPECT_EQ(found(), 0);
  light_lanterns(*run, disc(secret.at + Vec2{40, 0}, 30), earth);
  light_lanterns(*run, disc(secret.at + Vec2{40, 0}, 30), earth);
  EXPECT_EQ(found(), 1);
}

TEST_F(SecretsTest, LanternsAreLitByWhateverReachesThem) {
  constexpr MoveId IDS[] = {"fire-whirl",   "ice-chill-field",  "fighting-blow",
                            "psychic-lull", "electric-chain",   "psychic-lock-bolt",
                            "grass-sapper", "water-mend-stance"};
  // One move of each of several kinds, fully levelled and evolved, has to light the lantern in
  // real play within a second. The lantern is given the type of the move, so reach is all that is
  // tested.
  for (MoveId id : IDS) {
    Secret& secret = hide(SecretKind::lantern);
    PlayerMove& move = new_move(*run, id, TOP_LEVEL);
    evolve(*run, move);
    run->slots->all = {{&move}};
    secret.type = row_of(id).type;
    player().body.at = secret.at - Vec2{60, 0};
    toughen(dummy({60, 0}), 1000);
    play(1);
    EXPECT_EQ(found(), 1) << id_of(id);
  }
}

TEST_F(SecretsTest, ShrinesShowByNightAndStay) {
  Secret& secret = hide(SecretKind::moon);
  set_hour(*run, 12);
  update_day_night(*run);
  go(secret.at);
  EXPECT_EQ(found(), 0);
  set_hour(*run, 23);
  update_day_night(*run);
  // Seeing the shrine at night from 200 away is enough to make it stay. It can then be reached by
  // day, where it could not be found before.
  go(secret.at + Vec2{200, 0});
  set_hour(*run, 12);
  update_day_night(*run);
  go(secret.at);
  EXPECT_EQ(found(), 1);
}

}  // namespace
