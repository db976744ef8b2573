/*
 * Keeps one record for each kind of ware and turns the copies owned into effects. Lasting bonuses
 * are worked out on demand, as sums over the copies. The other wares act on a timer in
 * `update_wares`, or in the functions for a hit, a kill or harm to the player. These leave timers
 * and counts in the shared records, and some factors read them again: a kill starts the tailwind's
 * effect, and `ware_speed` is higher until `update_wares` has counted it down.
 */
#include "run/player/wares.h"

#include <algorithm>

#include "kit/colours.h"
#include "kit/language.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/targets.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

using enum Ware;

OwnedWare& own(Run& run, Ware ware) {
  return run.wares->all[ware];
}
const OwnedWare& own(const Run& run, Ware ware) {
  return run.wares->all[ware];
}
bool has(const Run& run, Ware ware) {
  return copies(run, ware) > 0;
}
// The sum over all copies.
float sum_of(const Run& run, Ware ware) {
  return row_of(ware).each * float(copies(run, ware));
}
bool is_working(const Run& run, Ware ware) {
  return own(run, ware).effect_t > 0;
}

// Counts calls and returns true every `full` times.
bool counts_to(Run& run, Ware ware, int full) {
  // Nothing is counted without a copy, since `||` stops first. With `full` at 15, fourteen calls
  // return false; the fifteenth returns true and starts again from 0.
  if (!has(run, ware) || ++own(run, ware).count < full) return false;
  own(run, ware).count = 0;
  return true;
}

void heal(Run& run, float share) {
  // Heals at least one point, even where the share of a small maximum is less: 2% of 30 would be
  // 0.6.
  heal_shown(run, std::max(1.0, run.player->health.max() * double(share)));
}

void show_ring(Run& run, float to, Colour colour, float life = 0.5f) {
  run.particles->ring(player_at(run), 6, to, colour, life);
}

void hurt_around(Run& run, Vec2 at, float reach, float damage, Colour colour) {
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, at) <= reach)
      hurt_enemy(run, enemy, {.amount = double(damage), .colour = colour});
  });
}

void strike_from_above(Run& run, int most, float reach, float damage, float per_level,
                       float ring_radius, Colour colour) {
  // Damage grows with the player's level: 80 with 8 per level makes 120 at level 5.
  for (Enemy* enemy : nearest(run, most, player_at(run), reach)) {
    run.particles->ring(enemy->body.at, 4, ring_radius, colour, 0.45f);
    hurt_enemy(run, *enemy,
               {.amount = double(damage + per_level * float(run.player->level)), .colour = colour});
  }
}

template <class Do>
void each_common(Run& run, float reach, Do act) {
  run.enemies->alive.each([&](Enemy& enemy) {
    if (!enemy.boss && distance(enemy.body.at, player_at(run)) <= reach) act(enemy);
  });
}

// ---- Wares that trigger by themselves, or after damage

struct Timed {
  // A row of either table below. In `PERIODIC` the interval is the time between triggers, in
  // `WHEN_HURT` the cooldown after one. `act` is a plain function pointer, so the lambdas in the
  // tables can't capture anything and must get all they need from the run.
  Ware ware;
  float interval;  // seconds
  void (*act)(Run& run);
};

constexpr Timed PERIODIC[] = {
    {canteen, 45, [](Run& run) { heal(run, 0.12f); }},
    {veil, 25,
     [](Run& run) {
       protect(run, 1.2f);
       show_ring(run, 90, Colour(0xcfc2ff));
     }},
    {starfall, 30, [](Run& run) { strike_from_above(run, 5, 460, 80, 8, 60, Colour(0xffe14a)); }},
    {aurora, 30,
     [](Run& run) {
       heal(run, 0.15f);
       protect(run, 1);
       show_ring(run, 110, Colour(0x9fffe0), 0.6f);
     }},
    {comet, 20, [](Run& run) { strike_from_above(run, 1, 520, 150, 15, 90, Colour(0xbfe8ff)); }},
    {chrono, 40,
     [](Run& run) {
       constexpr float REACH = 380;
       show_ring(run, REACH, Colour(0x9fe8ff), 0.7f);
       each_common(run, REACH, [](Enemy& enemy) { add_slow(enemy, 0.6f, 5); });
     }},
};

