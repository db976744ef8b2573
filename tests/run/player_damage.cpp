/*
 * Checks what a hit takes from the player: how reductions, types and shields change it, which
 * rescue steps in when it would kill, and what the player is told about it. Nearly everything goes
 * through hurt_player, and the result is read from the health, the floating texts and has_ended. A
 * hit leaves the player invulnerable for a while, so tests with several hits clear invuln or use a
 * harm that ignores it.
 */
#include "run/ending.h"
#include "run/notices.h"
#include "run/trial.h"

using Hurting = RunTest;

// Each hits a fresh player of 100 health.
TEST_F(Hurting, IsSoftenedInAFixedOrder) {
  // with prepares the run after it has begun and may be empty; left is the health that remains of
  // 100, where 0 also means that the run has ended.
  struct Case {
    const char* name;
    std::function<void(Run&, Ability&, Species&)> with;
    Harm harm;
    float left;
  };
  auto slot_of = [](Run& r, HeldItem item) { r.build->items[0] = item; };
  // Among the results: 0.2 still costs a whole point, the coat turns 50 into 40 but does nothing
  // against the pure hit, and the shield of 10 lets 15 of 25 through. Where several rescues are
  // ready, the health left tells which one acted: 1 for band or ability, 100 for the revive.
  const Case cases[] = {
      {"plain", {}, {20}, 80},
      {"never nothing", [](Run& r, Ability&, Species&) { r.build->perks.def = 0.8f; }, {0.2f}, 99},
      {"reduction",
       [&](Run& r, Ability&, Species&) { slot_of(r, HeldItem::bulwarkcoat); },
       {50},
       60},
      {"pure",
       [&](Run& r, Ability&, Species&) { slot_of(r, HeldItem::bulwarkcoat); },
       {50, Type::none, true},
       50},
      {"type", {}, {10, Type::fighting}, 87},
      {"two types",
       [](Run&, Ability&, Species& s) {
         // Two types turn 10 into 16 here, while the single type in the case before turns it into
         // 13.
         s.types = {Type::grass, Type::bug};
       },
       {10, Type::fire},
       84},
      {"useless", {}, {10, Type::ghost}, 97},
      {"resisted",
       [](Run&, Ability& a, Species&) { a.fx.resist_factor = 0.5f, a.fx.resist = {Type::fire}; },
       {10, Type::fire},
       95},
      {"first of a while", [](Run&, Ability& a, Species&) { a.fx.first_hit = 20; }, {10}, 95},
      {"arm's length",
       [](Run& r, Ability&, Species&) { r.slots->all = {{&new_move(r, "normal-crush")}}; },
       {40},
       70},
      {"arm's length of one half",
       [](Run& r, Ability&, Species&) {
         // One fused half is enough for the full effect: 40 becomes 30, as with the move alone.
         r.slots->all = {{&fused_move(r, new_move(r, "fire-bolt"), new_move(r, "normal-crush"))}};
       },
       {40},
       70},
      {"shield takes part", [](Run& r, Ability&, Species&) { add_shield(r, 10); }, {25}, 85},
      {"shield takes all", [](Run& r, Ability&, Species&) { add_shield(r, 10); }, {6}, 100},
      {"invulnerable", [](Run& r, Ability&, Species&) { r.player->invuln = 0.1f; }, {6}, 100},
      {"berry", [&](Run& r, Ability&, Species&) { slot_of(r, HeldItem::mendberry); }, {60}, 70},
      {"band before ability",
       [&](Run& r, Ability& a, Species&) { slot_of(r, HeldItem::brinkband), a.fx.laststand = 60; },
       {500},
       1},
      {"ability before revive",
       [&](Run& r, Ability& a, Species&) { r.defence->revives = 1, a.fx.laststand = 60; },
       {500},
       1},
      {"revive", [](Run& r, Ability&, Species&) { r.defence->revives = 1; }, {500}, 100},
      {"party", [](Run& r, Ability&, Species&) { r.setup.mode = Mode::party; }, {500}, 1},
      {"faint", {}, {100}, 0},
  };
  for (const Case& c : cases) {
    // The ability belongs to the fixture and would carry its effects into the next case.
    ability = {};
    begin();
    if (c.with) c.with(*run, ability, species);
    hurt_player(*run, c.harm);
    EXPECT_NEAR(player().health.hp(), c.left, 0.01f) << c.name;
    EXPECT_EQ(has_ended(*run), c.left == 0) << c.name;
  }
}

