// Attacks that spread or shine: rings and rays.

#include "content/enum_array.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/reach.h"
#include "run/countdown.h"
#include "run/draw_order.h"
#include "run/moves/fused.h"
#include "run/player/player.h"
#include "stage/layers.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"

namespace fused {

// --- Nova

constexpr float RING_SECONDS = 0.7f;

// Releases the rings one after another. Each starts ahead of where the player is at that moment,
// so a moving player leaves rings with different centres. Odd rings are of the second kind if the
// spec has one, and the sound rises in pitch with each ring. The sky is held for all the intervals
// plus the life of one ring.
void begin(Run& run, PlayerMove& move, const Nova& spec) {
  darken(run, move, spec.sky, spec.interval * float(spec.rings) + RING_SECONDS);
  in_turn(run, spec.rings, spec.interval, [&move, &spec](Run& then, int i) {
    bool other = i % 2 && spec.other.shape != EffectShape::none;
    add(then, move, ahead(then), Ripple{.spec = &spec, .other = other});
    play(Sfx::signature, 1 + 0.1f * float(i));
  });
}

namespace {

// An enemy hit by rings of both kinds explodes, once.
void clash(Run& run, const Piece& piece, const Ripple& ripple, const Enemy& enemy) {
  // These sets belong to the attack, not to a ring, so they remember hits from earlier rings. If
  // ring 0 and then ring 1 hit an enemy, it is found in both sets and explodes; when ring 2 comes,
  // exploded.add fails and nothing more happens. That add must stay last in the condition, or
  // enemies hit by one kind only would be entered as exploded.
  Attacks::Shared& shared = run.fused->shared;
  Handle<Enemy> who = run.enemies->alive.handle(enemy);
  (ripple.other ? shared.by_second : shared.by_first).add(who);
  if (!(ripple.other ? shared.by_first : shared.by_second).has(who) || !shared.exploded.add(who))
    return;
  run.particles->ring(enemy.body.at, 16, 80, Colour(), 0.35f, 4);
  burst(run, *piece.move, enemy.body.at, 70, ripple.spec->clash);
}

// The ring starts fast and slows down: at half its time it has 75% of its radius. The age is
// capped, so a late update cannot make it shrink again.
float nova_radius(const Nova& spec, float age) {
  float left = 1 - std::min(1.f, age / RING_SECONDS);
  return spec.radius * (1 - left * left);
}

}  // namespace

bool act(Run& run, Piece& piece, Ripple& ripple, float) {
  constexpr float TORMENT_FACTOR = 1.5f, RING_WIDTH = 30;
  const Nova& spec = *ripple.spec;
  // The inner edge lies 30 pixels within the radius of the previous update. It must be computed
  // before reached is overwritten below.
  float radius = nova_radius(spec, piece.age), before = ripple.reached - RING_WIDTH;
  ripple.reached = radius;
  int struck = 0;
  // Takes the middle radius and the width: a band from 60 to 100 is given as 80 and 40. Since it
  // covers everything passed since the last update, long frames leave no gaps.
  Area band = ring(piece.at, (radius + before) / 2, radius - before);
  each_reached(run, band, *piece.move, 0.5f, [&](Enemy& enemy) {
    // Successive bands overlap, so each ring needs its own list to hit an enemy only once.
    if (!ripple.struck.add(run.enemies->alive.handle(enemy))) return;
    bool worse = spec.torments && enemy.ailments.suffers();
    strike(run, enemy, *piece.move, spec.hit * (worse ? TORMENT_FACTOR : 1),
           enemy.body.at - piece.at);
    if (spec.clash > 0) clash(run, piece, ripple, enemy);
    ++struck;
  });
  // Counts only the enemies new in this update, so nobody is healed for twice.
  if (spec.heals) heal_for_each(run, struck);
  return piece.age < RING_SECONDS;
}

void draw(const Brush& brush, const Piece& piece, const Ripple& ripple) {
  const Nova& spec = *ripple.spec;
  const Motif& motif = ripple.other ? spec.other : spec.motif;
  // Uses the same function as act, so the visible edge is the edge that hits.
  float radius = nova_radius(spec, piece.age), alpha = stepped_alpha(1 - piece.age / RING_SECONDS);
  draw_surge(brush.pen, piece.at, radius, tones_of(brush.palette(motif)), alpha);
  constexpr int RIDERS = 12;
  for (int i = 0; i < RIDERS; ++i) {
    // Twelve riders stand 30 degrees apart and circle slowly while the ring carries them outwards.
    float at = TAU * float(i) / RIDERS + 0.6f * piece.age;
    brush.sprite(motif,
                 piece.at + Vec2{std::cos(at), 0.9f * std::sin(at)} * (radius - 4) - Vec2{0, 9}, 2,
                 at, piece.age, alpha);
  }
}

// --- The sky

void darken(Run& run, PlayerMove& move, Sky sky, float seconds) {
  // A clear sky adds no piece, so callers can pass on any spec without checking.
  if (sky != Sky::clear)
    add(run, move, run.player->body.at, Heaven{.sky = sky, .duration = seconds});
}

// The sky has no effect on the fight; the piece exists only to be drawn for its duration.
bool act(Run&, Piece& piece, Heaven& heaven, float) {
  return piece.age < heaven.duration;
}

// The moon is drawn as a faint reflection on the ground, so that it hides nothing.
void draw(const Brush& brush, const Piece& piece, const Heaven& heaven) {
  constexpr float MOON_HEIGHT = 120, MOON_RADIUS = 62, NIGHT_OPACITY = 0.34f;
  constexpr EnumArray<Sky, Colour, 4> SHADES =
      by_id<Sky, Colour>({{Sky::clear, {}},
                          {Sky::storm, Colour(0x0a1030)},
                          {Sky::eclipse, Colour(0x08001a)},
                          {Sky::red_moon, Colour(0x40000c)}});
  bool red = heaven.sky == Sky::red_moon;
  // Half a sine wave, raised and cut off at 1: the sky darkens during the first 14% or so of the
  // duration, stays, and clears during the last 14%. The moon's height and opacity follow the same
  // value.
  float risen = std::min(1.f, 2.4f * std::sin(PI * piece.age / heaven.duration));
  Vec2 at = piece.at - Vec2{0, MOON_HEIGHT * risen};
  brush.canvas.place({ORDER_WORLD, LAYER_EFFECTS, -1});  // below the attack's effects
  brush.canvas.box(brush.pen.near, SHADES[heaven.sky].alpha(NIGHT_OPACITY * risen));
  brush.on_ground();
  if (heaven.sky == Sky::storm) return;
  // The larger disc must come first: the moon drawn over it leaves a glowing rim 7 pixels wide.
  draw_pixel_disc(brush.canvas, at, MOON_RADIUS + 7,
                  Colour(red ? 0xff5a66 : 0xffcf66).alpha(0.7f * risen));
  draw_pixel_disc(brush.canvas, at, MOON_RADIUS, Colour(red ? 0xc81e38 : 0x05020a).alpha(risen));
  if (!red) return;
  for (Vec2 crater : {Vec2{-22, -14}, {16, 10}, {-8, 28}, {24, -26}})
    draw_pixel_disc(brush.canvas, at + crater, 9, Colour(0x98122a).alpha(risen));
}

// --- Rays

constexpr float RAY_INTERVAL = 0.14f;
constexpr float SEVERAL_RAYS_FACTOR = 0.55f;  // on the damage of each

// The rays start together at the same place and differ only in their number, from which
// angle_of_ray finds their directions.
void begin(Run& run, PlayerMove& move, const Rays& spec) {
  for (int i = 0; i < spec.count; ++i)
    add(run, move, ahead(run), Ray{.spec = &spec, .number = i, .aim = run.fused->front});
}

namespace {

// Either a swaying fan or a rotating wheel.
float angle_of_ray(const Ray& ray, float beam_t) {
  const Rays& spec = *ray.spec;
  float way = ray.aim + spec.turn * beam_t;
  // A single ray has no fan, and the return also avoids dividing by a count of zero below.
  if (spec.count < 2) return way;
  // Three rays lie at -0.5, 0 and 0.5 of the fan. The sine makes the fan breathe between 20% and
  // 100% of its full width, starting at 60%.
  if (spec.fan > 0)
    return way + (float(ray.number) / float(spec.count - 1) - 0.5f) * spec.fan *
                     (0.6f + 0.4f * std::sin(5 * beam_t));
  // Without a fan the rays share the full circle: four stand 90 degrees apart.
  return way + TAU * float(ray.number) / float(spec.count);
}

}  // namespace

bool act(Run& run, Piece& piece, Ray& ray, float dt) {
  const Rays& spec = *ray.spec;
  // The origin follows the player throughout, even after the direction is fixed.
  piece.at = ahead(run);
  float beam_t = piece.age - spec.charge;
  if (beam_t < 0) {
    // The aim follows the player's front only while charging. Once the beam fires it stays fixed,
    // and just the turn and the sway move it.
    ray.aim = run.fused->front;
    return true;
  }
  if (beam_t >= spec.duration) return false;
  shake(run, 2);
  if (timer_fires(ray.hit_t, RAY_INTERVAL, dt)) {
    // Where several rays overlap, each deals its share: three together make 1.65 times the hit.
    float hit = spec.hit * (spec.count > 1 ? SEVERAL_RAYS_FACTOR : 1);
    strike_all(run, strip(piece.at, angle_of_ray(ray, beam_t), spec.length, spec.width),
               *piece.move, hit);
  }
  return true;
}

namespace {

// Round, so that the beam swells out of the body.
void draw_muzzle(const Brush& brush, const Beam& beam) {
  struct Layer {
    float part;  // of the beam's width
    Tone tone;
  };
  // From the widest to the narrowest, since each disc covers the middle of the one before.
  for (const Layer& layer :
       {Layer{0.95f, Tone::dark}, {0.88f, Tone::middle}, {0.5f, Tone::light}, {0.2f, Tone::white}})
    draw_pixel_disc(brush.canvas, beam.at, layer.part * beam.width / 2, beam.tones[layer.tone]);
}

}  // namespace

void draw(const Brush& brush, const Piece& piece, const Ray& ray) {
  const Rays& spec = *ray.spec;
  // Where it starts, as a share of the distance from the body to its hitbox.
  constexpr float START_SHARE = 0.4f;
  Vec2 from = mix(brush.run.player->body.at, piece.at, START_SHARE) - Vec2{0, SHOT_HEIGHT};
  Palette palette = brush.palette(spec.motif);
  // Held at 0 while charging, so that the thin line shows the direction in which the beam will
  // open.
  float beam_t = piece.age - spec.charge, way = angle_of_ray(ray, std::max(0.f, beam_t));
  // The picture starts nearer to the body than the hitbox does, so the beam is longer by that
  // distance and still ends about where the damage ends.
  Beam beam{.at = from,
            .angle = way,
            .length = spec.length + distance(from + Vec2{0, SHOT_HEIGHT}, piece.at),
            .width = 5,
            .tones = tones_of(palette),
            .palette = palette,
            .life = 4 * (spec.charge + spec.duration),
            .age = piece.age,
            .chance = ray.number};
  if (beam_t < 0) {
    // Never divides by zero: with no charge, beam_t is not negative and this branch is not
    // entered.
    float charged = piece.age / spec.charge;
    draw_beam(brush.pen, beam);
    draw_pixel_disc(brush.canvas, from, 0.3f * spec.width * charged, tone_of(palette, Tone::light));
    draw_pixel_disc(brush.canvas, from, 0.2f * spec.width * charged, tone_of(palette, Tone::white));
    return brush.sprite(spec.motif, from, 1 + 3 * charged, 0, piece.age);
  }
  // Opens within 0.1 seconds and closes during the last 0.2. The width below keeps at least a
  // tenth, so the beam is visible from its first moment.
  float open = std::min({1.f, beam_t / 0.1f, (spec.duration - beam_t) / 0.2f});
  beam.width = spec.width * std::max(0.1f, open);
  beam.shape = spec.motif.shape;
  draw_muzzle(brush, beam);
  draw_beam(brush.pen, beam);
}

}  // namespace fused
