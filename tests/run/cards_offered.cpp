/*
 * What an offer contains is tested here, for levels, held items and bonds. A choice is first owed
 * and then opened, mostly through ask_for, and either a key answers it or the test drops it by
 * assigning an empty offer. As the cards vary, several tests gather hundreds of offers and compare
 * counts or averages. Moves, boosts and items are set up directly in the run, to reach states that
 * would take long to play.
 */
#include <numeric>
#include <set>

#include "run/cards.h"
#include "run/cards/items.h"
#include "run/cards/levels.h"
#include "run/notices.h"
#include "run/results/deeds.h"

using CardsOffered = CardsTest;

// --- Levels

TEST_F(CardsOffered, BringNewMovesThatSuitTheCreature) {
  run->moves->banned = {"grass-orbit"};  // it is a creature of the meadows
  // One counter for each row of MOVES. look() starts them from zero, so each call judges 200
  // offers under the present slots only.
  std::array<int, MOVE_COUNT> seen;
  auto look = [&] {
    seen = {};
    for (int i = 0; i < 200; ++i) {
      owe(*run, Choice::level);
      open_offer(*run);
      for (const Card& card : cards())
        if (card.kind == CardKind::new_move) ++seen[size_t(card.move.row())];
      run->cards->offer = {};
    }
  };
  auto all = [&] { return std::accumulate(seen.begin(), seen.end(), 0); };
  look();
  struct {
    int moves = 0, times = 0;
  } own, normal;
  for (const Move& move : MOVES) {
    int times = seen[size_t(move.id.row())];
    if (!times) continue;
    EXPECT_TRUE(move.type == Type::grass || move.type == Type::normal) << id_of(move.id);
    auto& group = move.type == Type::grass ? own : normal;
    group.moves += 1;
    group.times += times;
  }
  // Cross-multiplied to stay in whole numbers: a move of the creature's own type must come more
  // than 1.5 times as often as a normal one. With averages of 90 and 50 it would compare 180 with
  // 150.
  EXPECT_GT(2 * own.times / own.moves, 3 * normal.times / normal.moves);
  auto times_of = [&](MoveId move) { return seen[size_t(move.row())]; };
  EXPECT_EQ(times_of("grass-orbit"), 0);

  // A third buff is never offered.
  add("normal-might-stance");
  add("normal-haste-stance");
  look();
  EXPECT_GT(all(), 0);
  for (const Move& move : MOVES)
    EXPECT_TRUE(move.kind != MoveKind::buff || times_of(move.id) == 0) << id_of(move.id);

  // With the starting move and the two stances this is the fourth, which fills the last slot.
  add("fire-orbit");
  look();
  EXPECT_EQ(all(), 0);  // all slots are full, until two moves share one
  // Slots 0 and 3 become one, so a place is free again and new moves return.
  bond(*run, *fired_by(*run, 0)[0], *fired_by(*run, 3)[0]);
  look();
  EXPECT_GT(all(), 0);
}

TEST_F(CardsOffered, MakeMovesStrongerAndThenEvolveThem) {
  PlayerMove& bolt = *fired_by(*run, 0)[0];
  while (bolt.level < TOP_LEVEL) {
    ask_for(Choice::level);
    if (!count(CardKind::move_level)) {
      // This offer had no card to strengthen a move. Dropping it unanswered leaves the level as it
      // was, and the loop asks again.
      run->cards->offer = {};
      continue;
    }
    int before = bolt.level;
    pick(CardKind::move_level);
    ASSERT_EQ(bolt.level, before + 1);
  }
  ask_for(Choice::level);
  EXPECT_EQ(cards()[0].kind, CardKind::evolution);  // never missed
  pick(CardKind::evolution);
  EXPECT_TRUE(bolt.evolved);
  ask_for(Choice::level);
  // An evolved move is finished: it brings neither a further level nor a second evolution.
  EXPECT_EQ(count(CardKind::evolution) + count(CardKind::move_level), 0);
}

TEST_F(CardsOffered, BringWhatMattersMoreOften) {
  // How many of the cards that are shown.
  auto average = [&](CardKind kind) {
    int sum = 0, offers = 0;
    for (int i = 0; i < 500; ++i) {
      run->cards->offer = {};
      offer_level(*run);
      sum += count(kind);
      // Only offers that really opened count, so the result is the mean number of such cards per
      // offer shown.
      offers += asks();
    }
    return float(sum) / float(offers);
  };
  EXPECT_NEAR(average(CardKind::new_move), 1.65f, 0.12f);  // all alike would make 1.35 …
  // Both moves are at the top level and not evolved, so an offer can hold at most two evolutions;
  // 1.57 of them are expected.
  run->slots->all = {{&new_move(*run, "fire-bolt", TOP_LEVEL)},
                     {&new_move(*run, "fire-nova", TOP_LEVEL)}};
  EXPECT_NEAR(average(CardKind::evolution), 1.57f, 0.12f);  // … and 1.17
}

