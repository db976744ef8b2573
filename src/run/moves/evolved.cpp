/*
 * Replaces the usual attack of a few evolved moves, in one of two ways. An attack function takes
 * the place of a single cast and runs once per cooldown. A channel is called again and again at a
 * short interval while a target is in reach, and gets as its factor the share of a normal cast
 * that is due for one tick. The channel is looked up first, before a normal cast can start, and
 * its ticks pose the player themselves.
 */
#include "run/moves/evolved.h"

#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/fields.h"
#include "run/combat/reach.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "stage/particles.h"

namespace {

constexpr Colour GLINT{0xffd86a};

// There are three meteors even with fewer enemies: with one enemy near, the other two fall at
// random places up to 170 pixels to the side and 120 up or down.
void three_great_meteors(Run& run, const Cast& c) {
  Targets near = some(run, 3, c.from, reach_of(run, *c.move));
  for (int i = 0; i < 3; ++i) {
    Vec2 at = i < near.count ? near[i].body.at
                             : c.from + Vec2{run.rng.range(-170, 170), run.rng.range(-120, 120)};
    // They start 0.2 s apart. Below a move radius of 225 the minimum of 90 applies; a radius of
    // 300 gives 120.
    drop_meteor(run, *c.move, at,
                {.radius = std::max(90.f, 0.4f * c.radius),
                 .fall_seconds = 0.7f,
                 .delay = 0.2f * float(i),
                 .factor = 1.4f,
                 .scale = 3.5f});
  }
}

// Nine drops of 0.6 each make 5.4 times the move's damage if all of them hit one enemy.
void acid_spray(Run& run, const Cast& c) {
  Vec2 mouth = c.ahead(20);
  for (int i = 0; i < 9; ++i) {
    // Speed and life are drawn separately for each drop, so they fly between about 136 and 300
    // pixels and the cloud has no sharp edge.
    const ShotSpec spec{.speed = run.rng.range(400, 580),
                        .life = run.rng.range(0.34f, 0.52f),
                        .size = 8,
                        .factor = 0.6f};
    Shot& shot = shoot(run, *c.move, mouth, c.aim + run.rng.range(-0.42f, 0.42f), spec);
    shot.shape = EffectShape::blob;
    shot.trail = Trail::bubbles;
  }
  run.particles->burst(mouth - Vec2{0, SHOT_HEIGHT / 2}, colour_of(run, *c.move), 10, 200);
  shake(run, 5);
}

// Hits everything around the player.
void ghostly_fist(Run& run, const Cast& c) {
  MoveLook look = look_of(run, *c.move);
  look.melee = EffectShape::fist;
  Random& chance = run.fx_rng;
  // The fist appears at 70% of the reach, but that is only the picture: the hit below covers the
  // whole sector from the ground position.
  Vec2 chest = c.from - Vec2{0, SHOT_HEIGHT / 2},
       hand = chest + from_angle(c.aim) * 0.7f * c.radius;
  run.particles->sprite(EffectShape::fist, look.palette, hand,
                        {.life = 0.3f, .scale = 2, .fades = false, .certain = true});
  run.particles->burst(hand, colour_of(run, *c.move), 8, 110);
  for (int i = 0; i < 6; ++i)
    run.particles->sprite(EffectShape::shadow, look.palette,
                          hand + Vec2{chance.range(-30, 30), chance.range(-22, 22)},
                          {.velocity = {chance.range(-20, 20), -chance.range(35, 70)},
                           .life = chance.range(0.35f, 0.6f),
                           .scale = chance.range(0.8f, 1.3f)});
  run.particles->slash(chest, c.aim, c.radius, c.arc, look);
  strike_all(run, sector(c.from, c.aim, c.radius, c.arc), *c.move);
}

// Limits animation and sound, because the hits follow each other too quickly.
void pose(Run& run, const Cast& c, float interval, Clip clip) {
  constexpr int STROKES_PER_POSE = 3;
  // Numbers the strokes by the run's time, so no counter is needed. At an interval of 0.16 s,
  // second 0.5 is stroke 3 and starts a pose, while second 0.7 is stroke 4 and doesn't. A pose
  // lasts for three strokes, until the next one is due.
  if (int(run.run_time / double(interval)) % STROKES_PER_POSE != 0) return;
  do_attack(run.player->body, clip, interval * STROKES_PER_POSE, c.aim);
  const Move& row = row_of(c.move->id);
  play_shot(row.kind, row.type);
}

// The arc is the full angle here, half of it to each side of the aim; for the fists below, the
// constant is half of the angle.
constexpr float CHILL_INTERVAL = 0.16f, CHILL_REACH = 250, CHILL_ARC = 0.95f;
void freezing_wind(Run& run, const Cast& c, float factor) {
  pose(run, c, CHILL_INTERVAL, Clip::charge);
  MoveLook look = look_of(run, *c.move);
  Random& chance = run.fx_rng;
  for (int i = 0; i < 6; ++i) {
    float way = c.aim + chance.range(-CHILL_ARC, CHILL_ARC) / 2;
    run.particles->sprite(
        i % 2 ? EffectShape::grain : EffectShape::wind, look.palette,
        c.from - Vec2{0, 0.6f * SHOT_HEIGHT} + from_angle(way) * chance.range(10, 60),
        {.velocity = from_angle(way) * chance.range(420, 560), .life = 0.42f, .angle = way});
  }
  // All are struck in the direction of the aim, not away from the player.
  each_reached(run, sector(c.from, c.aim, CHILL_REACH, CHILL_ARC), *c.move, 0.5f,
               [&](Enemy& enemy) { strike(run, enemy, *c.move, factor, from_angle(c.aim)); });
}

constexpr float FISTS_INTERVAL = 0.06f, FISTS_REACH = 135, FISTS_HALF_ARC = 0.55f;
void show_fists(Run& run, const Cast& c) {
  MoveLook look = look_of(run, *c.move);
  Random& chance = run.fx_rng;
  Vec2 chest = c.from - Vec2{0, SHOT_HEIGHT / 2};
  for (int i = 0; i < 6; ++i) {
    // Stays within 80% of the arc that is hit, so the drawn fists don't start outside it.
    float way = c.aim + 0.8f * FISTS_HALF_ARC * chance.range(-1, 1);
    Vec2 at = chest + from_angle(way) * FISTS_REACH * chance.range(0.15f, 0.8f);
    run.particles->sprite(i % 2 ? EffectShape::chop : EffectShape::fist, look.palette, at,
                          {.velocity = from_angle(way) * chance.range(270, 400),
                           .life = chance.range(0.16f, 0.26f),
                           .scale = chance.range(1.1f, 1.7f),
                           .fades = false});
  }
  run.particles->spark(chest + from_angle(c.aim) * 26, GLINT, from_angle(c.aim), 3);
}

void hail_of_fists(Run& run, const Cast& c, float factor) {
  constexpr int STROKES_PER_HIT = 3;
  pose(run, c, FISTS_INTERVAL, Clip::attack);
  show_fists(run, c);
  shake(run, 2);
  // Only every third tick deals damage, with three times the factor, so the total stays the same:
  // ticks of 0.1 become one hit of 0.3. The count is kept in the move, since a tick has no memory
  // of its own, and carries over when the target is lost.
  if (++c.move->strokes % STROKES_PER_HIT != 0) return;
  Area reached = sector(c.from, c.aim, FISTS_REACH, 2 * FISTS_HALF_ARC);
  each_reached(run, reached, *c.move, 0.5f, [&](Enemy& enemy) {
    run.particles->burst(enemy.body.body(), GLINT, 5, 190);
    strike(run, enemy, *c.move, factor * STROKES_PER_HIT, from_angle(c.aim));
  });
}

}  // namespace

// Ignores which way the move evolved, so both evolutions get the same attack.
AttackFunction evolved_attack_of(const PlayerMove& move) {
  if (!move.evolved) return nullptr;
  if (move.id == MoveId("dragon-flame-ray")) return three_great_meteors;
  if (move.id == MoveId("poison-mine")) return acid_spray;
  if (move.id == MoveId("ghost-grasp")) return ghostly_fist;
  return nullptr;
}

const Channel* channel_of(const PlayerMove& move) {
  // Static, because callers get a pointer into the table.
  static constexpr Channel CHANNELS[] = {
      {"ice-chill-field", CHILL_INTERVAL, CHILL_REACH, freezing_wind},
      {"fighting-blow", FISTS_INTERVAL, FISTS_REACH, hail_of_fists},
  };
  for (const Channel& channel : CHANNELS)
    if (move.uses_gift() && channel.move == move.id) return &channel;
  return nullptr;
}
