/*
 * Lets marked spots erupt near the player, one at a time. update_biome_hazards counts down to a
 * warning, threaten stores place and type in run.biome_hazards, and when strikes_in runs out the
 * strike hits the player and the enemies around that place. Burns and poison on the player go on
 * afterwards through a timer of their own, whatever the biome is by then.
 */
#include "run/world/biome_hazards.h"

#include <algorithm>

#include "content/species.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/warning.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/floaters.h"
#include "run/modes.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

constexpr float REACH = 74;  // pixels
constexpr float WARNING_SECONDS = 1.5f;
constexpr float MIN_INTERVAL = 9, MAX_INTERVAL = 15;    // seconds between two strikes
constexpr float MIN_DISTANCE = 70, MAX_DISTANCE = 260;  // pixels from the player
constexpr float AFTER_EFFECT_SECONDS = 3, AFTER_EFFECT_INTERVAL = 0.8f;  // of burns and poison
constexpr float PARALYSIS_CHANCE = 0.3f;                                 // of lightning

struct HazardRow {
  Type type;
  Type also_safe;  // another immune type, besides its own
  Colour colour;
};
constexpr HazardRow ROWS[] = {
    {Type::fire, Type::none, Colour(0xff7b3d)},
    {Type::ice, Type::none, Colour(0x8fe3ff)},
    {Type::electric, Type::ground, Colour(0xffe14d)},
    {Type::poison, Type::steel, Colour(0xc86bdc)},
};

// Null where the biome has no hazard, and also in modes without day and night.
const HazardRow* hazard_here(const Run& run) {
  if (!mode_of(run).day_night) return nullptr;
  for (const HazardRow& row : ROWS)
    if (row.type == run.world->ground.look().hazard) return &row;
  return nullptr;
}

bool is_immune(const Species& species, const HazardRow& hazard) {
  return species.has(hazard.type) ||
         (hazard.also_safe != Type::none && species.has(hazard.also_safe));
}

void update_after_effect(Run& run, float dt) {
  BiomeHazards& hazards = *run.biome_hazards;
  if (hazards.after_effect_t <= 0) return;
  hazards.after_effect_t -= dt;
  // The first tick comes 0.8 seconds after the strike, so three of them fit into the 3 seconds.
  if (!timer_fires(hazards.tick_t, AFTER_EFFECT_INTERVAL, dt)) return;
  // 1.5% of the maximum: 3 for a player with 200 health, and never less than 2.
  double damage = std::max(2.0, 0.015 * run.player->health.max());
  hurt_player(run, {.amount = float(damage), .tick = true});
}

void strike_player(Run& run, const HazardRow& hazard, Vec2 at) {
  const Player& p = *run.player;
  // The distance is taken at the eruption, not at the warning, so walking out of the mark in time
  // avoids it.
  if (has_ended(run) || distance(p.body.at, at) >= REACH) return;
  if (is_immune(*p.body.species, hazard))
    return float_text(run, p.body.head(4), t("¡Inmune!"), Colour(0xc8d0dc), 16);
  // With 100 health at second 300 this is 7 + 6 = 13; the least is 5.
  double damage = std::max(5.0, 0.07 * p.health.max() + 0.02 * run.run_time);
  hurt_player(run, {.amount = float(damage), .ignores_invulnerability = true});
  if (hazard.type == Type::ice) {
    hold_player(run, Hold::slow, 2);
  } else if (hazard.type == Type::electric) {
    if (run.rng.chance(PARALYSIS_CHANCE)) hold_player(run, Hold::para, 0.8f);
  } else {
    // Only fire and poison get here. A further strike sets the time anew and does not add to it.
    run.biome_hazards->after_effect_t = AFTER_EFFECT_SECONDS;
    run.biome_hazards->tick_t = AFTER_EFFECT_INTERVAL;
  }
}