TEST_F(CardsOffered, BecomeSmallBonusesWhenNothingGoodIsLeft) {
  run->slots->all = {{&new_move(*run, "fire-bolt", TOP_LEVEL)}};
  evolve(*run, *fired_by(*run, 0)[0]);
  // Heal is kept back as the one boost that can still rise.
  for (int i = 0; i < BOOST_COUNT; ++i)
    if (Boost(i) != Boost::heal) run->build->boosts[Boost(i)] = row_of(Boost(i)).max;
  float before = cooldown_factor(*run);
  for (int i = 0; i < 200; ++i) owe(*run, Choice::level);
  open_offer(*run);
  EXPECT_FALSE(asks());
  // One call settles one owed level without asking, so 199 of the 200 remain.
  EXPECT_EQ(waiting(Choice::level), 199);
  while (waiting(Choice::level)) open_offer(*run);
  EXPECT_NEAR(cooldown_factor(*run), before * 0.6f, 0.001f);  // no less, however many come
  EXPECT_GT(player().health.max(), 100);

  // And when nothing at all is left, levels are forgotten.
  run->build->boosts[Boost::heal] = row_of(Boost::heal).max;
  // Learned at the top level and evolved at once, these leave no move that could still grow.
  for (const char* move : {"fire-orbit", "fire-nova", "fire-spray"})
    evolve(*run, add(find_move(move), TOP_LEVEL));
  for (int i = 0; i < 3; ++i) owe(*run, Choice::level);
  // Three levels are owed and each call uses up one, even though it has nothing to give.
  for (int i = 0; i < 3; ++i) open_offer(*run);
  EXPECT_FALSE(asks());
  EXPECT_EQ(waiting(Choice::level), 0);
}

TEST_F(CardsOffered, HoldBackWhatAChallengeForbids) {
  setup.challenge = {"d:2026-12-25:0", 66};  // as you are
  begin(Mode::chal);
  PlayerMove& bolt = *fired_by(*run, 0)[0];
  // The move gains a level after each round, so the offers are checked along its whole climb,
  // including the top, where an evolution would otherwise be due.
  for (int level = 1; level <= TOP_LEVEL; ++level, level_up_move(bolt)) {
    ask_for(Choice::level);
    EXPECT_TRUE(asks());
    EXPECT_EQ(count(CardKind::new_move) + count(CardKind::healing), int(cards().size()));
    run->cards->offer = {};
  }
}

TEST_F(CardsOffered, CanBeExchangedAsOftenAsTheCreatureLearned) {
  run->build->perks.rerolls = 1;
  ask_for(Choice::level);
  EXPECT_EQ(buttons(), "Cambiar (1);");
  // The age falls when new cards are dealt, but not so far that presses are refused again: key 1
  // below works at once.
  float dealt = run->cards->age;
  send("key_down R");
  EXPECT_LT(run->cards->age, dealt);
  EXPECT_EQ(buttons(), "");
  send("key_down 1");  // without another wait
  EXPECT_FALSE(asks());
}

// --- Items

TEST_F(CardsOffered, BringEveryItemOnceBeforeAnyComesAgain) {
  std::vector<HeldItem> suitable;
  for (int i = 0; i < HELD_ITEMS; ++i) {
    Type needed = row_of(HeldItem(i)).only_for;
    // An item counts if it works in this run and is either for all types or for one that the
    // species has.
    if (item_works(*run, HeldItem(i)) && (needed == Type::none || species.has(needed)))
      suitable.push_back(HeldItem(i));
  }
  std::set<std::string> names;
  for (size_t i = 0; i < suitable.size(); ++i) {
    ask_for(Choice::item);
    // A set drops repeats: were one item dealt twice in these rounds, there would be fewer names
    // than suitable items.
    names.insert(cards()[0].title);
    send("key_down X");
    ASSERT_FALSE(asks());
  }
  EXPECT_EQ(names.size(), suitable.size());
  EXPECT_EQ(run->build->items[0], HeldItem::none);
}

