#include "content/growth.h"

#include <numeric>

#include "run/combat/shots.h"
#include "run/moves/casts.h"
#include "run/trial.h"

class GrowthInARun : public RunTest {
 protected:
  struct Crowd {
    float nearest, apart;  // pixels
    float turns;           // around the player, in radians a step
  };
  // What some seconds of the move do to a crowd and to the player.
  using Outcome = std::vector<double>;
  Outcome outcome(MoveId id, const MoveNumbers& numbers, const Crowd& crowd) {
    constexpr int COUNT = 40, STEPS = 150, CASTS = 60;
    begin();
    PlayerMove& move = new_move(*run, id);
    move.numbers = numbers;
    run->slots->all = {{&move}};
    player().health.begin(10, 1000);
    protect(*run, 1000);
    auto place = [&](int i, int step) {  // every other one in a row, the rest all around
      float way = i % 2 ? 2.4f * float(i) : 0, far = i % 2 ? std::sqrt(float(i)) : float(i) / 2;
      return from_angle(way + crowd.turns * float(step)) * (crowd.nearest + crowd.apart * far);
    };
    for (int i = 0; i < COUNT; ++i) dummy(place(i, 0)).health.begin(1e9);
    double helped = 0, largest = 0;
    for (int step = 0; step < STEPS; ++step) {
      if (step == CASTS) run->slots->all = {{}};  // from now on only what lasts is left
      step_run(*run, 0.1f);
      for (int i = 0; i < COUNT; ++i)
        run->enemies->alive[i]->body.at = player().body.at + place(i, step);
      run->shots->flying.each(
          [&](const Shot& shot) { largest = std::max(largest, double(shot.radius)); });
      for (const BuffStacks& stacks : player().buffs)
        helped += double(stacks.left.size()) * double(stacks.amount);
    }
    Outcome found{player().health.hp(), helped, largest};
    run->enemies->alive.each([&](const Enemy& enemy) { found.push_back(enemy.health.hp()); });
    return found;
  }
};

// Each number that a level or the evolution of a move raises is one that the move uses.
TEST_F(GrowthInARun, RaisesNothingInVain) {
  begin();
  for (const Move& row : MOVES) {
    if (row.pattern == Pattern::none && row.kind != MoveKind::buff) continue;
    const MoveNumbers fresh = numbers_at(row.id, 1);
    const float too_far = reach_of(*run, new_move(*run, row.id)) + 5;
    const Crowd crowds[] = {{20, 12, 0}, {120, 50, 0.03f}, {too_far, 12, 0}};
    std::vector<Outcome> before;
    for (const Crowd& crowd : crowds) before.push_back(outcome(row.id, fresh, crowd));

    auto matters = [&](const Mod& mod) {
      MoveNumbers grown = fresh;
      apply(grown, {mod});
      for (size_t i = 0; i < std::size(crowds); ++i)
        if (outcome(row.id, grown, crowds[i]) != before[i]) return true;
      return false;
    };
    EnumSet<Num> tried;
    for (int level = 1; level <= TOP_LEVEL; ++level)
      for (const Mod& mod :
           level < TOP_LEVEL ? next_step(row.id, level).mods : evolution_of(row.id).mods) {
        if (tried.has(mod.number)) continue;
        tried.add(mod.number);
        EXPECT_TRUE(matters(mod)) << name_of(row.id) << " at level " << level << ": number "
                                  << int(mod.number);
      }
  }
}

// What they place farther away has to be larger, too.
TEST_F(GrowthInARun, HurtsMoreWithALargerRadius) {
  for (MoveId id : {MoveId("fire-cinder-pools"), MoveId("fighting-leap")}) {
    const MoveNumbers fresh = numbers_at(id, 1);
    MoveNumbers wide = fresh;
    wide[Num::radius] *= 1.3f;
    auto left = [&](const MoveNumbers& numbers) {
      const Outcome found = outcome(id, numbers, {20, 12, 0.03f});
      return std::accumulate(found.begin() + 3, found.end(), 0.0);  // of the crowd's health
    };
    EXPECT_LT(left(wide), left(fresh)) << id_of(id);
  }
}
