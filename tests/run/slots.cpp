/*
 * Looks at how moves are laid out in slots when they are learned, bound by the player, bonded and
 * fused. begin_with fills the slots through learn, and ids turns them into plain lists for
 * comparison, one inner list for each slot. Bonding and fusing close up the slots, so move_in has
 * to be asked again after each change.
 */
#include "run/player/slots.h"

#include "kit/language.h"
#include "progress/move_choices.h"
#include "run/notices.h"
#include "run/results/deeds.h"
#include "run/results/tally.h"
#include "run/trial.h"

class SlotsOfRun : public RunTest {
 protected:
  // Begins with these in its slots, one in each.
  void begin_with(std::vector<MoveId> ids) {
    begin();
    run->slots->all.clear();
    for (MoveId id : ids) ASSERT_TRUE(learn(*run, new_move(*run, id, TOP_LEVEL)));
  }
  std::vector<std::vector<MoveId>> ids() const {
    std::vector<std::vector<MoveId>> all;
    for (const auto& slot : run->slots->all) {
      all.emplace_back();
      for (const PlayerMove* move : slot) all.back().push_back(move->id);
    }
    return all;
  }
  // Gives the first move of the slot, the one that leads a bonded group.
  PlayerMove& move_in(int slot) { return *fired_by(*run, slot)[0]; }

  static constexpr MoveId A = "fire-bolt", B = "fire-nova", C = "fire-spray", D = "fire-orbit",
                          E = "normal-shove";
};

TEST_F(SlotsOfRun, FollowTheOrderOfThePlayer) {
  struct Case {
    std::vector<MoveId> bound, learned;
    std::vector<std::vector<MoveId>> slots;
    int active;  // the first one learned
  };
  // Empty ids bind nothing, and moves without a binding fill the places left over. In the second
  // case B is learned first but belongs behind A, so active follows it to slot 1. In the fourth
  // just three slots are in use: A keeps slot 2, while B, bound to 3, ends in 1.
  const Case cases[] = {{{}, {A, B, C}, {{A}, {B}, {C}}, 0},
                        {{A, {}, B}, {B, A}, {{A}, {B}}, 1},
                        {{{}, {}, {}, A}, {A, B, C}, {{B}, {C}, {A}}, 2},
                        {{{}, {}, A, B}, {A, B, C}, {{C}, {B}, {A}}, 2},
                        {{{}, A}, {A, B, C, D}, {{B}, {A}, {C}, {D}}, 1}};
  for (const Case& test : cases) {
    // Bindings live in the save, so those of the case before have to go first.
    change_save().bound_moves.clear();
    for (size_t i = 0; i < test.bound.size(); ++i)
      if (test.bound[i]) bind_slot(setup.species, int(i), test.bound[i]);
    begin_with(test.learned);
    EXPECT_EQ(ids(), test.slots);
    EXPECT_EQ(run->slots->active, test.active);
  }
}

TEST_F(SlotsOfRun, KeepAFusedMoveWhereEitherHalfBelongs) {
  bind_slot(setup.species, 2, B);
  begin_with({A, C, B});
  bond(*run, move_in(0), move_in(2));
  fuse(*run, 0);
  ASSERT_TRUE(learn(*run, new_move(*run, D)));
  // The fused move goes by the id of A, which is not bound, yet it lands in slot 2 because B was
  // bound there.
  EXPECT_EQ(ids(), (std::vector<std::vector<MoveId>>{{C}, {D}, {A}}));
}

TEST_F(SlotsOfRun, AreFourOrSix) {
  begin_with({A, B, C, D});
  EXPECT_FALSE(learn(*run, new_move(*run, E)));
  // Two more slots on top of four make room for the fifth move.
  run->build->perks.more_slots = 2;
  EXPECT_TRUE(learn(*run, new_move(*run, E)));
}

TEST_F(SlotsOfRun, FireBondedMovesTogether) {
  begin_with({A, B, C});
  bond(*run, move_in(1), new_move(*run, D));  // which is in no slot
  EXPECT_EQ(ids(), (std::vector<std::vector<MoveId>>{{A}, {B}, {C}}));
  // The move named first leads the group and the other leaves its own slot: {A}, {B}, {C} becomes
  // {C, A}, {B}.
  bond(*run, move_in(2), move_in(0));
  EXPECT_EQ(ids(), (std::vector<std::vector<MoveId>>{{C, A}, {B}}));
  EXPECT_EQ(active_group(*run).size(), 2u);

  run->build->items[0] = HeldItem::lockedband;
  learn(*run, new_move(*run, D));
  bond(*run, move_in(1), move_in(2));
  EXPECT_EQ(run->slots->active, 0);  // it stays
  // The held item forbids the change: active stays 0, and the player is told so by a text with the
  // name of the item.
  set_active(*run, 1);
  EXPECT_EQ(run->slots->active, 0);
  EXPECT_EQ(run->notices->floaters.back().text, t(row_of(HeldItem::lockedband).name));
}

TEST_F(SlotsOfRun, HoldWhatTwoMovesBecome) {
  begin_with({"fire-nova", "flying-orbit", A});
  PlayerMove &first = move_in(0), &second = move_in(1);
  // Kept before fusing, because fuse changes the numbers of the first move in place.
  float damage = first.numbers[Num::dmg];
  bond(*run, first, second);
  PlayerMove& known = fuse(*run, 0);
  EXPECT_EQ(known.name, "Inferno Tempest");
  EXPECT_EQ(saved().fusions, std::vector<std::string>{"inferno_tempest"});
  EXPECT_FLOAT_EQ(first.numbers[Num::dmg], damage * 2.2f);
  run->tally->of(first.id) = {40, 1};
  run->tally->of(second.id) = {60, 2};
  // The fused move answers for both halves, 40 + 60.
  EXPECT_EQ(dealt_by(*run, known).damage, 100);
  known.wait = 9;
  const float shown = wait_if_chosen(known);
  for (int slot : {1, 0}) set_active(*run, slot);
  // Turning to the other slot and back must leave exactly the wait that was foretold, so the value
  // shown to the player is the one that comes true.
  EXPECT_EQ(known.wait, shown);

  bond(*run, known, move_in(1));
  // This pair has no name of its own, so both names are joined. The id stays that of the first
  // move.
  EXPECT_EQ(fuse(*run, 0).name, "Inferno Tempest + " + std::string(name_of(A)));
  EXPECT_EQ(ids(), std::vector<std::vector<MoveId>>{{"fire-nova"}});
  EXPECT_EQ(times(*run, Deed::moves_fused), 2);
}