TEST_F(CardsOffered, LetThePlayerKeepOrReplaceWhatIsHeld) {
  // The bag is dealt in this order: the first is taken, the second turned down, and the third
  // replaces another item.
  run->found_items->bag = {HeldItem::bigorb, HeldItem::studystone, HeldItem::sprintwrap};
  ask_for(Choice::item);
  EXPECT_EQ(cards().size(), 1u);
  send("key_down 1");
  EXPECT_EQ(run->build->items[0], HeldItem::bigorb);
  EXPECT_EQ(times(*run, Deed::item_taken), 1);
  ask_for(Choice::item);
  pick(CardKind::keep);
  EXPECT_EQ(run->build->items[0], HeldItem::bigorb);

  run->build->perks.items = 2;
  run->build->items[1] = HeldItem::tablescraps;
  ask_for(Choice::item);
  // Two held items give two cards for replacing, and one more keeps both. Key 2 therefore replaces
  // items[1].
  ASSERT_EQ(cards().size(), 3u);
  EXPECT_EQ(cards()[1].tag, "Sustituye: Sobras de la Boda");
  send("key_down 2");
  EXPECT_EQ(run->build->items[1], HeldItem::sprintwrap);
}

TEST_F(CardsOffered, NeverBringWhatWasDiscarded) {
  run->found_items->bag = {HeldItem::bigorb};
  ask_for(Choice::item);
  send("key_down R");
  // The bag held just the discarded item, so these offers draw from a bag that was filled again,
  // and it must stay out of that too.
  for (int i = 0; i < 60; ++i) {
    ask_for(Choice::item);
    EXPECT_NE(cards()[0].title, row_of(HeldItem::bigorb).name);
    send("key_down X");
  }
}

TEST_F(CardsOffered, GiveALevelForATreatWithItsCardsAtOnce) {
  run->build->items[0] = HeldItem::bigorb;
  run->found_items->bag = {HeldItem::leveltreat};
  player().xp = 3;
  ask_for(Choice::item);
  EXPECT_EQ(buttons(), "Skip;");
  send("key_down 1");
  EXPECT_EQ(player().level, 2);
  // The level is given outright, so the experience gathered towards the next one stays.
  EXPECT_EQ(player().xp, 3);
  EXPECT_EQ(run->build->items[0], HeldItem::bigorb);
  EXPECT_EQ(run->cards->offer.headline, "¡Subes de nivel!");
}

// --- Bonds

TEST_F(CardsOffered, BondTwoMovesThatFuseOnceBothHaveEvolved) {
  species.types = {Type::fire, Type::flying};
  ask_for(Choice::bond);
  EXPECT_FALSE(asks());  // it waits for a second move
  run->slots->all.clear();
  PlayerMove &nova = add("fire-nova", TOP_LEVEL), &other = add("normal-shove"),
             &orbit = add("flying-orbit", TOP_LEVEL);
  evolve(*run, nova);
  set_active(*run, 1);
  // The bond owed at the start was not lost. It opens by itself now that there are moves to join,
  // and 0.8 seconds are enough for presses to count.
  play(0.8f);
  ASSERT_EQ(cards().size(), 3u);
  send("key_down 3");
  ASSERT_EQ(cards().size(), 2u);  // the second question follows at once
  play(0.8f);
  // Key 3 took orbit, which leaves nova and other, so key 1 picks nova. Three slots become two,
  // and the active one holds the pair.
  send("key_down 1");
  EXPECT_EQ(run->slots->all.size(), 2u);
  EXPECT_EQ(active_group(*run).size(), 2u);
  EXPECT_EQ(waiting(Choice::bond), 0);
  play(5.5f);
  EXPECT_NE(said(*run).find(orbit.name), std::string::npos);  // must evolve first

  evolve(*run, orbit);
  // Old notices go, so that the name found below can only come from the fusion.
  run->notices->lines.clear();
  play(0.1f);
  ASSERT_EQ(active_group(*run).size(), 1u);
  EXPECT_EQ(active_group(*run)[0]->name, "Inferno Tempest");
  EXPECT_NE(said(*run).find("Inferno Tempest"), std::string::npos);

  // Another pair stays a pair.
  PlayerMove& last = add("fire-spray", TOP_LEVEL);
  while (other.level < TOP_LEVEL) level_up_move(other);
  for (PlayerMove* move : {&other, &last}) evolve(*run, *move);
  // Both have evolved, so what keeps them two is that they have no fusion.
  bond(*run, other, last);
  play(0.1f);
  EXPECT_EQ(active_group(*run).size(), 2u);
}
