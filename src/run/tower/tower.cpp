/*
 * Carries the tower from floor to floor, with its whole state in the Tower that begin_tower makes,
 * so that call comes before all others. In each frame update_tower measures the player, then
 * either waits out a celebration, notices that the boss is gone, or counts towards its arrival
 * while enemies stream in. A won floor is logged and paid first, and climb moves on once the
 * celebration has run out. The public functions at the end turn floor, time and measured strength
 * into a clock, a crowd size and changes to single enemies.
 */
#include "run/tower/tower.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "content/species.h"
#include "engine/format.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/tower.h"
#include "run/combat/warning.h"
#include "run/ending.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/notices.h"
#include "run/owed.h"
#include "run/player/damage.h"
#include "run/player/experience.h"
#include "run/player/moves.h"
#include "run/player/pacts.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/tower/floor_boss.h"
#include "run/world/biome_cycle.h"
#include "stage/particles.h"

namespace {

constexpr float CELEBRATION_SECONDS = 1.2f;  // between a boss's fall and the rest

// Above the first of these floors bosses have escorts and enemies come in surges; above the second
// there are more of them. From the last one on it gets no harder.
constexpr int LAST_EASY_FLOOR = 10, CROWDED_FLOOR = 20, HARDEST_FLOOR = 30;
// Gives 0 up to floor 10 and 20 from floor 30 on: floor 5 gives 0, floor 25 gives 15, floor 60
// gives 20.
int difficulty_of(int floor) {
  return std::clamp(floor, LAST_EASY_FLOOR, HARDEST_FLOOR) - LAST_EASY_FLOOR;
}

// --- How strong the player has become

int run_levels(const Run& run) {
  const auto& boosts = run.build->boosts;
  int sum = std::accumulate(boosts.begin(), boosts.end(), 0);
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* move : slot) sum += move->level;
  return sum;
}

void measure_climber(Run& run, float dt) {
  constexpr float MEASURE_INTERVAL = 2;  // seconds
  Tower& tower = *run.tower;
  // The timer starts at 0, so the first frame measures at once and the factors are set before the
  // first enemies stream in.
  if ((tower.measure_t -= dt) > 0) return;
  tower.measure_t = MEASURE_INTERVAL;
  int won = run_levels(run), owned = up_total(run.setup.species);
  // With 40 levels won and 50 owned, health is multiplied by 1 + 0.4 + 0.2 = 1.6 and damage by 1 +
  // 0.16 + 0.1 = 1.26. The caps of 2 and 1.4 bound what a strong player has to face.
  tower.enemy_health_factor = std::min(2.0, 1 + 0.01 * won + 0.004 * owned);
  tower.enemy_damage_factor = std::min(1.4f, 1 + 0.004f * float(won) + 0.002f * float(owned));
}

// --- The crowd

float stream(const Run& run) {
  const Tower& tower = *run.tower;
  float seconds = float(tower_clock(run));
  // At the start of floor 1 the clock reads 20, which makes this about 0.43 before the crowd and
  // pact factors.
  float rate = (1.6f + 0.028f * seconds + 0.5f * std::pow(seconds / 60, 1.6f)) * 0.17f * 1.12f *
               (1 + 0.06f * float(difficulty_of(tower.floor)));
  // The stream thins out during a boss fight: to a quarter up to floor 20, to half above it.
  if (tower.boss_fight) rate *= tower.floor > CROWDED_FLOOR ? 0.5f : 0.25f;
  return rate * crowd_factor(run) * pact_factor(run, &PactEffects::spawn);
}

void surge(Run& run, float dt) {
  Tower& tower = *run.tower;
  // Returning before the countdown makes the surge timer stand still on easy floors and in the
  // boss fights up to floor 20, so no surge is saved up there.
  if (tower.floor <= LAST_EASY_FLOOR || (tower.boss_fight && tower.floor <= CROWDED_FLOOR)) return;
  if ((tower.surge_t -= dt) > 0) return;
  int difficulty = difficulty_of(tower.floor);
  // The pause shrinks from 44.5 seconds on floor 11 to 16 on floor 30, where the lower bound is
  // just reached.
  tower.surge_t = std::max(16.f, 46 - 1.5f * float(difficulty));
  bring_surge(run, 8 + difficulty, 0.6f);
}