constexpr Timed WHEN_HURT[] = {
    {afterimage, 20, [](Run& run) { own(run, afterimage).effect_t = 2.5f; }},
    {thornscarf, 4,
     [](Run& run) {
       constexpr float REACH = 80;
       constexpr Colour THORNS{0x6bd66b};
       show_ring(run, REACH, THORNS, 0.35f);
       hurt_around(run, player_at(run), REACH, 14 + 3 * float(run.player->level), THORNS);
     }},
    {gustback, 8,
     [](Run& run) {
       constexpr float REACH = 140;
       constexpr float GUST_SPEED = 680;  // pixels a second: it carries them 110 pixels
       show_ring(run, REACH, Colour(0x9fd8ff), 0.4f);
       each_common(run, REACH, [&run](Enemy& enemy) {
         enemy.push += direction(enemy.body.at - player_at(run)) * GUST_SPEED;
       });
     }},
};

// ---- What a kill brings

void beat_drum(Run& run) {
  constexpr size_t KILLS = 10;
  constexpr double WITHIN = 6;  // seconds
  std::vector<double>& kills = run.wares->kills;
  // Dropping the oldest time keeps at most ten, so the front is the first of the last ten kills.
  // Ten kills 0.6 seconds apart span 5.4 seconds and start the drum; at 0.7 they span 6.3 and
  // don't. Kills during the effect are still recorded.
  if (kills.size() == KILLS) kills.erase(kills.begin());
  kills.push_back(run.run_time);
  if (kills.size() < KILLS || run.run_time - kills.front() > WITHIN || is_working(run, drum))
    return;
  kills.clear();
  own(run, drum).effect_t = 6;
  float_text(run, run.player->body.head(24), t("¡Tambor de Guerra!"), CORAL, 22);
}

void pay_for_boss(Run& run, const Enemy& boss) {
  constexpr int COINS = 8, MAX_CROWN_BOSSES = 3;
  constexpr Vec2 WITHIN{40, 30};
  if (has(run, coinpurse)) scatter(run, PickupKind::coin, boss.body.at, COINS, 10, WITHIN);
  // The crown pays for three bosses in total, however many copies there are. The coin purse above
  // has no such limit, and both can pay for the same boss.
  if (!has(run, crown) || own(run, crown).count >= MAX_CROWN_BOSSES) return;
  ++own(run, crown).count;
  scatter(run, PickupKind::coin, boss.body.at, COINS, 20, WITHIN);
  float_text(run, boss.head(50), t("¡Corona de la Abundancia!"), GOLD, 24);
}

}  // namespace

int copies(const Run& run, Ware ware) {
  return own(run, ware).copies;
}

void add_ware(Run& run, Ware ware) {
  constexpr float CHEST_FACTOR = 1.25f;
  // Only the first copy enters the list, so it has no duplicates. The dice stay out because
  // `roll_chest` sets their copies back to 0, and the next purchase would add them again.
  if (++own(run, ware).copies == 1 && ware != dice) run.wares->bought.push_back(ware);
  if (ware == tmap) run.world->finds.chests *= CHEST_FACTOR;
  // The first trigger comes a full interval after the purchase: 45 seconds for the canteen.
  // Another copy starts that wait afresh.
  for (const Timed& row : PERIODIC)
    if (row.ware == ware) own(run, ware).trigger_t = row.interval;
}

void update_wares(Run& run, float dt) {
  if (run.wares->bought.empty()) return;
  // This comes before the check for interiors, so cooldowns and effects run out inside too, while
  // `trigger_t` stands still there.
  for (OwnedWare& ware : run.wares->all) {
    count_down(ware.wait, dt);
    count_down(ware.effect_t, dt);
  }
  if (is_inside(run)) return;  // inside they only react, and don't trigger by themselves
  for (const Timed& row : PERIODIC) {
    if (!has(run, row.ware) || (own(run, row.ware).trigger_t -= dt) > 0) continue;
    own(run, row.ware).trigger_t = row.interval;
    row.act(run);
  }
}

float ware_speed(const Run& run) {
  return 1 + (is_working(run, afterimage) ? 0.35f : 0) + (is_working(run, tailwind) ? 0.25f : 0) +
         sum_of(run, swiftboots);
}

float ware_cooldown(const Run& run) {
  // Copies multiply instead of adding up, so with `each` below 1 the factor never reaches 0. If
  // `each` were 0.1, three copies would give 0.9 * 0.9 * 0.9 = 0.729, and about 0.634 with the
  // drum.
  return std::pow(1 - row_of(sandglass).each, float(copies(run, sandglass))) /
         (is_working(run, drum) ? 1.15f : 1);
}

float ware_damage_reduction(const Run& run) {
  return sum_of(run, shellplate);
}

float ware_experience(const Run& run) {
  return 1 + sum_of(run, notebook);
}

float ware_magnet(const Run& run) {
  return 1 + sum_of(run, magnetite);
}

float ware_size(const Run& run) {
  return 1 + sum_of(run, expandlens);
}

float ware_status(const Run& run) {
  return 1 + sum_of(run, hexing);
}

float ware_damage_over_time(const Run& run) {
  return 1 + sum_of(run, mystic);
}

