/*
 * Steps and draws lasting attacks: standing areas that hit at intervals, rings that sweep from one
 * radius to another, and drains tied to one enemy. The add functions fill the pools in
 * `run.zones`, `update_zones` ages the entries and removes those that are over, and `draw_zones`
 * shows areas and rings, while drains show themselves through particles. Damage goes through
 * `strike_all` or `strike` with the move behind the entry. That move is held by a bare pointer, so
 * it must outlive its entries.
 */
#include "run/combat/zones.h"

#include "run/combat/strike.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/ground_patch.h"
#include "stage/particles.h"
#include "stage/strokes.h"

namespace {

constexpr int MAX_ZONES = 27;                                     // the oldest despawns
constexpr float SPARKLE_INTERVAL = 0.35f, DRAIN_INTERVAL = 0.5f;  // seconds
constexpr float MIN_PULL_DISTANCE = 6;                            // pixels from the centre
constexpr double DRAIN_HEALING = 0.012;  // share of the player's full health

// Works by distance alone, up to one and a half radii, so enemies outside the area get dragged in
// as well. A pull of 60 moves them by 1 pixel in a frame of 1/60 second.
void pull_into_zone(Run& run, const Zone& zone, float dt) {
  run.enemies->alive.each([&](Enemy& enemy) {
    float far = distance(enemy.body.at, zone.at);
    // Near the centre a step could overshoot and the direction would flip from frame to frame,
    // hence the inner limit.
    if (enemy.boss || far <= MIN_PULL_DISTANCE || far >= 1.5f * zone.spec.radius) return;
    shift(run, enemy, direction(zone.at - enemy.body.at) * zone.spec.pull * dt);
  });
}

void sparkle(Run& run, const Zone& zone) {
  const MoveLook& look = look_of(run, *zone.move);
  float r = zone.spec.radius;
  // Spread twice as wide as high, to lie flat on the ground: up to 24 pixels aside and 12 up or
  // down for a radius of 40.
  Vec2 aside{0.6f * run.fx_rng.range(-r, r), 0.3f * run.fx_rng.range(-r, r)};
  run.particles->sprite(look.shape, look.palette, zone.at + aside,
                        {.velocity = {0, -34}, .life = 0.5f});
}

void step_zone(Run& run, Zone& zone, float dt) {
  zone.age += dt;
  // Checked before the timers, so an area that runs out in this frame doesn't hit again.
  if (zone.age >= zone.spec.life) return run.zones->zones.remove(zone);
  if (zone.spec.pull > 0) pull_into_zone(run, zone, dt);
  // `hit_t` starts at 0.05, so with a life of 2 and an interval of 0.5 it hits at about 0.05,
  // 0.55, 1.05 and 1.55 seconds.
  if (timer_fires(zone.hit_t, zone.spec.interval, dt))
    strike_all(run, disc(zone.at, zone.spec.radius), *zone.move, zone.spec.factor);
  if (timer_fires(zone.sparkle_t, SPARKLE_INTERVAL, dt)) sparkle(run, zone);
}

// Hits everything that it has passed since the last frame, so that fast waves miss nothing.
void step_wave(Run& run, Wave& wave, float dt) {
  const WaveSpec& spec = wave.spec;
  wave.age += dt;
  if (spec.follows) wave.at = run.player->body.at;
  // The share is capped at 1, so a long last frame ends exactly at `spec.to`.
  float radius = mix(spec.from, spec.to, std::min(1.f, wave.age / spec.duration)),
        before = wave.reached;
  wave.reached = radius;
  // The band covers the way since the last frame plus the hitbox on both sides. From radius 50 to
  // 70 with a half width of 10, it is 40 wide around 60, so it spans 40 to 80.
  float swept = std::abs(radius - before) + 2 * spec.half_width;
  // Bands of successive frames overlap by the width of the hitbox, so `struck` is carried along
  // from frame to frame.
  strike_all(run, ring(wave.at, (radius + before) / 2, swept), *wave.move, spec.factor, 0.5f,
             &wave.struck);
  // Removed after the strike, so that the final radius still hits.
  if (wave.age >= spec.duration) run.zones->waves.remove(wave);
}

void leech_from(Run& run, const Leech& leech, Enemy& enemy) {
  const Creature& player = run.player->body;
  const MoveLook& look = look_of(run, *leech.move);
  Vec2 mouth = player.at - Vec2{0, SHOT_HEIGHT}, root = enemy.body.at - Vec2{0, SHOT_HEIGHT};
  run.particles->sprite(EffectShape::seed, look.palette,
                        enemy.body.at - Vec2{0, 0.6f * enemy.body.body_height},
                        {.velocity = {0, -30}});
  run.particles->beam(root, angle(mouth - root), distance(mouth, root), 3,
                      {.palette = look.palette});
  strike(run, enemy, *leech.move, 0.5f, enemy.body.at - player.at);
  // 1.2 % of full health, but at least 1: a maximum of 200 gives 2.4, and 50 gives 1 instead of
  // 0.6.
  heal_shown(run, std::max(1.0, DRAIN_HEALING * run.player->health.max()));
}

void step_leech(Run& run, Leech& leech, float dt) {
  // Looked up anew each frame, because the enemy may be gone by now; then the drain ends early.
  Enemy* enemy = run.enemies->alive.get(leech.enemy);
  leech.left -= dt;
  if (!enemy || leech.left <= 0) return run.zones->leeches.remove(leech);
  if (timer_fires(leech.drain_t, DRAIN_INTERVAL, dt)) leech_from(run, leech, *enemy);
}

}  // namespace