// --- The boss

void bring_boss(Run& run) {
  constexpr double SECONDS_PER_FLOOR = 15;  // of a normal run, by which difficulty advances
  constexpr float ESCORT_ANGLE = 0.5f;      // between two of them
  Tower& tower = *run.tower;
  const Species& species = *tower.next_boss;
  Enemy& boss = spawn_boss(run, floor_boss_def(species, tower.floor, run.player->xp_next),
                           SECONDS_PER_FLOOR * tower.floor,
                           fill(t("Piso %d: %s"), tower.floor, species.name));
  // A handle, not a pointer, because the boss may vanish from the pool: update_tower takes a
  // failed lookup as its fall.
  tower.boss = run.enemies->alive.handle(boss);
  tower.boss_fight = true;
  tower.fight_began = run.run_time;
  // note_fight subtracts this and fight_began, so that the log covers the fight alone and not the
  // wait before it.
  tower.health_lost = run.player->health.lost();
  if (tower.floor <= LAST_EASY_FLOOR) return;
  // Floor 11 has 3 + 1 / 2 = 3 escorts in whole numbers, floor 30 has 13, or fewer if there is
  // less room. Even 13 of them, 0.5 radians apart, span only 6 radians and so stay within one
  // turn.
  int escorts = std::min(3 + difficulty_of(tower.floor) / 2, room_for_more(run));
  float side = run.rng.range(0, TAU);
  for (int i = 0; i < escorts; ++i) spawn_one(run, {.angle = side + ESCORT_ANGLE * float(i)});
}

// The handle of the former boss may stay, since it is not looked up while boss_fight is false. The
// pictures are asked for now, while the new boss is still BOSS_DELAY seconds away.
void begin_floor(Run& run, int floor) {
  Tower& tower = *run.tower;
  tower.floor = floor;
  tower.t = 0;
  tower.boss_fight = false;
  tower.next_boss = &floor_boss(floor);
  want_pictures(*tower.next_boss);
}

// --- The floor is won

TowerFloorLog note_fight(const Run& run) {
  const Tower& tower = *run.tower;
  const Health& health = run.player->health;
  auto whole = [](double x) { return int(std::lround(x)); };
  // If 100 health was lost before the fight, 250 by now, and the maximum is 300, damage_percent is
  // 50.
  return {.floor = tower.floor,
          .seconds = whole(run.run_time - tower.fight_began),
          .damage_percent = whole(100 * (health.lost() - tower.health_lost) / health.max()),
          .level = run.player->level,
          .boss_strength = std::round(100 * tower.enemy_health_factor) / 100};
}

void tell_pay(Run& run, const FloorPay& pay) {
  std::string told = fill(t("¡Piso %d superado!"), run.tower->floor);
  if (pay.first) told += std::string(fill("  +%d %s", pay.coins, t("monedas")));
  if (pay.relic) told += std::string(fill(" · %s", t("¡Reliquia de la Torre!")));
  say(run, told, 3.6f);
}

void give_bond(Run& run) {
  const Creature& body = run.player->body;
  owe(run, Choice::bond);
  float_text(run, body.head(22), t("¡Vínculo!"), PINK, 26);
  run.particles->ring(body.at, 8, 90, PINK, 0.7f);
  say(run, fill(t("¡Piso %d superado! Obtienes un vínculo de ataque"), run.tower->floor), 3.6f);
}

void reach_the_top(Run& run) {
  end_run(run,
          {std::string(t("¡TORRE COMPLETA!")), fill(t("Pisos superados: %d"), run.tower->cleared),
           fill(t("Derrotaste %d Vorlan"), times(run, Deed::creature_felled)), true});
}

void win_floor(Run& run) {
  constexpr int BOND_INTERVAL = 10;  // floors
  Tower& tower = *run.tower;
  // The entry has to be in the log before clear_floor, which is given the last one.
  tower.log.push_back(note_fight(run));
  ++tower.cleared;
  tell_pay(run, clear_floor(tower.log.back(), pact_factor(run, &PactEffects::coins)));
  play(Sfx::bossDown);
  run.enemies->alive.each([&](Enemy& enemy) { send_away(run, enemy, 0.4f); });
  run.particles->ring(run.player->body.at, 8, 200, GOLD, 0.7f);
  // The last floor ends the run here, without a celebration, a bond or a rest.
  if (tower.floor == TOWER_FLOORS) return reach_the_top(run);
  if (tower.floor % BOND_INTERVAL == 0) give_bond(run);
  // While this runs, update_tower returns before it looks for the boss, so the same fall is not
  // counted twice although boss_fight stays true until the next floor begins.
  tower.celebration_t = CELEBRATION_SECONDS;
  drop_all_warnings(run);
  protect(run, 2 * CELEBRATION_SECONDS);  // against shots still in the air, also after the rest
}