float ware_damage(const Run& run, const Enemy& enemy) {
  double health = enemy.health.share();
  // The bonuses are added, not multiplied with each other. Ember and warhorn can't both count, and
  // between 40% and 70% of the enemy's health neither does. The opener depends on `struck`, so
  // this has to be called before the hit sets it.
  float factor = 1 + sum_of(run, infinity);
  if (health < 0.4) factor += sum_of(run, ember);
  if (health > 0.7) factor += sum_of(run, warhorn);
  if (enemy.boss || enemy.role == EnemyRole::elite) factor += sum_of(run, shatter);
  if (!enemy.boss && !enemy.struck) factor += sum_of(run, opener);
  if (run.player->health.share() < 0.5) factor += sum_of(run, berserk);
  return factor;
}

float spend_echo(Run& run) {
  constexpr float ECHO_FACTOR = 1.2f, ECHO_COOLDOWN = 12;
  if (!has(run, echo) || own(run, echo).wait > 0) return 1;
  own(run, echo).wait = ECHO_COOLDOWN;
  return ECHO_FACTOR;
}

// This damage doesn't count as a hit, so it can't trigger itself.
void wares_after_hit(Run& run, Enemy& enemy, float damage) {
  bool stands = !enemy.health.fallen();
  // Deals one point more than the health that is left. The return skips the wares below, so this
  // hit doesn't count towards the dragonfire either.
  if (has(run, executioner) && stands && !enemy.boss && enemy.health.share() < 0.1)
    return hurt_enemy(run, enemy, {.amount = enemy.health.hp() + 1, .colour = Colour(0xff4a4a)});
  if (has(run, mirror) && stands && run.rng.chance(0.12f))
    hurt_enemy(run, enemy, {.amount = 0.6 * double(damage), .colour = Colour(0xcfe8ff)});
  if (has(run, binding) && !enemy.boss && run.rng.chance(0.15f)) add_slow(enemy, 0.3f, 2);
  if (!counts_to(run, dragonfire, 25)) return;
  constexpr float REACH = 90;
  constexpr Colour FIRE{0xff7b3d};
  run.particles->ring(enemy.body.at, 6, REACH, FIRE, 0.4f, 4);
  // The blast has a minimum of 8: a hit of 5 would give only 4, while one of 50 gives 40. The
  // enemy that was hit is within reach of it too.
  hurt_around(run, enemy.body.at, REACH, std::max(8.f, 0.8f * damage), FIRE);
}

bool dodge(Run& run) {
  constexpr float PROTECTION_SECONDS = 0.3f;
  if (!has(run, ribbon) || !run.rng.chance(sum_of(run, ribbon))) return false;
  protect(run, PROTECTION_SECONDS);
  float_text(run, run.player->body.head(8), t("¡Esquivado!"), Colour(0x9fd8ff));
  return true;
}

void wares_after_harm(Run& run) {
  for (const Timed& row : WHEN_HURT) {
    if (!has(run, row.ware) || own(run, row.ware).wait > 0) continue;
    // Set before the effect, so the ware is already waiting if the effect should lead back here.
    own(run, row.ware).wait = row.interval;
    row.act(run);
  }
}

void wares_after_kill(Run& run, const Enemy& enemy) {
  constexpr int MAX_ROYAL_COINS = 300;  // in a run
  if (has(run, tailwind)) own(run, tailwind).effect_t = 0.8f;
  // More sprouts heal more, but not more often: the count is shared by all copies. For the
  // bloodstone, copies beyond the first change nothing here.
  if (counts_to(run, sprout, 15)) heal(run, sum_of(run, sprout));
  if (counts_to(run, bloodstone, 10)) heal(run, 0.02f);
  if (has(run, royal) && own(run, royal).count < MAX_ROYAL_COINS &&
      run.rng.chance(sum_of(run, royal))) {
    ++own(run, royal).count;
    earn(run, &Purse::coins, 1);
  }
  if (has(run, drum)) beat_drum(run);
  if (enemy.boss && enemy.role != EnemyRole::judgment) pay_for_boss(run, enemy);
}

float roll_chest(Run& run) {
  constexpr float ITEM_LOT = 0.85f, MAX_LOT = 0.999f;
  // Drawn before the dice are looked at, so a chest takes a number from `run.rng` with or without
  // them.
  float lot = run.rng.unit();
  if (has(run, dice)) {
    own(run, dice).copies = 0;
    return ITEM_LOT;
  }
  // The cap keeps the result below 1 when bonuses push it over: 0.95 with a bonus of 0.1 gives
  // 0.999.
  return std::min(MAX_LOT, lot + sum_of(run, fortune) + sum_of(run, luckycharm));
}
