/*
 * Checks what springs, altars, chests and traps do for or to the player who stands near them.
 * Finds::find() starts a run, turns a special prop of its world into the wished one and puts the
 * player next to it; after that play() lets the find work. The tables give the expected effect of
 * each find or trap, and a new run for each row keeps one effect from reaching the next. A
 * reference from find() belongs to the run it started, so it is of no use after the next find() or
 * begin().
 */
#include "run/world/finds.h"

#include "run/combat/ally.h"
#include "run/events/capture.h"
#include "run/events/map_events.h"
#include "run/results/deeds.h"
#include "run/trial.h"
#include "run/world/pickups.h"
#include "run/world/traps.h"
#include "stage/world.h"

namespace {

struct Finds : RunTest {
  // The player stands right before it.
  Prop& find(Prop wished) {
    begin();
    run->slots->all = {{}};
    Prop* found = nullptr;
    run->world->props.each([&](Prop& prop) {
      if (prop.is_special()) found = &prop;
    });
    EXPECT_TRUE(found);
    // The copy below replaces the whole prop, so the place has to be carried over first.
    wished.at = found->at;
    *found = wished;
    player().body.at = found->at + Vec2{20, 0};
    return *found;
  }
};

TEST_F(Finds, GiveWhatTheyPromise) {
  struct Row {
    Prop find;
    // Until the first time nothing may be given, and by the second it must be, both counted from
    // the start of the row.
    float nothing_until, seconds;
    std::function<bool()> gives;
  };
  // Measures a stat with the altar's power and again with the power taken away, then puts it back.
  // The difference has to be the promised one, so other influences on the stat cancel out.
  auto lends = [this](float (*stat)(const Run&), float more) {
    return [=, this] {
      float lent = stat(*run);
      AltarPower power = *run->altar_power;
      *run->altar_power = {};
      float usual = stat(*run);
      *run->altar_power = power;
      // Hardly any time has passed when this is asked, so nearly all of the power's time must
      // still be left.
      return std::abs(lent - usual - more) < 0.01f && power.left > 24;
    };
  };
  auto opened = [this] {
    // Exactly one opening, even though the player goes on standing there.
    return times(*run, Deed::chest_opened) == 1 && run->pickups->all.alive() > 0;
  };
  using enum PropKind;
  // Finds that must be held are tried 0.1 seconds before and after their time. The plain chest
  // needs no holding and opens within one frame.
  const Row ROWS[] = {
      {{.kind = spring, .charge = SPRING_HEALTH},
       1.8f,
       2.2f,
       [&] { return player().health.hp() > 64; }},
      {{.kind = altar, .power = Power::fury}, 0, 0.1f, lends(attack_power, 0.5f)},
      {{.kind = altar, .power = Power::haste}, 0, 0.1f, lends(walking_speed, 40)},
      {{.kind = altar, .power = Power::aegis}, 0, 0.1f, lends(damage_reduction, 0.4f)},
      {{.kind = altar, .power = Power::frenzy}, 0, 0.1f, lends(cooldown_factor, -0.35f * 0.9f)},
      {{.kind = altar, .legend = true},
       LEGEND_HOLD_SECONDS - 0.1f,
       LEGEND_HOLD_SECONDS + 0.1f,
       [&] { return has_ally(*run); }},
      {{.kind = chest, .chest = Chest::big},
       CHEST_HOLD_SECONDS - 0.1f,
       CHEST_HOLD_SECONDS + 0.1f,
       opened},
      {{.kind = chest}, 0, 1 / 60.f, opened},
  };
  for (const Row& row : ROWS) {
    SCOPED_TRACE(&row - ROWS);
    find(row.find);
    // Comes after find(), whose new run would undo it. Half health leaves the spring something to
    // heal.
    player().health.begin(50, 100);
    play(row.nothing_until);
    EXPECT_FALSE(row.gives());
    // Only the rest of the time, since play() goes on from where the run stands: for the spring
    // 2.2 - 1.8 = 0.4 seconds.
    play(row.seconds - row.nothing_until);
    EXPECT_TRUE(row.gives());
  }
}

TEST_F(Finds, AltarsRefuseWhoHasCapturedAnAlly) {
  find({.kind = PropKind::altar, .legend = true});
  run->map_events->capture->friends[0] = {
      .here = true, .captured = true, .body = make_creature(species), .health = {}};
  // Long enough for the altar to send an ally to a player without one, as the table above shows.
  play(LEGEND_HOLD_SECONDS + 0.1f);
  EXPECT_FALSE(has_ally(*run));
}

TEST_F(Finds, TrapsStrikeWhoeverIsNear) {
  struct Row {
    Trap trap;
    double enemy_loses, player_loses;
    std::function<bool(const Ailments&)> suffers;
    // The one hold the player suffers; without a value it equals no Hold, so the loop below then
    // expects none.
    std::optional<Hold> held = {};
  };
  auto has = [](Status status) { return [status](const Ailments& a) { return a.has(status); }; };
  const Row ROWS[] = {
      {Trap::poison, 17, 10, [](const Ailments& a) { return a.poison == 5; }},
      {Trap::sticky, 4, 0, [](const Ailments& a) { return a.slow > 0.6f; }, Hold::slow},
      {Trap::fire, 108, 20, [](const Ailments&) { return true; }},
      {Trap::freeze, 10, 5, has(Status::freeze), Hold::freeze},
      {Trap::shock, 10, 6, has(Status::para), Hold::para},
      {Trap::sleep, 0, 0, has(Status::sleep), Hold::sleep},
      {Trap::confuse, 0, 0, has(Status::conf), Hold::conf},
  };
  for (const Row& row : ROWS) {
    SCOPED_TRACE(id_of(row.trap));
    begin();
    Enemy& enemy = dummy({60, 0});
    // The trap is 20 pixels from the player and 40 from the enemy, and both are within its reach.
    set_off(*run, row.trap, player().body.at + Vec2{20, 0});
    EXPECT_EQ(lost(enemy), row.enemy_loses);
    EXPECT_TRUE(row.suffers(enemy.ailments));
    EXPECT_NEAR(player().health.lost(), row.player_loses, 0.01);
    for (int i = 0; i < HOLD_COUNT; ++i)
      EXPECT_EQ(player().holds[Hold(i)] > 0, row.held == Hold(i)) << i;
  }

  // A creature sets it off, too, and some players don't mind.
  const Prop& trap = find({.kind = PropKind::trap, .trap = Trap::fire});
  // Moves from 20 to 60 pixels away, too far to set it off.
  player().body.at += {40, 0};
  play(0.1f);
  EXPECT_FALSE(trap.used);
  ability.fx.trap_proof = true;
  // Offsets count from the player, so this puts the creature right on the trap.
  dummy(trap.at - player().body.at);
  play(0.1f);
  EXPECT_TRUE(trap.used);
  EXPECT_EQ(player().health.hp(), 100);
}

}  // namespace
