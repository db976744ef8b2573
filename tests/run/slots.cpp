#include "run/player/slots.h"

#include "kit/language.h"
#include "progress/move_choices.h"
#include "run/hud/notices.h"
#include "run/results/deeds.h"
#include "run/results/tally.h"
#include "run/trial.h"

class SlotsOfRun : public RunTest {
 protected:
  // Begins with these in its slots, one in each.
  void begin_with(std::vector<MoveId> ids) {
    begin();
    run->slots->all.clear();
    for (MoveId id : ids) ASSERT_TRUE(learn(*run, new_move(*run, id, top_level)));
  }
  std::vector<std::vector<MoveId>> ids() const {
    std::vector<std::vector<MoveId>> all;
    for (const auto& slot : run->slots->all) {
      all.emplace_back();
      for (const PlayerMove* move : slot) all.back().push_back(move->id);
    }
    return all;
  }
  PlayerMove& move_in(int slot) { return *fired_by(*run, slot)[0]; }

  static constexpr MoveId a = "fire-bolt", b = "fire-nova", c = "fire-spray", d = "fire-orbit",
                          e = "normal-shove";
};

TEST_F(SlotsOfRun, FollowTheOrderOfThePlayer) {
  struct Case {
    std::vector<MoveId> bound, learned;
    std::vector<std::vector<MoveId>> slots;
    int active;  // the first one learned
  };
  const Case cases[] = {{{}, {a, b, c}, {{a}, {b}, {c}}, 0},
                        {{a, {}, b}, {b, a}, {{a}, {b}}, 1},
                        {{{}, {}, {}, a}, {a, b, c}, {{b}, {c}, {a}}, 2},
                        {{{}, {}, a, b}, {a, b, c}, {{c}, {b}, {a}}, 2},
                        {{{}, a}, {a, b, c, d}, {{b}, {a}, {c}, {d}}, 1}};
  for (const Case& test : cases) {
    change_save().pbind.clear();
    for (size_t i = 0; i < test.bound.size(); ++i)
      if (test.bound[i]) bind_set(handover().setup.dex, int(i), test.bound[i]);
    begin_with(test.learned);
    EXPECT_EQ(ids(), test.slots);
    EXPECT_EQ(run->slots->active, test.active);
  }
}

TEST_F(SlotsOfRun, AreFourOrSix) {
  begin_with({a, b, c, d});
  EXPECT_FALSE(learn(*run, new_move(*run, e)));
  run->build->perks.more_slots = 2;
  EXPECT_TRUE(learn(*run, new_move(*run, e)));
}

TEST_F(SlotsOfRun, FireBondedMovesTogether) {
  begin_with({a, b, c});
  bond(*run, move_in(2), move_in(0));
  EXPECT_EQ(ids(), (std::vector<std::vector<MoveId>>{{a, c}, {b}}));
  EXPECT_EQ(active_group(*run).size(), 2u);

  run->build->items[0] = HeldItem::lockedband;
  learn(*run, new_move(*run, d));
  bond(*run, move_in(1), move_in(2));
  EXPECT_EQ(run->slots->active, 0);  // it stays
  set_active(*run, 1);
  EXPECT_EQ(run->slots->active, 0);
  EXPECT_EQ(run->notices->floaters.back().text, t(row_of(HeldItem::lockedband).name));
}

TEST_F(SlotsOfRun, HoldWhatTwoMovesBecome) {
  begin_with({"fire-nova", "flying-orbit", a});
  PlayerMove &first = move_in(0), &second = move_in(1);
  float damage = first.numbers[Num::dmg];
  bond(*run, first, second);
  PlayerMove& known = fuse(*run, 0);
  EXPECT_EQ(known.name, "Inferno Tempest");
  EXPECT_EQ(saved().fusions, std::vector<std::string>{"inferno_tempest"});
  EXPECT_FLOAT_EQ(first.numbers[Num::dmg], damage * 2.2f);
  run->tally->of(first.id) = {40, 1};
  run->tally->of(second.id) = {60, 2};
  EXPECT_EQ(dealt_by(*run, known).damage, 100);

  bond(*run, known, move_in(1));
  EXPECT_EQ(fuse(*run, 0).name, "Inferno Tempest + " + std::string(name_of(a)));
  EXPECT_EQ(ids(), std::vector<std::vector<MoveId>>{{"fire-nova"}});
  EXPECT_EQ(times(*run, Deed::moves_fused), 2);
}