void add_zone(Run& run, PlayerMove& move, Vec2 at, const ZoneSpec& spec) {
  Pool<Zone>& zones = run.zones->zones;
  // Makes room before adding. Empty slots are skipped, and the loop goes on until fewer than
  // `MAX_ZONES` are left.
  for (int i = 0; zones.alive() >= MAX_ZONES; ++i)
    if (Zone* oldest = zones[i]) zones.remove(*oldest);
  zones.add({.move = &move, .at = at, .spec = spec});
  run.particles->ring(at, 0.4f * spec.radius, spec.radius, colour_of(run, move));
}

void add_wave(Run& run, PlayerMove& move, const WaveSpec& spec) {
  // `reached` starts at `spec.from`; from 0, the first step would also hit everything inside the
  // starting radius.
  run.zones->waves.add(
      {.move = &move, .at = run.player->body.at, .spec = spec, .reached = spec.from, .struck = {}});
}

Leech& add_leech(Run& run, PlayerMove& move, Enemy& enemy, float seconds) {
  return run.zones->leeches.add(
      {.move = &move, .enemy = run.enemies->alive.handle(enemy), .left = seconds});
}

bool is_leeched(const Run& run, Handle<Enemy> enemy) {
  bool found = false;
  run.zones->leeches.each([&](const Leech& leech) { found = found || leech.enemy == enemy; });
  return found;
}

void draw_zones(Canvas& canvas, const Run& run, const Rect& seen) {
  constexpr float FADE_SECONDS = 0.4f;
  run.zones->zones.each([&](const Zone& zone) {
    // Opaque until the last 0.4 seconds, then fading evenly: with 0.1 seconds left it is 0.25.
    float left = std::min(1.f, (zone.spec.life - zone.age) / FADE_SECONDS);
    Palette palette = look_of(run, *zone.move).palette;
    bool burns = is_fire(palette);
    Colour colour = burns ? tone_of(palette, Tone::middle) : colour_of(run, *zone.move);
    draw_patch(canvas, zone.at, zone.spec.radius, colour.alpha(left), zone.age, burns);
  });
  PixelPen pen(canvas, seen);
  run.zones->waves.each([&](const Wave& wave) {
    float left = 1 - wave.age / wave.spec.duration;
    // The added 0.33 keeps the ring visible until it is removed, rather than letting it fade to
    // nothing.
    draw_surge(pen, wave.at, wave.reached, tones_of(colour_of(run, *wave.move)),
               stepped_alpha(left + 0.33f));
  });
}

void update_zones(Run& run, float dt) {
  // The step functions may remove the very entry they are given while `each` is walking the pool.
  run.zones->zones.each([&](Zone& zone) { step_zone(run, zone, dt); });
  run.zones->waves.each([&](Wave& wave) { step_wave(run, wave, dt); });
  run.zones->leeches.each([&](Leech& leech) { step_leech(run, leech, dt); });
}