// Moves to the next floor before the rest and the pact are owed, so both find the new floor number
// and no boss fight.
void climb(Run& run) {
  run.tower->surge_t = 30;
  begin_floor(run, run.tower->floor + 1);
  slip_into_next_biome(run);
  drop_shield(run);
  owe(run, Choice::rest);
  owe(run, Choice::pact);
}

}  // namespace

void begin_tower(Run& run) {
  run.tower = std::make_unique<Tower>();
  begin_floor(run, tower_start());
  // Whoever starts on floor 11 gets 10 levels in place of the floors left out; these do not count
  // as cleared.
  int skipped = run.tower->floor - 1;
  for (int i = 0; i < skipped; ++i) gain_level(run);
  if (skipped > 0) say(run, fill(t("Piso %d"), run.tower->floor), 2);
}

void update_tower(Run& run, float dt) {
  Tower& tower = *run.tower;
  measure_climber(run, dt);
  if (tower.celebration_t > 0) {
    if ((tower.celebration_t -= dt) <= 0) climb(run);
    return;
  }
  if (tower.boss_fight && !run.enemies->alive.get(tower.boss)) return win_floor(run);
  // The floor's time stops once the boss is there, and with it tower_clock, so a long fight does
  // not raise the stream.
  if (!tower.boss_fight && (tower.t += dt) >= BOSS_DELAY) bring_boss(run);
  keep_streaming(run, stream(run), dt);
  surge(run, dt);
  prepare_pictures(run, dt);
}

double tower_clock(const Run& run) {
  const Tower& tower = *run.tower;
  // Floor 1 runs from 20 to about 70 and floor 2 begins at 62, so the clock falls back a little
  // after a win. Above floor 10 each floor adds 56 instead of 42: floor 11 begins at 454.
  return 20 + 42 * (tower.floor - 1) + 14 * std::max(0, tower.floor - LAST_EASY_FLOOR) +
         double(tower.t);
}

int tower_crowd(const Run& run) {
  // Nothing up to floor 20, 10 more on floor 25, and 20 from floor 30 on.
  return 2 * (std::clamp(run.tower->floor, CROWDED_FLOOR, HARDEST_FLOOR) - CROWDED_FLOOR);
}

// Multiplies the enemy's own values in place, so a second call on the same enemy would strengthen
// it again.
void adapt_to_climber(const Run& run, Enemy& enemy) {
  constexpr double MAX_BOSS_FACTOR = 1.5;
  const Tower& tower = *run.tower;
  auto pacts = [&](float PactEffects::*factor) { return pact_factor(run, factor); };
  // Unlike the other floor effects this goes on growing past floor 30. Without pacts it is 1.1 on
  // floor 15 and 2 on floor 60; bosses get half of the gain, thus 1.05 and 1.5.
  float faster = pacts(&PactEffects::foe_spd) *
                 (1 + 0.02f * float(std::max(0, tower.floor - LAST_EASY_FLOOR)));
  enemy.damage *= 1.12f * tower.enemy_damage_factor;
  if (enemy.boss) {
    enemy.damage *= pacts(&PactEffects::boss_dmg);
    enemy.speed *= (1 + faster) / 2;
    // A measured factor of 1.8 counts as 1.5 for a boss, which gives 1.2 * 1.5 = 1.8 before pacts,
    // while ordinary enemies get 1.15 * 1.8 = 2.07.
    toughen(enemy, 1.2 * std::min(MAX_BOSS_FACTOR, tower.enemy_health_factor) *
                       double(pacts(&PactEffects::boss_hp)));
  } else {
    enemy.speed *= faster;
    toughen(enemy, 1.15 * tower.enemy_health_factor * double(pacts(&PactEffects::foe_hp)));
  }
}