void strike_enemies(Run& run, const HazardRow& hazard, Vec2 at) {
  run.enemies->alive.each([&](Enemy& enemy) {
    // Bosses are spared altogether, from the damage as well as from what follows it.
    if (enemy.boss || distance(enemy.body.at, at) >= REACH) return;
    if (is_immune(*enemy.def.species, hazard)) return;
    // At second 300 the damage is 30 + 15 = 45, and the push leads away from the middle of the
    // spot.
    hurt_enemy(run, enemy,
               {.amount = 30 + 0.05 * run.run_time,
                .colour = hazard.colour,
                .way = enemy.body.at - at,
                .push = 120});
    // Whoever fell from the damage gets no status on top.
    if (enemy.health.fallen()) return;
    if (hazard.type == Type::fire) add_burn(enemy, 1);
    if (hazard.type == Type::poison) add_poison(enemy, 1);
    if (hazard.type == Type::ice) add_slow(enemy, 0.5f, 2);
    if (hazard.type == Type::electric && run.rng.chance(PARALYSIS_CHANCE))
      afflict(run, enemy, Status::para, 0.6f);
  });
}

void strike_with_hazard(Run& run, const HazardRow& hazard, Vec2 at) {
  run.particles->ring(at, 6, 1.2f * REACH, hazard.colour, 0.45f, 5);
  run.particles->burst(at - Vec2{0, 10}, hazard.colour, 26, 200);
  shake(run, 3);
  play(Sfx::judge);
  strike_player(run, hazard, at);
  strike_enemies(run, hazard, at);
}

// Skips this time if there is no walkable place.
void threaten(Run& run, const HazardRow& hazard) {
  constexpr float FREE_RADIUS = 20;  // pixels
  Vec2 way = from_angle(run.rng.range(0, TAU));
  Vec2 at = run.player->body.at + way * run.rng.range(MIN_DISTANCE, MAX_DISTANCE);
  // The caller has already drawn the next interval, so a blocked place costs a whole wait and is
  // not tried again in the next frame.
  if (blocked(run, at, FREE_RADIUS)) return;
  BiomeHazards& hazards = *run.biome_hazards;
  hazards.at = at;
  hazards.type = hazard.type;
  // This countdown does the striking, while the warning only marks the ground. Both take the same
  // time, so that the mark ends with the eruption.
  hazards.strikes_in = WARNING_SECONDS;
  warn(run, {.area = disc(at, REACH),
             .delay = WARNING_SECONDS,
             .harm = {},
             .mark_only = true,
             .colour = hazard.colour});
}

}  // namespace

void update_biome_hazards(Run& run, float dt) {
  BiomeHazards& hazards = *run.biome_hazards;
  // Comes before the strike, so a new burn or poison loses no time in the frame in which it
  // begins.
  update_after_effect(run, dt);
  if (hazards.strikes_in > 0) {
    if ((hazards.strikes_in -= dt) > 0) return;
    // Goes by the stored type, not by the present biome: what was announced still erupts after a
    // change of biome.
    for (const HazardRow& row : ROWS)
      if (row.type == hazards.type) strike_with_hazard(run, row, hazards.at);
    return;
  }
  const HazardRow* here = hazard_here(run);
  // The order matters: next_t is reached only if the other conditions allow a hazard, so it stands
  // still in harmless biomes and while a boss lives.
  if (!here || has_ended(run) || boss_alive(run) || (hazards.next_t -= dt) > 0) return;
  hazards.next_t = run.rng.range(MIN_INTERVAL, MAX_INTERVAL);
  threaten(run, *here);
}

void bring_biome_hazard(Run& run) {
  const HazardRow* here = hazard_here(run);
  // Falls back on fire where the biome has no hazard of its own.
  threaten(run, here ? *here : ROWS[0]);
}

void end_biome_hazard(Run& run) {
  // Leaves next_t alone, so the wait for the next warning goes on from where it was.
  run.biome_hazards->strikes_in = run.biome_hazards->after_effect_t = 0;
}