TEST_F(Hurting, IsSurvivedOnceByWhoHasPaidForIt) {
  change_save().upgrades[setup.species][Upgrade::revive] = 1;
  begin();
  hurt_player(*run, {500});
  EXPECT_EQ(player().health.hp(), 100);
  // The revive has just made the player invulnerable, so this hit has to ignore that in order to
  // land.
  hurt_player(*run, {.amount = 500, .ignores_invulnerability = true});
  EXPECT_TRUE(has_ended(*run));
}

TEST_F(Hurting, LeavesWhoIsSafeAsSafeAsBefore) {
  begin();
  add_shield(*run, 10);
  protect(*run, 2.5f);
  // The shield takes the 4 whole and 6 of the 26. Neither hit may replace the 2.5 seconds with the
  // shorter protection that follows a hit.
  for (float amount : {4.f, 26.f}) {
    hurt_player(*run, {.amount = amount, .ignores_invulnerability = true});
    EXPECT_EQ(player().invuln, 2.5f);
  }
}

TEST_F(Hurting, ABurnIsNoShelter) {
  ability.fx.first_hit = 25;
  begin();
  // 100 less a tick of 2 and half of 40 is 78; then 2 and a full 10 leave 66. The hits land right
  // after the ticks, so a tick gives no invulnerability.
  for (double left : {78., 66.}) {  // the first hit is halved, not the first tick
    hurt_player(*run, {.amount = 2, .tick = true});
    hurt_player(*run, {left == 78 ? 40.f : 10.f});
    EXPECT_EQ(player().health.hp(), left);
    player().invuln = 0;
  }
}

TEST_F(Hurting, ShowsWhatWasLostAndWhatHelped) {
  begin();
  run->defence->revives = 1;
  add_shield(*run, 10);
  hurt_player(*run, {4});
  player().invuln = 0;
  // The first hit left 6 of the shield, so 20 of these 26 are lost, and that is the number told.
  hurt_player(*run, {26});
  Enemy& near = dummy({50, 0});
  hurt_player(*run, {.amount = 500, .ignores_invulnerability = true});
  std::vector<std::string> told;
  for (const Floater& one : run->notices->floaters) told.push_back(one.text);
  EXPECT_EQ(told, (std::vector<std::string>{"Escudo", "-20", "-500", "¡Segunda oportunidad!"}));
  // The revive throws back enemies close by, here straight along x, away from the player.
  EXPECT_EQ(near.push, (Vec2{500, 0}));
}

TEST_F(Hurting, RescuesRestAfterwards) {
  ability.fx.laststand = 60;
  begin();
  run->build->items[1] = HeldItem::brinkband;
  run->defence->revives = 1;
  // The invulnerability left by a rescue stops the second hit of each round; clearing it lets the
  // next rescue be tried.
  for (float left : {1.f, 1.f, 100.f}) {  // item, ability, revive
    hurt_player(*run, {500});
    EXPECT_EQ(player().health.hp(), left);
    hurt_player(*run, {500});  // too soon
    EXPECT_EQ(player().health.hp(), left);
    player().invuln = 0;
  }
  // Just past the 60 seconds of the ability, so a rescue is ready again; the two hits after it are
  // more than what is left can stop.
  run->run_time = 61;
  hurt_player(*run, {500});
  EXPECT_EQ(player().health.hp(), 1);
  player().invuln = 0;
  hurt_player(*run, {500});
  player().invuln = 0;
  hurt_player(*run, {500});
  EXPECT_TRUE(has_ended(*run));
  EXPECT_EQ(heal_real(*run, 10), 0);
}

TEST_F(Hurting, NothingHealsUnderThatRuleButARevive) {
  setup.modifiers = {Modifier::nohealing};
  begin();
  run->defence->revives = 1;
  // Would heal visibly within two seconds if the rule did not forbid it.
  run->build->boosts[Boost::regen] = 10;
  hurt_player(*run, {30});
  play(2);
  EXPECT_NEAR(player().health.hp(), 70, 0.2f);
  // A higher maximum brings its own 20 points along, from 70 to 90, which the rule does not count
  // as healing.
  player().health.raise_max(20);
  play(2);
  EXPECT_NEAR(player().health.hp(), 90, 0.2f);
  hurt_player(*run, {500});
  play(2);
  // The revive fills up to the raised maximum of 120.
  EXPECT_NEAR(player().health.hp(), 120, 0.2f);
}
