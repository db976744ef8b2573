/*
 * Puts single enemies near the player and tells from the outcome what they do: damage, distance,
 * shots in flight, marked places and the number alive. Most tests are tables whose rows share one
 * run, so start_over clears the field and heals the player between them. After that, one() places
 * the enemy to be watched and play lets time pass. Several tables include a plain case that must
 * not show the effect, which proves that the check can fail.
 */
#include "content/behaviour.h"

#include "content/roles.h"
#include "run/combat/warning.h"
#include "run/enemies/enemy_shots.h"
#include "run/enemies/specials.h"
#include "run/results/tally.h"
#include "run/trial.h"
#include "run/world/terrain.h"
#include "stage/world.h"

namespace {

struct Behaviours : RunTest {
  void SetUp() override { begin(); }

  // Places the enemy to the right of the player, at the given distance. Its health of 1000 lets it
  // outlast the checks, and its speed of 30 is the measure for the distances in the tables.
  Enemy& one(Behaviour behaviour, float far) {
    const Species& kind = *find_species(roles().default_species);
    Enemy& enemy = make_enemy(*run,
                              {.species = &kind,
                               .behaviour = behaviour,
                               .health = 1000,
                               .speed = 30,
                               .damage = 10,
                               .shot_wait = 9,
                               .zones = 1,
                               .minion = &kind},
                              player().body.at + Vec2{far, 0});
    // Shortens the first waits to 1 second, so that attacks and skills fall within the few seconds
    // a row plays.
    enemy.mind.shot_wait = enemy.mind.skill_wait = 1;
    return enemy;
  }
  // Shots and warnings go too, since those of an earlier row could still strike. Invulnerability
  // is lifted because the last hit may have left some, and the next would then not hurt.
  void start_over() {
    run->enemies->alive.clear();
    run->enemy_shots->flying.clear();
    run->warnings->all.clear();
    run->slots->all = {{}};
    player().health.begin(100);
    player().invuln = 0;
  }
  // Holds only while the player starts from full health, as start_over sees to.
  bool is_hurt() { return player().health.share() < 1; }
  float far(const Enemy& enemy) { return distance(enemy.body.at, player().body.at); }
};

TEST_F(Behaviours, AreToldApartByWhatTheyDo) {
  struct Row {
    Behaviour behaviour;
    float far;
    std::function<bool(Enemy&)> does;  // what no chaser does
  };
  // Hurts the player without coming near, with so many shots or marked places at a time.
  auto strikes_from_afar = [&](int shots, int places) {
    // The numbers are copied, because this function is called long after strikes_from_afar has
    // returned.
    return [=, this](const Enemy&) {
      // The peaks over 3.3 seconds must match exactly, so a fan with four or six shots in flight
      // would fail.
      int most_shots = 0, most_places = 0;
      for (int i = 0; i < 33; ++i) {
        play(0.1f);
        most_shots = std::max(most_shots, run->enemy_shots->flying.alive());
        most_places = std::max(most_places, run->warnings->all.alive());
      }
      return is_hurt() && most_shots == shots && most_places == places;
    };
  };
  auto helps = [&](const std::function<bool(const Enemy&)>& is_helped) {
    // The copy matters here: is_helped refers to a temporary that is gone when the row is run.
    return [=, this](const Enemy& helper) {
      // dummy takes a place relative to the player, hence the subtraction. The other ends up 60
      // below the helper.
      Enemy& other = dummy(helper.body.at - player().body.at + Vec2{0, 60});
      // Half its health is gone, so that healing can show: 570 means at least 70 gained.
      other.health.begin(500, 1000);
      play(1.1f);
      return is_helped(other);
    };
  };
  using enum Behaviour;
  const Row ROWS[] = {
      {charger, 150,
       [&](Enemy& enemy) {
         // The first half second is for aiming. In the second, a chaser with speed 30 comes only
         // about 15 nearer, a charger more than 30.
         play(0.5f);
         float aimed_from = far(enemy);
         play(0.5f);
         return aimed_from - far(enemy) > 30;
       }},
      {ranged, 190, strikes_from_afar(1, 0)},
      {ranged, 60,
       [&](Enemy& enemy) {
         // It starts at 60 and has to back away, while a chaser would come closer.
         play(1);
         return far(enemy) > 70;
       }},
      {fan, 190, strikes_from_afar(5, 0)},
      {beamer, 190, strikes_from_afar(0, 1)},
      {zoner, 190, strikes_from_afar(0, 1)},
      {jumper, 190, strikes_from_afar(0, 1)},
      {jumper, 190,
       [&](Enemy& enemy) {
         // A chaser would cover about 66 in this time and still be some 124 away.
         play(2.2f);
         return far(enemy) < 40;
       }},
      {bomber, 40,
       [&](Enemy&) {
         // start_over does not reset the tally, so only the difference counts.
         const double before = run->tally->others.damage;
         play(1.3f);
         return is_hurt() && run->enemies->alive.alive() == 0 &&
                run->tally->others.damage == before + 1;  // its health was nobody's work
       }},
      {healer, 190, helps([](const Enemy& other) { return other.health.hp() >= 570; })},
      {shielder, 190, helps([](const Enemy& other) { return other.shield.left == 300; })},
      {summoner, 190, helps([&](const Enemy&) { return run->enemies->alive.alive() == 6; })},
      {thief, 60,
       [&](Enemy& enemy) {
         play(2);
         return far(enemy) > 100;
       }},
      {runner, 190,
       [&](Enemy& enemy) {
         // The player walks down for a second. A runner stays less than 80 behind in height, a
         // chaser is left farther back.
         send("key_down S");
         play(1);
         send("key_up S");
         return enemy.body.at.y > player().body.at.y - 80;
       }},
  };
  for (const Row& row : ROWS) {
    SCOPED_TRACE(id_of(row.behaviour));
    start_over();
    // The same check must fail for a chaser at the same distance, else it would tell nothing about
    // the behaviour.
    EXPECT_FALSE(row.does(one(chase, row.far)));
    start_over();
    EXPECT_TRUE(row.does(one(row.behaviour, row.far)));
  }
}

TEST_F(Behaviours, OfBossesAreAttacksThatCanBeLearnt) {
  struct Row {
    BossAttack attack;
    double takes;                 // from the player
    int places, shots;            // at once
    int more_places, more_shots;  // when it is furious
  };
  using enum BossAttack;
  const Row ROWS[] = {{slam, 13, 1, 0, 1, 0},   {dash, 12, 1, 0, 1, 0},
                      {leap, 12.5, 1, 0, 1, 0}, {rain, 11.5, 4, 0, 6, 0},
                      {beam, 12, 3, 0, 5, 0},   {volley, 8, 0, 7, 0, 9},
                      {nova, 7, 0, 14, 0, 18},  {circles, 14, 16, 0, 16, 0}};
  for (const Row& row : ROWS)
    for (bool furious : {false, true}) {
      SCOPED_TRACE(int(row.attack));
      start_over();
      Enemy& boss = one(Behaviour::chase, 60);
      boss.boss = true;
      // With 400 of 1000 health the boss is furious, with 900 it is not.
      boss.health.begin(furious ? 400 : 900, 1000);
      // Keeps its touch from hurting, so that the damage measured is that of the attack.
      boss.touch_wait = 99;
      // Each list holds the same attack twice, so whichever is drawn from, it is the one of the
      // row. No wait is left, and the stance lasts beyond the two seconds played.
      boss.brain = {.begun = true,
                    .near_attacks = {row.attack, row.attack},
                    .far_attacks = {row.attack, row.attack},
                    .stance_t = 99,
                    .wait = 0};
      int places = 0, shots = 0;
      // Ends with the first hit, so the health lost is that of a single strike.
      for (int i = 0; i < 120 && !is_hurt(); ++i) {
        play(1 / 60.f);
        if (i > 48) continue;  // the next one may begin
        places = std::max(places, run->warnings->all.alive());
        shots = std::max(shots, run->enemy_shots->flying.alive());
      }
      EXPECT_NEAR(100 - player().health.hp(), row.takes, 0.01);
      EXPECT_EQ(places, furious ? row.more_places : row.places);
      EXPECT_EQ(shots, furious ? row.more_shots : row.shots);
    }
}

TEST_F(Behaviours, BringMinionsThatSuitThePlaceAndTheMode) {
  Species leader = *find_species(roles().default_species), minion = leader;
  leader.types = {Type::water, Type::grass};
  struct Case {
    Mode mode;
    Type minion;
    bool comes;  // else another of the leader's own kind
  };
  // In a run of water type a fire minion is replaced by the leader's own kind, which has water. In
  // a normal run it comes.
  for (Case c : {Case{Mode::normal, Type::fire, true},
                 {Mode::type, Type::fire, false},
                 {Mode::type, Type::water, true}}) {
    setup.type = Type::water;
    begin(c.mode);
    minion.types = {c.minion, Type::none};
    // Searches to the right for the first wall, so that the summoner stands where its minions
    // could not.
    Tile cliff{12, 0};
    while (run->world->ground.terrain(cliff) != Terrain::wall) ++cliff.x;
    Enemy& caller = one(Behaviour::summoner, 0);
    caller.def.species = &leader;
    caller.def.minion = &minion;
    caller.body.at = middle_of(cliff);  // it hovers
    use_special(*run, caller, {1, 0});
    // The caller and four minions.
    EXPECT_EQ(run->enemies->alive.alive(), 5);
    run->enemies->alive.each([&](const Enemy& enemy) {
      if (&enemy == &caller) return;
      EXPECT_EQ(enemy.def.species, c.comes ? &minion : &leader);
      // The minions must have found open ground, though they were called from above a wall.
      EXPECT_FALSE(blocked(*run, enemy.body.at, enemy.body.radius / 2));
    });
  }
}

TEST_F(Behaviours, LeaveRoomForOthers) {
  Enemy &one = dummy({300, 0}), &other = dummy({301, 0});
  play(0.1f);
  // They start 1 apart and must have pushed each other away within a tenth of a second.
  EXPECT_GT(distance(one.body.at, other.body.at), 13);
}

TEST_F(Behaviours, TurnAgainstTheirOwnWhenMad) {
  // The last case is the counter-check: in its right mind the enemy spares the other, though that
  // is 30 away and the player 100.
  for (Status status : {Status::charm, Status::conf, Status::none}) {
    start_over();
    Enemy &mad = one(Behaviour::chase, 100), &other = dummy({130, 0});
    afflict(*run, mad, status);
    play(1.5f);
    EXPECT_EQ(lost(other) > 0, status != Status::none) << int(status);
  }
}

TEST_F(Behaviours, MeetWhatGuardsThePlayer) {
  struct Row {
    AbilityEffects ability;
    HeldItem item;
    double lost;
    std::function<bool(const Ailments&)> suffers;
  };
  auto calm = [](const Ailments& a) { return !a.suffers(); };
  // The first row has no guard and shows that touching alone costs the enemy nothing. A
  // contact_chance of 1 leaves nothing to luck.
  const Row ROWS[] = {
      {{}, HeldItem::none, 0, calm},
      {{.thorns = 12, .thorns_level = 3}, HeldItem::none, 15, calm},
      {{}, HeldItem::spikedhelm, 19, calm},
      {{}, HeldItem::eternalice, 0, [](const Ailments& a) { return a.slow == 0.3f; }},
      {{.contact_chance = 1, .contact = Status::para},
       HeldItem::none,
       0,
       [](const Ailments& a) { return a.has(Status::para); }},
      {{.contact_chance = 1, .contact = Status::poison},
       HeldItem::none,
       0,
       [](const Ailments& a) { return a.poison == 1; }},
  };
  for (const Row& row : ROWS) {
    SCOPED_TRACE(&row - ROWS);
    start_over();
    // Both ability and item are set in each row, so the guard of the row before does not stay.
    ability.fx = row.ability;
    run->build->items[0] = row.item;
    // It nearly stands on the player. Time runs only until the first hurt, so the enemy pays for
    // one touch.
    Enemy& enemy = one(Behaviour::chase, 5);
    while (!is_hurt()) play(1 / 60.f);
    EXPECT_EQ(lost(enemy), row.lost);
    EXPECT_TRUE(row.suffers(enemy.ailments));
  }
}

}  // namespace
